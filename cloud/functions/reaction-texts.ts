/**
 * What a reaction reads like, in the receiver's language. The sender's app writes it too, but a
 * stranger's client could write anything in its place.
 */
import { LONGEST_MESSAGE } from '#/domain/bounds'
import type { Language } from '#/domain/language'
import { REACTION_EMOJI } from '#/domain/people/notifications'
import { writeText } from './inbox-texts'

/**
 * The texts of a stored reaction, as its sender's app would have written them. What is neither an
 * emoji nor as short as a message becomes one.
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
