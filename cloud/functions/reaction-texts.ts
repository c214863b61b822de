/**
 * What a reaction reads like, in the receiver's language. The sender's app writes it too, but a
 * stranger's client could write anything in its place.
 */
import { LONGEST_MESSAGE } from '#/domain/bounds'
import { Language } from '#/domain/language'
import { REACTION_EMOJI } from '#/domain/people/notifications'
import * as da from '#/localization/tables/da/texts.json'
import * as de from '#/localization/tables/de/texts.json'
import * as en from '#/localization/tables/en/social.json'
import * as es from '#/localization/tables/es/texts.json'
import * as fr from '#/localization/tables/fr/texts.json'
import * as id from '#/localization/tables/id/texts.json'
import * as it from '#/localization/tables/it/texts.json'
import * as ja from '#/localization/tables/ja/texts.json'
import * as ko from '#/localization/tables/ko/social.json'
import * as ms from '#/localization/tables/ms/texts.json'
import * as nb from '#/localization/tables/nb/texts.json'
import * as nl from '#/localization/tables/nl/texts.json'
import * as pl from '#/localization/tables/pl/texts.json'
import * as pt from '#/localization/tables/pt/texts.json'
import * as sv from '#/localization/tables/sv/texts.json'
import * as th from '#/localization/tables/th/texts.json'
import * as vi from '#/localization/tables/vi/texts.json'
import * as simplified from '#/localization/tables/zh-Hans/texts.json'
import * as traditional from '#/localization/tables/zh-Hant/texts.json'

/** The title above a written message, and the sentence around an emoji. */
const texts: Record<Language, [title: string, sentence: string]> = {
  [Language.KO]: [
    ko.REACTION_MODAL_FORMAT_REACTION_TITLE,
    ko.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.EN]: [
    en.REACTION_MODAL_FORMAT_REACTION_TITLE,
    en.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.JA]: [
    ja.REACTION_MODAL_FORMAT_REACTION_TITLE,
    ja.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.FR]: [
    fr.REACTION_MODAL_FORMAT_REACTION_TITLE,
    fr.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.ES]: [
    es.REACTION_MODAL_FORMAT_REACTION_TITLE,
    es.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.VI]: [
    vi.REACTION_MODAL_FORMAT_REACTION_TITLE,
    vi.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.ID]: [
    id.REACTION_MODAL_FORMAT_REACTION_TITLE,
    id.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.DE]: [
    de.REACTION_MODAL_FORMAT_REACTION_TITLE,
    de.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.TH]: [
    th.REACTION_MODAL_FORMAT_REACTION_TITLE,
    th.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.PT]: [
    pt.REACTION_MODAL_FORMAT_REACTION_TITLE,
    pt.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.ZH_Hans]: [
    simplified.REACTION_MODAL_FORMAT_REACTION_TITLE,
    simplified.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.ZH_Hant]: [
    traditional.REACTION_MODAL_FORMAT_REACTION_TITLE,
    traditional.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.SV]: [
    sv.REACTION_MODAL_FORMAT_REACTION_TITLE,
    sv.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.IT]: [
    it.REACTION_MODAL_FORMAT_REACTION_TITLE,
    it.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.NL]: [
    nl.REACTION_MODAL_FORMAT_REACTION_TITLE,
    nl.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.MS]: [
    ms.REACTION_MODAL_FORMAT_REACTION_TITLE,
    ms.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.NB]: [
    nb.REACTION_MODAL_FORMAT_REACTION_TITLE,
    nb.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.PL]: [
    pl.REACTION_MODAL_FORMAT_REACTION_TITLE,
    pl.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
  [Language.DA]: [
    da.REACTION_MODAL_FORMAT_REACTION_TITLE,
    da.REACTION_MODAL_FORMAT_REACTION_MESSAGE,
  ],
}

/**
 * The texts of a stored reaction, as its sender's app would have written them. What is neither an
 * emoji nor as short as a message becomes one.
 */
export function writeReaction(content: string, nickname: string, language: Language) {
  const [title, sentence] = texts[language] ?? texts[Language.EN]
  const fill = (text: string, emoji = '') =>
    text.replace(/\{(\w+)\}/g, (_, name) => (name === 'emoji' ? emoji : nickname))
  const isWritten = content.startsWith(': ')
  const emoji =
    REACTION_EMOJI.find(sent => content === fill(sentence, sent)) ??
    REACTION_EMOJI.find(sent => !isWritten && content.includes(sent))
  if (emoji) return { title: nickname, content: fill(sentence, emoji) }
  const message = isWritten ? content.slice(2) : content
  return { title: fill(title), content: `: ${message.slice(0, LONGEST_MESSAGE)}` }
}
