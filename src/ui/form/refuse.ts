import { type TextValues, type TranslationKey, t } from '#/localization/translation'
import { notify } from '#/services/modality'

/** The error toast that says why a form does not take what was entered. */
export const refuse = (key: TranslationKey, values?: TextValues): void =>
  notify({ text: t(key, values), icon: 'PelkoWarnIcon', type: 'error' })
