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
