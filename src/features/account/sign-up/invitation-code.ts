import { sha256 } from '#/platform/sha256'

const CODE_LENGTH = 14

/** Represents the inviter on the sign-up forms. The code is only displayed, never parsed. */
export const getSlicedHashedString = async (text: string): Promise<string> =>
  (await sha256(text)).slice(0, CODE_LENGTH).toUpperCase()
