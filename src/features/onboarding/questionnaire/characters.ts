/** Marks, skin tones, flag tags, Hangul vowels and finals, Thai "am", and whatever a joiner joins. */
const CHARACTER =
  // biome-ignore lint/suspicious/noMisleadingCharacterClass: the parts of characters are what is meant
  /\p{Regional_Indicator}{2}|.(?:[\p{M}\u{1F3FB}-\u{1F3FF}\u{E0020}-\u{E007F}\u1160-\u11FF\u0E33]|\u200D.)*/gsu

/** What a reader takes for single characters. The phones' engine has no `Intl.Segmenter`. */
export const splitCharacters = (text: string): string[] => text.match(CHARACTER) ?? []
