import { useIsFocused } from '@react-navigation/native'
import { StyleSheet, View } from 'react-native'
import { type TranslationKey, t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RoutineGroupHabitFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { BottomSheet } from '#/ui/bottom-sheet'
import { OutlineButton } from '#/ui/buttons'
import { gray20, gray90 } from '#/ui/colors'
import { BottomSheetModalWrapper } from '#/ui/form/form-components'
import { Body16Medium } from '#/ui/text-presets'
import type { GroupForm } from './use-group-form'

const Choice = ({ label, onPress }: { label: TranslationKey; onPress(): void }) => (
  <OutlineButton borderColor={gray20} onPress={onPress} style={styles.choice}>
    <Body16Medium color={gray90} textAlign="center">
      {t(label)}
    </Body16Medium>
  </OutlineButton>
)

interface AddMemberSheetProps {
  form: GroupForm
  isOpen: boolean
  onClose(): void
}

/** Asks whether the next member is a new habit or an existing one. */
export function AddMemberSheet({ form, isOpen, onClose }: AddMemberSheetProps) {
  // Without sliding out: meanwhile it would keep the keyboard from the screen that it has opened.
  if (!useIsFocused()) return null

  const create = () => {
    onClose()
    navigateTo(RouteName.AddNewRoutineBottomModal, {
      mode: RoutineGroupHabitFormMode.Create,
      isTimerEnabled: form.values.isTimerEnabled,
    })
  }
  const pick = () => {
    onClose()
    navigateTo(RouteName.SelectRoutineInfoScreen, { itemInfos: form.candidates })
  }
  return (
    <BottomSheet
      aria-label={t('ROUTINE_GROUP_FORM_SCREEN_ROUTINE_HABIT_KEEP_ADD_HABIT_LABEL')}
      isOpen={isOpen}
      onRequestClose={onClose}
    >
      <BottomSheetModalWrapper>
        <View style={styles.choices}>
          <Choice
            label="ROUTINE_GROUP_FORM_ADD_ROUTINE_MODAL_CREATE_ROUTINE_BUTTON"
            onPress={create}
          />
          <Choice label="ROUTINE_GROUP_FORM_ADD_ROUTINE_MODAL_GET_ROUTINE_BUTTON" onPress={pick} />
        </View>
      </BottomSheetModalWrapper>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  choices: { gap: 8, paddingHorizontal: 20 },
  choice: { width: '100%', borderRadius: 8 },
})
