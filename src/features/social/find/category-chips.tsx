/*
 * Shows category names as chips on one row. Empty names are removed before the list is cut, so
 * with `most` at 2, the names '', 'a' and 'b' give the chips a and b, and a is coloured. Names are
 * also the keys, so they must differ.
 */
import { StyleSheet, View } from 'react-native'
import { getCategoryBackgroundColor } from '#/features/routine-editing/labels'
import { gray10, gray70 } from '#/ui/colors'
import { Paragraph4 } from '#/ui/typography'

/** A person's most frequent categories. Only the first one is coloured. */
export const CategoryChips = ({ categories, most }: { categories?: string[]; most: number }) => (
  <View style={styles.chips}>
    {categories
      ?.filter(Boolean)
      .slice(0, most)
      .map((name, index) => (
        <View
          key={name}
          style={[
            styles.chip,
            index ? styles.further : { backgroundColor: getCategoryBackgroundColor(name) },
          ]}
        >
          <Paragraph4 color={gray70} numberOfLines={1}>
            {name}
          </Paragraph4>
        </View>
      ))}
  </View>
)

/**
 * Only the further chips shrink, which leaves the room to the first one.
 */
const styles = StyleSheet.create({
  chips: { maxWidth: '100%', flexDirection: 'row', gap: 4, overflow: 'hidden' },
  further: { flexShrink: 1, backgroundColor: gray10 },
  chip: { maxWidth: '100%', paddingVertical: 2, paddingHorizontal: 6, borderRadius: 5 },
})
