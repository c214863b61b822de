/*
 * Runs the target questions as a chain of screens on one route, where the params choose the
 * question to show. Reasons comes first, then Goal if HAS_A_GOAL was ticked, then Traits, Feature
 * and at last the theme question of the main questionnaire. SeveralAnswers puts its choices in the
 * store, and FeatureQuestion reads them back to score the person, so the choices must be stored
 * before the next screen opens. The typed goal goes to analytics alone and has no part in the
 * score.
 */
import { useRef, useState } from 'react'
import { StyleSheet } from 'react-native'
import { wait } from '#/domain/wait'
import { ChoiceRow } from '#/features/onboarding/steps/choice-row'
import {
  ANSWER_PAUSE,
  trackAnswer,
  useNavigateToCounselOnboarding,
  useProgressTitle,
} from '#/features/onboarding/steps/navigation'
import { StepButton } from '#/features/onboarding/steps/step-button'
import { StepPage } from '#/features/onboarding/steps/step-page'
import { t } from '#/localization/translation'
import { identifyUserProperty } from '#/services/analytics'
import { UserProperty } from '#/services/analytics-names'
import type { ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import { userTargetAnswersUpdated } from '#/store/slices/onboarding'
import { gray20, gray100, routineGreen60 } from '#/ui/colors'
import { refuse } from '#/ui/form/refuse'
import { PlainTextInput } from '#/ui/inputs'
import { QuestionListId } from './questions'
import {
  HAS_A_GOAL,
  scoreTargets,
  type TargetChoice,
  UserTargetQuestionId,
  userTargetQuestions,
} from './target-questions'

const { Reasons, Traits, Feature, Goal } = UserTargetQuestionId
const TOTAL_STEPS = 13
const NEXT = 'COUNSEL_ONBOARDING_QUESTION_SCREEN_QUESTION6_BUTTON_LABEL'

interface StepProps {
  onDone(next: UserTargetQuestionId): void
}

/**
 * Serves both questions that allow several answers, Reasons and Traits. Ticks stay in local state
 * until submit, so leaving the screen without pressing the button stores nothing.
 */
function SeveralAnswers({ id, onDone }: StepProps & { id: UserTargetQuestionId }) {
  const { dispatch, getState } = useAppStore()
  const { title, choices } = userTargetQuestions[id]
  const [selection, setSelection] = useState<TargetChoice[]>([])

  // Keeps a choice if exactly one of two things holds: it was selected, or it is the toggled one.
  // With answers 1 and 3 selected, toggling 3 leaves 1, and toggling 2 gives 1, 2, 3. Filtering
  // `choices` keeps the order on screen, whatever the order of taps.
  const toggle = (toggled: TargetChoice) =>
    setSelection(choices.filter(choice => selection.includes(choice) !== (choice === toggled)))

  function submit(): void {
    // The button only looks disabled while nothing is selected, so the press arrives here and has
    // to be refused.
    if (selection.length === 0) {
      refuse('COUNSEL_ONBOARDING_QUESTION_SCREEN_WARNING_TOAST')
      return
    }
    // Read at the time of the press, so this includes what earlier questions stored. Choices are
    // matched by id, since someone may come back and submit the same question again, and a
    // duplicate would count twice in the score.
    const stored = getState().onboarding.userTargetAnswers
    const added = selection.filter(choice => !stored.some(answer => answer.id === choice.id))
    dispatch(userTargetAnswersUpdated([...stored, ...added]))
    trackAnswer({ step: `target-question-${id}`, answer: selection.map(({ data }) => data) })
    // Only Reasons offers HAS_A_GOAL. Otherwise the enum's numbers give the order: Reasons (1)
    // leads to Traits (2), and Traits to Feature (3). Renumbering the enum would change the path.
    onDone(selection.includes(HAS_A_GOAL) ? Goal : id + 1)
  }

  return (
    <StepPage
      title={t(title)}
      button={<StepButton label={t(NEXT)} isWaiting={selection.length === 0} onPress={submit} />}
    >
      {choices.map(choice => (
        <ChoiceRow
          key={choice.id}
          isCheckBox
          emoji={choice.emoji}
          label={t(choice.answer)}
          isSelected={selection.includes(choice)}
          onPress={() => toggle(choice)}
        />
      ))}
    </StepPage>
  )
}

function GoalQuestion({ onDone }: StepProps) {
  const [goal, setGoal] = useState('')
  const [isFocused, setIsFocused] = useState(false)
  const title = t(userTargetQuestions[Goal].title)

  // The goal is optional: an empty text is tracked too and the chain goes on to Traits, the
  // question that Reasons would have opened without this detour.
  function submit(): void {
    trackAnswer({ step: 'target-question-goal', answer: goal })
    onDone(Traits)
  }

  return (
    <StepPage title={title} button={<StepButton label={t(NEXT)} onPress={submit} />}>
      <PlainTextInput
        multiline
        aria-label={title}
        placeholder={t('TARGET_QUESTION_GOAL_PLACEHOLDER')}
        value={goal}
        onChangeText={setGoal}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={[styles.goal, { borderColor: isFocused ? routineGreen60 : gray20 }]}
      />
    </StepPage>
  )
}

/** The last target question. Its answer decides the person's target group. */
function FeatureQuestion() {
  const { getState } = useAppStore()
  const open = useNavigateToCounselOnboarding()
  const { title, choices } = userTargetQuestions[Feature]
  const [selected, setSelected] = useState<TargetChoice>()
  // A ref, because it must block a second tap at once, before any rerender. Otherwise that tap
  // would send the analytics again during the pause.
  const isLeaving = useRef(false)

  async function submit(choice: TargetChoice): Promise<void> {
    if (isLeaving.current) return
    isLeaving.current = true
    setSelected(choice)
    // The last choice is added here by hand, because it is never stored. For stored answers of
    // groups A, C and A plus a last choice of A, the counts are A 3, B 0, C 1 and the leaders are
    // ['A']. A tie yields several leaders.
    const { counts, leaders } = scoreTargets([...getState().onboarding.userTargetAnswers, choice])
    identifyUserProperty({
      set: {
        [UserProperty.target_a_answer]: counts.A,
        [UserProperty.target_b_answer]: counts.B,
        [UserProperty.target_c_answer]: counts.C,
        [UserProperty.target_with_the_highest_score]: leaders,
      },
    })
    trackAnswer({ step: `target-question-${Feature}`, answer: [choice.data] })
    await wait(ANSWER_PAUSE)
    open(RouteName.CounselOnboardingQuestion, { questionId: QuestionListId.Theme })
    // Released after navigating, so that someone who comes back can answer again.
    isLeaving.current = false
  }

  return (
    <StepPage title={t(title)}>
      {choices.map(choice => (
        <ChoiceRow
          key={choice.id}
          emoji={choice.emoji}
          label={t(choice.answer)}
          isSelected={choice === selected}
          onPress={() => submit(choice)}
        />
      ))}
    </StepPage>
  )
}

export function CounselOnboardingTargetQuestionScreen({
  route,
}: ScreenProps<RouteName.CounselOnboardingTargetQuestion>) {
  const { questionId = 1, targetQuestionId: id = Reasons } = route.params ?? {}
  const open = useNavigateToCounselOnboarding()
  useProgressTitle(questionId + 1, TOTAL_STEPS)

  // Each question adds one to the progress, so the goal detour makes the bar one step longer.
  // FeatureQuestion then opens a fixed question id, which ends the difference.
  const openNext = (targetQuestionId: UserTargetQuestionId) =>
    open(RouteName.CounselOnboardingTargetQuestion, {
      questionId: questionId + 1,
      targetQuestionId,
    })

  if (id === Feature) return <FeatureQuestion />
  if (id === Goal) return <GoalQuestion onDone={openNext} />
  // Any id other than Traits shows Reasons, so an unexpected param starts the chain from its
  // beginning.
  return <SeveralAnswers id={id === Traits ? Traits : Reasons} onDone={openNext} />
}

const styles = StyleSheet.create({
  goal: {
    height: 140,
    padding: 16,
    borderWidth: 1,
    borderRadius: 16,
    fontSize: 16,
    color: gray100,
    textAlignVertical: 'top',
  },
})
