import { findWebAddress } from '#/domain/texts'
import { openUrl } from '#/platform/links'

/** Whether a text contains a web address. */
export const isValidUrl = (text: string): boolean => /https?:\/\/\S/.test(text)

/**
 * Opens the first web address in a text from another user. Never opens the text itself, which could
 * be a script or a command for another app.
 */
export async function openWebAddress(text: string | null | undefined): Promise<void> {
  const address = findWebAddress(text)
  if (address) await openUrl(address)
}
