/*
 * Offers the permission for exact alarms in a dialog. offerExactAlarms checks whether a request is
 * due, shows the modal and turns its buttons into a single yes or no. The permission request is
 * started but not awaited, so the caller waits for the answer in the dialog and not for the
 * outcome of the request.
 */
import { StyleSheet, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import {
  requestTimerAlarmPermission,
  shouldRequestAndroidTimerAlarmPermission,
} from '#/platform/notifications'
import { showDialog } from '#/services/modality'
import { SubmitButton } from '#/ui/buttons'
import { gray10, gray80, gray100, LIGHT_COLORS, opacityGray20, routineGreen50 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { BaseModal, DialogCloseButton } from '#/ui/modals'
import { Body15Regular, Title16SemiBold, Title18Bold } from '#/ui/text-presets'

/**
 * Only reports the answer: the close button counts as a refusal, like the second button. Closing
 * the dialog is left to onAnswer.
 */
const TimerAlarmPermissionModal = ({ onAnswer }: { onAnswer(isAllowed: boolean): void }) => (
  <BaseModal overlayColor={opacityGray20}>
    <View style={styles.contents}>
      <Image source={commonImages.pelkoCheckIcon2x} contentFit="contain" style={styles.mascot} />
      <Title18Bold color={gray100} textAlign="center">
        {t('TIMER_PERMISSION_MODAL_TITLE')}
      </Title18Bold>
      <Body15Regular color={gray80} textAlign="center" style={styles.description}>
        {t('TIMER_PERMISSION_MODAL_DESCRIPTION')}
      </Body15Regular>
      <SubmitButton background={routineGreen50} onPress={() => onAnswer(true)}>
        <Title16SemiBold color={LIGHT_COLORS.oliveGreen100}>
          {t('TIMER_PERMISSION_MODAL_POSITIVE_BUTTON_TITLE')}
        </Title16SemiBold>
      </SubmitButton>
      <SubmitButton background={gray10} onPress={() => onAnswer(false)}>
        <Title16SemiBold color={gray80}>
          {t('TIMER_PERMISSION_MODAL_NEGATIVE_BUTTON_TITLE')}
        </Title16SemiBold>
      </SubmitButton>
    </View>
    <DialogCloseButton onPress={() => onAnswer(false)} />
  </BaseModal>
)

/** Asks for exact alarms if the timer's notifications could be late. Resolves after any answer. */
export async function offerExactAlarms(): Promise<void> {
  // A failed check counts as "not needed", so an error here cannot stop the save that awaits this
  // function.
  if (!(await shouldRequestAndroidTimerAlarmPermission().catch(() => false))) return
  return new Promise(resolve =>
    showDialog('TimerAlarmPermissionModal', close => (
      <TimerAlarmPermissionModal
        onAnswer={isAllowed => {
          // close() stands first so that it runs for both answers. With the operands swapped, a
          // refusal would leave the dialog open.
          if (close() && isAllowed)
            inBackground(requestTimerAlarmPermission(), 'requestTimerAlarmPermission')
          // Also reached after a refusal, because saving goes on either way.
          resolve()
        }}
      />
    )),
  )
}

const styles = StyleSheet.create({
  contents: { gap: 8, padding: 20, paddingTop: 32 },
  mascot: { alignSelf: 'center', width: 78, height: 68, marginBottom: 8 },
  description: { marginBottom: 12 },
})
