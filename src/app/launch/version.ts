import { isNewerVersion } from '#/domain/texts'

/** Versions are two numbers, such as "4.12"; anything else is none. */
const parseVersion = (text: string): string | undefined =>
  /^[\s=v]*((?:0|[1-9]\d*)\.(?:0|[1-9]\d*))$/.exec(text)?.[1]

/** False when either is no version: then any version will do. */
export function isVersionBelow(current: string, minimum: string): boolean {
  const own = parseVersion(current)
  const least = parseVersion(minimum)
  return own && least ? isNewerVersion(least, own) : false
}
