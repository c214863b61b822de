import { t } from '#/localization/translation'
import { notify } from './modality'

/** Says that something could not be done because the cloud did not answer. */
export const notifyNetworkFailure = (): void =>
  notify({
    icon: 'PelkoWarnIcon',
    text: t('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT'),
    delay: 2_000,
  })
