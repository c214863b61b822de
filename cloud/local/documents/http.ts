/** Serves browsers: plain calls, and channels for listening and writing. */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { allowOrigin, comesFromThisMachine } from '../origins'
import { type Caller, readCaller } from './callers'
import type { CallTable } from './calls'
import { Channels } from './channels'
import { type Conversations, converse } from './conversations'
import { describeError, invalid, refused, StatusError, toStatusError } from './errors'
import { anObject, parseJson } from './input'
import type { Service } from './service'

const CHANNEL = /^\/google\.firestore\.v1\.Firestore\/(Listen|Write)\/channel$/
/**
 * For `/v1/projects/p/databases/d/documents/a/b:runQuery`, the parent is the part from `projects`
 * to `a/b` and the verb is `runQuery`.
 */
const CALL = /^\/v1\/(projects\/[^/]+\/databases\/[^/]+\/documents(?:\/.+)?):(\w+)$/

/** URL encoding can triple the size of a text, and a commit can have 10 MiB. */
const MAX_BODY_BYTES = 32 * 1024 * 1024

export class HttpEntrance {
  /**
   * Kept for the life of the entrance, because one channel spans several requests.
   */
  private readonly channels = new Channels()

  constructor(
    private readonly service: Service,
    private readonly calls: CallTable,
  ) {}

  /**
   * Returns false at once for paths that belong to neither pattern, leaving the response
   * untouched. True means that the answer follows later, errors included.
   */
  handle(request: IncomingMessage, response: ServerResponse): boolean {
    const path = readPath(request.url)
    const [, stream] = CHANNEL.exec(path) ?? []
    const [, parent, verb] = CALL.exec(path) ?? []
    if (!stream && !verb) return false

    const answer = async () => {
      if (!comesFromThisMachine(request)) throw refused()
      // Done before the work starts, so that a page can also read the error responses that follow.
      allowOrigin(request, response)
      // A browser's preflight request carries no credentials, so it is answered before a caller is
      // read.
      if (request.method === 'OPTIONS') response.writeHead(204).end()
      else if (stream) await this.exchange(stream as keyof Conversations, request, response)
      else sendJson(response, 200, await this.call(verb!, parent!, request))
    }
    answer().catch(cause => {
      const error = toStatusError(cause)
      const code = error.httpCode
      // Once the headers are out, the status cannot change, so the response is just ended.
      // Otherwise `code` comes last to replace the gRPC code: NOT_FOUND is sent as 404, not 5.
      if (response.headersSent) response.end()
      else sendJson(response, code, { error: { ...describeError(error), code } })
    })
    return true
  }

  close(): void {
    this.channels.close()
  }

  private async exchange(
    stream: keyof Conversations,
    request: IncomingMessage,
    response: ServerResponse,
  ): Promise<void> {
    const form = new URLSearchParams(await readBody(request))
    // The channel hands over the authorization, as it need not come from this request's header.
    this.channels.answer(request, response, form, (outlet, authorization) =>
      converse[stream](this.service, this.callerOf(request, authorization), outlet),
    )
  }

  private async call(verb: string, parent: string, request: IncomingMessage): Promise<unknown> {
    const caller = this.callerOf(request, request.headers.authorization)
    // `parent` comes last, so the URL wins over a field of that name in the body.
    const input = { ...anObject(parseJson(await readBody(request)), 'A request'), parent }
    const name = verb === 'batchGet' ? 'batchGetDocuments' : verb
    // Checking own properties keeps verbs such as `toString` from reaching inherited methods.
    if (Object.hasOwn(this.calls.single, name)) return this.calls.single[name]!(input, caller)
    if (Object.hasOwn(this.calls.listed, name)) return this.calls.listed[name]!(input, caller)
    throw new StatusError('UNIMPLEMENTED', `Unknown call: "${verb}".`)
  }

  /** Functions send no `Origin` header. Pages do, so they cannot pose as a function. */
  private callerOf({ headers }: IncomingMessage, authorization: string | undefined): Caller {
    const caller = readCaller(authorization, this.service.names.project)
    if (caller.isOwner && headers.origin) throw refused()
    return caller
  }
}

function readPath(url = ''): string {
  try {
    return decodeURIComponent(url.split('?')[0]!)
  } catch {
    // A malformed escape gives a path that matches neither pattern, so `handle` declines it.
    return ''
  }
}

async function readBody(request: IncomingMessage): Promise<string> {
  const parts: Buffer[] = []
  let size = 0
  for await (const part of request as AsyncIterable<Buffer>) {
    size += part.length
    // Parts beyond the limit are counted but dropped, which bounds the memory while the request is
    // read to its end.
    if (size <= MAX_BODY_BYTES) parts.push(part)
  }
  if (size > MAX_BODY_BYTES) throw invalid('The request is too large.')
  // Joined before decoding, since a character of several bytes can be split between two parts.
  return Buffer.concat(parts).toString()
}

function sendJson(response: ServerResponse, code: number, body: unknown): void {
  response.writeHead(code, { 'Content-Type': 'application/json; charset=utf-8' })
  response.end(JSON.stringify(body))
}
