import { useRef } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { HomeTimeFilter } from '#/domain/home-table/home-table-item'
import { type TranslationKey, t, translate } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { gray10, gray20, gray50, gray70, gray80, white } from '#/ui/colors'
import { JournalIcon } from '#/ui/icons'
import type { PressProps } from '#/ui/pressable'
import { Detail13Medium, Detail13SemiBold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'

const labels: Record<HomeTimeFilter, TranslationKey> = {
  [HomeTimeFilter.All]: 'TIME_FILTER_ROW_BUTTON_ALL',
  [HomeTimeFilter.Morning]: 'TIME_FILTER_ROW_BUTTON_MORNING',
  [HomeTimeFilter.Day]: 'TIME_FILTER_ROW_BUTTON_DAY',
  [HomeTimeFilter.Night]: 'TIME_FILTER_ROW_BUTTON_NIGHT',
}

interface TimeFilterRowButtonProps {
  time: HomeTimeFilter
  onPressTime(time: HomeTimeFilter): void
}

function TimeFilterRowButton({ time, onPressTime }: TimeFilterRowButtonProps) {
  const list = useRef<ScrollView>(null)
  const starts = useRef<Partial<Record<HomeTimeFilter, number>>>({})
  return (
    <ScrollView
      ref={list}
      horizontal
      showsHorizontalScrollIndicator={false}
      role="radiogroup"
      contentContainerStyle={styles.chips}
    >
      {Object.values(HomeTimeFilter).map(choice => {
        const isChosen = choice === time
        const Label = isChosen ? Detail13SemiBold : Detail13Medium
        return (
          <Touchable
            key={choice}
            role="radio"
            aria-checked={isChosen}
            onLayout={({ nativeEvent }) => {
              starts.current[choice] = nativeEvent.layout.x
            }}
            onPress={() => {
              list.current?.scrollTo({ x: starts.current[choice] })
              onPressTime(choice)
            }}
            style={[styles.chip, { backgroundColor: isChosen ? gray70 : gray10 }]}
          >
            <Label color={isChosen ? white : gray50}>{t(labels[choice])}</Label>
          </Touchable>
        )
      })}
    </ScrollView>
  )
}

const RetrospectButton = ({ disabled, onPress }: Pick<PressProps, 'disabled' | 'onPress'>) => (
  <Touchable
    aria-label={translate(RouteName.Retrospect)}
    disabled={disabled}
    onPress={onPress}
    style={styles.diary}
  >
    <JournalIcon width={20} height={20} fillColor={disabled ? gray20 : gray80} />
  </Touchable>
)

interface HomeTableFilterListProps {
  timeFilter: HomeTimeFilter
  onPressTimeFilter(time: HomeTimeFilter): void
  /** Opens another person's diary. Default: opens the user's own diary. */
  onPressRetrospect?(): void
  isDiaryLoading?: boolean
}

/** Above the rows of both tabs: the time filter and the button for the day's diary. */
export function HomeTableFilterList({
  timeFilter,
  onPressTimeFilter,
  onPressRetrospect,
  isDiaryLoading,
}: HomeTableFilterListProps) {
  return (
    <View style={styles.bar}>
      <View style={styles.times}>
        <TimeFilterRowButton time={timeFilter} onPressTime={onPressTimeFilter} />
      </View>
      <RetrospectButton
        disabled={isDiaryLoading}
        onPress={onPressRetrospect ?? (() => navigateTo(RouteName.Retrospect))}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 12, paddingRight: 16 },
  times: { flex: 1 },
  chips: { alignItems: 'center', gap: 4 },
  chip: {
    minWidth: 48,
    alignItems: 'center',
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 18,
  },
  diary: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: gray20,
    borderRadius: 8,
    backgroundColor: white,
  },
})
