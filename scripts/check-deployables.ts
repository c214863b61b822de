/**
 * Finds deployment errors without a hosted project. It parses and measures the rules. The deploy
 * tool itself reads the indexes and loads the functions bundled by `npm run build:functions`.
 */
import { readFileSync, rmSync } from 'node:fs'
import { createRequire } from 'node:module'
import { MOST_COMPILED_BYTES } from './field-checks'
import { installFunctions } from './install-functions'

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
const { FirestoreApi } = require('firebase-tools/lib/firestore/api')
const { getRuntimeDelegate } = require('firebase-tools/lib/deploy/functions/runtimes')
const { logger } = require('firebase-tools/lib/logger')
const { guardVersionSupport } = require('firebase-tools/lib/deploy/functions/runtimes/supported')

const MOST_BYTES = 256 * 1024
/** The size of a compiled expression, accurate to 10%. */
const BYTES_OF_EXPRESSION = 35
const MOST_EXPRESSIONS = 1000
const EXPRESSION = /'(?:\\.|[^'\\])*'|\w+|[=!<>]=|&&|\|\||[!<>?+]/g

const functionsIn = (rules: string): [name: string, body: string][] =>
  [...rules.matchAll(/function (\w+)\(.*?\) \{([\s\S]*?)\}(?=\n|$)/g)].map(([, name, body]) => [
    name!,
    body!,
  ])

/** Only evaluated for documents that are older than the bounds. */
const RARE = /\|\| leaves\(name\)/g

/** Estimates how many expressions a request can need: about 10% too many, 25% for diaries. */
function countExpressions(rules: string): number {
  const [shared, ...places] = rules.replace(RARE, '').split('\n    match ')
  const bodies = new Map(functionsIn(shared!))
  const costs = new Map<string, number>()
  const costOf = (text: string): number =>
    (text.match(EXPRESSION) ?? []).reduce((sum, part) => {
      const body = bodies.get(part)
      if (body && !costs.has(part)) costs.set(part, costOf(body))
      return sum + 1 + (costs.get(part) ?? 0)
    }, 0)
  return Math.max(...places.flatMap(place => place.match(/allow .*/g) ?? []).map(costOf))
}

async function loadFunctions() {
  const projectId = 'check'
  const sourceDir = installFunctions()
  try {
    const loader: Loader = await getRuntimeDelegate({ projectId, projectDir: sourceDir, sourceDir })
    guardVersionSupport(loader.runtime)
    await loader.validate()
    const surroundings = {
      GCLOUD_PROJECT: projectId,
      FIREBASE_CONFIG: JSON.stringify({ projectId }),
      METADATA_SERVER_DETECTION: 'none',
    }
    const { endpoints } = await loader.discoverBuild({}, surroundings)
    return { runtime: loader.runtime, endpoints: Object.entries(endpoints) }
  } finally {
    rmSync(sourceDir, { recursive: true })
  }
}

async function main(): Promise<void> {
  for (const filePath of ['cloud/firestore.rules', 'cloud/storage.rules'])
    parseForESLint(readFileSync(filePath, 'utf8'), { filePath })
  const rules = readFileSync('cloud/firestore.rules', 'utf8')
  const expressions = countExpressions(rules)
  const compiled = BYTES_OF_EXPRESSION * (rules.match(EXPRESSION) ?? []).length
  console.log(`About ${compiled} bytes of compiled rules, ${expressions} expressions a request.`)
  if (Buffer.byteLength(rules) > MOST_BYTES || compiled > MOST_COMPILED_BYTES)
    throw new Error('The access rules are too long.')
  if (expressions > MOST_EXPRESSIONS) throw new Error('A request needs too many expressions.')

  const api = new FirestoreApi()
  api.validateSpec(api.upgradeOldSpec(require('../cloud/firestore.indexes.json')))

  const { runtime, endpoints } = await loadFunctions()
  const [forgetful] = endpoints.find(([, { eventTrigger }]) => eventTrigger?.retry === false) ?? []
  if (forgetful) throw new Error(`The trigger ${forgetful} needs retry: true.`)
  console.log(`The rules parse, and ${endpoints.length} functions load for ${runtime}.`)
}

// Shows, for example, why functions do not load.
logger.on('data', ({ level, message }: Record<string, string>) => {
  if (level === 'error') console.error(message)
})
main().then(
  // The deploy tool would keep the process alive for another ten seconds.
  () => process.exit(),
  error => {
    console.error(error)
    process.exit(1)
  },
)
