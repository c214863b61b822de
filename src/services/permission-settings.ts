import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { hasAppSettings, openAppSettings } from '#/platform/links'
import { notify } from './modality'

/** Opens the settings for a blocked permission. Browsers only allow a hint on how to get there. */
export function openPermissionSettings(): void {
  if (hasAppSettings) inBackground(openAppSettings())
  else notify({ icon: 'PelkoTeachIcon', text: t('COMMON_BROWSER_PERMISSION_HINT'), delay: 5_000 })
}
