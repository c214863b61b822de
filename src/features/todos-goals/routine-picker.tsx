/*
 * Shows a list of items as pills that can be tapped on and off, and hands the chosen ones to the
 * caller on submit. The choice is local state that starts from chosenAtFirst and keeps whole
 * items, not just ids. It can therefore include items that are not drawn, and these are submitted
 * as well.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import { gray20, gray80, gray90, highlightColor1 } from '#/ui/colors'
import { SubmitButtonWrapper } from '#/ui/form/form-components'
import { CheckIcon } from '#/ui/icons/later'
import { Empty } from '#/ui/screen/loaded'
import { Page } from '#/ui/screen/page'
import { Touchable } from '#/ui/touchable'
import { Paragraph1 } from '#/ui/typography'

interface RoutinePickerProps<Item> {
  items: Item[]
  /** Routines that are not in `items` stay chosen. */
  chosenAtFirst?: Item[]
  /**
   * Without this text, an empty list shows nothing above the button.
   */
  emptyText?: string
  submitLabel: string
  /** Receives the routines in the order in which they were tapped. */
  onSubmit(chosen: Item[]): void
}

/** A page for adding existing routines to a goal or a group. */
export function RoutinePicker<Item extends { id: string; title: string }>({
  items,
  chosenAtFirst = [],
  emptyText,
  submitLabel,
  onSubmit,
}: RoutinePickerProps<Item>) {
  // chosenAtFirst is read on the first render only, so a later change of the prop has no effect.
  const [chosen, setChosen] = useState(chosenAtFirst)
  // Compares ids because items and chosenAtFirst may hold different objects for the same routine.
  const isChosen = (item: Item) => chosen.some(({ id }) => id === item.id)
  // A new choice goes to the end, which keeps the order of tapping. With a and b chosen, tapping a
  // twice gives b, a.
  const toggle = (item: Item) =>
    setChosen(isChosen(item) ? chosen.filter(({ id }) => id !== item.id) : [...chosen, item])

  const submit = (
    <SubmitButtonWrapper
      label={submitLabel}
      isIncomplete={chosen.length === 0}
      disabled={chosen.length === 0}
      onPress={() => {
        // A second press while the page closes would submit the routines again.
        setChosen([])
        // This is still the list from the current render. Clearing the state above does not empty
        // it.
        onSubmit(chosen)
      }}
    />
  )
  return (
    <Page footer={submit} style={styles.page}>
      {items.length === 0 && !!emptyText && <Empty text={emptyText} />}
      {items.map(item => (
        <Touchable
          key={item.id}
          role="checkbox"
          aria-checked={isChosen(item)}
          onPress={() => toggle(item)}
          style={[styles.pill, isChosen(item) && styles.chosen]}
        >
          <Paragraph1
            color={gray90}
            fontWeight={isChosen(item) ? 'bold' : 'normal'}
            textAlign="center"
            style={styles.title}
          >
            {item.title}
          </Paragraph1>
          {isChosen(item) && <CheckIcon fillColor={gray90} />}
        </Touchable>
      ))}
    </Page>
  )
}

/**
 * The title may shrink below its natural width, so a long one wraps and leaves room for the check
 * icon.
 */
const styles = StyleSheet.create({
  page: { gap: 10 },
  pill: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingVertical: 8,
    paddingHorizontal: 20,
    borderWidth: 1,
    borderRadius: 26,
    borderColor: gray20,
  },
  chosen: { borderColor: gray80, backgroundColor: highlightColor1 },
  title: { flexShrink: 1, minWidth: 0 },
})
