/**
 * What a deployment would stumble over, found without a hosted project: the rules are parsed, and
 * the deploy tool's own loader loads what `npm run build:functions` has bundled.
 */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { resolve } from 'node:path'

interface Endpoint {
  eventTrigger?: { retry: boolean }
}

interface Loader {
  runtime: string
  validate(): Promise<void>
  discoverBuild(config: object, env: object): Promise<{ endpoints: Record<string, Endpoint> }>
}

const require = createRequire(import.meta.url)
const { parseForESLint } = require('@firebase/eslint-plugin-security-rules/parser')
const { getRuntimeDelegate } = require('firebase-tools/lib/deploy/functions/runtimes')
const { guardVersionSupport } = require('firebase-tools/lib/deploy/functions/runtimes/supported')

async function main(): Promise<void> {
  for (const filePath of ['cloud/firestore.rules', 'cloud/storage.rules'])
    parseForESLint(readFileSync(filePath, 'utf8'), { filePath })

  const projectId = 'check'
  const loader: Loader = await getRuntimeDelegate({
    projectId,
    projectDir: resolve('.'),
    sourceDir: resolve('dist/functions'),
  })
  guardVersionSupport(loader.runtime)
  await loader.validate()
  const surroundings = {
    GCLOUD_PROJECT: projectId,
    FIREBASE_CONFIG: JSON.stringify({ projectId }),
    METADATA_SERVER_DETECTION: 'none',
  }
  const endpoints = Object.entries((await loader.discoverBuild({}, surroundings)).endpoints)
  const [forgetful] = endpoints.find(([, { eventTrigger }]) => eventTrigger?.retry === false) ?? []
  if (forgetful) throw new Error(`The trigger ${forgetful} needs retry: true.`)
  console.log(`The rules parse, and ${endpoints.length} functions load for ${loader.runtime}.`)
}

main().catch(error => {
  console.error(error)
  process.exit(1)
})
