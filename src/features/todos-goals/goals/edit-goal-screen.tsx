/*
 * Edits a goal's title, period and routines. The draft fields and the save step come from
 * `useEditGoal`, while the routine rows are drawn from the goal in the route parameters. Adding a
 * routine leaves this screen through the sheet; the screens it leads to come back by navigating
 * here with a goal whose `routines` list is changed. `usePickableRoutines` drops group markers and
 * items that are not routines, and reduces the rest to the short form that a goal holds.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import { isGroupMarker } from '#/domain/home-table/home-table'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import type { GoalRoutineItem } from '#/domain/routines/goal'
import { useOrganizeItem } from '#/features/todos-goals/organize/use-organize-item'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { gray10, gray50, gray80, gray90, white } from '#/ui/colors'
import { DetailWrapper, FormRow, SubmitButtonWrapper, Wrapper } from '#/ui/form/form-components'
import { refuse } from '#/ui/form/refuse'
import { PlusIcon } from '#/ui/icons'
import { RoundMinusFillIcon } from '#/ui/icons/later'
import { Touchable } from '#/ui/touchable'
import { Paragraph1 } from '#/ui/typography'
import { AddRoutineModal } from './add-routine-modal'
import { GoalFields } from './goal-fields'
import { useEditGoal } from './use-edit-goal'

/** The routines that have not ended and are not paused. */
const usePickableRoutines = (): GoalRoutineItem[] =>
  useOrganizeItem().itemInfos.flatMap(item =>
    isGroupMarker(item) || item.variant !== HomeTableItemVariant.Routine
      ? []
      : { id: item.id, title: item.title, isCompleted: false },
  )

export default function EditGoalScreen(props: ScreenProps<RouteName.EditGoal>) {
  // The routine list depends on this parameter, so a screen that returns here must pass the whole
  // goal and not just the added routines.
  const { goal } = props.route.params
  // What remains in `fields` is spread into `GoalFields`, so a value added to the hook's result
  // also reaches that component unless it is taken out here.
  const { removeRoutine, save, isSaved, ...fields } = useEditGoal(props)
  // Routines that already belong to the goal are not filtered out. The picker needs them in the
  // list, because it receives the goal's routines as its first selection.
  const pickable = usePickableRoutines()
  const [isSheetOpen, setIsSheetOpen] = useState(false)
  // A title of spaces only, such as '  ', counts as missing.
  const isNameless = fields.values.title.trim() === ''

  // An incomplete form still has a press handler: it calls `refuse` with the key of the title's
  // placeholder instead of saving, so the person learns what is missing.
  const submit = (
    <SubmitButtonWrapper
      label={t('EDIT_GOAL_SCREEN_SUBMIT_BUTTON')}
      isIncomplete={isNameless}
      isSaving={isSaved}
      onPress={isNameless ? () => refuse('EDIT_GOAL_SCREEN_GOAL_PLACEHOLDER') : save}
    />
  )

  // Removing a routine goes through `removeRoutine` with its id, the same id that keys the row.
  // The sheet stays mounted with the screen and is shown through `isOpen`.
  return (
    <Wrapper submit={submit}>
      <GoalFields texts="EDIT_GOAL_SCREEN" {...fields} />
      <DetailWrapper label={t('EDIT_GOAL_SCREEN_ROUTINE_LABEL')}>
        <Touchable
          onPress={() => {
            setIsSheetOpen(true)
            trackEvent({
              eventName: EventNames.press_add_routine_button,
              data: { where: '편집 페이지' },
            })
          }}
          style={[styles.box, styles.add]}
        >
          <PlusIcon width={18} height={18} fillColor={gray80} />
          <Paragraph1 color={gray80}>{t('EDIT_GOAL_SCREEN_ADD_ROUTINE_BUTTON')}</Paragraph1>
        </Touchable>
        {goal.routines.map(({ id, title }) => (
          <FormRow key={id} style={styles.box}>
            <Paragraph1 color={gray90} style={styles.title}>
              {title}
            </Paragraph1>
            <Touchable
              aria-label={`${t('GOAL_SETTING_MODAL_DELETE_ROW_TITLE')}: ${title}`}
              hitSlop={12}
              onPress={() => removeRoutine(id)}
            >
              <RoundMinusFillIcon width={24} height={24} fillColor={gray50} />
            </Touchable>
          </FormRow>
        ))}
      </DetailWrapper>
      <AddRoutineModal
        goal={goal}
        pickable={pickable}
        isOpen={isSheetOpen}
        onRequestClose={() => setIsSheetOpen(false)}
      />
    </Wrapper>
  )
}

const styles = StyleSheet.create({
  box: {
    minHeight: 56,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: gray10,
    backgroundColor: white,
  },
  add: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  title: { flex: 1, minWidth: 0 },
})
