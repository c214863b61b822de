/*
 * Holds the two questions about a rest, starting it and cancelling it, as ready-made functions
 * that take what to do on confirmation. Both are built by one factory, so they share layout and
 * behaviour and differ in key, width and texts.
 */
import { StyleSheet } from 'react-native'
import { Mascot } from '#/features/settings/parts'
import { type TranslationKey, t } from '#/localization/translation'
import { showDialog } from '#/services/modality'
import { gray90, LIGHT_COLORS, opacityGray30 } from '#/ui/colors'
import { DialogCloseButton, SimpleButtonModal } from '#/ui/modals'
import { Paragraph1 } from '#/ui/typography'

/**
 * Works in two steps: the first call fixes the dialog's looks, the second takes the callback and
 * shows it. The button closes the dialog first and runs onConfirm if close returned a truthy
 * value; the close button and a close request just close, so the callback is not run.
 */
const ask =
  (key: string, maxWidth: number, message: TranslationKey, button: TranslationKey) =>
  (onConfirm: () => void): void =>
    showDialog(key, close => (
      <SimpleButtonModal
        maxWidth={maxWidth}
        overlayColor={opacityGray30}
        onRequestClose={close}
        buttonLabel={t(button)}
        buttonStyles={styles.button}
        buttonLabelStyles={styles.label}
        onPressButton={() => close() && onConfirm()}
      >
        <Mascot picture="pelkoDefaultModalIcon2x" width={84} height={104} />
        <Paragraph1 color={gray90} textAlign="center">
          {t(message)}
        </Paragraph1>
        <DialogCloseButton onPress={close} />
      </SimpleButtonModal>
    ))

export const askToStartRest = ask(
  'UserRestConfirmModal',
  330,
  'USER_REST_SCREEN_CONFIRM_MODAL_MESSAGE',
  'USER_REST_SCREEN_USER_REST_CONFIRM_MODAL_BUTTON_LABEL',
)

export const askToCancelRest = ask(
  'UserRestScreenCancelRest',
  280,
  'USER_REST_SCREEN_CANCEL_MODAL_MESSAGE',
  'USER_REST_SCREEN_CANCEL_MODAL_BUTTON_LABEL',
)

const styles = StyleSheet.create({
  button: { backgroundColor: LIGHT_COLORS.routineGreen40 },
  label: { color: LIGHT_COLORS.oliveGreen100 },
})
