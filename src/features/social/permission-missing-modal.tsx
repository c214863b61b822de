/*
 * Shows a dialog that explains a missing permission and leads to the settings where it can be
 * granted. The given key names the dialog and also picks the translation prefix, to which the
 * endings for the headline, the paragraph and the button are added.
 */
import { t } from '#/localization/translation'
import { showDialog } from '#/services/modality'
import { openPermissionSettings } from '#/services/permission-settings'
import { gray90, opacityGray20 } from '#/ui/colors'
import { SimpleButtonModal } from '#/ui/modals'
import { Headline3, Paragraph2 } from '#/ui/typography'

/**
 * A new entry needs translations that end in _HEADLINE, _PARAGRAPH and _BUTTON_LABEL.
 */
const texts = {
  FollowingSuggestionPermissionMissing:
    'ASSETS_COMMON_USE_FOLLOWING_SUGGESTIONS_PERMISSION_MIISSING_MODAL',
  EditProfilePermissionMissing: 'EDIT_PROFILE_SCREEN_PERMISSION_MISSING_MODAL',
} as const

/** Once a permission is blocked, it can only be granted in the system's settings. */
export const showPermissionMissing = (key: keyof typeof texts): void =>
  showDialog(key, close => (
    <SimpleButtonModal
      overlayColor={opacityGray20}
      onRequestClose={close}
      buttonLabel={t(`${texts[key]}_BUTTON_LABEL`)}
      onPressButton={() => close() && openPermissionSettings()}
    >
      <Headline3 color={gray90} textAlign="center">
        {t(`${texts[key]}_HEADLINE`)}
      </Headline3>
      <Paragraph2 color={gray90} textAlign="center">
        {t(`${texts[key]}_PARAGRAPH`)}
      </Paragraph2>
    </SimpleButtonModal>
  ))
