import { useIsFocused } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { StatisticTabValue } from '#/domain/enums'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { gray5, gray10, gray50, oliveGreen100, white } from '#/ui/colors'
import { Pager } from '#/ui/pager'
import { Touchable } from '#/ui/touchable'
import { Headline2, Paragraph1 } from '#/ui/typography'
import { GreenLightStatisticsPanel } from './green-light-statistics-panel'
import { MonthlyStatisticPanel } from './monthly-statistic-panel'
import { WeeklyStatisticPanel } from './weekly-statistic-panel'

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

  useEffect(() => {
    if (isFocused)
      trackEvent({ eventName: EventNames.view_achived_tab, data: { tab: tabs[selected].value } })
  }, [isFocused, selected])

  const select = (index: number) => {
    if (index === selected) return
    setSelected(index)
    const data = { page: t(tabs[index].title) }
    trackEvent({ eventName: EventNames.press_statistics_screen_tab, data })
  }

  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <Headline2 role="heading" color={oliveGreen100} style={styles.heading}>
        {t('STATISTICS_SCREEN_TITLE')}
      </Headline2>
      <View role="tablist" style={styles.bar}>
        {tabs.map(({ value, title }, index) => (
          <Touchable
            key={value}
            role="tab"
            aria-selected={index === selected}
            onPress={() => select(index)}
            style={styles.tab}
          >
            <Paragraph1
              color={index === selected ? oliveGreen100 : gray50}
              fontWeight={index === selected ? '700' : '400'}
              numberOfLines={1}
            >
              {t(title)}
            </Paragraph1>
            {index === selected && <View style={styles.indicator} />}
          </Touchable>
        ))}
      </View>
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
  bar: { flexDirection: 'row', borderBottomWidth: 1, borderColor: gray10 },
  tab: { flex: 1, alignItems: 'center', paddingVertical: 12 },
  indicator: {
    position: 'absolute',
    bottom: 0,
    width: '60%',
    height: 3,
    borderRadius: 2,
    backgroundColor: oliveGreen100,
  },
  pager: { backgroundColor: gray5 },
})
