/*
 * Shows the statistics screen with its tab labels and a pager of panels. One selected index drives
 * both, and a tap on a label or a swipe between pages goes through the same function. Each panel
 * is told whether it is shown, which is true for the selected one while the screen has focus.
 */
import { useIsFocused } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { StatisticTabValue } from '#/domain/enums'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { gray5, oliveGreen100, white } from '#/ui/colors'
import { Pager } from '#/ui/pager'
import { TabLabels } from '#/ui/tab-labels'
import { Headline2 } from '#/ui/typography'
import { GreenLightStatisticsPanel } from './green-light-statistics-panel'
import { MonthlyStatisticPanel } from './monthly-statistic-panel'
import { WeeklyStatisticPanel } from './weekly-statistic-panel'

/**
 * The order matters, because the selected index refers to this list for the labels, the pages and
 * the tracked events alike.
 */
const tabs = [
  {
    value: StatisticTabValue.weekly,
    title: 'STATISTICS_SCREEN_TABS_WEEKLY',
    Panel: WeeklyStatisticPanel,
  },
  {
    value: StatisticTabValue.monthly,
    title: 'STATISTICS_SCREEN_TABS_MONTHLY',
    Panel: MonthlyStatisticPanel,
  },
  {
    value: StatisticTabValue.green_light,
    title: 'STATISTICS_SCREEN_TABS_GREEN_LIGHT',
    Panel: GreenLightStatisticsPanel,
  },
] as const

export default function StatisticsScreen() {
  const { top } = useSafeAreaInsets()
  const isFocused = useIsFocused()
  const [selected, setSelected] = useState(0)

  // Reports a view each time the screen gains focus and each time the tab changes while it has
  // focus. Losing focus also runs the effect, but reports nothing.
  useEffect(() => {
    if (isFocused)
      trackEvent({ eventName: EventNames.view_achived_tab, data: { tab: tabs[selected].value } })
  }, [isFocused, selected])

  // Ignoring the current index keeps a repeated tap, or a pager that reports the page it was just
  // given, from being tracked as another press.
  const select = (index: number) => {
    if (index === selected) return
    setSelected(index)
    const data = { page: t(tabs[index].title) }
    trackEvent({ eventName: EventNames.press_statistics_screen_tab, data })
  }

  // Leaving the screen turns isShown off for the selected panel too, so returning to it counts as
  // being shown again and reloads its period.
  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <Headline2 role="heading" aria-level={1} color={oliveGreen100} style={styles.heading}>
        {t('STATISTICS_SCREEN_TITLE')}
      </Headline2>
      <TabLabels
        tabs={tabs.map(({ title }) => ({ label: t(title) }))}
        index={selected}
        onChoose={select}
      />
      <Pager lazy index={selected} onIndexChange={select} style={styles.pager}>
        {tabs.map(({ value, Panel }, index) => (
          <Panel key={value} isShown={isFocused && index === selected} />
        ))}
      </Pager>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: white },
  heading: { paddingTop: 16, paddingBottom: 4, paddingHorizontal: 20 },
  pager: { backgroundColor: gray5 },
})
