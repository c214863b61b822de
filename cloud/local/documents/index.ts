/**
 * The document server of the local cloud. It speaks the unmodified client's own protocol: plain
 * calls and channels over HTTP for browsers, gRPC for phones, functions and Node.
 */
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { createCalls } from './calls'
import { openDataFile } from './data-file'
import { startGrpcEntrance } from './grpc'
import { Guard } from './guard'
import { HttpEntrance } from './http'
import { type Follower, Journal } from './journal'
import { Names } from './names'
import { DocumentStore } from './store'

export interface DocumentServerOptions {
  /** Where the data is kept. Without a folder it lives in memory and ends with the server. */
  folder?: string
  /** Default: the name that the data was created with; new data gets a new name. */
  project?: string
  /** Listen on an own port, 0 for any free one. Without it, mount `handle` in another server. */
  httpPort?: number
  /** For functions, phones and Node clients, 0 for any free one. */
  grpcPort?: number
  /** `false` lets everybody read and write everything. Default: the rules of `cloud/access.ts`. */
  accessRules?: boolean
  /** Refuses the queries that `cloud/indexes.ts` has no index for. */
  demandsIndexes?: boolean
  /** Somebody will `follow` the changes, those included that come before. */
  followed?: boolean
}

export interface DocumentServer {
  project: string
  httpPort?: number
  grpcPort?: number
  /** Answers the request and says true, or says false when its address belongs to another service. */
  handle(request: IncomingMessage, response: ServerResponse): boolean
  /** Tells of each change at least once, after a crash too. */
  follow(follower: Follower): void
  close(): Promise<void>
}

export async function startDocumentServer(options: DocumentServerOptions): Promise<DocumentServer> {
  const file = openDataFile(options.folder, options.project)
  const names = new Names(file.project)
  const journal = new Journal(file.database, names, options.followed ?? false)
  const store = new DocumentStore(file, journal)
  const service = {
    names,
    store,
    guard: new Guard(options.accessRules ?? true, store, options.demandsIndexes),
  }
  const calls = createCalls(service)
  const entrance = new HttpEntrance(service, calls)
  const [http, grpc] = await Promise.all([
    listen(entrance, options.httpPort),
    startGrpcEntrance(service, calls, options.grpcPort),
  ]).catch(cause => {
    // Most likely a port in use: the next attempt needs the file.
    file.close()
    throw cause
  })

  return {
    project: file.project,
    httpPort: http && (http.address() as AddressInfo).port,
    grpcPort: grpc?.port,
    handle: (request, response) => entrance.handle(request, response),
    follow(follower) {
      journal.start(follower)
      service.store.onCommit(commit => journal.tellAll(commit))
    },
    async close() {
      entrance.close()
      http?.closeAllConnections()
      http?.close()
      grpc?.close()
      await file.flush()
      journal.stop()
      file.close()
    },
  }
}

async function listen(entrance: HttpEntrance, port?: number): Promise<Server | undefined> {
  if (port === undefined) return undefined
  const server = createServer((request, response) => {
    if (!entrance.handle(request, response)) response.writeHead(404).end()
  })
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, '127.0.0.1', resolve)
  })
  return server
}
