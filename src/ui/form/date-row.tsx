/*
 * Shows a labelled date in a form row, as a picker or, without `onPick`, as plain text. A picked
 * moment is cut to the start of its day before the parent gets it, and the parent must pass the
 * new `date` back for the row to change.
 */
import { useAtomValue } from 'jotai'
import { startOfDay } from '#/domain/dates'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { gray80 } from '#/ui/colors'
import { MomentPicker } from '#/ui/inputs'
import { Paragraph1 } from '#/ui/typography'
import { FormRow, RowLabel } from './form-components'

interface DateRowProps {
  label: string
  date: Date
  minimum?: Date
  /** Gets the start of the picked day. Without it, the date is read-only. */
  onPick?(day: Date): void
}

export function DateRow({ label, date, minimum, onPick }: DateRowProps) {
  // The language is read as an atom, so the text is formatted anew when the language changes.
  const text = formatLocaleDateString(date, 'dateStyle_short', useAtomValue(languageAtom))
  return (
    <FormRow>
      <RowLabel>{label}</RowLabel>
      {onPick ? (
        <MomentPicker
          mode="date"
          aria-label={label}
          value={date}
          text={text}
          minimum={minimum}
          onPick={picked => onPick(startOfDay(picked))}
        />
      ) : (
        <Paragraph1 color={gray80}>{text}</Paragraph1>
      )}
    </FormRow>
  )
}
