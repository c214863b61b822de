import { t } from '#/localization/translation'
import { showDialog } from '#/services/modality'
import { opacityGray50 } from '#/ui/colors'
import { PelkoWarnIcon } from '#/ui/icons'
import { AlertModal } from '#/ui/modals'

/** Shown when the account was deleted on another device. */
export const tellAccountIsDeleted = (): void =>
  showDialog('accountIsDeletedModal', close => (
    <AlertModal
      overlayColor={opacityGray50}
      onRequestClose={close}
      image={<PelkoWarnIcon width={80} height={80} />}
      body={t('SIGN_IN_WITH_EMAIL_SCREEN_ERROR_MESSAGE_USER_NOT_FOUND')}
      buttonLabel={t('PERMISSION_DENIED_ALERT_MODAL_BUTTON_LABEL')}
      onPressButton={close}
    />
  ))
