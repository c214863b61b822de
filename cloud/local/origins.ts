import type { IncomingMessage } from 'node:http'

/** 10.0.2.2 is this machine as the Android emulator sees it. */
const localNames = new Set(['localhost', '127.0.0.1', '[::1]', '10.0.2.2'])

const isLocal = (address: string): boolean =>
  URL.canParse(address) && localNames.has(new URL(address).hostname)

/**
 * Any page that the developer visits can send requests to this machine, so only pages that were
 * served by it get an answer. The host is checked too: a foreign name may point here.
 */
export function comesFromThisMachine({ headers }: IncomingMessage): boolean {
  return isLocal(`http://${headers.host}`) && (!headers.origin || isLocal(headers.origin))
}
