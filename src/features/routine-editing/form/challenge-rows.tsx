import { StyleSheet, View } from 'react-native'
import { addDays } from '#/domain/dates'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { DateRow } from '#/ui/form/date-row'
import { LinkRow, RowLine } from '#/ui/form/form-components'
import { Segments } from '#/ui/form/segments'
import type { RoutineForm } from './use-routine-form'
import { CHALLENGE_DAYS } from './values'

const kinds = [
  { value: RoutineVariant.CountChallenge, label: 'CHALLENGE_ROUTINE_COUNT_TITLE' },
  { value: RoutineVariant.PeriodChallenge, label: 'CHALLENGE_PERIOD_TITLE' },
] as const

const KindRow = ({ form }: { form: RoutineForm }) => (
  <View style={styles.kinds}>
    <Segments choices={kinds} chosen={form.values.variant} onChoose={form.setChallengeVariant} />
  </View>
)

function FinishDateRow({ form }: { form: RoutineForm }) {
  const { startDate, finishDate } = form.values
  const lastDay = finishDate
    ? addDays(finishDate, form.isNew ? 0 : -1)
    : addDays(startDate, CHALLENGE_DAYS)
  return (
    <DateRow
      label={t('CHALLENGE_FINISH_DAY_TITLE')}
      date={lastDay}
      minimum={startDate}
      onPick={form.isNew ? day => form.set({ finishDate: day }) : undefined}
    />
  )
}

const GoalCountRow = ({ goalCount }: { goalCount: number | null }) => (
  <LinkRow
    label={t('CHALLENGE_TOTAL_COUNT')}
    value={goalCount ? `${goalCount} ${t('CHALLENGE_COUNT_SUBTITLE')}` : ''}
    placeholder={t('CHALLENGE_COUNT_EXAMPLE_TITLE')}
    onPress={() => navigateTo(RouteName.SettingChallengeCount)}
  />
)

/** A challenge's goal: a number of successes, or a last day. */
export const ChallengeRows = ({ form }: { form: RoutineForm }) => (
  <>
    {form.isNew && (
      <>
        <KindRow form={form} />
        <RowLine />
      </>
    )}
    {form.isPeriod ? <FinishDateRow form={form} /> : <GoalCountRow goalCount={form.goalCount} />}
    <RowLine />
  </>
)

const styles = StyleSheet.create({
  kinds: { paddingVertical: 12, paddingHorizontal: 16 },
})
