import { useState } from 'react'
import { Keyboard, View } from 'react-native'
import { getStringAssets } from '#/assets/strings'
import { replaceIconInTitle } from '#/domain/routines/routine-form'
import { EmojiSelectorBottomSheetModal } from '#/features/routine-editing/emoji/emoji-selector'
import { AlarmRow } from '#/features/routine-editing/rows/alarm-row'
import { HighlightColorRow } from '#/features/routine-editing/rows/highlight-color-row'
import { OccasionRow } from '#/features/routine-editing/rows/setting-rows'
import { TitleRow } from '#/features/routine-editing/rows/title-row'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import { RoutineGroupFormMode } from '#/services/route-params'
import type { RouteName } from '#/services/routes'
import {
  DetailWrapper,
  SubmitButtonWrapper,
  TableWrapper,
  Wrapper,
} from '#/ui/form/form-components'
import { useHeaderButtons } from '#/ui/screen/header-buttons'
import { AddMemberSheet } from './add-member-sheet'
import { GuideButton } from './guide-button'
import { explainTimer } from './introductions'
import { MemberBlock } from './member-block'
import { TimerRow } from './timer-row'
import { useFirstVisit } from './use-first-visit'
import { useGroupForm } from './use-group-form'
import { useSaveGroup } from './use-save-group'

export default function RoutineGroupFormScreen({
  route: { params },
}: ScreenProps<RouteName.RoutineGroupForm>) {
  const isNew = params.mode === RoutineGroupFormMode.Create
  const texts = getStringAssets().ROUTINE_FORM
  const form = useGroupForm(params.ownerTemplate)
  const { values, set } = form
  const { isSaving, save } = useSaveGroup(params, form)
  const { isKnown, isTimerNew, page, titleInput, emojiButton, memberBlock, timerBlock } =
    useFirstVisit()
  const [sheet, setSheet] = useState<'emoji' | 'add'>()
  const openSheet = (name: typeof sheet) => {
    Keyboard.dismiss()
    setSheet(name)
  }
  const closeSheet = () => setSheet(undefined)
  useHeaderButtons({
    title: t(isNew ? 'ROUTINE_GROUP_SCREEN_ADD_TITLE' : 'ROUTINE_GROUP_SCREEN_EDIT_TITLE'),
    right: <GuideButton />,
  })

  const submit = (
    <SubmitButtonWrapper
      label={t(
        isNew
          ? 'ROUTINE_GROUP_FORM_SCREEN_ROUTINE_START_LABEL'
          : 'ROUTINE_GROUP_FORM_SCREEN_ROUTINE_SAVE_LABEL',
      )}
      isIncomplete={!form.isComplete}
      disabled={!form.isComplete}
      isSaving={isSaving}
      onPress={save}
    />
  )

  return (
    <>
      <Wrapper submit={submit} scrollRef={page}>
        <DetailWrapper label={t('ROUTINE_GROUP_FORM_SCREEN_ROUTINE_TITLE')}>
          <TitleRow
            title={values.title}
            setTitle={title => set({ title })}
            placeholder={t('ROUTINE_GROUP_FORM_SCREEN_ROUTINE_TITLE_PLACEHOLDER')}
            icon={values.icon}
            openEmojiSelector={() => openSheet('emoji')}
            autoFocus={isNew && isKnown}
            titleInputRef={titleInput}
            emojiButtonRef={emojiButton}
          />
        </DetailWrapper>
        <DetailWrapper label={t('STRINGS_STRINGS_FORM_DEFAULT_SETTING_LABEL')}>
          <TableWrapper>
            <AlarmRow alarm={values} setAlarm={set} />
            <OccasionRow title={texts.LABEL.OCCASION} placeholder={texts.PLACEHOLDER.OCCASION} />
          </TableWrapper>
        </DetailWrapper>
        <DetailWrapper label={t('ROUTINE_GROUP_FORM_SCREEN_HABIT_SETTING_LABEL')}>
          <View ref={timerBlock} collapsable={false}>
            <TableWrapper>
              <TimerRow
                isOn={values.isTimerEnabled}
                isNew={isTimerNew}
                onFlip={() => set({ isTimerEnabled: !values.isTimerEnabled })}
                onAsk={explainTimer}
              />
            </TableWrapper>
          </View>
          <View ref={memberBlock} collapsable={false}>
            <TableWrapper>
              <MemberBlock form={form} scrollRef={page} onAdd={() => openSheet('add')} />
            </TableWrapper>
          </View>
        </DetailWrapper>
        <DetailWrapper label={texts.LABEL.DETAIL}>
          <TableWrapper>
            <HighlightColorRow
              highlightColor={values.highlightColor}
              setHighlightColor={highlightColor => set({ highlightColor })}
              item={{ ...values, occasion: form.occasion }}
            />
          </TableWrapper>
        </DetailWrapper>
      </Wrapper>
      <AddMemberSheet form={form} isOpen={sheet === 'add'} onClose={closeSheet} />
      <EmojiSelectorBottomSheetModal
        isOpen={sheet === 'emoji'}
        onRequestClose={closeSheet}
        onEmojiSelected={icon =>
          set({ icon, title: replaceIconInTitle(values.title, values.icon, icon) })
        }
      />
    </>
  )
}
