/**
 * Writes the texts of reactions in the receiver's language. The sender's app writes them too, but a
 * modified client could send anything.
 */
import { LONGEST_MESSAGE } from '#/domain/bounds'
import type { Language } from '#/domain/language'
import { REACTION_EMOJI } from '#/domain/people/notifications'
import { writeText } from './inbox-texts'

/**
 * Restores the texts that the sender's app would have written. Anything but a known emoji becomes a
 * message, cut to the maximum length.
 */
export function writeReaction(content: string, nickname: string, language: Language) {
  const fill = (emoji: string) =>
    writeText(language, 'REACTION_MODAL_FORMAT_REACTION_MESSAGE', { nickname, emoji })
  const isWritten = content.startsWith(': ')
  const emoji =
    REACTION_EMOJI.find(sent => content === fill(sent)) ??
    REACTION_EMOJI.find(sent => !isWritten && content.includes(sent))
  if (emoji) return { title: nickname, content: fill(emoji) }
  const message = isWritten ? content.slice(2) : content
  return {
    title: writeText(language, 'REACTION_MODAL_FORMAT_REACTION_TITLE', { nickname }),
    content: `: ${message.slice(0, LONGEST_MESSAGE)}`,
  }
}
