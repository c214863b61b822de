/**
 * The document server of the local cloud. It speaks the protocol of the unmodified client: HTTP for
 * browsers, gRPC for mobile devices, functions and Node.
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
  /** Default: in memory. */
  folder?: string
  /** Default: the project of the stored data, or a new name for new data. */
  project?: string
  /** 0 for any free port. Without a port, mount `handle` in another server. */
  httpPort?: number
  /** 0 for any free port. */
  grpcPort?: number
  /** `false` allows everything. Default: the rules of `cloud/access.ts`. */
  accessRules?: boolean
  /** Refuse queries that have no index in `cloud/indexes.ts`. */
  demandsIndexes?: boolean
  /** Record all changes until `follow` is called. */
  followed?: boolean
}

export interface DocumentServer {
  project: string
  httpPort?: number
  grpcPort?: number
  /** Returns false if the request's address belongs to another service. */
  handle(request: IncomingMessage, response: ServerResponse): boolean
  /** Reports each change at least once, even after a crash. */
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
    // The port is probably in use. The next attempt needs the file.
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

/** With a short timeout, a busy client can send a call on a connection that was just closed. */
export const PATIENCE = { keepAliveTimeout: 600_000 }

async function listen(entrance: HttpEntrance, port?: number): Promise<Server | undefined> {
  if (port === undefined) return undefined
  const server = createServer(PATIENCE, (request, response) => {
    if (!entrance.handle(request, response)) response.writeHead(404).end()
  })
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, '127.0.0.1', resolve)
  })
  return server
}
