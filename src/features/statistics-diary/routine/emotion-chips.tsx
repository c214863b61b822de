/*
 * Shows emotions as a wrapping row of coloured chips.
 */
import { StyleSheet, View } from 'react-native'
import { getConstantAssets } from '#/assets/constants'
import { gray10, gray90 } from '#/ui/colors'
import { Paragraph4 } from '#/ui/typography'

/**
 * An emotion that is not in the list gets a neutral grey instead of failing.
 */
const getBackgroundColor = (emotion: string): string =>
  getConstantAssets().EMOTION_LIST.find(({ name }) => name === emotion)?.backgroundColor ?? gray10

/**
 * An empty list gives `false`, which renders nothing, so the parent's `gap` adds no space for it.
 * The names serve as keys and must not repeat.
 */
export const EmotionChips = ({ emotions }: { emotions: readonly string[] }) =>
  emotions.length > 0 && (
    <View style={styles.chips}>
      {emotions.map(emotion => (
        <View key={emotion} style={[styles.chip, { backgroundColor: getBackgroundColor(emotion) }]}>
          <Paragraph4 color={gray90}>{emotion}</Paragraph4>
        </View>
      ))}
    </View>
  )

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  chip: { paddingVertical: 2, paddingHorizontal: 8, borderRadius: 11 },
})
