import { Language } from './language'

/**
 * The typeface for a language's script. Fonts are named after the typeface and the weight, such as
 * "PretendardJP-Bold". The weights are Light, Regular, Medium, SemiBold and Bold.
 */
export const getFontFamily = (language: Language): string =>
  ({ [Language.JA]: 'MPLUS1', [Language.EN]: 'DMSans' })[language as string] ?? 'PretendardJP'
