/*
 * Shows a bottom sheet for creating a goal, with the fields in an inner component that holds the
 * draft values. On submit the draft is combined with the user's id and passed to `createGoal`,
 * then the sheet is closed through `onSaved` without waiting for a result. The title's ref is
 * created in the outer component because both the sheet and the title field need it.
 */
import { type RefObject, useRef, useState } from 'react'
import { ScrollView, StyleSheet, type TextInput } from 'react-native'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector } from '#/store/hooks'
import { BottomSheet } from '#/ui/bottom-sheet'
import { ActionButton, ButtonBar } from '#/ui/buttons'
import { movePeriod, useMovingDay } from '#/ui/form/use-moving-day'
import { GoalFields, type GoalValues, getComingWeek } from './goal-fields'
import { useGoalRepoLogic } from './use-goals'

interface NewGoalProps {
  titleInput: RefObject<TextInput | null>
  onSaved(): void
}

/** Remounted each time the sheet opens, which resets the fields. */
function NewGoal({ titleInput, onSaved }: NewGoalProps) {
  const { createGoal } = useGoalRepoLogic()
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  // The initializer is a function, so the coming week is worked out once per mount and not on each
  // render.
  const [values, setValues] = useState<GoalValues>(() => ({ title: '', ...getComingWeek() }))
  // Only the period is replaced when the day moves on. Spreading the current values first keeps
  // the title that was already typed.
  useMovingDay(values.startDate, today => setValues({ ...values, ...movePeriod(values, today) }))
  // Never set back to false here; a new mount starts with a fresh value.
  const [isSaved, setIsSaved] = useState(false)

  const save = () => {
    // Runs before `setIsSaved`, so without a user id the button stays enabled and the sheet stays
    // open.
    if (!userUid) return
    // A second press while the sheet closes would save again.
    setIsSaved(true)
    createGoal({ ...values, userUid })
    onSaved()
    // The goal's own start date decides the flag: 'Y' for a goal with dates, 'N' after dates were
    // turned off, which sets it to null.
    trackEvent({
      eventName: EventNames.press_submit_add_goal,
      data: { date: values.startDate ? 'Y' : 'N', title: values.title },
    })
  }

  return (
    <>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.fields}>
        <GoalFields
          texts="CREATE_GOAL_MODAL"
          titleInput={titleInput}
          values={values}
          setValues={setValues}
        />
      </ScrollView>
      <ButtonBar>
        <ActionButton
          label={t('CREATE_GOAL_MODAL_SUBMIT_BUTTON')}
          disabled={!values.title.trim() || isSaved}
          onPress={save}
        />
      </ButtonBar>
    </>
  )
}

/**
 * The backdrop does not close this sheet, so a stray tap beside it cannot discard a half-filled
 * goal.
 */
export function CreateGoalModal(sheet: { isOpen: boolean; onRequestClose(): void }) {
  const titleInput = useRef<TextInput>(null)
  return (
    <BottomSheet
      {...sheet}
      title={t('CREATE_GOAL_MODAL_ADD_GOAL_TITLE')}
      closesOnBackdrop={false}
      field={titleInput}
    >
      <NewGoal titleInput={titleInput} onSaved={sheet.onRequestClose} />
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  // Leaves room for the period, so that the sheet keeps its height when the period is off.
  fields: { minHeight: 368, paddingHorizontal: 20 },
})
