/*
 * Edits the interval, the months and an optional weekday rule of a yearly recurrence. Interval and
 * months are read from the recurrence object and written back through its handlers. The rule is
 * only written from here: the switch and the wheels both send it through the same function. Months
 * need converting in both directions, since the form counts them from 0 and the grid from 1.
 */
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { capitalize } from '#/domain/texts'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { gray10, gray90 } from '#/ui/colors'
import { Switch } from '#/ui/inputs'
import { Paragraph1 } from '#/ui/typography'
import type { EditorProps } from './editor-props'
import { IntervalSelector } from './interval-selector'
import { NumberGrid } from './number-grid'
import type { Rule } from './rule'
import { RuleWheels } from './rule-wheels'

/**
 * Used both for the rule written by the switch and for the wheels' first position. The two must
 * stay equal, or the form would differ from what is shown.
 */
const firstSunday: Rule = { position: 1, choice: 'SU' }

/** Only for routines that are already yearly, because the frequency selector does not offer it. */
export function YearlyRecurrenceView({ recurrence }: EditorProps) {
  const language = useAtomValue(languageAtom)
  // Local to this view. Switching off unmounts the wheels, so they begin at firstSunday again when
  // they return.
  const [hasCondition, setHasCondition] = useState(false)
  const condition = t('YEARLY_RECURRENCE_VIEW_CONDITION')

  // Translates a wheel rule into the field names that the form's handler takes.
  const write = ({ position, choice }: Rule) =>
    recurrence.handleUpdateRecurrenceInfoByDay({ numericVariant: position, weekDayVariant: choice })

  // Stored months [0, 11] appear in the grid as 1 and 12, and a change is shifted back by one. The
  // grid's names subtract 1 as well, because Date counts months from 0.
  return (
    <View style={styles.view}>
      <IntervalSelector
        sentence="YEARLY_RECURRENCE_VIEW_PICKER"
        largest={999}
        interval={recurrence.recurrenceInterval}
        setInterval={recurrence.handleUpdateRecurrenceInterval}
      />
      <View style={styles.months}>
        <NumberGrid
          count={12}
          columns={6}
          chosen={recurrence.recurrenceMonth.map(month => month + 1)}
          onChange={months =>
            recurrence.handleUpdateRecurrenceMonth(months.map(month => month - 1))
          }
          nameOf={month =>
            capitalize(
              formatLocaleDateString(new Date(2024, month - 1, 1), 'month_short', language),
            )
          }
        />
      </View>
      <View style={styles.condition}>
        <Paragraph1 color={gray90}>{condition}</Paragraph1>
        <Switch
          aria-label={condition}
          checked={hasCondition}
          onChange={() => {
            // The setter does not alter the constant in this render, so the next line still tests
            // the state before the press.
            setHasCondition(!hasCondition)
            // Needed because the wheels report only when turned. Without it, the first Sunday
            // would be shown but not stored.
            if (!hasCondition) write(firstSunday)
          }}
        />
      </View>
      {hasCondition && <RuleWheels sideRows={1} initial={firstSunday} onChange={write} />}
    </View>
  )
}

const styles = StyleSheet.create({
  view: { gap: 20 },
  months: { paddingVertical: 10, borderTopWidth: 1, borderBottomWidth: 1, borderColor: gray10 },
  condition: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
})
