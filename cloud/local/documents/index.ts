/**
 * The document server of the local cloud. It speaks the unmodified client's own protocol: plain
 * calls and channels over HTTP for browsers, gRPC for phones, functions and Node.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { DocumentChange } from './changes'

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
  /** The clock that server times are taken from, in milliseconds. */
  now?: () => number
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

export async function startDocumentServer(_: DocumentServerOptions): Promise<DocumentServer> {
  throw new Error('The document server is not built yet.')
}
