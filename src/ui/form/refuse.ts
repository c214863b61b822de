import { type TextValues, type TranslationKey, t } from '#/localization/translation'
import { notify } from '#/services/modality'

/** Shows an error toast that says why a form rejects its input. */
export const refuse = (key: TranslationKey, values?: TextValues): void =>
  notify({ text: t(key, values), icon: 'PelkoWarnIcon', type: 'error' })
