export function decodeBase64Url(text: string): string {
  const base64 = text.replaceAll('-', '+').replaceAll('_', '/')
  const padded = base64.padEnd(Math.ceil(base64.length / 4) * 4, '=')
  return new TextDecoder().decode(Uint8Array.from(atob(padded), byte => byte.charCodeAt(0)))
}
