import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { openAppSettings } from '#/platform/links'
import { requestSavePermission } from '#/platform/share'
import { kvStorage } from '#/platform/storage'
import { showDialog } from '#/services/modality'
import { gray90, opacityGray20 } from '#/ui/colors'
import { SimpleButtonModal } from '#/ui/modals'
import { PermissionTypes, usePermissionDeniedAlert } from '#/ui/permission-denied-alert'
import { Headline3, Paragraph2 } from '#/ui/typography'

/** "true" once the system has refused without asking the person. */
export const EXTERNAL_STORAGE_PERMISSIONS_BLOCKED_KEY = 'externalStoragePermissionsBlocked'
const ENTRY_KEY = 'SaveHomeTableItemPermissionMissing'

const leadToSettings = () =>
  showDialog(ENTRY_KEY, close => (
    <SimpleButtonModal
      overlayColor={opacityGray20}
      onRequestClose={close}
      buttonLabel={t('SAVE_HOME_TABLE_ITEM_FEED_SCREEN_PERMISSION_MISSING_MODAL_BUTTON_LABEL')}
      onPressButton={() => {
        close()
        inBackground(openAppSettings(), 'openAppSettings')
      }}
    >
      <Headline3 color={gray90} textAlign="center">
        {t('SAVE_HOME_TABLE_ITEM_FEED_SCREEN_PERMISSION_MISSING_MODAL_HEADLINE')}
      </Headline3>
      <Paragraph2 color={gray90} textAlign="center">
        {t('SAVE_HOME_TABLE_ITEM_FEED_SCREEN_PERMISSION_MISSING_MODAL_PARAGRAPH')}
      </Paragraph2>
    </SimpleButtonModal>
  ))

/** Asks for access to the photo library. People who refused before are shown how to allow it. */
export function useSavePermission(): () => Promise<boolean> {
  const { openAndroidPermissionDeniedAlert } = usePermissionDeniedAlert()
  return async () => {
    const answer = await requestSavePermission()
    if (answer === 'denied')
      openAndroidPermissionDeniedAlert(PermissionTypes.WRITE_EXTERNAL_STORAGE)
    if (answer === 'blocked') {
      // The first time, the person has only just refused and does not need this hint.
      if (kvStorage.getString(EXTERNAL_STORAGE_PERMISSIONS_BLOCKED_KEY)) leadToSettings()
      kvStorage.set(EXTERNAL_STORAGE_PERMISSIONS_BLOCKED_KEY, 'true')
    }
    return answer === 'granted'
  }
}
