/*
 * Shows a dialog that explains routines with an example whenever a flag in the store turns true.
 * The hook watches the flag and opens the dialog, and the dialog's button closes it and clears the
 * flag. The flag works as a request, so it has to be cleared before the next one can be noticed.
 */
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { showDialog } from '#/services/modality'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { habitDetailModalVisibleUpdated } from '#/store/slices/extra'
import { gray80, gray100, opacityGray40 } from '#/ui/colors'
import { BaseModal } from '#/ui/modals'
import { Body15Regular, Title18Bold } from '#/ui/text-presets'
import { RoutineExample } from './routine-example'
import { BottomButton } from './start-up-modal'

const RoutineExplanation = ({ onPress }: { onPress(): void }) => (
  <BaseModal overlayColor={opacityGray40}>
    <View style={styles.contents}>
      <Title18Bold color={gray100} textAlign="center">
        {t('HABIT_GROUP_ONBOARDING_MODAL_TITLE')}
      </Title18Bold>
      <RoutineExample />
      <Body15Regular color={gray80} textAlign="center">
        {t('HABIT_GROUP_ONBOARDING_MODAL_DESCRIPTION')}
      </Body15Regular>
    </View>
    <BottomButton label={t('HABIT_GROUP_ONBOARDING_MODAL_CTA')} onPress={onPress} />
  </BaseModal>
)

/** Opened by "What's a routine?" in the add menu. */
export function useHabitGroupDetailOnboardingModal(): void {
  const dispatch = useAppDispatch()
  const isAsked = useAppSelector(({ extra }) => extra.habitDetailModalVisible)
  useEffect(() => {
    if (!isAsked) return
    showDialog('useHabitGroupDetailOnboardingModal', close => (
      <RoutineExplanation
        onPress={() => {
          close()
          // Clearing the flag does not close the dialog, which is why close is called as well. If
          // it stayed true, asking again would change nothing and the effect would not run.
          dispatch(habitDetailModalVisibleUpdated(false))
        }}
      />
    ))
  }, [dispatch, isAsked])
}

const styles = StyleSheet.create({
  contents: { gap: 16, paddingVertical: 24, paddingHorizontal: 20 },
})
