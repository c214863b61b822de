/*
 * Offers one of two monthly editors, wheels for a rule or a grid of the days 1 to 31, and passes
 * each change to the matching recurrence handler.
 */
import { useState } from 'react'
import { View } from 'react-native'
import {
  initializeMonthlyRecurrenceVariant,
  MonthlyRecurrenceVaraint,
} from '#/domain/routines/recurrence-condition'
import { t } from '#/localization/translation'
import type { EditorProps } from './editor-props'
import { NumberGrid } from './number-grid'
import { readRule } from './rule'
import { RuleWheels } from './rule-wheels'
import { SectionTitle } from './section-title'

/** Edits days of the month, or a rule such as "last Friday" if the routine already has one. */
export function MonthlyRecurrenceView({ recurrence }: EditorProps) {
  // Decided once, when the editor opens, so that a change made in it cannot swap the wheels for
  // the grid under the user's hand.
  const [kind] = useState(() => initializeMonthlyRecurrenceVariant(recurrence))
  if (kind === MonthlyRecurrenceVaraint.RecurrenceDay)
    return (
      <RuleWheels
        sideRows={2}
        initial={readRule(recurrence)}
        onChange={({ position, choice }) =>
          recurrence.handleUpdateRecurrenceInfoByDay({
            numericVariant: position,
            weekDayVariant: choice,
          })
        }
      />
    )
  // Days are numbers of the month from 1, and the grid keeps at least one chosen.
  return (
    <View style={{ gap: 8 }}>
      <SectionTitle>{t('MONTHLY_RECURRENCE_DAY_SELECT_VIEW_TITLE')}</SectionTitle>
      <NumberGrid
        count={31}
        columns={7}
        chosen={recurrence.recurrenceMonthDay}
        onChange={recurrence.handleUpdateRecurrenceMonthDay}
      />
    </View>
  )
}
