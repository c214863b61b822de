/** A link that opens the app. The scheme is left out because it differs between builds. */
export interface AppUrl {
  host: string
  query: URLSearchParams
}

/** Browsers parse the host only for schemes that they know, so the scheme is replaced. */
export function parseAppUrl(address: string): AppUrl | null {
  try {
    const { hostname, searchParams } = new URL(address.replace(/^[^:/?#]+:/, 'http:'))
    return { host: hostname, query: searchParams }
  } catch {
    return null
  }
}

/** Decodes the text of a serialized record in a link. */
export function decodeBase64Url(text: string): string {
  const base64 = text.replaceAll('-', '+').replaceAll('_', '/')
  const padded = base64.padEnd(Math.ceil(base64.length / 4) * 4, '=')
  return new TextDecoder().decode(Uint8Array.from(atob(padded), byte => byte.charCodeAt(0)))
}
