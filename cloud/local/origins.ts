import type { IncomingMessage, ServerResponse } from 'node:http'

/** 10.0.2.2 is this machine as the Android emulator sees it. */
const localNames = new Set(['localhost', '127.0.0.1', '[::1]', '10.0.2.2'])

export const isLocal = (address: string): boolean =>
  URL.canParse(address) && localNames.has(new URL(address).hostname)

/**
 * Any website that the developer visits can send requests to this machine, so only local pages get
 * an answer. The host is checked as well, because a foreign domain can point to this machine.
 */
export function comesFromThisMachine({ headers }: IncomingMessage): boolean {
  return isLocal(`http://${headers.host}`) && (!headers.origin || isLocal(headers.origin))
}

/** Functions send no `Origin` header. Pages do, so they cannot pose as a function. */
export const posesAsFunction = ({ headers }: IncomingMessage): boolean =>
  headers.origin !== undefined &&
  /\b(owner|ya29\.)/i.test(headers.authorization?.slice(0, 16) ?? '')

/** Response headers that the client reads. */
const exposedHeaders = ['X-HTTP-Session-Id', 'ETag']

/** Browsers send credentials, so the response must name the page's origin instead of a wildcard. */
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
