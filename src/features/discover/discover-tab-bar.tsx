import { StyleSheet, View } from 'react-native'
import { RecommendRoutineTabValue } from '#/domain/enums'
import { t } from '#/localization/translation'
import { gray10, gray50, lightRed30, oliveGreen90 } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Paragraph1 } from '#/ui/typography'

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

export const DiscoverTabBar = ({ chosen, hasSetsDot, onChoose }: DiscoverTabBarProps) => (
  <View role="tablist" style={styles.bar}>
    {DISCOVER_TABS.map(({ key, title }, index) => (
      <Touchable
        key={key}
        role="tab"
        aria-selected={key === chosen}
        onPress={() => onChoose(index)}
        style={styles.tab}
      >
        <View style={styles.label}>
          <Paragraph1
            color={key === chosen ? oliveGreen90 : gray50}
            fontWeight={key === chosen ? '700' : '400'}
            textAlign="center"
          >
            {t(title)}
          </Paragraph1>
          {hasSetsDot && key === RecommendRoutineTabValue.routines && (
            <View testID="sets-dot" style={styles.dot} />
          )}
        </View>
        {key === chosen && <View style={styles.indicator} />}
      </Touchable>
    ))}
  </View>
)

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', borderBottomWidth: 1, borderColor: gray10 },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 12 },
  label: { maxWidth: '100%' },
  dot: {
    position: 'absolute',
    top: 2,
    right: -6,
    width: 4,
    height: 4,
    borderRadius: 2,
    backgroundColor: lightRed30,
  },
  indicator: {
    position: 'absolute',
    bottom: 0,
    width: '50%',
    height: 3,
    borderRadius: 2,
    backgroundColor: oliveGreen90,
  },
})
