/*
 * Handles a tap on an answer of the main questionnaire. The returned function locks itself,
 * dispatches the choice's records and starts `goOn`, which tracks the answer, pauses and then
 * picks the next screen from the theme, the permission and the question's id. The caller gets its
 * result at once, without waiting for the navigation.
 */
import { useRef } from 'react'
import { wait } from '#/domain/wait'
import {
  ANSWER_PAUSE,
  trackAnswer,
  useNavigateToCounselOnboarding,
} from '#/features/onboarding/steps/navigation'
import { getNotificationPermission } from '#/platform/notifications'
import { mayReceivePush } from '#/platform/push'
import { CounselOnboardingOngoingRoutine } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import { type Choice, type Question, QuestionListId } from './questions'

/**
 * Longer than ANSWER_PAUSE, so that a second tap during the pause is not recorded.
 */
const TAP_LOCK = 1_000

/** False if the permission is unknown, so that the questionnaire continues without asking. */
const mayAskToNotify = (): Promise<boolean> =>
  getNotificationPermission().then(
    permission => permission === 'denied' && mayReceivePush(),
    () => false,
  )

/** Records an answer and opens the next step. Returns false if tapped again within a second. */
export function useSubmitAnswer(id: number, { key }: Question): (choice: Choice) => boolean {
  const { dispatch, getState } = useAppStore()
  const open = useNavigateToCounselOnboarding()
  const isLocked = useRef(false)
  // The next question's id, which is also the step number that analytics gets for this one.
  const questionId = id + 1

  // The list is read only when the picker opens, so it reflects everything dispatched up to then.
  const openPicker = (option: CounselOnboardingOngoingRoutine) =>
    open(RouteName.CounselOnboardingOngoingRoutine, {
      questionId,
      option,
      selectedOngoingRoutineListParams: getState().counselOnboarding.onboardingOngoingRoutineList,
    })

  async function goOn({ event: answer, theme }: Choice): Promise<void> {
    // The permission is looked up for the last statement alone; the other questions skip that
    // wait.
    const asksToNotify = id === QuestionListId.LastStatement && (await mayAskToNotify())
    trackAnswer(theme ? { key, answer } : { key, step: questionId, answer })
    await wait(ANSWER_PAUSE)
    // The order matters: a theme wins over every rule below, and the permission request comes
    // before the rules for single questions.
    if (theme) open(RouteName.CounselOnboardingCustom, { theme })
    else if (asksToNotify) open(RouteName.RequestAlarmPermission, { questionId })
    else if (id === QuestionListId.MorningSpareTime)
      openPicker(CounselOnboardingOngoingRoutine.Morning)
    else if (id === QuestionListId.SleepTime) openPicker(CounselOnboardingOngoingRoutine.Night)
    else if (id === QuestionListId.SignUpMethod)
      open(RouteName.CounselOnboardingAppealPoint, { questionId })
    else open(RouteName.CounselOnboardingQuestion, { questionId })
  }

  return choice => {
    if (isLocked.current) return false
    isLocked.current = true
    setTimeout(() => {
      isLocked.current = false
    }, TAP_LOCK)
    // Dispatched before `goOn`, so that the next screen finds the answer in the store.
    for (const action of choice.records) dispatch(action)
    void goOn(choice)
    return true
  }
}
