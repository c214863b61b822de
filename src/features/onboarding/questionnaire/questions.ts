import type { UnknownAction } from '@reduxjs/toolkit'
import type { CounselTheme } from '#/assets/suggestions/counsel'
import type { KeySuffix, TranslationKey } from '#/localization/translation'
import {
  abilityUpdated,
  CounselOnboardingLevel,
  eveningEnergyUpdated,
  morningEnergyUpdated,
  routineLevelUpdated,
  sleepTimeUpdated,
  wakeUpTimeUpdated,
} from '#/store/slices/counsel-onboarding'

const PREFIX = 'COUNSEL_ONBOARDING_QUESTION_SCREEN_'
type Key = KeySuffix<typeof PREFIX>

export interface Choice {
  emoji: string
  answer: TranslationKey
  /** The answer's name in analytics, the same in every language. Never change it. */
  event: string
  /** The actions that store the answer. */
  records: UnknownAction[]
  theme?: CounselTheme
}

export interface Question {
  /** The question's name in analytics. */
  key: string
  title: TranslationKey
  choices: Choice[]
  /** Shown large in the corner of a yes-or-no question. */
  emoji?: string
}

const { UPPER, MIDDLE, LOWER } = CounselOnboardingLevel

const choice = (emoji: string, key: Key, event: string, ...records: UnknownAction[]): Choice => ({
  emoji,
  answer: `${PREFIX}${key}`,
  event,
  records,
})

const keepsHabits = (level: CounselOnboardingLevel) => [
  routineLevelUpdated(level),
  abilityUpdated(level),
]

const theme = (emoji: string, key: Key, name: CounselTheme): Choice => ({
  ...choice(emoji, key, name),
  theme: name,
})

const statement = (key: string, title: Key, emoji: string): Question => ({
  key,
  title: `${PREFIX}${title}`,
  emoji,
  choices: [
    choice('😣', 'YES_OR_NO_POSITIVE_ANSWER', '네'),
    choice('🙂', 'YES_OR_NO_NEGATIVE_ANSWER', '아니오'),
  ],
})

/** The questions that are not followed directly by the next question. */
export enum QuestionListId {
  MorningSpareTime = 2,
  SleepTime = 5,
  SignUpMethod = 7,
  LastStatement = 12,
  Theme = 13,
}

/** Question n is at index n − 1. The numbers in the translation keys follow an older order. */
export const CounselOnboardingQuestionList: Question[] = [
  {
    key: 'wakeUpTime',
    title: `${PREFIX}QUESTION1_HEADLINE`,
    choices: [
      choice('🕔', 'QUESTION1_ANSWER1', '5시 전', wakeUpTimeUpdated('~ 5 AM')),
      choice('🕔', 'QUESTION1_ANSWER2', '05:00~06:00', wakeUpTimeUpdated('5-6 AM')),
      choice('🕕', 'QUESTION1_ANSWER3', '06:00~07:00', wakeUpTimeUpdated('6-7 AM')),
      choice('🕗', 'QUESTION1_ANSWER4', '07:00~08:00', wakeUpTimeUpdated('7-8 AM')),
      choice('🕘', 'QUESTION1_ANSWER5', '9시 이후', wakeUpTimeUpdated('8 AM ~')),
    ],
  },
  {
    key: 'morningSpareTime',
    title: `${PREFIX}QUESTION2_HEADLINE`,
    choices: [
      choice('😖', 'QUESTION2_ANSWER1', '전혀 없어요', morningEnergyUpdated(LOWER)),
      choice('😗', 'QUESTION2_ANSWER2', '15분', morningEnergyUpdated(LOWER)),
      choice('😌', 'QUESTION2_ANSWER3', '30분', morningEnergyUpdated(MIDDLE)),
      choice('🙂', 'QUESTION2_ANSWER4', '1시간', morningEnergyUpdated(UPPER)),
      choice('😉', 'QUESTION2_ANSWER5', '2시간 이상', morningEnergyUpdated(UPPER)),
    ],
  },
  {
    key: 'routinePlace',
    title: `${PREFIX}QUESTION3_HEADLINE`,
    choices: [
      choice('🏠', 'QUESTION3_ANSWER1', '집'),
      choice('💼', 'QUESTION3_ANSWER2', '직장'),
      choice('🏫', 'QUESTION3_ANSWER3', '학교'),
      choice('💬', 'QUESTION3_ANSWER4', '그 외'),
    ],
  },
  {
    key: 'nightCondition',
    title: `${PREFIX}QUESTION4_HEADLINE`,
    choices: [
      choice('😆', 'QUESTION4_ANSWER1', '여전히 활력이 넘쳐요!', eveningEnergyUpdated(UPPER)),
      choice('🙂', 'QUESTION4_ANSWER2', '나쁘지 않아요', eveningEnergyUpdated(MIDDLE)),
      choice('😞', 'QUESTION4_ANSWER3', '아무것도 못하겠어요', eveningEnergyUpdated(LOWER)),
    ],
  },
  {
    key: 'sleepTime',
    title: `${PREFIX}QUESTION5_HEADLINE`,
    choices: [
      choice('🕔', 'QUESTION5_ANSWER1', '저녁 10시 전', sleepTimeUpdated('~ 10 PM')),
      choice('🕔', 'QUESTION5_ANSWER2', '10:00 ~ 11:00', sleepTimeUpdated('10-11 PM')),
      choice('🕕', 'QUESTION5_ANSWER3', '11:00 ~ 12:00', sleepTimeUpdated('11-12 PM')),
      choice('🕗', 'QUESTION5_ANSWER4', '12:00 ~ 1:00', sleepTimeUpdated('12-1 AM')),
      choice('🕐', 'QUESTION5_ANSWER5', '1시 이후', sleepTimeUpdated('1 AM ~')),
    ],
  },
  {
    key: 'routineSuccess',
    title: `${PREFIX}QUESTION7_HEADLINE`,
    choices: [
      choice('🥲', 'QUESTION7_ANSWER1', '잘 못 지켜요', ...keepsHabits(LOWER)),
      choice('🙂', 'QUESTION7_ANSWER2', '보통이에요', ...keepsHabits(MIDDLE)),
      choice('😎', 'QUESTION7_ANSWER3', '대부분 성공해요', ...keepsHabits(UPPER)),
    ],
  },
  {
    key: 'signUpMethod',
    title: 'COUNSEL_ONBOARDING_ACCUSITION_FUNNEL_TITLE',
    choices: [
      choice('🔎', 'SIGN_UP_ROUTE_ANSWER1', '스토어 검색'),
      choice('⭐', 'SIGN_UP_ROUTE_ANSWER2', '스토어 추천'),
      choice('📱', 'SIGN_UP_ROUTE_ANSWER3', 'SNS 광고 (인스타그램, 페이스북 등)'),
      choice('👍', 'SIGN_UP_ROUTE_ANSWER4', 'SNS (인스타그램, X, 틱톡 등)'),
      choice('📺', 'SIGN_UP_ROUTE_ANSWER5', '유튜브'),
      choice('🌐', 'SIGN_UP_ROUTE_ANSWER6', '인터넷 검색'),
      choice('👤', 'SIGN_UP_ROUTE_ANSWER7', '지인 추천'),
      choice('➖', 'SIGN_UP_ROUTE_ANSWER8', '기타'),
    ],
  },
  statement('badHealth', 'YES_OR_NO_HEALTH_HEADLINE', '🪫'),
  statement('badClean', 'YES_OR_NO_CLEAN_HEADLINE', '🧺'),
  statement('badMorning', 'YES_OR_NO_MORNING_HEADLINE', '🌤️'),
  statement('badNight', 'YES_OR_NO_NIGHT_HEADLINE', '🍃'),
  statement('badMiss', 'YES_OR_NO_MISS_HEADLINE', '🗒️'),
  {
    key: 'selectTheme',
    title: `${PREFIX}QUESTION8_HEADLINE`,
    choices: [
      theme('🌞', 'QUESTION8_ANSWER1', 'morning'),
      theme('⭐️', 'QUESTION8_ANSWER2', 'night'),
      theme('🧹', 'QUESTION8_ANSWER3', 'daily-life'),
      theme('🍋', 'QUESTION8_ANSWER4', 'healthy-lifestyle'),
      theme('💪', 'QUESTION8_ANSWER5', 'work-out'),
      theme('💚', 'QUESTION8_ANSWER6', 'self-care'),
    ],
  },
]

/** The steps that are missing here belong to the screens between the questions. */
export const PROGRESS_STEPS = [1, 2, 4, 5, 6, 7, 9, 11, 12, 13, 14, 15, 16]
export const TOTAL_STEPS = 15
