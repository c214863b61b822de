/*
 * Shows items as rows with check boxes, under a heading with one box for the whole list and above
 * a submit button. The parent owns the selection: a press passes a new array to `onChange`, and
 * the boxes change when that array comes back as `chosen`. An empty selection disables the button.
 */
import { ScrollView, StyleSheet, View } from 'react-native'
import { ActionButton, ButtonBar, RoundCheck } from '#/ui/buttons'
import { gray10, gray70, gray90 } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Headline3, Paragraph1, Paragraph2 } from '#/ui/typography'

interface ChecklistProps<Item> {
  title: string
  /** Label of the box that selects all or none. */
  allLabel: string
  items: readonly Item[]
  /** Must be unique. */
  labelOf(item: Item): string
  /** In the order of selection. */
  chosen: readonly Item[]
  /**
   * Receives a new array, never `chosen` itself, so a state setter in the parent sees a change.
   */
  onChange(chosen: Item[]): void
  submitLabel: string
  onSubmit(): void
}

/** The content of a sheet in which at least one item must be selected. Its rows can scroll. */
export function Checklist<Item>({ items, chosen, onChange, ...props }: ChecklistProps<Item>) {
  // Compares lengths alone, so `chosen` must be free of duplicates and of items that are not in
  // `items`.
  const isAll = chosen.length === items.length
  // Finds the item by identity, so `chosen` must hold the same objects as `items`. With A and C
  // chosen, pressing B gives A, C, B, and pressing A leaves C.
  const toggle = (item: Item) =>
    onChange(chosen.includes(item) ? chosen.filter(other => other !== item) : [...chosen, item])

  return (
    <>
      <View style={styles.header}>
        <Headline3 role="heading" color={gray90} style={styles.text}>
          {props.title}
        </Headline3>
        <Touchable
          role="checkbox"
          aria-checked={isAll}
          onPress={() => onChange(isAll ? [] : [...items])}
          style={styles.line}
        >
          <Paragraph2 color={gray70}>{props.allLabel}</Paragraph2>
          <RoundCheck checked={isAll} />
        </Touchable>
      </View>
      <ScrollView bounces={false} contentContainerStyle={styles.list}>
        {items.map(item => (
          <Touchable
            key={props.labelOf(item)}
            role="checkbox"
            aria-checked={chosen.includes(item)}
            onPress={() => toggle(item)}
            style={[styles.line, styles.row]}
          >
            <Paragraph1 color={gray90} style={styles.text}>
              {props.labelOf(item)}
            </Paragraph1>
            <RoundCheck checked={chosen.includes(item)} />
          </Touchable>
        ))}
      </ScrollView>
      <ButtonBar>
        <ActionButton
          label={props.submitLabel}
          disabled={chosen.length === 0}
          onPress={props.onSubmit}
        />
      </ButtonBar>
    </>
  )
}

/**
 * `line` also serves the box in the header, so the divider is in `row`.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 6,
    paddingHorizontal: 20,
  },
  list: { paddingHorizontal: 20 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 14 },
  row: { borderTopWidth: 1, borderColor: gray10 },
  text: { flex: 1, minWidth: 0 },
})
