/*
 * Controls how a person leaves the survey screen and what is recorded for each way out. While
 * nothing is entered, leaving is noted as a close at once; after the first answer, a confirmation
 * comes first and notes the close when it is accepted. A successful send turns that confirmation
 * off and opens a thank-you dialog, which then leads back.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'
import { commonImages } from '#/assets/images'
import type { UserProfile } from '#/domain/people/user-profile'
import { t } from '#/localization/translation'
import { showDialog } from '#/services/modality'
import { goBack } from '#/services/navigation'
import { dimmedColor, gray90 } from '#/ui/colors'
import { useConfirmLeave } from '#/ui/form/use-confirm-leave'
import { Image } from '#/ui/image'
import { ImageAlertModal } from '#/ui/modals'
import { useBusy } from '#/ui/screen/use-busy'
import { Body16Regular } from '#/ui/text-presets'
import { type Answers, noteClosed, saveAnswers } from './survey-records'

export const SurveyMascot = () => (
  <Image source={commonImages.pelkoSurveyModalIcon2x} style={styles.mascot} />
)

function showThanks(nickname: string): void {
  showDialog('RequestUserInfoCompleteModal', close => {
    // Goes back only if close() returns a truthy value. The button and the close request share
    // this function, so both ways out of the dialog also leave the survey.
    const leave = () => close() && goBack()
    return (
      <ImageAlertModal
        image={<SurveyMascot />}
        buttonLabel={t('REQUEST_USER_INFO_SCREEN_COMPLETEMODAL_BUTTON_LABEL')}
        overlayColor={dimmedColor}
        onClickButton={leave}
        onRequestClose={leave}
      >
        <Body16Regular color={gray90} textAlign="center">
          {t('REQUEST_USER_INFO_SCREEN_COMPLETE_MODAL_TITLE', { nickname })}
        </Body16Regular>
      </ImageAlertModal>
    )
  })
}

/** Sends the survey, or closes it with the X or the back button. */
export function useSurveyExits({ userUid, nickname }: UserProfile, isUntouched: boolean) {
  const navigation = useNavigation()
  const { isBusy, run } = useBusy()
  const [isSaved, setIsSaved] = useState(false)

  useConfirmLeave(!isUntouched && !isSaved, {
    key: 'FinishRoutineConfirmModal',
    title: t('ROUTINE_ACTION_FINISH_TITLE'),
    body: t('REQUEST_USER_INFO_SCREEN_CLOSE_MODAL_TITLE'),
    negativeButtonLabel: t('REQUEST_USER_INFO_SCREEN_CLOSE_MODAL_NEGATIVE_BUTTON_LABEL'),
    positiveButtonLabel: t('REQUEST_USER_INFO_SCREEN_CLOSE_MODAL_POSITIVE_BUTTON_LABEL'),
    onConfirm: () => noteClosed(userUid),
  })
  useEffect(() => {
    // The returned unsubscribe function is the effect's cleanup. It drops the listener as soon as
    // something is entered, so a close is not noted both here and by the confirmation above.
    if (isUntouched) return navigation.addListener('beforeRemove', () => noteClosed(userUid))
  }, [isUntouched, navigation, userUid])

  async function send(answers: Answers): Promise<void> {
    // After a failed save the form stays unsaved and the confirmation stays active. The focus
    // check covers a person who left during the save: goBack in the dialog would then act on a
    // different screen.
    if (!(await run(() => saveAnswers(userUid, answers))) || !navigation.isFocused()) return
    // Without this, the confirmation would still be active when the thank-you dialog goes back,
    // and accepting it would note a finished survey as closed.
    setIsSaved(true)
    showThanks(nickname)
  }

  return { isBusy, send }
}

const styles = StyleSheet.create({
  mascot: { width: 96, height: 96 },
})
