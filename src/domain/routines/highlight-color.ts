import type { Field, StoredValues } from '#/domain/record'
import { domainServices } from '#/domain/services'
import { isText } from '#/domain/typed-fields'

/** Documents of old challenges say `isChallenging` and have no colour of their own. */
const challengeColor = (stored: StoredValues): string | null =>
  stored.isChallenging === true ? domainServices.paletteColor('highlightColor1') : null

export function parseHighlightColor(stored: StoredValues): string | null {
  if (stored.highlightColor && isText(stored.highlightColor)) return stored.highlightColor
  if (stored.isSecret === true && !('highlightColor' in stored))
    return domainServices.paletteColor('highlightColor4')
  return challengeColor(stored)
}

const fromCache = (cached: unknown, whole: StoredValues): string | null =>
  (cached as string) || challengeColor(whole)

/** The colour of a routine's row. */
export const highlightColor = (): Field<string | null> => ({
  read: (_, whole) => parseHighlightColor(whole),
  write: color => color,
  toCache: color => color,
  fromCache,
  fromWidget: fromCache,
  initial: null,
})
