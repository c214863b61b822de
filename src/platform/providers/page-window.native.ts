const RETURN_TO = 'dayvantor://stand-in'

/** Shows a page in the system's browser sheet until it answers. Null if the user closes it. */
export async function askPage(address: string): Promise<string | null> {
  const { openAuthSessionAsync } = await import('expo-web-browser')
  const query = new URLSearchParams({ returnTo: RETURN_TO })
  const result = await openAuthSessionAsync(`${address}?${query}`, RETURN_TO)
  return result.type === 'success' ? new URL(result.url).searchParams.get('answer') : null
}
