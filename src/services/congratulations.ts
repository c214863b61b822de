/** Short praise for a record or for a day's light. */
import { RoutineRecordStatus } from '#/domain/enums'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { formatNicknameWithTemplate } from '#/domain/texts'
import { type TranslationKey, t } from '#/localization/translation'
import type { MascotIcon } from './modality'

/**
 * Holds a translation key and not a text, so the language is settled only when a message is
 * picked.
 */
interface Congratulation {
  icon: MascotIcon
  key: TranslationKey
}

/**
 * `satisfies` checks the entries but keeps the exact keys in the type, so reading the messages of
 * a status that is not listed is a type error. A message can be added to a list without touching
 * pickCongratulation, which goes by the list's length.
 */
export const UPDATE_RECORD_SUCCESS_MESSAGES = {
  [RoutineRecordStatus.success]: [
    { icon: 'PelkoGoodIcon', key: 'HOME_TABLE_PANEL_UPDATE_RECORD_SUCCESS_MESSAGE_TEXT1' },
    { icon: 'PelkoCheerIcon', key: 'HOME_TABLE_PANEL_UPDATE_RECORD_SUCCESS_MESSAGE_TEXT2' },
    { icon: 'PelkoCelebrateIcon', key: 'HOME_TABLE_PANEL_UPDATE_RECORD_SUCCESS_MESSAGE_TEXT3' },
    { icon: 'PelkoCelebrateIcon', key: 'HOME_TABLE_PANEL_UPDATE_RECORD_SUCCESS_MESSAGE_TEXT4' },
    { icon: 'PelkoCheerIcon', key: 'HOME_TABLE_PANEL_UPDATE_RECORD_SUCCESS_MESSAGE_TEXT5' },
    { icon: 'PelkoDefaultIcon', key: 'HOME_TABLE_PANEL_UPDATE_RECORD_SUCCESS_MESSAGE_TEXT6' },
    { icon: 'PelkoCheerIcon', key: 'HOME_TABLE_PANEL_UPDATE_RECORD_SUCCESS_MESSAGE_TEXT7' },
  ],
  [RoutineRecordStatus.rest]: [
    { icon: 'PelkoTeachIcon', key: 'HOME_TABLE_PANEL_UPDATE_RECORD_REST_MESSAGE_TEXT1' },
    { icon: 'PelkoDefaultIcon', key: 'HOME_TABLE_PANEL_UPDATE_RECORD_REST_MESSAGE_TEXT2' },
    { icon: 'PelkoDefaultIcon', key: 'HOME_TABLE_PANEL_UPDATE_RECORD_REST_MESSAGE_TEXT3' },
  ],
} satisfies Partial<Record<RoutineRecordStatus, Congratulation[]>>

/** A green day has no toast: its streak screen celebrates it. */
export const CONGRATULATION_TRAFFIC_LIGHT_MESSAGES = {
  [TrafficLightColor.yellow]: [
    {
      icon: 'PelkoCheerIcon',
      key: 'HOME_SCREEN_CONGRATULATION_TRAFFIC_LIGHT_MESSAGES_YELLOW_TEXT1',
    },
    {
      icon: 'PelkoCheerIcon',
      key: 'HOME_SCREEN_CONGRATULATION_TRAFFIC_LIGHT_MESSAGES_YELLOW_TEXT2',
    },
  ],
} satisfies Partial<Record<TrafficLightColor, Congratulation[]>>

/** A random message in the current language. */
export function pickCongratulation(
  messages: readonly Congratulation[],
  nickname = '',
): { icon: MascotIcon; text: string } {
  // `Math.random()` stays below 1, so the index never reaches the length: with seven messages,
  // 0.99 gives 6.93 and so index 6, the last. The list must not be empty, as there would be
  // nothing to destructure. Successive calls can pick the same message.
  const { icon, key } = messages[Math.floor(Math.random() * messages.length)]!
  // The nickname goes in after translation, because the template is the translated text.
  return { icon, text: formatNicknameWithTemplate(t(key), nickname) }
}
