/*
 * Lays out one group of stamps as a heading above a grid with three cells per row. Each cell
 * follows its stamp's status through `useStamp`, so it changes as soon as the store does. A press
 * on the picture opens the details. A completed stamp is dimmed and gets an extra button on top,
 * which collects it and then opens the same dialog.
 */
import { useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { AchievementStatus } from '#/domain/lights/achievements'
import { GREEN_BUTTON } from '#/features/traffic-lights/reward-modal'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { elevation1, gray60, gray90 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Detail12Bold, Detail12Medium, Detail13Bold, Title16Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import type { StampGroup, StampInfo } from './catalogue'
import { openStampModal } from './stamp-modal'
import { useStamp } from './use-stamp'

function StampCell({ stamp }: { stamp: StampInfo }) {
  const { status, receive } = useStamp(stamp)
  const { name, group, label } = stamp
  // Needed to move the focus when the collect button goes away.
  const picture = useRef<View>(null)
  // True for completed and received, so the grid already shows the active picture while the stamp
  // waits to be collected. The dialog switches to it later, when the stamp is received.
  const isReached = status !== AchievementStatus.progress
  const isWaiting = status === AchievementStatus.completed
  const Label = status === AchievementStatus.received ? Detail12Bold : Detail12Medium
  const collectLabel = t('BADGE_AND_STAMP_PANEL_COMPLETE_BUTTON_LABEL')
  // A label such as "First\nstamp" is read out as "First stamp".
  const spokenLabel = label.replaceAll('\n', ' ')

  const showDetails = () => {
    // Reports a press on the stamp itself. `collect` opens the same dialog without this event,
    // because `receive` sends its own.
    openStampModal(stamp)
    trackEvent({ eventName: EventNames.press_stamp, data: { name, group } })
  }
  const collect = () => {
    // This button is about to disappear. When the dialog closes, the focus returns to the stamp.
    picture.current?.focus()
    // Comes before the dialog, which then opens with the stamp already received: its button closes
    // it instead of collecting.
    receive()
    openStampModal(stamp)
  }

  // The collect button is a sibling of the picture's button, not a child. That keeps it a separate
  // target with its own label, and the dimming does not affect it.
  return (
    <View style={styles.cell}>
      <Touchable
        ref={picture}
        aria-label={
          status === AchievementStatus.received
            ? `${spokenLabel}, ${t('BADGE_AND_STAMP_PANEL_MODAL_RECEIVED_BUTTON_LABEL')}`
            : spokenLabel
        }
        onPress={showDetails}
        style={[styles.stamp, isWaiting && styles.dimmed]}
      >
        <Image
          source={isReached ? stamp.activeImageSrc : stamp.inactiveImageSrc}
          style={styles.image}
        />
        <Label color={isReached ? gray90 : gray60} lineHeight={1.35} textAlign="center">
          {label}
        </Label>
      </Touchable>
      {isWaiting && (
        <Touchable
          aria-label={`${collectLabel}: ${spokenLabel}`}
          hitSlop={8}
          onPress={collect}
          style={styles.collect}
        >
          <Detail13Bold color={GREEN_BUTTON.color} textAlign="center">
            {collectLabel}
          </Detail13Bold>
        </Touchable>
      )}
    </View>
  )
}

/**
 * Keyed by stamp, because each cell has its own subscriptions and ref.
 */
export const StampSection = ({ title, achievements }: StampGroup) => (
  <View style={styles.section}>
    <Title16Bold role="heading" color={gray90}>
      {title}
    </Title16Bold>
    <View style={styles.grid}>
      {achievements.map(stamp => (
        <StampCell key={stamp.id} stamp={stamp} />
      ))}
    </View>
  </View>
)

/**
 * Three cells of 33.33% fill 99.99% of a row, so the third still fits. A gap between columns would
 * push it to the next row, which is why there is only a `rowGap` and the space at the sides is
 * padding inside the cell. The collect button is out of the flow, so its appearance does not move
 * the label.
 */
const styles = StyleSheet.create({
  section: { gap: 16, paddingTop: 16, paddingBottom: 20 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 20 },
  cell: { width: '33.33%', alignItems: 'center', paddingHorizontal: 4 },
  stamp: { alignSelf: 'stretch', alignItems: 'center', gap: 8 },
  dimmed: { opacity: 0.3 },
  image: { width: 72, height: 72 },
  collect: {
    position: 'absolute',
    top: 20,
    paddingVertical: 7,
    paddingHorizontal: 14,
    borderRadius: 17,
    backgroundColor: GREEN_BUTTON.background,
    ...elevation1,
  },
})
