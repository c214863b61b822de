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

const MOST_BYTES = 256 * 1024
const MOST_EXPRESSIONS = 1000
const EXPRESSION = /'(?:\\.|[^'\\])*'|\w+|[=!<>]=|&&|\|\||[!<>?+]/g

const functionsIn = (rules: string): [name: string, body: string][] =>
  [...rules.matchAll(/function (\w+)\(.*?\) \{([\s\S]*?)\}(?=\n|$)/g)].map(([, name, body]) => [
    name!,
    body!,
  ])

/** The most that one request can make the hosted service evaluate, to within a tenth. */
function countExpressions(rules: string): number {
  const [shared, ...places] = rules.split('\n    match ')
  const counts = places.flatMap(place => {
    const bodies = new Map([...functionsIn(shared!), ...functionsIn(place)])
    const costs = new Map<string, number>()
    const costOf = (text: string): number =>
      (text.match(EXPRESSION) ?? []).reduce((sum, part) => {
        const body = bodies.get(part)
        if (body && !costs.has(part)) costs.set(part, costOf(body))
        return sum + 1 + (costs.get(part) ?? 0)
      }, 0)
    return [...place.matchAll(/allow .*/g)].map(([rule]) => costOf(rule))
  })
  return Math.max(...counts)
}

async function main(): Promise<void> {
  for (const filePath of ['cloud/firestore.rules', 'cloud/storage.rules'])
    parseForESLint(readFileSync(filePath, 'utf8'), { filePath })
  const rules = readFileSync('cloud/firestore.rules', 'utf8')
  const expressions = countExpressions(rules)
  if (Buffer.byteLength(rules) > MOST_BYTES || expressions > 0.9 * MOST_EXPRESSIONS)
    throw new Error(`The access rules are too long, or ${expressions} expressions are too many.`)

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
