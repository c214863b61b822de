import type { IncomingMessage, ServerResponse } from 'node:http'

/** 10.0.2.2 is this machine as the Android emulator sees it. */
const localNames = new Set(['localhost', '127.0.0.1', '[::1]', '10.0.2.2'])

export const isLocal = (address: string): boolean =>
  URL.canParse(address) && localNames.has(new URL(address).hostname)

/**
 * Any page that the developer visits can send requests to this machine, so only pages that were
 * served by it get an answer. The host is checked too: a foreign name may point here.
 */
export function comesFromThisMachine({ headers }: IncomingMessage): boolean {
  return isLocal(`http://${headers.host}`) && (!headers.origin || isLocal(headers.origin))
}

/** Functions never call from a page, so a page that claims to be one is lying. */
export const posesAsFunction = ({ headers }: IncomingMessage): boolean =>
  headers.origin !== undefined &&
  /\b(owner|ya29\.)/i.test(headers.authorization?.slice(0, 16) ?? '')

/** What the client reads from the answers of documents, files and remote configuration. */
const exposedHeaders = ['X-HTTP-Session-Id', 'ETag']

/** Browsers send credentials, so the answer has to name the page's own origin. */
export function allowOrigin({ headers }: IncomingMessage, response: ServerResponse): void {
  if (!headers.origin) return
  response.setHeader('Access-Control-Allow-Origin', headers.origin)
  response.setHeader('Access-Control-Allow-Credentials', 'true')
  response.setHeader('Access-Control-Expose-Headers', exposedHeaders.join())
  response.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, PATCH, DELETE')
  response.setHeader('Access-Control-Max-Age', '3600')
  const wanted = headers['access-control-request-headers']
  if (wanted) response.setHeader('Access-Control-Allow-Headers', wanted)
}
