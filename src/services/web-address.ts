import { findWebAddress } from '#/domain/texts'
import { openUrl } from '#/platform/links'

/** Whether a text that somebody typed holds a web address, anywhere in it. */
export const isValidUrl = (text: string): boolean => /https?:\/\/\S/.test(text)

/**
 * Opens the first web address in a text that somebody else wrote, and nothing but that: the rest
 * could be a script or another app's command.
 */
export async function openWebAddress(text: string | null | undefined): Promise<void> {
  const address = findWebAddress(text)
  if (address) await openUrl(address)
}
