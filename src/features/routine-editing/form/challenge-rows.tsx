import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { addDays, startOfDay } from '#/domain/dates'
import { RoutineVariant } from '#/domain/routine-variant'
import {
  FlexSegmentButton,
  FormRow,
  LinkRow,
  RowLabel,
  RowLine,
} from '#/features/routine-editing/rows/form-components'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { SquareSegmentButtonsContainer } from '#/ui/buttons'
import { gray5, gray50, gray80, gray90, white } from '#/ui/colors'
import { MomentPicker } from '#/ui/inputs'
import { Paragraph1 } from '#/ui/typography'
import type { RoutineForm } from './use-routine-form'
import { CHALLENGE_DAYS } from './values'

const kinds = [
  { label: 'CHALLENGE_ROUTINE_COUNT_TITLE', variant: RoutineVariant.CountChallenge },
  { label: 'CHALLENGE_PERIOD_TITLE', variant: RoutineVariant.PeriodChallenge },
] as const

function KindRow({ form }: { form: RoutineForm }) {
  const [width, setWidth] = useState(0)
  const [offset, setOffset] = useState(0)
  return (
    <View style={styles.kinds}>
      <SquareSegmentButtonsContainer
        width={width}
        selectedButtonOffset={offset}
        backgroudColor={gray5}
        borderColor={gray5}
        activeBackgroundColor={white}
      >
        {kinds.map(({ label, variant }) => {
          const isChosen = variant === form.values.variant
          return (
            <FlexSegmentButton
              key={variant}
              disabled={isChosen}
              setSelectedButtonWidth={setWidth}
              setSelectedButtonOffset={setOffset}
              onPressSegmentButton={() => form.setChallengeVariant(variant)}
            >
              <Paragraph1 color={isChosen ? gray90 : gray50}>{t(label)}</Paragraph1>
            </FlexSegmentButton>
          )
        })}
      </SquareSegmentButtonsContainer>
    </View>
  )
}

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
