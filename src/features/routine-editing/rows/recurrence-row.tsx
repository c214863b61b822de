import { useAtomValue } from 'jotai'
import { DayOfTheWeek } from '#/domain/language'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { summarizeRecurrence } from '#/features/routine-editing/recurrence/summary'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { LinkRow } from '#/ui/form/form-components'

interface RecurrenceProps {
  /** The day from which the intervals of a changed recurrence are counted. */
  anchor: Date
  variant?: RoutineVariant
  /** Undefined for a new routine. */
  routineId?: string
}

/** A summary of the form's recurrence, and a function that opens its editor. */
export function useRecurrenceLink({
  anchor,
  variant = RoutineVariant.Basic,
  routineId,
}: RecurrenceProps) {
  const language = useAtomValue(languageAtom)
  const choices = useAppSelector(({ routineForm }) => routineForm)
  const weekStartsOn = useAppSelector(
    ({ user }) => user.profile?.weekStartsOn ?? DayOfTheWeek.Sunday,
  )
  return {
    summary: summarizeRecurrence(choices, language),
    openEditor: () =>
      navigateTo(RouteName.ChangeRoutineRecurrence, {
        routineId,
        weekStartsOn,
        routineVariant: variant,
        selectedDate: anchor,
      }),
  }
}

export function RecurrenceRow(props: RecurrenceProps) {
  const { summary, openEditor } = useRecurrenceLink(props)
  return <LinkRow label={t('CHALLENGE_RECURRING_DAY_TITLE')} value={summary} onPress={openEditor} />
}
