/** A flag, or a character with the marks, modifiers and joined characters that follow it. */
const CHARACTER =
  // biome-ignore lint/suspicious/noMisleadingCharacterClass: it matches parts of characters on purpose
  /\p{Regional_Indicator}{2}|.(?:[\p{M}\u{1F3FB}-\u{1F3FF}\u{E0020}-\u{E007F}\u1160-\u11FF\u0E33]|\u200D.)*/gsu

/** Splits a text into visible characters. The phones' engine has no `Intl.Segmenter`. */
export const splitCharacters = (text: string): string[] => text.match(CHARACTER) ?? []
