type Version = [major: number, minor: number]

/** Versions are two numbers, such as "4.12"; anything else is none. */
function parseVersion(text: string): Version | null {
  const [, major, minor] = /^[\s=v]*(0|[1-9]\d*)\.(0|[1-9]\d*)$/.exec(text) ?? []
  return major && minor ? [Number(major), Number(minor)] : null
}

/** False when either is no version: then any version will do. */
export function isVersionBelow(current: string, minimum: string): boolean {
  const own = parseVersion(current)
  const least = parseVersion(minimum)
  if (!own || !least) return false
  return own[0] < least[0] || (own[0] === least[0] && own[1] < least[1])
}
