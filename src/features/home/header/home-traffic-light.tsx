import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { HomeTabValue, OrganizeTabValue } from '#/domain/enums'
import { Language } from '#/domain/language'
import { describeDDay } from '#/domain/routines/d-day'
import { capitalize } from '#/domain/texts'
import { useStreakCounts } from '#/features/traffic-lights/streak/use-streak-counts'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t, translate } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { GreenLightStreakEnterRoute, ManageGoalEnterRoute } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { BottomSheetModalWithCalendar } from '#/ui/calendar'
import {
  gray5,
  gray10,
  gray40,
  gray80,
  gray100,
  LIGHT_COLORS,
  oliveGreen60,
  pastelColor14,
  white,
} from '#/ui/colors'
import { ArrowThickIcon, FireColorIcon, FireGrayIcon, MoreIcon, ReorderSmallIcon } from '#/ui/icons'
import { Detail13SemiBold, Title15Bold, Title18Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { TrafficLightSwiper } from './traffic-light-swiper'
import { useVisibleDay } from './use-visible-day'

function openStreak(): void {
  navigateTo(RouteName.HomeBadgeGreenLightStreak, { from: GreenLightStreakEnterRoute.badge })
  trackEvent({ eventName: EventNames.view_green_light_streak_page, data: { from: 'badge' } })
}

function openSettings(): void {
  trackEvent({ eventName: EventNames.press_home_routine_setting_button })
  navigateTo(RouteName.Settings, { from: 'home' })
}

function openPinnedGoal(): void {
  navigateTo(RouteName.ManageGoal, { from: ManageGoalEnterRoute.pinnedHome })
  trackEvent({ eventName: EventNames.press_home_pinned_goal })
}

function StreakPill() {
  const count = useStreakCounts().streak
  const Fire = count ? FireColorIcon : FireGrayIcon
  return (
    <Touchable hitSlop={8} onPress={openStreak}>
      <View
        role="img"
        aria-label={t('GREEN_LIGHT_STREAK_ALARM_TITLE', { n: count }).replace(/<.*?>/g, '')}
        style={[styles.pill, { backgroundColor: count ? pastelColor14 : gray10 }]}
      >
        <Fire width={19} height={19} />
        <Title15Bold color={count ? '#FF8B03' : gray40}>{count}</Title15Bold>
      </View>
    </Touchable>
  )
}

function PinnedGoal() {
  const goal = useAppSelector(state => state.goal.goals.find(({ isSelected }) => isSelected))
  const today = useAppSelector(({ home }) => home.currentDate)
  if (!goal) return null
  const dDay = describeDDay(goal, today)
  return (
    <Touchable onPress={openPinnedGoal} style={styles.goal}>
      <Title15Bold numberOfLines={1} style={styles.goalTitle}>
        {`📌 ${goal.title}`}
      </Title15Bold>
      {!!dDay && (
        <View style={styles.dDay}>
          <Detail13SemiBold color={LIGHT_COLORS.white}>{dDay.trim()}</Detail13SemiBold>
        </View>
      )}
    </Touchable>
  )
}

/** The top of the Home screen: the month, the week's lights and the streak. */
export function HomeTrafficLight({ homeTabValue }: { homeTabValue: HomeTabValue }) {
  const language = useAtomValue(languageAtom)
  const selectedDate = useAppSelector(({ home }) => home.selectedDate)
  const [isCalendarOpen, setIsCalendarOpen] = useState(false)
  const { showDay } = useVisibleDay()

  const openOrder = () => {
    trackEvent({ eventName: EventNames.press_routine_reorder_button })
    navigateTo(RouteName.OrganizeItem, {
      initialTabValue:
        homeTabValue === HomeTabValue.routine ? OrganizeTabValue.routine : OrganizeTabValue.todo,
    })
  }

  return (
    <View style={styles.header}>
      <View style={styles.bar}>
        <Touchable hitSlop={10} onPress={() => setIsCalendarOpen(true)} style={styles.month}>
          <Title18Bold
            color={gray100}
            numberOfLines={1}
            style={language === Language.VI && styles.spelledOut}
          >
            {capitalize(formatLocaleDateString(selectedDate, 'numeric_year_short_month', language))}
          </Title18Bold>
          <View style={styles.down}>
            <ArrowThickIcon width={12} height={12} fillColor={gray100} />
          </View>
        </Touchable>
        <View style={styles.buttons}>
          <StreakPill />
          <Touchable
            aria-label={translate(RouteName.OrganizeItem)}
            onPress={openOrder}
            style={styles.button}
          >
            <ReorderSmallIcon width={24} height={24} fillColor={gray80} />
          </Touchable>
          <Touchable
            aria-label={translate(RouteName.Settings)}
            onPress={openSettings}
            style={styles.button}
          >
            <MoreIcon width={24} height={24} fillColor={gray80} />
          </Touchable>
        </View>
      </View>
      <TrafficLightSwiper />
      <PinnedGoal />
      <BottomSheetModalWithCalendar
        isOpen={isCalendarOpen}
        onRequestClose={() => setIsCalendarOpen(false)}
        selectedDate={selectedDate}
        onPressCalendarDay={showDay}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  header: { gap: 8, paddingVertical: 12, backgroundColor: white },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: 20,
    paddingRight: 12,
  },
  month: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  /** "Tháng 11 năm 2026" must fit the smallest phones, next to a three-digit streak. */
  spelledOut: { fontSize: 14 },
  down: { transform: [{ rotate: '90deg' }] },
  buttons: { flexDirection: 'row', alignItems: 'center' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    marginRight: 4,
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderRadius: 20,
  },
  button: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center' },
  goal: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginTop: 4,
    marginHorizontal: 16,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: gray5,
  },
  goalTitle: { flex: 1 },
  dDay: {
    paddingVertical: 2,
    paddingHorizontal: 8,
    borderRadius: 6,
    backgroundColor: oliveGreen60,
  },
})
