/*
 * Shows the details of one stamp in a dialog whose picture, button text, colours and action follow
 * the stamp's status. In progress, the button is disabled and displays how far the person is.
 * Completed, it collects the stamp, and once received it closes the dialog.
 */
import { StyleSheet } from 'react-native'
import { AchievementStatus } from '#/domain/lights/achievements'
import { DETAILS_KEY, GREEN_BUTTON, RewardModal } from '#/features/traffic-lights/reward-modal'
import { t } from '#/localization/translation'
import { showDialog } from '#/services/modality'
import { gray10, gray50, gray80, isLightTheme, oliveGreen5, routineGreen60 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Body15Regular } from '#/ui/text-presets'
import type { StampInfo } from './catalogue'
import { useStamp } from './use-stamp'

/**
 * Indexed by status, like `buttonLabels` below, so a new status needs an entry in both.
 */
const buttonColors = {
  progress: { background: gray10, color: gray50 },
  completed: GREEN_BUTTON,
  received: isLightTheme ? { background: oliveGreen5, color: routineGreen60 } : GREEN_BUTTON,
}

function StampModal({ stamp, onRequestClose }: { stamp: StampInfo; onRequestClose(): void }) {
  // The status comes live from the store. Collecting therefore does not close the dialog: it
  // renders again with the active picture, and the next press on the button closes it.
  const { status, value, receive } = useStamp(stamp)
  const { title, description, buttonLabel } = stamp.detailInfo
  const isReceived = status === AchievementStatus.received
  // With a value of 7, a text such as "{COUNT} done" becomes "7 done". The flags replace every
  // occurrence in upper or lower case, and a text without the placeholder stays as it is.
  const buttonLabels = {
    progress: buttonLabel.replace(/\{COUNT\}/gi, String(value)),
    completed: t('BADGE_AND_STAMP_PANEL_MODAL_COMPLETE_BUTTON_LABEL'),
    received: t('BADGE_AND_STAMP_PANEL_MODAL_RECEIVED_BUTTON_LABEL'),
  }
  return (
    <RewardModal
      title={title}
      buttonLabel={buttonLabels[status]}
      buttonColors={buttonColors[status]}
      disabled={status === AchievementStatus.progress}
      onPressButton={isReceived ? onRequestClose : receive}
      onRequestClose={onRequestClose}
    >
      <Image
        source={isReceived ? stamp.activeImageSrc : stamp.inactiveImageSrc}
        style={styles.image}
      />
      <Body15Regular color={gray80} textAlign="center">
        {description}
      </Body15Regular>
    </RewardModal>
  )
}

/**
 * `showDialog` supplies `close`, which serves as the dialog's close request and as the button's
 * action after collecting.
 */
export const openStampModal = (stamp: StampInfo): void =>
  showDialog(DETAILS_KEY, close => <StampModal stamp={stamp} onRequestClose={close} />)

const styles = StyleSheet.create({ image: { width: 108, height: 108 } })
