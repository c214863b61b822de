/*
 * Draws the full to-do form for creating, updating and copying. useTodoForm holds the to-do and
 * the saving, and the mode in the route params selects the texts and whether the title takes
 * focus. Most rows show a field of the to-do and write it back through set, which takes just the
 * changed fields. The only state kept here is whether the emoji selector is open.
 */
import { useState } from 'react'
import { getStringAssets } from '#/assets/strings'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { EmojiSelectorBottomSheetModal } from '#/features/routine-editing/emoji/emoji-selector'
import { AlarmRow } from '#/features/routine-editing/rows/alarm-row'
import { HighlightColorRow } from '#/features/routine-editing/rows/highlight-color-row'
import {
  OccasionRow,
  SecretSwitchRow,
  TimeFilterRow,
} from '#/features/routine-editing/rows/setting-rows'
import { TitleRow } from '#/features/routine-editing/rows/title-row'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import { TodoFormMode } from '#/services/route-params'
import type { RouteName } from '#/services/routes'
import { DateRow } from '#/ui/form/date-row'
import {
  DetailWrapper,
  RowLine,
  SubmitButtonWrapper,
  TableWrapper,
  Wrapper,
} from '#/ui/form/form-components'
import { useHeaderButtons } from '#/ui/screen/header-buttons'
import { useTodoForm } from './use-todo-form'

/**
 * Endings of the translation keys for each mode. A new mode needs an entry here as well as texts
 * for the screen title and the submit button.
 */
const keyEndings = {
  [TodoFormMode.Create]: 'CREATE',
  [TodoFormMode.Update]: 'UPDATE',
  [TodoFormMode.Copy]: 'COPY',
} as const

export default function TodoFormScreen({ route: { params } }: ScreenProps<RouteName.TodoForm>) {
  const { todo, set, isAlarmWanted, minimumDate, save, isSaving } = useTodoForm(params)
  // Kept at screen level because the title row opens the selector, while the modal itself sits at
  // the end of the form.
  const [isEmojiSelectorOpen, setIsEmojiSelectorOpen] = useState(false)
  const { LABEL, PLACEHOLDER } = getStringAssets().TODO_FORM
  const ending = keyEndings[params.todoFormMode]
  useHeaderButtons({ title: t(`TODO_FORM_SCREEN_TITLE_${ending}`) })

  // Only creating has a label of its own; the other modes share the routine form's texts, so
  // updating uses ROUTINE_FORM_SCREEN_SUBMIT_BUTTON_LABEL_UPDATE. Changing those texts therefore
  // affects this form too. A title made only of spaces counts as incomplete because it is trimmed
  // first.
  const submit = (
    <SubmitButtonWrapper
      label={t(
        ending === 'CREATE'
          ? 'TODO_FORM_SCREEN_SUBMIT_BUTTON_LABEL_CREATE'
          : `ROUTINE_FORM_SCREEN_SUBMIT_BUTTON_LABEL_${ending}`,
      )}
      isIncomplete={todo.title.trim() === ''}
      isSaving={isSaving}
      onPress={save}
    />
  )

  // AlarmRow receives the whole to-do and set itself, so the alarm fields it writes must carry the
  // to-do's own names. It also gets the to-do's date, which follows the date row above it.
  // OccasionRow and TimeFilterRow differ from the other rows: they are given neither a value nor a
  // setter here. Choosing an emoji only sets the icon, and closing the selector is left to
  // onRequestClose.
  return (
    <Wrapper submit={submit}>
      <DetailWrapper>
        <TitleRow
          title={todo.title}
          setTitle={title => set({ title })}
          placeholder={PLACEHOLDER.TITLE}
          icon={todo.icon}
          openEmojiSelector={() => setIsEmojiSelectorOpen(true)}
          autoFocus={params.todoFormMode === TodoFormMode.Create}
        />
      </DetailWrapper>
      <DetailWrapper label={t('STRINGS_STRINGS_FORM_DEFAULT_SETTING_LABEL')}>
        <TableWrapper>
          <DateRow
            label={LABEL.START_DATE}
            date={todo.date}
            minimum={minimumDate}
            onPick={date => set({ date })}
          />
          <RowLine />
          <AlarmRow alarm={todo} setAlarm={set} day={todo.date} isWanted={isAlarmWanted} />
          <OccasionRow title={LABEL.OCCASION} placeholder={PLACEHOLDER.OCCASION} />
        </TableWrapper>
      </DetailWrapper>
      <DetailWrapper label={LABEL.DETAIL}>
        <TableWrapper>
          <TimeFilterRow />
          <RowLine />
          <HighlightColorRow
            highlightColor={todo.highlightColor}
            setHighlightColor={highlightColor => set({ highlightColor })}
            item={todo}
          />
          <RowLine />
          <SecretSwitchRow
            variant={HomeTableItemVariant.Todo}
            isSecret={todo.isSecret}
            setIsSecret={isSecret => set({ isSecret })}
          />
        </TableWrapper>
      </DetailWrapper>
      <EmojiSelectorBottomSheetModal
        isOpen={isEmojiSelectorOpen}
        onRequestClose={() => setIsEmojiSelectorOpen(false)}
        onEmojiSelected={icon => set({ icon })}
      />
    </Wrapper>
  )
}
