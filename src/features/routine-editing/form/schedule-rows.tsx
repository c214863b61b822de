/*
 * Provides two rows for the form's schedule: one that sums up the recurrence and opens the screen
 * to change it, and one that picks the start date. The recurrence is read from the store's
 * routineForm slice, whereas the start date lives in the form's own values.
 */
import { useAtomValue } from 'jotai'
import { getStringAssets } from '#/assets/strings'
import { DayOfTheWeek } from '#/domain/language'
import { getRoutineMinimumDate } from '#/domain/routines/routine-form'
import { summarizeRecurrence } from '#/features/routine-editing/recurrence/summary'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { FormRow, LinkRow, RowLabel } from '#/ui/form/form-components'
import { MomentPicker } from '#/ui/inputs'
import type { RoutineForm } from './use-routine-form'

export function RecurrenceRow({ form, routineId }: { form: RoutineForm; routineId?: string }) {
  const language = useAtomValue(languageAtom)
  // Falls back to Sunday while there is no profile or it has no preference.
  const weekStartsOn = useAppSelector(
    ({ user }) => user.profile?.weekStartsOn ?? DayOfTheWeek.Sunday,
  )
  // No callback is passed to the recurrence screen. The summary selects from the store, so a
  // change to that slice renders this row again. The anchor goes along as the selected date.
  return (
    <LinkRow
      label={t('CHALLENGE_RECURRING_DAY_TITLE')}
      value={summarizeRecurrence(
        useAppSelector(({ routineForm }) => routineForm),
        language,
      )}
      onPress={() =>
        navigateTo(RouteName.ChangeRoutineRecurrence, {
          routineId,
          weekStartsOn,
          routineVariant: form.values.variant,
          selectedDate: form.recurrenceAnchor,
        })
      }
    />
  )
}

/**
 * Picking goes through setStartDate instead of set, because a later start can also push back the
 * finish date.
 */
export function StartDateRow({ form: { values, setStartDate } }: { form: RoutineForm }) {
  const language = useAtomValue(languageAtom)
  const profile = useAppSelector(({ user }) => user.profile)
  const label = getStringAssets().ROUTINE_FORM.LABEL.START_DATE
  return (
    <FormRow>
      <RowLabel>{label}</RowLabel>
      <MomentPicker
        mode="date"
        aria-label={label}
        value={values.startDate}
        text={formatLocaleDateString(values.startDate, 'dateStyle_short', language)}
        minimum={getRoutineMinimumDate(profile)}
        onPick={setStartDate}
      />
    </FormRow>
  )
}
