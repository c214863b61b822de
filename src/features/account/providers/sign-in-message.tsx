import { StyleSheet } from 'react-native'
import { commonImages } from '#/assets/images'
import { t } from '#/localization/translation'
import { showDialog } from '#/services/modality'
import { gray90, opacityGray40 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { ImageAlertModal } from '#/ui/modals'
import { RichText } from '#/ui/rich-text'
import { Body16Regular } from '#/ui/text-presets'

export function showSignInMessage(message: string): void {
  showDialog('SignInErrorModal', close => (
    <ImageAlertModal
      image={<Image source={commonImages.pelkoWarnModalIcon2x} style={styles.mascot} />}
      buttonLabel={t('SIGN_IN_SCREEN_ERROR_MODAL_BUTTON_LABEL')}
      overlayColor={opacityGray40}
      onClickButton={close}
      onRequestClose={close}
    >
      <Body16Regular color={gray90} textAlign="center">
        <RichText text={message} />
      </Body16Regular>
    </ImageAlertModal>
  ))
}

const styles = StyleSheet.create({
  mascot: { width: 96, height: 96 },
})
