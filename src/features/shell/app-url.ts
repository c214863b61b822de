/** An address that opens the app: its scheme differs from build to build and does not matter. */
export interface AppUrl {
  host: string
  query: URLSearchParams
}

/** Browsers find the host of every address only when they know its scheme. */
export function parseAppUrl(address: string): AppUrl | null {
  try {
    const { hostname, searchParams } = new URL(address.replace(/^[^:/?#]+:/, 'http:'))
    return { host: hostname, query: searchParams }
  } catch {
    return null
  }
}

/** Records travel in addresses as base64url of their UTF-8 cache text. */
export function decodeBase64Url(text: string): string {
  const base64 = text.replaceAll('-', '+').replaceAll('_', '/')
  const padded = base64.padEnd(Math.ceil(base64.length / 4) * 4, '=')
  return new TextDecoder().decode(Uint8Array.from(atob(padded), byte => byte.charCodeAt(0)))
}
