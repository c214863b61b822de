import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import type { TextInput, View } from 'react-native'
import { getStringAssets } from '#/assets/strings'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { useSoundAlarmPermission } from '#/features/routine-editing/alarm/use-sound-alarm-permission'
import { EmojiSelectorBottomSheetModal } from '#/features/routine-editing/emoji/emoji-selector'
import { AlarmRow } from '#/features/routine-editing/rows/alarm-row'
import { HighlightColorRow } from '#/features/routine-editing/rows/highlight-color-row'
import {
  OccasionRow,
  SecretSwitchRow,
  TimeFilterRow,
} from '#/features/routine-editing/rows/setting-rows'
import { TitleRow } from '#/features/routine-editing/rows/title-row'
import { type TranslationKey, t } from '#/localization/translation'
import { notify } from '#/services/modality'
import type { ScreenProps } from '#/services/navigation'
import { RoutineFormMode } from '#/services/route-params'
import type { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { useInteractionFlag } from '#/store/use-interaction-flag'
import {
  DetailWrapper,
  RowLine,
  SubmitButtonWrapper,
  TableWrapper,
  Wrapper,
} from '#/ui/form/form-components'
import { useConfirmLeave } from '#/ui/form/use-confirm-leave'
import { ChallengeRows } from './challenge-rows'
import { isEmojiPrefixOnboardingSeen, useEmojiPrefixOnboarding } from './emoji-prefix-onboarding'
import { RangeSheet } from './range-sheet'
import { RecurrenceRow, StartDateRow } from './schedule-rows'
import { useCreateRoutine } from './use-create-routine'
import { useEditRoutine } from './use-edit-routine'
import { useRoutineForm } from './use-routine-form'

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

const getTitle = (mode: RoutineFormMode, isChallenge: boolean): string =>
  t(
    isChallenge && mode === RoutineFormMode.Update
      ? 'ROUTINE_FORM_SCREEN_TITLE_CHALLENGE_UPDATE'
      : labels[mode].title,
  )

/** One screen for all ways in which a routine is made, taken over or edited. */
export default function RoutineFormScreen({
  route: { params },
  navigation,
}: ScreenProps<RouteName.RoutineForm>) {
  const { routedRoutineFormMode: mode, routedRoutineVariant, routine, routedAlarmEnabled } = params
  const texts = getStringAssets().ROUTINE_FORM
  const form = useRoutineForm(params)
  const { values, set, isChallenge } = form
  const occasion = useAppSelector(({ routineForm }) => routineForm.occasion)
  const { isCreated, create } = useCreateRoutine(params, values)
  const { isSaving, edit } = useEditRoutine(params, values)
  const [isEmojiSelectorOpen, setIsEmojiSelectorOpen] = useState(false)
  const [isRangeSheetOpen, setIsRangeSheetOpen] = useState(false)
  const titleInput = useRef<TextInput>(null)
  const emojiButton = useRef<View>(null)
  const { handleHabitFormVisitOnboardingComplete } = useInteractionFlag()

  const isFirstOfItsKind =
    mode === RoutineFormMode.Create && routedRoutineVariant === RoutineVariant.Basic
  useEmojiPrefixOnboarding(isFirstOfItsKind, titleInput, emojiButton)
  useConfirmLeave(form.hasChanges && !isSaving)
  useSoundAlarmPermission(values, set)
  useLayoutEffect(() => {
    navigation.setOptions({ title: getTitle(mode, isChallenge) })
  }, [navigation, mode, isChallenge])
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the form opens
  useEffect(() => {
    if (mode === RoutineFormMode.Update) handleHabitFormVisitOnboardingComplete()
  }, [])

  const namePlaceholder = isChallenge
    ? t('CHALLENGE_ROUTINE_NAME_PLACEHOLDER')
    : texts.PLACEHOLDER.TITLE

  const refuse = (key: TranslationKey) =>
    notify({ text: t(key), icon: 'PelkoWarnIcon', type: 'error' })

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

  return (
    <>
      <Wrapper
        submit={
          <SubmitButtonWrapper
            label={t(labels[mode].submit)}
            isIncomplete={form.isNameless || form.isWithoutCount}
            isSaving={isCreated || isSaving}
            onPress={submit}
          />
        }
      >
        <DetailWrapper label={isChallenge ? undefined : texts.PLACEHOLDER.TITLE}>
          <TitleRow
            title={values.title}
            setTitle={title => set({ title })}
            placeholder={namePlaceholder}
            icon={values.icon}
            openEmojiSelector={() => setIsEmojiSelectorOpen(true)}
            autoFocus={mode === RoutineFormMode.Create && isEmojiPrefixOnboardingSeen()}
            titleInputRef={titleInput}
            emojiButtonRef={emojiButton}
          />
        </DetailWrapper>
        <DetailWrapper label={t('STRINGS_STRINGS_FORM_DEFAULT_SETTING_LABEL')}>
          {isChallenge && (
            <TableWrapper>
              <ChallengeRows form={form} />
              <RecurrenceRow form={form} routineId={routine?.id} />
            </TableWrapper>
          )}
          <TableWrapper>
            <AlarmRow alarm={values} setAlarm={set} isPickerInitiallyOpen={routedAlarmEnabled} />
            <RowLine />
            {!isChallenge && (
              <>
                <RecurrenceRow form={form} routineId={routine?.id} />
                <RowLine />
              </>
            )}
            <OccasionRow title={texts.LABEL.OCCASION} placeholder={texts.PLACEHOLDER.OCCASION} />
          </TableWrapper>
        </DetailWrapper>
        <DetailWrapper label={texts.LABEL.DETAIL}>
          <TableWrapper>
            <HighlightColorRow
              highlightColor={values.highlightColor}
              setHighlightColor={highlightColor => set({ highlightColor })}
              item={{ ...values, occasion }}
            />
            <RowLine />
            <SecretSwitchRow
              variant={HomeTableItemVariant.Routine}
              isSecret={values.isSecret}
              setIsSecret={isSecret => set({ isSecret })}
            />
            <RowLine />
            <TimeFilterRow />
            {form.isNew && (
              <>
                <RowLine />
                <StartDateRow form={form} />
              </>
            )}
          </TableWrapper>
        </DetailWrapper>
      </Wrapper>
      <EmojiSelectorBottomSheetModal
        isOpen={isEmojiSelectorOpen}
        onRequestClose={() => setIsEmojiSelectorOpen(false)}
        onEmojiSelected={form.setIcon}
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
