/**
 * Replaces our own document server and functions with the vendor's emulators, for `npm run
 * test:hosted`. They run what a hosted project gets: the access rules, and the functions' bundle
 * from the folder `INSTALLED_FUNCTIONS`.
 */
import { writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { findPorts } from '../../scripts/ports'
import type { DocumentServer, DocumentServerOptions } from './documents'
import { startVendorsServer } from './documents/vendor.testing'
import { describePresence, type MountedFunctions } from './functions'

interface FunctionsEmulator {
  connect(): Promise<void>
  triggers: Record<string, { enabled: boolean; def: { eventTrigger?: object; schedule?: object } }>
  workQueue: { isWorking(): boolean }
  workerPools: { default: { exit(): void } }
}

// How many functions can run at the same time, each in a separate process.
process.env.FUNCTIONS_EMULATOR_PARALLEL = '6'
const require = createRequire(import.meta.url)
const { EmulatorRegistry } = require('firebase-tools/lib/emulator/registry')
const { FunctionsEmulator } = require('firebase-tools/lib/emulator/functionsEmulator')
const { logger } = require('firebase-tools/lib/logger')

// The log keeps details, such as why a function failed, separate from the message.
const DETAILS = Symbol.for('splat')
logger.on(
  'data',
  ({ level, message, [DETAILS]: details = '' }: Record<string | symbol, unknown>) => {
    if (level === 'warn' || level === 'error') console.error(message, String(details))
  },
)

const functionsDir = process.env.INSTALLED_FUNCTIONS!
// The emulator reloads the functions when a file changes here, unless its name starts with a dot.
process.env.CLOCK_FILE = join(functionsDir, `.clock-${process.pid}`)
writeFileSync(process.env.CLOCK_FILE, '0')
const host = '127.0.0.1'
let port: number
let emulator: FunctionsEmulator

/** Longer than a stored document takes to reach the functions. */
const QUIET = 500

export async function startDocumentServer(options: DocumentServerOptions): Promise<DocumentServer> {
  // Next to the port of the document server.
  port = await findPorts(10_005 + (process.pid % 2000) * 10, 1)
  const documents = await startVendorsServer(options, `${host}:${port}`)
  process.once('exit', documents.close)
  const info = { name: 'firestore', host, port: documents.grpcPort }
  EmulatorRegistry.set(info.name, { getInfo: () => info })
  return documents
}

/** Triggers are off while a new cloud is filled. They would keep functions busy for a minute. */
export function hearDocuments(enabled: boolean): void {
  for (const trigger of Object.values(emulator.triggers))
    if (trigger.def.eventTrigger && !trigger.def.schedule) trigger.enabled = enabled
}

export async function mountFunctions(projectId: string): Promise<MountedFunctions> {
  const { CLOCK_FILE } = process.env
  const NODE_OPTIONS = `--import=${join(import.meta.dirname, 'follow-clock.mjs')}`
  emulator = new FunctionsEmulator({
    ...{ projectId, projectDir: functionsDir, host, port },
    adminSdkConfig: JSON.parse(process.env.FIREBASE_CONFIG!),
    emulatableBackends: [
      { functionsDir, codebase: 'default', env: { CLOCK_FILE, NODE_OPTIONS }, secretEnv: [] },
    ],
  })
  await EmulatorRegistry.start(emulator)
  await emulator.connect()
  hearDocuments(false)
  process.once('exit', () => emulator.workerPools.default.exit())

  const post = (path: string, content: unknown, authorization = '') =>
    fetch(`http://${host}:${port}${path}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json', authorization },
      body: JSON.stringify(content),
    })
  const tell = async (name: string, event: object) => {
    const triggers = `/functions/projects/${projectId}/triggers`
    const { ok, status } = await post(`${triggers}/us-central1-${name}-0`, event)
    if (!ok) throw new Error(`The function ${name} answers ${status}.`)
  }

  const mounted: MountedFunctions = {
    schedules: [],
    handle({ path, body, headers }, response) {
      if (!path.startsWith(`/${projectId}/`)) return false
      post(path, body, headers.authorization).then(
        async answer =>
          response
            .status(answer.status)
            .type('json')
            .send(await answer.text()),
        () => response.sendStatus(500),
      )
      return true
    },
    // The document emulator notifies the functions emulator itself.
    follows: () => false,
    changed: async () => {},
    presenceChanged(path, before, after) {
      const change = { path, before, after }
      tell('followPresence', describePresence(change, projectId)).catch(console.error)
    },
    async run(name) {
      await mounted.settled()
      await tell(name, {})
    },
    async settled() {
      let busyAt = performance.now()
      while (performance.now() - busyAt < QUIET) {
        await new Promise(resolve => setTimeout(resolve, 50))
        if (emulator.workQueue.isWorking()) busyAt = performance.now()
      }
    },
    close: () => emulator.workerPools.default.exit(),
  }
  return mounted
}
