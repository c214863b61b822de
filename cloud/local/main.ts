/** The whole cloud in one process, for this machine only. */
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import express from 'express'
import type { LocalCloud, PageSettings } from '#/platform/settings'
import { setClock } from './clock'
import { openDatabase } from './database'
import { type DocumentServer, PATIENCE, startDocumentServer } from './documents'
import { createFiles } from './files'
import { type MountedFunctions, mountFunctions } from './functions'
import { livedInDay } from './lived-in-day'
import { allowOrigin, comesFromThisMachine, posesAsFunction } from './origins'
import { createOutbox, type SentMessage } from './outbox'
import { servePresence } from './presence'
import { createRemoteConfig } from './remote-config'
import { createStandIns, standInSettings } from './stand-ins'

const ourParts = { startDocumentServer, mountFunctions }

export interface LocalCloudOptions {
  /** Default: in memory. */
  folder?: string
  /** Default: any free ports. */
  ports?: Omit<LocalCloud, 'host'>
  /** Run the scheduled functions by the clock. Tests run them by name. */
  schedules?: boolean
  /** The document server and the runtime of the functions. Default: our own. */
  parts?: typeof ourParts
  /** Called with the addresses while accounts and functions are still loading. */
  onAddressed?(settings: PageSettings): void
}

export interface RunningCloud extends PageSettings {
  localCloud: LocalCloud
  documents: DocumentServer
  functions: MountedFunctions
  messages: SentMessage[]
  close(): Promise<void>
}

const HOST = '127.0.0.1'

async function listen(server: Server, port: number): Promise<number> {
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, HOST, resolve)
  })
  return (server.address() as AddressInfo).port
}

/** Sets the environment variables that configure the server library. */
function describeSurroundings(project: string, { documentsGrpc, services }: LocalCloud): void {
  Object.assign(process.env, {
    GCLOUD_PROJECT: project,
    FIREBASE_CONFIG: JSON.stringify({
      projectId: project,
      storageBucket: `${project}.firebasestorage.app`,
      databaseURL: `http://${HOST}:${services}`,
    }),
    FIRESTORE_EMULATOR_HOST: `${HOST}:${documentsGrpc}`,
    FIREBASE_AUTH_EMULATOR_HOST: `${HOST}:${services}`,
    STORAGE_EMULATOR_HOST: `http://${HOST}:${services}`,
    PUSH_OUTBOX: `http://${HOST}:${services}/outbox`,
    ...standInSettings(`http://${HOST}:${services}`),
    // Otherwise the library queries the network to find out whether it runs on a hosted machine.
    METADATA_SERVER_DETECTION: 'none',
  })
}

export async function startLocalCloud(options: LocalCloudOptions = {}): Promise<RunningCloud> {
  const { folder, ports, schedules = false, parts = ourParts } = options
  const documents = await parts.startDocumentServer({
    folder,
    httpPort: ports?.documents ?? 0,
    grpcPort: ports?.documentsGrpc ?? 0,
    followed: true,
    demandsIndexes: true,
  })
  const { project: projectId } = documents

  const app = express()
  const server = createServer(PATIENCE, app)
  const localCloud: LocalCloud = {
    host: HOST,
    documents: documents.httpPort!,
    documentsGrpc: documents.grpcPort!,
    services: await listen(server, ports?.services ?? 0),
  }
  describeSurroundings(projectId, localCloud)
  options.onAddressed?.({ projectId, localCloud })

  const outbox = createOutbox()
  const [answerAccounts, functions] = await Promise.all([
    import('./accounts').then(accounts => accounts.createAccountServer(projectId, folder)),
    parts.mountFunctions(projectId, schedules),
  ])
  documents.follow(functions)

  const presence = servePresence(server, projectId, functions.presenceChanged)

  app.use((request, response, next) => {
    if (!comesFromThisMachine(request) || posesAsFunction(request)) {
      response.status(403).json({ error: 'Only pages of this machine may use the local cloud.' })
      return
    }
    allowOrigin(request, response)
    if (request.method === 'OPTIONS') response.status(204).end()
    else next()
  })
  app.use(outbox.router, presence, createRemoteConfig(), createFiles(projectId, folder))
  app.use(createStandIns())
  app.post('/clock', express.json(), async (request, response) => {
    // After storing a lived-in day, the emulators are busy for a minute and could miss a reminder.
    if (options.parts) await functions.settled()
    setClock(request.body.time)
    response.json({ now: new Date() })
  })
  app.post('/schedules/:name', async (request, response) => {
    // A schedule that is run by hand handles everything that is due now, as if it had never run.
    const database = openDatabase({ projectId, localCloud })
    await database.collection('sweeps').doc(request.params.name).delete()
    await database.terminate()
    await functions.run(request.params.name)
    response.json({})
  })
  app.post('/lived-in-day', express.json(), async (request, response) => {
    response.json({ uid: await livedInDay({ projectId, localCloud }, request.body) })
  })
  app.use(express.json({ limit: '10mb' }))
  app.use((request, response, next) => {
    if (!functions.handle(request, response)) next()
  })
  app.use(answerAccounts)

  return {
    projectId,
    localCloud,
    documents,
    functions,
    messages: outbox.messages,
    async close() {
      functions.close()
      await functions.settled()
      server.closeAllConnections()
      server.close()
      await documents.close()
    },
  }
}
