/*
 * Decides whether a count has just earned a badge and, if so, shows a dialog that celebrates it.
 * `congratulateOnBadge` looks up the badge and hands the dialog to `showDialog`, tied to the Home
 * route. The diary counter calls it directly with a fresh count, while the hook at the end wraps
 * it for routines with the count from `useStreakCounts`.
 */
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { Badge, type BadgeInfo, getBadgeInfo, isCongratulated } from '#/domain/lights/badge-levels'
import { RewardModal } from '#/features/traffic-lights/reward-modal'
import { useStreakCounts } from '#/features/traffic-lights/streak/use-streak-counts'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { showDialog } from '#/services/modality'
import { RouteName } from '#/services/routes'
import { gray80, gray100 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Body15Regular, Title16Bold } from '#/ui/text-presets'
import { BounceBadge } from './bounce-badge'

/**
 * Indexed by the badge's variant. Each kind has its own dialog key, so a routine badge and a diary
 * badge are separate dialogs to `showDialog`. The title is filled with the level, the body with
 * the count.
 */
const kinds = {
  routine: {
    key: 'RoutineBadgeCongratulation',
    title: 'CONGRATULATION_BADGE_MODAL_CONTENT_ROUTINE_TITLE',
    body: 'CONGRATULATION_BADGE_MODAL_CONTENT_ROUTINE_BODY',
  },
  retrospect: {
    key: 'RetrospectBadgeCongratulation',
    title: 'CONGRATULATION_BADGE_MODAL_CONTENT_RETROSPECT_TITLE',
    body: 'CONGRATULATION_BADGE_MODAL_CONTENT_RETROSPECT_BODY',
  },
} as const

interface Props {
  info: BadgeInfo
  count: number
  onRequestClose(): void
}

function CongratulationBadgeModal({ info, count, onRequestClose }: Props) {
  const { variant, level, badge } = info
  // Reports the view when the dialog appears. A new render with the same three values does not
  // report it again.
  useEffect(() => {
    trackEvent({ eventName: EventNames.view_badge_modal, data: { variant, level, badge } })
  }, [variant, level, badge])

  return (
    <RewardModal
      title={t('CONGRATULATION_BADGE_MODAL_TITLE')}
      buttonLabel={t('CONGRATULATION_BADGE_MODAL_BUTTON_LABEL')}
      onRequestClose={onRequestClose}
    >
      <View style={styles.stage}>
        <Image source={commonImages.celebrateBackground} style={styles.background} />
        <BounceBadge badge={badge} size={100} />
      </View>
      <View style={styles.texts}>
        <Title16Bold color={gray100} textAlign="center">
          {t(kinds[variant].title, { level })}
        </Title16Bold>
        <Body15Regular color={gray80} textAlign="center">
          {t(kinds[variant].body, { count })}
        </Body15Regular>
      </View>
    </RewardModal>
  )
}

/** Opens a dialog on Home if this exact count earns a badge level. */
export function congratulateOnBadge(kind: Badge, count: number): void {
  // `getBadgeInfo` takes both counts along with the kind. Filling both with the same number gives
  // the right one for either kind.
  const counts = { accRoutineSuccessCount: count, accRetrospectSuccessCount: count }
  const info = getBadgeInfo(kind, counts)
  // `info` can be missing when there is no badge for the count, so this check must come before
  // `info.variant` is read. A count that has a badge but is not one to congratulate on ends here
  // too.
  if (!info || !isCongratulated(count)) return
  showDialog(
    kinds[info.variant].key,
    close => <CongratulationBadgeModal info={info} count={count} onRequestClose={close} />,
    RouteName.Home,
  )
}

/**
 * The returned function holds the count from the render that created it. Call the one from the
 * latest render, because an older one still checks the older count.
 */
export function useRoutineBadgeCongratulationModal() {
  const { accRoutineSuccessCount } = useStreakCounts()
  return {
    requestShowRoutineBadgeCongratulationModal: () =>
      congratulateOnBadge(Badge.routine, accRoutineSuccessCount),
  }
}

/**
 * The background takes no space in the layout, so the badge alone sets the height of the stage. It
 * is rendered first and therefore lies behind the badge.
 */
const styles = StyleSheet.create({
  stage: { alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  background: { position: 'absolute', width: 210, height: 45 },
  texts: { gap: 4 },
})
