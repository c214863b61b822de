import { sha256 } from '#/platform/sha256'

const CODE_LENGTH = 14

/** The code that stands for an inviter's id on the sign-up forms. Nothing reads it back. */
export const getSlicedHashedString = async (text: string): Promise<string> =>
  (await sha256(text)).slice(0, CODE_LENGTH).toUpperCase()
