/*
 * Shows the current streak with a fixed tip and the row of shields. It passes no phases to the
 * streak view, so the week's marks are still from the start, and opening it does not mark the day
 * as celebrated.
 */
import { StyleSheet } from 'react-native'
import { t } from '#/localization/translation'
import { Page } from '#/ui/screen/page'
import { ShieldRow } from './shield-row'
import { StreakView } from './streak-view'
import { useStreakCounts } from './use-streak-counts'

/** Opened from the streak in Home's header. */
export default function HomeBadgeGreenLightStreakScreen() {
  const { streak } = useStreakCounts()
  return (
    <Page style={styles.page}>
      <StreakView streak={streak} text={t('GREEN_LIGHT_STREAK_TIP')} />
      <ShieldRow />
    </Page>
  )
}

const styles = StyleSheet.create({
  page: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 24,
    paddingTop: 0,
    paddingBottom: 64,
  },
})
