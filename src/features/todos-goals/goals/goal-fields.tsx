/*
 * Draws the title and period inputs of a goal for both the creation sheet and the edit screen. The
 * component keeps no state: values come in from the owner and each edit goes back as a complete
 * new object through `setValues`. Whether a goal has dates is not stored separately but read from
 * `startDate`, so turning dates off means setting both ends to null.
 */
import type { Ref } from 'react'
import type { TextInput } from 'react-native'
import { addDays, startOfDay } from '#/domain/dates'
import type { Goal } from '#/domain/routines/goal'
import { t } from '#/localization/translation'
import { DateRow } from '#/ui/form/date-row'
import {
  DetailWrapper,
  FormRow,
  RowLine,
  TableWrapper,
  TitleInput,
} from '#/ui/form/form-components'
import { Segments } from '#/ui/form/segments'

type Period = Pick<Goal, 'startDate' | 'finishDate'>
export type GoalValues = Period & Pick<Goal, 'title'>

/**
 * The end is seven days after today: opened on 1 May, it gives 1 May to 8 May. `startOfDay`
 * removes the time, so the hour of opening has no effect on the result.
 */
export function getComingWeek(): Period {
  const today = startOfDay(new Date())
  return { startDate: today, finishDate: addDays(today, 7) }
}

/**
 * The labels are translation keys and not texts to show.
 */
const GoalDateFilterDataset = [
  { value: 'IsDate', label: 'CREATE_GOAL_MODAL_IS_DATE_BUTTON' },
  { value: 'NullDate', label: 'CREATE_GOAL_MODAL_NULL_DATE_BUTTON' },
] as const

/** Prefixes of translation keys. The sheet and the screen each have their own texts. */
type Texts = 'CREATE_GOAL_MODAL' | 'EDIT_GOAL_SCREEN'

/**
 * `setValues` takes a full set of values, not a partial change or an updater function.
 */
interface GoalFieldsProps {
  texts: Texts
  titleInput?: Ref<TextInput>
  values: GoalValues
  setValues(values: GoalValues): void
  /** The period to restore when the person turns dates on. Defaults to the coming week. */
  storedPeriod?: Period
}

export function GoalFields({
  texts,
  titleInput,
  values,
  setValues,
  storedPeriod,
}: GoalFieldsProps) {
  const { title, startDate, finishDate } = values
  // Merges into the values of the current render. Two calls within one event would both start from
  // the same object and the second would undo the first, so changes that belong together must go
  // into one call.
  const set = (changes: Partial<GoalValues>) => setValues({ ...values, ...changes })
  // Turning dates off and on again does not bring back dates picked in between. It restores
  // `storedPeriod`, or the coming week if there is none or its `startDate` is null, as with a goal
  // stored without dates.
  const choose = (choice: 'IsDate' | 'NullDate') => {
    if (choice === 'NullDate') set({ startDate: null, finishDate: null })
    else set(storedPeriod?.startDate ? storedPeriod : getComingWeek())
  }

  // The date rows need both ends, so they vanish as soon as the period is cleared. The finish row
  // receives the start date as its minimum.
  return (
    <>
      <DetailWrapper label={t(`${texts}_GOAL_LABEL`)}>
        <FormRow style={{ paddingVertical: 0, paddingHorizontal: 0 }}>
          <TitleInput
            inputRef={titleInput}
            value={title}
            onChangeText={text => set({ title: text })}
            placeholder={t(
              texts === 'EDIT_GOAL_SCREEN'
                ? 'EDIT_GOAL_SCREEN_GOAL_PLACEHOLDER'
                : 'CREATE_GOAL_MODAL_PLACEHOLDER',
            )}
          />
        </FormRow>
      </DetailWrapper>
      <DetailWrapper label={t(`${texts}_DATE_LABEL`)}>
        <Segments
          choices={GoalDateFilterDataset}
          chosen={startDate ? 'IsDate' : 'NullDate'}
          onChoose={choose}
        />
        {startDate && finishDate && (
          <TableWrapper>
            <DateRow
              label={t(`${texts}_ROUTINE_START_DATE_LABEL`)}
              date={startDate}
              onPick={day => set({ startDate: day })}
            />
            <RowLine />
            <DateRow
              label={t(`${texts}_ROUTINE_FINISH_DATE_LABEL`)}
              date={finishDate}
              minimum={startDate}
              onPick={day => set({ finishDate: day })}
            />
          </TableWrapper>
        )}
      </DetailWrapper>
    </>
  )
}
