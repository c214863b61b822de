/** Asks why people want routines. The answers sort them into three groups for analytics. */
import type { KeySuffix, TranslationKey } from '#/localization/translation'
import type { UserTargetAnswer } from '#/store/slices/onboarding'

const PREFIX = 'COUNSEL_ONBOARDING_TARGET_QUESTION_SCREEN_'
const TARGETS = ['A', 'B', 'C'] as const

export enum UserTargetQuestionId {
  Reasons = 1,
  Traits = 2,
  Feature = 3,
  Goal = 4,
}

export interface TargetChoice extends UserTargetAnswer {
  emoji: string
  answer: TranslationKey
  /** The answer's name in analytics, the same in every language. Never change it. */
  data: string
}

const choice = (
  emoji: string,
  key: KeySuffix<typeof PREFIX>,
  target: UserTargetAnswer['target'],
  data: string,
): TargetChoice => ({ id: key.toLowerCase(), emoji, answer: `${PREFIX}${key}`, target, data })

/** People who choose this answer are then asked for their goal. */
export const HAS_A_GOAL = choice('🎯', 'QUESTION1_ANSWER3', 'C', '1-목표')

export const userTargetQuestions: Record<
  UserTargetQuestionId,
  { title: TranslationKey; choices: TargetChoice[] }
> = {
  [UserTargetQuestionId.Reasons]: {
    title: `${PREFIX}QUESTION1_HEADLINE`,
    choices: [
      choice('❓', 'QUESTION1_ANSWER1', 'A', '1-까먹음'),
      choice('💭', 'QUESTION1_ANSWER2', 'B', '1-게으름'),
      HAS_A_GOAL,
      choice('🤔', 'QUESTION1_ANSWER4', 'B', '1-미뤄요'),
      choice('💪', 'QUESTION1_ANSWER5', 'A', '1-ADHD'),
      choice('✅', 'QUESTION1_ANSWER6', 'C', '1-습관기록'),
    ],
  },
  [UserTargetQuestionId.Traits]: {
    title: `${PREFIX}QUESTION2_HEADLINE`,
    choices: [
      choice('✅', 'QUESTION2_ANSWER1', 'C', '2-이미습관'),
      choice('⏰', 'QUESTION2_ANSWER2', 'A', '2-시간효율'),
      choice('🌙', 'QUESTION2_ANSWER3', 'B', '2-허투루'),
      choice('🎯', 'QUESTION2_ANSWER4', 'C', '2-목표트래킹'),
      choice('💬', 'QUESTION2_ANSWER5', 'B', '2-습관몰라'),
      choice('🌀', 'QUESTION2_ANSWER6', 'A', '2-주의산만'),
    ],
  },
  [UserTargetQuestionId.Feature]: {
    title: `${PREFIX}QUESTION3_HEADLINE`,
    choices: [
      choice('📊', 'QUESTION3_ANSWER1', 'C', '3-기록통계'),
      choice('🔔', 'QUESTION3_ANSWER2', 'A', '3-계획알람'),
      choice('💪', 'QUESTION3_ANSWER3', 'B', '3-습관도움'),
    ],
  },
  [UserTargetQuestionId.Goal]: { title: `${PREFIX}QUESTION4_HEADLINE`, choices: [] },
}

/** Counts the answers for each target group. `leaders` are the groups with the most answers. */
export function scoreTargets(answers: readonly UserTargetAnswer[]) {
  const counts = { A: 0, B: 0, C: 0 }
  for (const { target } of answers) counts[target] += 1
  const highest = Math.max(...Object.values(counts))
  return { counts, leaders: TARGETS.filter(target => counts[target] === highest) }
}
