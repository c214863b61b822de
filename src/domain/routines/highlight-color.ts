/*
 * Reads a highlight colour from a stored document or a cached value, deriving one from older flags
 * when none is given, and writes colours back unchanged.
 */
import type { Field, StoredValues } from '#/domain/record'
import { isText } from '#/domain/typed-fields'

// Defaults for old documents, from the light palette.
const YELLOW = '#FFFDE9'
const GREEN = '#F3FDF1'

/** Old challenges have `isChallenging` instead of a colour. */
const challengeColor = (stored: StoredValues): string | null =>
  stored.isChallenging === true ? YELLOW : null

function parseHighlightColor(stored: StoredValues): string | null {
  if (stored.highlightColor && isText(stored.highlightColor)) return stored.highlightColor
  // The key has to be absent: a secret stored with null gets no green, but can still get the
  // challenge yellow.
  if (stored.isSecret === true && !('highlightColor' in stored)) return GREEN
  return challengeColor(stored)
}

const fromCache = (cached: unknown, whole: StoredValues): string | null =>
  (cached as string) || challengeColor(whole)

export const highlightColor = (): Field<string | null> => ({
  read: (_, whole) => parseHighlightColor(whole),
  write: color => color,
  toCache: color => color,
  fromCache,
  fromWidget: fromCache,
  initial: null,
})
