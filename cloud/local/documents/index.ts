/**
 * The document server of the local cloud. It speaks the unmodified client's own protocol: plain
 * calls and channels over HTTP for browsers, gRPC for phones, functions and Node.
 */
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { toRaw } from './answers'
import { createCalls } from './calls'
import type { DocumentChange } from './changes'
import { openDataFile } from './data-file'
import { startGrpcEntrance } from './grpc'
import { Guard } from './guard'
import { HttpEntrance } from './http'
import { Names } from './names'
import { type Commit, DocumentStore } from './store'
import { toTimestamp } from './times'
import type { StoredDocument } from './writes'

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
}

export interface DocumentServer {
  project: string
  httpPort?: number
  grpcPort?: number
  /** Answers the request and says true, or says false when its address belongs to another service. */
  handle(request: IncomingMessage, response: ServerResponse): boolean
  /** Calls back after each commit, once for every document that was created, changed or deleted. */
  onChange(listener: (change: DocumentChange) => void): () => void
  close(): Promise<void>
}

export async function startDocumentServer(options: DocumentServerOptions): Promise<DocumentServer> {
  const file = openDataFile(options.folder, options.project)
  const names = new Names(file.project)
  const service = {
    names,
    store: new DocumentStore(file),
    guard: new Guard(options.accessRules ?? true),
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
    onChange: listener =>
      service.store.onCommit(commit => {
        tell(listener, commit, names).catch(cause => console.error('Document server:', cause))
      }),
    async close() {
      entrance.close()
      http?.closeAllConnections()
      http?.close()
      grpc?.close()
      await file.flush()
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

/** Triggers only hear of what is safe on the disk. */
async function tell(
  listener: (change: DocumentChange) => void,
  { changes, time, flushed }: Commit,
  names: Names,
): Promise<void> {
  await flushed
  const raw = (document?: StoredDocument) => (document ? toRaw(document, names) : null)
  for (const { path, before, after } of changes) {
    listener({ path, before: raw(before), after: raw(after), time: toTimestamp(time) })
  }
}
