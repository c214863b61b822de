import { StyleSheet, View } from 'react-native'
import type { RecommendRoutineItem } from '#/assets/suggestions/themed'
import { t } from '#/localization/translation'
import { gray20, gray80, white } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Paragraph3 } from '#/ui/typography'
import { NewEntryField, OwnEntryField } from './own-entry-fields'
import { SuggestionButton } from './suggestion-button'

type Entry = Pick<RecommendRoutineItem, 'title' | 'category' | 'occasion'>

interface OnboardingRoutineListProps {
  routines: RecommendRoutineItem[]
  onPressRoutineItem(routine: RecommendRoutineItem): void
  /** Identified by their titles. */
  selectedRoutines?: Entry[]
  activeBackgroundColor?: string
  isOccasionShown?: boolean
  onPressOccasion?(entry: Entry): void
  /** Adds a field for the person's own entries, and lists them. */
  isCustomRoutineShown?: boolean
  selectedCustomRoutines?: Entry[]
  onSubmitCustomInput?(title: string): void
  onUpdateCustomRoutine?(entry: Entry): void
  onDeleteCustomRoutine?(entry: Entry): void
  /** Called when the keyboard needs the space. */
  onRequestHideFixedButton?(): void
  onRequestShowFixedButton?(): void
}

/** Only selected entries have an occasion. The other rows show the column's name. */
function OccasionCell({ entry, onPress }: { entry?: Entry; onPress?(entry: Entry): void }) {
  const label = t('ASSETS_COMMON_ONBOARDING_ROUTINE_LIST_OCCASION_BUTTON_LABEL')
  return entry ? (
    <Touchable onPress={() => onPress?.(entry)} style={styles.occasion}>
      <Paragraph3 color={gray80}>{entry.occasion || label}</Paragraph3>
    </Touchable>
  ) : (
    <Paragraph3 color={gray20} style={styles.occasion}>
      {label}
    </Paragraph3>
  )
}

export function OnboardingRoutineList({
  routines,
  selectedRoutines = [],
  selectedCustomRoutines = [],
  activeBackgroundColor = 'transparent',
  isOccasionShown = false,
  isCustomRoutineShown = false,
  ...handlers
}: OnboardingRoutineListProps) {
  const row = [styles.row, isOccasionShown ? styles.rowWithOccasion : styles.centredRow]
  const occasionOf = (entry?: Entry) =>
    isOccasionShown && <OccasionCell entry={entry} onPress={handlers.onPressOccasion} />
  return (
    <View style={styles.list}>
      <View style={row}>
        {occasionOf()}
        {isCustomRoutineShown && (
          <NewEntryField
            onSubmit={handlers.onSubmitCustomInput}
            onFocus={handlers.onRequestHideFixedButton}
            onBlur={handlers.onRequestShowFixedButton}
          />
        )}
      </View>
      {isCustomRoutineShown &&
        selectedCustomRoutines.map(entry => (
          <View key={entry.title} style={row}>
            {occasionOf(entry)}
            <OwnEntryField
              title={entry.title}
              backgroundColor={activeBackgroundColor}
              onFocus={handlers.onRequestHideFixedButton}
              onEdited={title => handlers.onUpdateCustomRoutine?.({ ...entry, title })}
              onDelete={() => handlers.onDeleteCustomRoutine?.(entry)}
            />
          </View>
        ))}
      {routines.map(routine => {
        const chosen = selectedRoutines.find(({ title }) => title === routine.title)
        return (
          <View key={routine.title} style={row}>
            {occasionOf(chosen)}
            <SuggestionButton
              title={routine.title}
              badge={routine.badge}
              isChosen={!!chosen}
              activeBackgroundColor={activeBackgroundColor}
              onPress={() => handlers.onPressRoutineItem(routine)}
            />
          </View>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  list: { gap: 19, backgroundColor: white },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  centredRow: { justifyContent: 'center', paddingHorizontal: 20 },
  rowWithOccasion: { paddingHorizontal: 30 },
  occasion: { width: 70, flexShrink: 0 },
})
