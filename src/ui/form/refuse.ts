import { type TranslationKey, t } from '#/localization/translation'
import { notify } from '#/services/modality'

/** The error toast that says why a form does not take what was entered. */
export const refuse = (key: TranslationKey): void =>
  notify({ text: t(key), icon: 'PelkoWarnIcon', type: 'error' })
