import { isNewerVersion } from '#/domain/texts'

/** Versions have two numbers, such as "4.12". Other texts are invalid. */
const parseVersion = (text: string): string | undefined =>
  /^[\s=v]*((?:0|[1-9]\d*)\.(?:0|[1-9]\d*))$/.exec(text)?.[1]

/** Returns false if one of the versions is invalid. */
export function isVersionBelow(current: string, minimum: string): boolean {
  const own = parseVersion(current)
  const least = parseVersion(minimum)
  return own && least ? isNewerVersion(least, own) : false
}
