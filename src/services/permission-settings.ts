import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { hasAppSettings, openAppSettings } from '#/platform/links'
import { notify } from './modality'

/** Leads to where a blocked permission can be given. A browser can only be told the way. */
export function openPermissionSettings(): void {
  if (hasAppSettings) inBackground(openAppSettings())
  else notify({ icon: 'PelkoTeachIcon', text: t('COMMON_BROWSER_PERMISSION_HINT'), delay: 5_000 })
}
