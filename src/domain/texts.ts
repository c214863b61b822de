export const formatNicknameWithTemplate = (template: string, nickname: string): string =>
  template.replaceAll('{닉네임}', () => nickname)

/** Replaces `{key}` for every key of the values, ignoring case. Other placeholders stay. */
export const interpolate = (
  text: string,
  values: Record<string, string | number | null | undefined>,
): string =>
  Object.entries(values).reduce(
    (filled, [key, value]) =>
      filled.replace(new RegExp(`\\{${key}\\}`, 'gi'), () => `${value ?? ''}`),
    text,
  )

const FIRST_SYLLABLE = 0xac00
const LAST_SYLLABLE = 0xd7a3
const FINALS = 28

/** Korean particles depend on whether a word ends in a consonant. Null for other languages. */
export const isEndWithConsonant = (text: string | null | undefined): boolean | null => {
  if (!text) return null
  const code = text.charCodeAt(text.length - 1)
  if (code < FIRST_SYLLABLE || code > LAST_SYLLABLE) return null
  return (code - FIRST_SYLLABLE) % FINALS !== 0
}

/** The first web address in somebody else's text. Never open any other link from the text. */
export const findWebAddress = (text: string | null | undefined): string | null =>
  text?.match(/(?<![\w+.-])https?:\/\/[^\s<>"']+/i)?.[0] ?? null

/** For the start of a line: many languages write months and weekdays in lowercase. */
export const capitalize = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1)

export const onOneLine = (text: string): string => text.replace(/\r\n|[\r\n]/g, ' ')

/** Compares versions such as "3.10". A missing part counts as 0. */
export function isNewerVersion(version: string, other: string): boolean {
  const [parts, otherParts] = [version, other].map(text => text.split('.').map(Number))
  for (let index = 0; index < Math.max(parts.length, otherParts.length); index++) {
    const difference = (parts[index] ?? 0) - (otherParts[index] ?? 0)
    if (difference !== 0) return difference > 0
  }
  return false
}
