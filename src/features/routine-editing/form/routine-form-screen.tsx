/*
 * Joins the form state, the rows and the two ways of saving into one screen whose mode comes from
 * the route. Pressing the button first validates. A new routine is then created at once, while an
 * edit opens the range sheet, and the choice made there starts the save. Both saving hooks run in
 * every mode, but submit leads to only one of them. Their flags also control the button and the
 * questions asked on leaving.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import type { TextInput, View } from 'react-native'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { type TranslationKey, t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import { RoutineFormMode } from '#/services/route-params'
import type { RouteName } from '#/services/routes'
import { useInteractionFlag } from '#/store/use-interaction-flag'
import { SubmitButtonWrapper } from '#/ui/form/form-components'
import { refuse } from '#/ui/form/refuse'
import { useConfirmLeave, useHeldRestarts } from '#/ui/form/use-confirm-leave'
import { isEmojiPrefixOnboardingSeen, useEmojiPrefixOnboarding } from './emoji-prefix-onboarding'
import { RangeSheet } from './range-sheet'
import { RoutineFormBody } from './routine-form-body'
import { useCreateRoutine } from './use-create-routine'
import { useEditRoutine } from './use-edit-routine'
import { useRoutineForm } from './use-routine-form'

/**
 * Each mode needs an entry, which the Record type enforces. The submit label depends on the mode
 * alone; the title has one exception, made in getTitle.
 */
const labels: Record<RoutineFormMode, { title: TranslationKey; submit: TranslationKey }> = {
  [RoutineFormMode.Create]: {
    title: 'ROUTINE_FORM_SCREEN_TITLE_CREATE',
    submit: 'ROUTINE_FORM_SCREEN_SUBMIT_BUTTON_LABEL_CREATE',
  },
  [RoutineFormMode.Update]: {
    title: 'ROUTINE_FORM_SCREEN_TITLE_UPDATE',
    submit: 'ROUTINE_FORM_SCREEN_SUBMIT_BUTTON_LABEL_UPDATE',
  },
  [RoutineFormMode.Copy]: {
    title: 'ROUTINE_FORM_SCREEN_TITLE_COPY',
    submit: 'ROUTINE_FORM_SCREEN_SUBMIT_BUTTON_LABEL_COPY',
  },
  [RoutineFormMode.RecommendRoutine]: {
    title: 'ROUTINE_FORM_SCREEN_TITLE_RECOMMEND_ROUTINE',
    submit: 'ROUTINE_FORM_SCREEN_SUBMIT_BUTTON_LABEL_CREATE',
  },
  [RoutineFormMode.CreateChallenge]: {
    title: 'ADD_CHALLENGE_HEADLINE',
    submit: 'ROUTINE_FORM_SCREEN_SUBMIT_BUTTON_LABEL_CREATE',
  },
}

/**
 * An existing challenge is opened in the same Update mode as other routines, so the mode alone
 * cannot tell which title it needs.
 */
const getTitle = (mode: RoutineFormMode, isChallenge: boolean): string =>
  t(
    isChallenge && mode === RoutineFormMode.Update
      ? 'ROUTINE_FORM_SCREEN_TITLE_CHALLENGE_UPDATE'
      : labels[mode].title,
  )

/** One screen for creating, copying and editing routines. */
export default function RoutineFormScreen({
  route: { params },
  navigation,
}: ScreenProps<RouteName.RoutineForm>) {
  const { routedRoutineFormMode: mode, routedRoutineVariant } = params
  const form = useRoutineForm(params)
  const { values, isChallenge } = form
  // Both hooks receive the current values on each render, so create and edit save what the form
  // shows at that moment.
  const { isCreated, create } = useCreateRoutine(params, values)
  const { isSaving, edit } = useEditRoutine(params, values)
  const [isRangeSheetOpen, setIsRangeSheetOpen] = useState(false)
  const titleInput = useRef<TextInput>(null)
  const emojiButton = useRef<View>(null)
  const { handleHabitFormVisitOnboardingComplete } = useInteractionFlag()

  // Limits the emoji explanation to a basic routine made from scratch. Copies, recommendations and
  // challenges open without it.
  const isFirstOfItsKind =
    mode === RoutineFormMode.Create && routedRoutineVariant === RoutineVariant.Basic
  useEmojiPrefixOnboarding(isFirstOfItsKind, titleInput, emojiButton)
  // Switched off while saving, as the save itself leaves the screen and would otherwise trigger
  // the question. hasChanges is false for new routines.
  useConfirmLeave(form.hasChanges && !isSaving)
  // Going back discards a new routine without asking. A reload asks, because it can be an accident.
  useHeldRestarts(form.isUnsaved && !isSaving)
  // A layout effect sets the header's title before the screen is painted, so no other title
  // flashes up.
  useLayoutEffect(() => {
    navigation.setOptions({ title: getTitle(mode, isChallenge) })
  }, [navigation, mode, isChallenge])
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the form opens
  useEffect(() => {
    if (mode === RoutineFormMode.Update) handleHabitFormVisitOnboardingComplete()
  }, [])

  // A missing name is reported before a missing count, so one press gives at most one message. The
  // count is passed to create because a period challenge derives it from its dates, and the store
  // does not hold that result.
  const submit = () => {
    if (form.isNameless)
      refuse(
        isChallenge
          ? 'CHALLENGE_VALIDATION_TOAST_MESSAGE_TITLE'
          : 'ROUTINE_FORM_SCREEN_VALIDATION_TOAST_MESSAGE_TITLE',
      )
    else if (form.isWithoutCount) refuse('CHALLENGE_COUNT_VALIDATION_TOAST_MESSAGE')
    else if (form.isNew) create(form.goalCount)
    else setIsRangeSheetOpen(true)
  }

  // The title takes the focus on opening only if the emoji explanation was seen before. Otherwise
  // the explanation comes first and focuses the field when it closes.
  return (
    <>
      <RoutineFormBody
        form={form}
        autoFocus={mode === RoutineFormMode.Create && isEmojiPrefixOnboardingSeen()}
        titleInputRef={titleInput}
        emojiButtonRef={emojiButton}
        submit={
          <SubmitButtonWrapper
            label={t(labels[mode].submit)}
            isIncomplete={form.isNameless || form.isWithoutCount}
            isSaving={isCreated || isSaving}
            onPress={submit}
          />
        }
      />
      <RangeSheet
        isOpen={isRangeSheetOpen}
        onRequestClose={() => setIsRangeSheetOpen(false)}
        isChallenge={isChallenge}
        onChoose={edit}
      />
    </>
  )
}
