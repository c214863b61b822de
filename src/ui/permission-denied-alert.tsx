import { t } from '#/localization/translation'
import { device } from '#/platform/device'
import { showDialog } from '#/services/modality'
import { gray90, opacityGray20, white } from '#/ui/colors'
import { VerticalSpacer } from '#/ui/layout'
import { SimpleButtonModal } from '#/ui/modals'
import { Headline3, Paragraph2 } from '#/ui/typography'

export enum PermissionTypes {
  ALARM = 'ALARM',
  READ_MEDIA_IMAGES = 'READ_MEDIA_IMAGES',
  WRITE_EXTERNAL_STORAGE = 'WRITE_EXTERNAL_STORAGE',
  READ_CONTACT = 'READ_CONTACT',
}

const contents = {
  [PermissionTypes.ALARM]: 'PERMISSION_DENIED_ALERT_MODAL_ALARM_CONTENT',
  [PermissionTypes.READ_MEDIA_IMAGES]:
    'PERMISSION_DENIED_ALERT_MODAL_READ_EXTERNAL_STORAGE_CONTENT',
  [PermissionTypes.WRITE_EXTERNAL_STORAGE]:
    'PERMISSION_DENIED_ALERT_MODAL_WRITE_EXTERNAL_STORAGE_CONTENT',
  [PermissionTypes.READ_CONTACT]: 'PERMISSION_DENIED_ALERT_MODAL_READ_CONTACT_CONTENT',
} as const

const ENTRY_KEY = 'PermissionDeniedAlertModal'

/** Tells Android users where they can still grant a permission that they have denied. */
export function usePermissionDeniedAlert() {
  return {
    openAndroidPermissionDeniedAlert(type: PermissionTypes): void {
      if (device.system !== 'android') return
      showDialog(ENTRY_KEY, close => (
        <SimpleButtonModal
          overlayColor={opacityGray20}
          buttonLabel={t('PERMISSION_DENIED_ALERT_MODAL_BUTTON_LABEL')}
          buttonStyles={{ backgroundColor: white }}
          onPressButton={close}
          onRequestClose={close}
        >
          <Headline3 color={gray90} textAlign="center">
            {t('PERMISSION_DENIED_ALERT_MODAL_TITLE')}
          </Headline3>
          <Paragraph2 color={gray90} textAlign="center">
            {t(contents[type])}
          </Paragraph2>
          <VerticalSpacer size={10} />
        </SimpleButtonModal>
      ))
    },
  }
}
