/*
 * Draws a page of radio rows with a submit button in its footer. It keeps no state: the caller
 * owns the selected value, changes it in onSelect and acts on it in onSubmit. The language and
 * theme screens share it and supply the content of their rows through renderValue.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { lightGreen10, routineGreen60 } from '#/ui/colors'
import { SubmitButtonWrapper } from '#/ui/form/form-components'
import { CheckIcon } from '#/ui/icons/later'
import { Page } from '#/ui/screen/page'
import { Touchable } from '#/ui/touchable'

/**
 * NoInfer keeps onSelect from influencing the inferred type, so Value comes from the values and
 * the selection.
 */
interface ChoicePageProps<Value> {
  values: readonly Value[]
  selected: Value
  onSelect(value: NoInfer<Value>): void
  renderValue(value: Value): ReactNode
  submitLabel: string
  onSubmit(): void
}

/**
 * Each value doubles as the React key of its row, so values must be strings without duplicates.
 */
export const ChoicePage = <Value extends string>(props: ChoicePageProps<Value>) => (
  <Page
    style={styles.page}
    footer={
      <SubmitButtonWrapper
        label={props.submitLabel}
        isIncomplete={false}
        isSaving={false}
        onPress={props.onSubmit}
      />
    }
  >
    <View role="radiogroup">
      {props.values.map(value => {
        // If the selection matches none of the values, no row is checked, but the submit button
        // still works.
        const isSelected = value === props.selected
        return (
          <Touchable
            key={value}
            role="radio"
            aria-checked={isSelected}
            onPress={() => props.onSelect(value)}
            style={[styles.row, isSelected && styles.selected]}
          >
            {props.renderValue(value)}
            {isSelected && <CheckIcon width={20} height={20} fillColor={routineGreen60} />}
          </Touchable>
        )
      })}
    </View>
  </Page>
)

const styles = StyleSheet.create({
  page: { paddingVertical: 0, paddingHorizontal: 0 },
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: 10,
    paddingHorizontal: 20,
  },
  selected: { backgroundColor: lightGreen10 },
})
