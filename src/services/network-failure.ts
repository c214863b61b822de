import { getDefaultStore } from 'jotai'
import { t } from '#/localization/translation'
import { currentRouteNameAtom } from './current-route'
import { notify } from './modality'
import { RouteName } from './routes'

const warn = (text: string, delay = 2_000): void => notify({ icon: 'PelkoWarnIcon', text, delay })

/** Whether an action failed because its daily limit in the cloud is used up. */
export const isSpent = (error: unknown): boolean =>
  String((error as { code?: unknown } | null)?.code).endsWith('resource-exhausted')

/** Says that something failed, because the cloud did not answer or because of its daily limit. */
export function notifyNetworkFailure(error?: unknown): void {
  if (isSpent(error)) warn(t('ASSETS_COMMON_TOO_OFTEN_TOAST_TEXT'), 4_000)
  else warn(t('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT'))
}

/** Says that the app is offline and, on Home, that changes are kept. */
export function notifyOffline(): void {
  if (getDefaultStore().get(currentRouteNameAtom) === RouteName.Home)
    warn(t('ASSETS_COMMON_CHANGES_KEPT_TOAST_TEXT'))
  else notifyNetworkFailure()
}
