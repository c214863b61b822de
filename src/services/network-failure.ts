import { getDefaultStore } from 'jotai'
import { t } from '#/localization/translation'
import { currentRouteNameAtom } from './current-route'
import { notify } from './modality'
import { RouteName } from './routes'

const warn = (text: string): void => notify({ icon: 'PelkoWarnIcon', text, delay: 2_000 })

/** Says that something could not be done because the cloud did not answer. */
export const notifyNetworkFailure = (): void =>
  warn(t('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT'))

/** Says that the network has gone and, where the day's table shows, what becomes of its changes. */
export function notifyOffline(): void {
  if (getDefaultStore().get(currentRouteNameAtom) === RouteName.Home)
    warn(t('ASSETS_COMMON_CHANGES_KEPT_TOAST_TEXT'))
  else notifyNetworkFailure()
}
