/*
 * Shows an occasion input below two groups of pills, one with suggestions and one with recent
 * entries. It holds no text of its own: pills and typing report to the same callback, and the
 * owner passes the new text back in.
 */
import { Keyboard, StyleSheet, View } from 'react-native'
import { RecentPills, SuggestionPills } from '#/features/routine-editing/suggestion-pills'
import { t } from '#/localization/translation'
import { gray20, gray90 } from '#/ui/colors'
import { PlainTextInput } from '#/ui/inputs'

/**
 * These are translation keys, not texts. They are translated while rendering, so the pills follow
 * the current language.
 */
const defaults = [
  'OCCASION_CHANGE_VIEW_DEFAULT_OCCASION_1',
  'OCCASION_CHANGE_VIEW_DEFAULT_OCCASION_2',
  'OCCASION_CHANGE_VIEW_DEFAULT_OCCASION_3',
  'OCCASION_CHANGE_VIEW_DEFAULT_OCCASION_4',
  'OCCASION_CHANGE_VIEW_DEFAULT_OCCASION_5',
  'OCCASION_CHANGE_VIEW_DEFAULT_OCCASION_6',
  'OCCASION_CHANGE_VIEW_DEFAULT_OCCASION_7',
  'OCCASION_CHANGE_VIEW_DEFAULT_OCCASION_8',
  'OCCASION_CHANGE_VIEW_DEFAULT_OCCASION_9',
] as const

interface OccasionChangeViewProps {
  occasion: string
  onChangeOccasion(occasion: string): void
  /**
   * Also serves as the accessible name of the input.
   */
  placeholder?: string
  /**
   * Replaces the nine translated suggestions, so an empty list leaves none of them.
   */
  defaultOccasions?: string[]
  recentOccasions?: string[]
}

/** Edits when or where to do something, as free text or with a suggestion. */
export const OccasionChangeView = ({
  occasion,
  onChangeOccasion,
  placeholder = t('OCCASION_CHANGE_VIEW_PLACEHOLDER'),
  defaultOccasions = defaults.map(key => t(key)),
  recentOccasions = [],
}: OccasionChangeViewProps) => (
  <View style={styles.view}>
    <SuggestionPills texts={defaultOccasions} onPress={onChangeOccasion} />
    <RecentPills texts={recentOccasions} onPress={onChangeOccasion} />
    <PlainTextInput
      aria-label={placeholder}
      value={occasion}
      onChangeText={onChangeOccasion}
      placeholder={placeholder}
      returnKeyType="done"
      onSubmitEditing={Keyboard.dismiss}
      fontSize={16}
      color={gray90}
      style={styles.input}
    />
  </View>
)

/**
 * On a parent 800 wide, the view stops at 500 and leaves 150 free on each side.
 */
const styles = StyleSheet.create({
  view: { width: '100%', maxWidth: 500, alignSelf: 'center', gap: 22 },
  input: {
    height: 52,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: gray20,
  },
})
