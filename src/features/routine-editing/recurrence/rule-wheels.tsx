/*
 * Lets a person pick a rule by turning two wheels, one for the position in the month and one for
 * the kind of day. The wheels work with places in a list, so values are turned into indexes for
 * display and back into values on selection. The current rule is kept in local state, and each
 * turn is also reported to the parent as a complete rule.
 */
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import {
  RECURRENCE_DAY_WEEK_DAY_VARIANT_LIST as choices,
  RECURRENCE_DAY_NUMERIC_VARIANT_LIST as positions,
} from '#/domain/routines/recurrence-condition'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { gray90 } from '#/ui/colors'
import { WheelPicker } from '#/ui/inputs'
import { nameChoice, namePosition, type Rule } from './rule'

/**
 * The initial rule is read on the first render only. A parent that wants to move the wheels later
 * has to mount them again.
 */
interface RuleWheelsProps {
  initial: Rule
  onChange(rule: Rule): void
  sideRows: number
}

/** Two wheels, such as "The second" and "Monday". The rule changes only when a wheel is turned. */
export function RuleWheels({ initial, onChange, sideRows }: RuleWheelsProps) {
  const language = useAtomValue(languageAtom)
  const [rule, setRule] = useState(initial)
  // Merges the turned wheel's part into the rule, so the other wheel keeps its value: position 1
  // with 'SU' becomes position 1 with 'FR' when only the day wheel turns.
  const change = (part: Partial<Rule>) => {
    const next = { ...rule, ...part }
    setRule(next)
    onChange(next)
  }
  const look = { sideRows, fontSize: 16, fontWeight: 'normal', color: gray90 } as const
  const name = t('YEARLY_RECURRENCE_VIEW_CONDITION')
  return (
    <View style={styles.wheels}>
      <View style={styles.wheel}>
        <WheelPicker
          {...look}
          aria-label={name}
          options={positions.map(namePosition)}
          selected={positions.indexOf(rule.position)}
          onSelect={place => change({ position: positions[place] })}
        />
      </View>
      <View style={styles.wheel}>
        <WheelPicker
          {...look}
          aria-label={name}
          options={choices.map(choice => nameChoice(choice, language))}
          selected={choices.indexOf(rule.choice)}
          onSelect={place => change({ choice: choices[place] })}
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row' },
  wheel: { flex: 1 },
})
