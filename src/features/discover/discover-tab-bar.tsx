/*
 * Defines the tabs once, in display order, and draws them as a bar of labels. The bar is
 * controlled: it gets the chosen key and turns it into an index for `TabLabels`, while `onChoose`
 * reports an index. A caller must therefore map that index back through DISCOVER_TABS.
 */
import { StyleSheet } from 'react-native'
import { RecommendRoutineTabValue } from '#/domain/enums'
import { t } from '#/localization/translation'
import { lightRed30 } from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { TabLabels } from '#/ui/tab-labels'

export const DISCOVER_TABS = [
  { key: RecommendRoutineTabValue.routines, title: 'COMMON_ROUTINE_SETS', trackedAs: 'set' },
  {
    key: RecommendRoutineTabValue.themeRoutine,
    title: 'COMMON_ROUTINE_THEME',
    trackedAs: 'themes',
  },
  {
    key: RecommendRoutineTabValue.trackRoutine,
    title: 'COMMON_TRACK_ROUTINE',
    trackedAs: 'record',
  },
] as const

interface DiscoverTabBarProps {
  chosen: RecommendRoutineTabValue
  hasSetsDot: boolean
  onChoose(index: number): void
}

/**
 * With `themeRoutine` chosen, the index is 1. A key that is not in DISCOVER_TABS would give -1.
 * The dot can appear on the `routines` tab alone.
 */
export const DiscoverTabBar = ({ chosen, hasSetsDot, onChoose }: DiscoverTabBarProps) => (
  <TabLabels
    tabs={DISCOVER_TABS.map(({ key, title }) => ({
      label: t(title),
      mark: hasSetsDot && key === RecommendRoutineTabValue.routines && (
        <Dot testID="sets-dot" size={4} color={lightRed30} style={styles.dot} />
      ),
    }))}
    index={DISCOVER_TABS.findIndex(({ key }) => key === chosen)}
    onChoose={onChoose}
  />
)

const styles = StyleSheet.create({
  dot: { position: 'absolute', top: 2, right: -6 },
})
