import { Language } from './language'

/**
 * The typeface that covers a language's script. A face is named by the family, a hyphen and its
 * weight: "PretendardJP-Bold". The faces are Light, Regular, Medium, SemiBold and Bold.
 */
export const getFontFamily = (language: Language): string =>
  ({ [Language.JA]: 'MPLUS1', [Language.EN]: 'DMSans' })[language as string] ?? 'PretendardJP'
