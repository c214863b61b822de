/*
 * Renders the badge block: a heading with an arrow button, and a box with one progress bar for
 * routines and one for diaries. The counts come from `useBadgeCounts` and the popup flag from the
 * store, while `isRefreshing` is merely handed on to both bars. Pressing the arrow opens the
 * explanation of the badges and lowers the flag, which removes the popup.
 */
import { StyleSheet, View } from 'react-native'
import { Badge } from '#/domain/lights/badge-levels'
import { useBadgeCounts } from '#/features/traffic-lights/streak/use-streak-counts'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { isBadgeReacquisitionPopupUpdated } from '#/store/slices/badge'
import { gray5, gray80, gray100 } from '#/ui/colors'
import { ArrowRightIcon } from '#/ui/icons'
import { Title18Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { BadgeProgressBar } from './badge-progress-bar'
import { BadgeReacquisitionPopup } from './badge-reacquisition-popup'

export function BadgeSummary({ isRefreshing }: { isRefreshing: boolean }) {
  const dispatch = useAppDispatch()
  const { accRoutineSuccessCount, accRetrospectSuccessCount } = useBadgeCounts()
  // `useBadge` raises this flag in the store after its delayed check. Here it is read and lowered.
  const isPopupOpen = useAppSelector(({ badge }) => badge.isBadgeReacquisitionPopupOpened)

  // Going to the explanation counts as having noticed the popup. With the flag already down, the
  // press just navigates and dispatches nothing.
  const openAwardStandard = () => {
    navigateTo(RouteName.BadgeAwardStandard)
    if (isPopupOpen) dispatch(isBadgeReacquisitionPopupUpdated(false))
  }

  return (
    <View style={styles.summary}>
      <View style={styles.header}>
        <Title18Bold role="heading" color={gray100}>
          {t('BADGE_AND_STAMP_PANEL_HEADER_COMPONENT_BADGES')}
        </Title18Bold>
        <Touchable
          aria-label={t('BADGE_AND_STAMP_PANEL_HEADER_COMPONENT_BADGE_SCREEN_BUTTON_LABEL')}
          onPress={openAwardStandard}
          style={styles.arrow}
        >
          <ArrowRightIcon width={20} height={20} fillColor={gray80} />
        </Touchable>
      </View>
      <View style={styles.box}>
        <BadgeReacquisitionPopup isOpen={isPopupOpen} />
        <BadgeProgressBar
          variant={Badge.routine}
          accSuccessCount={accRoutineSuccessCount}
          isRefreshing={isRefreshing}
        />
        <BadgeProgressBar
          variant={Badge.retrospect}
          accSuccessCount={accRetrospectSuccessCount}
          isRefreshing={isRefreshing}
        />
      </View>
    </View>
  )
}

/**
 * The arrow's padding makes a touch area of 20 + 2 * 12 = 44 points. The negative margin gives 10
 * of them back, so the icon ends 2 points from the header's right edge. The box is the popup's
 * parent, so the bubble's offsets count from the box's edges.
 */
const styles = StyleSheet.create({
  summary: { gap: 6 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  arrow: { marginRight: -10, padding: 12 },
  box: { gap: 16, padding: 16, borderRadius: 12, backgroundColor: gray5 },
})
