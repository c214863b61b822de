import { getConstantAssets } from '#/assets/constants'
import { formatNicknameWithTemplate } from '#/domain/texts'
import { type TranslationKey, t } from '#/localization/translation'
import type { MascotIcon } from '#/services/modality'
import { notify } from '#/services/modality'
import { getRandomInt } from '#/ui/numbers'

/** The to-do form has its own messages under the same names. */
export enum RoutineCreationToast {
  Secret = 'Secret',
  Challenge = 'Challenge',
  Default = 'Default',
}

export interface CreationMessage {
  icon: MascotIcon
  key: TranslationKey
}

export const ROUTINE_CREATION_SUCCESS_MESSAGES = {
  [RoutineCreationToast.Secret]: [
    {
      icon: 'PelkoPromiseIcon',
      key: 'ROUTINE_FORM_SCREEN_SECRET_ROUTINE_CREATION_SUCCESS_MESSAGES_1',
    },
    {
      icon: 'PelkoDefaultIcon',
      key: 'ROUTINE_FORM_SCREEN_SECRET_ROUTINE_CREATION_SUCCESS_MESSAGES_2',
    },
  ],
  [RoutineCreationToast.Default]: [
    {
      icon: 'PelkoCelebrateIcon',
      key: 'ROUTINE_FORM_SCREEN_DEFAULT_ROUTINE_CREATION_SUCCESS_MESSAGES_1',
    },
    {
      icon: 'PelkoGoodIcon',
      key: 'ROUTINE_FORM_SCREEN_DEFAULT_ROUTINE_CREATION_SUCCESS_MESSAGES_2',
    },
    {
      icon: 'PelkoCelebrateIcon',
      key: 'ROUTINE_FORM_SCREEN_DEFAULT_ROUTINE_CREATION_SUCCESS_MESSAGES_3',
    },
    {
      icon: 'PelkoDefaultIcon',
      key: 'ROUTINE_FORM_SCREEN_DEFAULT_ROUTINE_CREATION_SUCCESS_MESSAGES_4',
    },
    {
      icon: 'PelkoCheerIcon',
      key: 'ROUTINE_FORM_SCREEN_DEFAULT_ROUTINE_CREATION_SUCCESS_MESSAGES_5',
    },
  ],
} satisfies Partial<Record<RoutineCreationToast, CreationMessage[]>>

/** Shows a random one of the messages. */
export function greet(messages: readonly CreationMessage[], nickname = ''): void {
  const message = messages[getRandomInt(messages.length)]
  if (!message) return
  notify({ icon: message.icon, text: formatNicknameWithTemplate(t(message.key), nickname) })
}

/** For items that start on a day that Home does not show yet. */
export const announceStart = (day: Date): void =>
  notify({
    icon: 'PelkoPromiseIcon',
    text: t('ROUTINE_FORM_SCREEN_START_DATE_TOAST_MESSAGE', {
      month: day.getMonth() + 1,
      day: day.getDate(),
      weekday: getConstantAssets().WEEK_DAY_LIST[day.getDay()]!.label,
    }),
  })
