/*
 * Lays out the rows of the routine form and connects them to the state that useRoutineForm
 * returns. Rows receive a value from that state and send back partial changes through set, which
 * merges them into the rest. The occasion and recurrence are kept apart from these values, as the
 * form's choices. The layout depends on whether the routine is a challenge and whether it is new.
 * The only state held here is whether the emoji selector is open.
 */
import { type ComponentProps, type ReactNode, useState } from 'react'
import { getStringAssets } from '#/assets/strings'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { getRoutineMinimumDate } from '#/domain/routines/routine-form'
import { EmojiSelectorBottomSheetModal } from '#/features/routine-editing/emoji/emoji-selector'
import { AlarmRow } from '#/features/routine-editing/rows/alarm-row'
import { HighlightColorRow } from '#/features/routine-editing/rows/highlight-color-row'
import { RecurrenceRow } from '#/features/routine-editing/rows/recurrence-row'
import {
  OccasionRow,
  SecretSwitchRow,
  TimeFilterRow,
} from '#/features/routine-editing/rows/setting-rows'
import { TitleRow } from '#/features/routine-editing/rows/title-row'
import { t } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import { DateRow } from '#/ui/form/date-row'
import { DetailWrapper, RowLine, TableWrapper, Wrapper } from '#/ui/form/form-components'
import { ChallengeRows } from './challenge-rows'
import type { RoutineForm } from './use-routine-form'

/**
 * Takes the focus flag and the two refs straight from TitleRow's props, so their types cannot
 * drift apart. They pass through untouched, which lets the screen reach the title field and the
 * emoji button for its onboarding.
 */
interface RoutineFormBodyProps
  extends Pick<ComponentProps<typeof TitleRow>, 'autoFocus' | 'titleInputRef' | 'emojiButtonRef'> {
  /**
   * The whole result of useRoutineForm, created by the screen. The screen reads the same object to
   * validate and save, so this component must not create a second one.
   */
  form: RoutineForm
  /** The bar with the save button. */
  submit: ReactNode
}

/** All rows of a routine's form. Each screen decides what saving does. */
export function RoutineFormBody({ form, submit, ...titleRow }: RoutineFormBodyProps) {
  // set takes any subset of the values. That is why AlarmRow can receive it directly as setAlarm,
  // while rows that report a single value wrap it in an object first.
  const { values, set, isChallenge } = form
  const texts = getStringAssets().ROUTINE_FORM
  const profile = useAppSelector(({ user }) => user.profile)
  const [isEmojiSelectorOpen, setIsEmojiSelectorOpen] = useState(false)
  // Built once and placed in one of two spots: beside the challenge rows for a challenge, or below
  // the alarm for other routines. The two conditions exclude each other, so it appears exactly
  // once.
  const recurrenceRow = (
    <RecurrenceRow
      anchor={form.recurrenceAnchor}
      variant={values.variant}
      routineId={form.routineId}
    />
  )

  // The start date row is there only for new routines, so an existing routine cannot be given
  // another start here. The emoji selector sits outside the Wrapper and reports to setIcon rather
  // than set, because a new icon can also change the title.
  return (
    <>
      <Wrapper submit={submit}>
        <DetailWrapper label={isChallenge ? undefined : texts.PLACEHOLDER.TITLE}>
          <TitleRow
            title={values.title}
            setTitle={title => set({ title })}
            placeholder={
              isChallenge ? t('CHALLENGE_ROUTINE_NAME_PLACEHOLDER') : texts.PLACEHOLDER.TITLE
            }
            icon={values.icon}
            openEmojiSelector={() => setIsEmojiSelectorOpen(true)}
            {...titleRow}
          />
        </DetailWrapper>
        <DetailWrapper label={t('STRINGS_STRINGS_FORM_DEFAULT_SETTING_LABEL')}>
          {isChallenge && (
            <TableWrapper>
              <ChallengeRows form={form} />
              {recurrenceRow}
            </TableWrapper>
          )}
          <TableWrapper>
            <AlarmRow
              alarm={values}
              setAlarm={set}
              isWanted={form.isAlarmWanted}
              isPickerInitiallyOpen={form.isAlarmSuggested}
            />
            {!isChallenge && (
              <>
                {recurrenceRow}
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
              item={{ ...values, occasion: form.choices.occasion }}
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
                <DateRow
                  label={texts.LABEL.START_DATE}
                  date={values.startDate}
                  minimum={getRoutineMinimumDate(profile)}
                  onPick={form.setStartDate}
                />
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
    </>
  )
}
