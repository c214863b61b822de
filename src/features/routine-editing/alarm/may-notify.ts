import { t } from '#/localization/translation'
import { hasAppSettings } from '#/platform/links'
import { getNotificationPermission, requestNotificationPermission } from '#/platform/notifications'
import { openPermissionSettings } from '#/services/permission-settings'
import { confirm, type Question } from '#/ui/modals'

/** Asks for permission to notify. If it is blocked, offers to open the settings. */
export async function mayNotify(question: Partial<Question> = {}): Promise<boolean> {
  const status = await getNotificationPermission()
  // A refusal needs no explanation, because the person has just chosen it.
  if (status === 'denied') return (await requestNotificationPermission()) === 'granted'
  if (status !== 'blocked') return true
  confirm({
    key: 'alarmPermissionRequestModal',
    title: t('ROUTINE_FORM_SCREEN_ALARM_PERMISSION_REQUEST_MODAL_TITLE'),
    body: t('ROUTINE_FORM_SCREEN_ALARM_PERMISSION_REQUEST_MODAL_MESSAGE'),
    negativeButtonLabel: t('ROUTINE_FORM_SCREEN_ALARM_PERMISSION_REQUEST_MODAL_BUTTON_CANCEL'),
    positiveButtonLabel: t('ROUTINE_FORM_SCREEN_ALARM_PERMISSION_REQUEST_MODAL_BUTTON_LABEL'),
    ...question,
    ...(!hasAppSettings && {
      body: t('COMMON_BROWSER_PERMISSION_HINT'),
      positiveButtonLabel: t('HOME_SCREEN_SOUND_ALARM_MODAL_BUTTON_TEXT'),
    }),
    onConfirm: openPermissionSettings,
  })
  return false
}
