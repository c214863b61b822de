import { getDefaultStore } from 'jotai'
import { t } from '#/localization/translation'
import { currentRouteNameAtom } from './current-route'
import { notify } from './modality'
import { RouteName } from './routes'

const warn = (text: string, delay = 2_000): void => notify({ icon: 'PelkoWarnIcon', text, delay })

/** The cloud does this only so often a day. */
export const isSpent = (error: unknown): boolean =>
  String((error as { code?: unknown } | null)?.code).endsWith('resource-exhausted')

/** Says that something could not be done: the cloud did not answer, or refused it for today. */
export function notifyNetworkFailure(error?: unknown): void {
  if (isSpent(error)) warn(t('ASSETS_COMMON_TOO_OFTEN_TOAST_TEXT'), 4_000)
  else warn(t('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT'))
}

/** Says that the network has gone and, where the day's table shows, what becomes of its changes. */
export function notifyOffline(): void {
  if (getDefaultStore().get(currentRouteNameAtom) === RouteName.Home)
    warn(t('ASSETS_COMMON_CHANGES_KEPT_TOAST_TEXT'))
  else notifyNetworkFailure()
}
