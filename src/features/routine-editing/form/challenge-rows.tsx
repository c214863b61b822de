import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { addDays, startOfDay } from '#/domain/dates'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { gray80 } from '#/ui/colors'
import { FormRow, LinkRow, RowLabel, RowLine } from '#/ui/form/form-components'
import { Segments } from '#/ui/form/segments'
import { MomentPicker } from '#/ui/inputs'
import { Paragraph1 } from '#/ui/typography'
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
  const language = useAtomValue(languageAtom)
  const label = t('CHALLENGE_FINISH_DAY_TITLE')
  const lastDay = finishDate
    ? addDays(finishDate, form.isNew ? 0 : -1)
    : addDays(startDate, CHALLENGE_DAYS)
  const text = formatLocaleDateString(lastDay, 'dateStyle_short', language)
  return (
    <FormRow>
      <RowLabel>{label}</RowLabel>
      {form.isNew ? (
        <MomentPicker
          mode="date"
          aria-label={label}
          value={lastDay}
          text={text}
          minimum={startDate}
          onPick={picked => form.set({ finishDate: startOfDay(picked) })}
        />
      ) : (
        <Paragraph1 color={gray80}>{text}</Paragraph1>
      )}
    </FormRow>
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

/** What a challenge runs towards: a number of successes, or a last day. */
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
