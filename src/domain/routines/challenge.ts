import { addDays, formatDateId, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { domainServices } from '#/domain/services'
import { formatRecurrenceDay } from './recurrence-day'
import type { Routine } from './routine'
import type { RoutineRecord } from './routine-record'
import type { RoutineRecordTemplate } from './routine-record-template'
import { RoutineVariant } from './routine-variant'

// A challenge is a routine that runs towards a goal: a number of successes, or a last day.

/** A routine no longer runs from its finish date on: for a challenge, the day after its last. */
export const getChallengeFinishDate = (lastDay: Date): Date => addDays(lastDay, 1)

interface ChallengeState {
  today?: Date
  variant: RoutineVariant
  lastVisibleDate: Date | null
  /** The routine's records by their days, `yyyy-MM-dd`. */
  records: Readonly<Record<string, RoutineRecord>>
}

const isRecorded = (record: RoutineRecord | undefined): boolean =>
  record !== undefined &&
  record.status !== RoutineRecordStatus.empty &&
  record.status !== RoutineRecordStatus.private

export function isChallengeFinished({
  variant,
  lastVisibleDate,
  records,
  today = startOfDay(new Date()),
}: ChallengeState): boolean {
  if (!lastVisibleDate) return false
  if (variant !== RoutineVariant.PeriodChallenge) return variant === RoutineVariant.CountChallenge
  const isLastDay = today.getTime() === lastVisibleDate.getTime()
  return today > lastVisibleDate || (isLastDay && isRecorded(records[formatDateId(today)]))
}

type Values = Record<string, string | number>

/** The mascot at the label's top right corner: a key of the image table, its size and its rise. */
interface PelkoImage {
  name: string
  width: number
  height: number
  raisedBy: number
}

export interface ChallengeProgressContents {
  /** A translation with bold parts. */
  textLabel: { key: string; values: Values }
  /** An emoji. */
  status: string
  pelkoImage: PelkoImage
  progressComment: string
  progressCommentBackgroundColor: string
  progressCommentTextColor: string
}

const pelko = (name: string, width: number, height: number, raisedBy: number): PelkoImage => ({
  name,
  width,
  height,
  raisedBy,
})

interface ProgressStep {
  /** The first step whose test holds is shown; the last one always holds. */
  holds(ratio: number): boolean
  title: string
  value?: 'nickname' | 'percent' | 'count'
  status: string
  pelkoImage: PelkoImage
}

const always = () => true
const atLeast = (limit: number) => (ratio: number) => ratio >= limit

const finishedSteps: ProgressStep[] = [
  {
    holds: atLeast(1),
    title: 'CHALLENGE_ACHIEVE_FINISH_TITLE_2',
    value: 'nickname',
    status: '🎉',
    pelkoImage: pelko('pelkoCelebrateIcon3xNew', 44, 44, 34),
  },
  {
    holds: atLeast(0.8),
    title: 'CHALLENGE_ACHIEVE_FINISH_TITLE_1',
    value: 'percent',
    status: '🎉',
    pelkoImage: pelko('pelkoCelebrateIcon3xNew', 44, 44, 36),
  },
  {
    holds: atLeast(0.2),
    title: 'CHALLENGE_ACHIEVE_LOW_TITLE_2',
    value: 'count',
    status: '✅',
    pelkoImage: pelko('pelkoCheckIcon3x', 42, 36, 28),
  },
  {
    holds: always,
    title: 'CHALLENGE_ACHIEVE_LOW_TITLE_1',
    status: '✅',
    pelkoImage: pelko('pelkoCheckIcon3x', 42, 36, 28),
  },
]

const runningSteps: ProgressStep[] = [
  {
    holds: atLeast(1),
    title: 'CHALLENGE_ACHIEVE_FINISH_TITLE_2',
    value: 'nickname',
    status: '🎉',
    pelkoImage: pelko('pelkoCelebrateIcon3xNew', 44, 44, 36),
  },
  {
    holds: atLeast(0.8),
    title: 'CHALLENGE_ACHIEVE_TITLE_4',
    value: 'nickname',
    status: '🔥',
    pelkoImage: pelko('pelkoFrontHeartImage', 43, 36, 27),
  },
  {
    holds: atLeast(0.2),
    title: 'CHALLENGE_ACHIEVE_TITLE_3',
    value: 'nickname',
    status: '🔥',
    pelkoImage: pelko('pelkoCheerImage', 52, 36, 28),
  },
  {
    holds: ratio => ratio > 0,
    title: 'CHALLENGE_ACHIEVE_TITLE_2',
    value: 'nickname',
    status: '🔥',
    pelkoImage: pelko('pelkoCheerImage', 52, 36, 28),
  },
  {
    holds: always,
    title: 'CHALLENGE_ACHIEVE_TITLE_1',
    value: 'nickname',
    status: '🔥',
    pelkoImage: pelko('pelkoBasicIcon', 36, 36, 24),
  },
]

/** The short word in a pill: its translation key, background and text colour. */
function progressPill(isFinished: boolean, ratio: number): [string, string, string] {
  const { paletteColor, lightPaletteColor, isLightTheme } = domainServices
  if (!isFinished)
    return [
      'CHALLENGE_ROUTINE_PROGRESS_COMMENT_CONTINUE',
      isLightTheme() ? paletteColor('highlightColor1') : lightPaletteColor('lightRed10'),
      lightPaletteColor('lightRed50'),
    ]
  return ratio >= 0.8
    ? [
        'CHALLENGE_ROUTINE_PROGRESS_COMMENT_SUCCESS',
        paletteColor('lightGreen10'),
        paletteColor('oliveGreen100'),
      ]
    : [
        'CHALLENGE_ROUTINE_PROGRESS_COMMENT_COMPLETE',
        paletteColor('highlightColor5'),
        paletteColor('lightBlue50'),
      ]
}

const percent = (ratio: number): number => Math.round(100 * ratio)

/** What the routine's statistics say around the progress ring of a challenge. */
export function getChallengeStaticsContentsByProgress({
  nickname,
  goalCount,
  successCount,
  ...challenge
}: ChallengeState & {
  nickname: string
  goalCount: number
  successCount: number
}): ChallengeProgressContents {
  const ratio = successCount / goalCount
  const isFinished = isChallengeFinished(challenge)
  const step = (isFinished ? finishedSteps : runningSteps).find(({ holds }) => holds(ratio))!
  const values: Record<NonNullable<ProgressStep['value']>, Values> = {
    nickname: { nickname },
    percent: { n: percent(ratio) },
    count: { n: successCount },
  }
  const [comment, background, text] = progressPill(isFinished, ratio)
  return {
    textLabel: { key: step.title, values: step.value ? values[step.value] : {} },
    status: step.status,
    pelkoImage: step.pelkoImage,
    progressComment: domainServices.t(comment),
    progressCommentBackgroundColor: background,
    progressCommentTextColor: text,
  }
}

export interface ChallengeRoutineCompleteModalContent {
  title: string
  /** An emoji. */
  icon: string
  subTitle: string
  contents: string
  buttonLabel: string
  routine: Routine
  record: RoutineRecord
  routineRecordTemplate: RoutineRecordTemplate
  rate: number
}

/** The last day, up to the challenge's end, on which one of its weekdays falls. */
function lastScheduledDay(first: Date, last: Date, recurrenceDay: string[]): Date | undefined {
  const weekdays = recurrenceDay.map(formatRecurrenceDay)
  for (let daysBack = 0; daysBack < 7; daysBack++) {
    const day = addDays(last, -daysBack)
    if (day >= first && weekdays.includes(day.getDay())) return day
  }
  return undefined
}

function completionTexts(
  routine: Routine,
  record: RoutineRecord,
  { recurrenceDay }: RoutineRecordTemplate,
  successCount: number,
): { keys: `${'COUNT' | 'PERIOD'}_${1 | 2 | 3}`; icon: string; values?: Values } | null {
  const { variant, goalCount, startDate } = routine
  if (!goalCount || record.status === RoutineRecordStatus.empty) return null
  if (variant === RoutineVariant.CountChallenge)
    return successCount === goalCount
      ? { keys: 'COUNT_1', icon: '🎉', values: { n: successCount } }
      : null

  const lastDay = routine.getLastVisibleDate()
  if (variant !== RoutineVariant.PeriodChallenge || !startDate || !lastDay) return null
  if (lastScheduledDay(startDate, lastDay, recurrenceDay)?.getTime() !== record.date.getTime())
    return null
  const rate = successCount / goalCount
  if (rate === 1) return { keys: 'PERIOD_1', icon: '🎉' }
  if (rate >= 0.8) return { keys: 'PERIOD_2', icon: '👍', values: { n: percent(rate) } }
  return { keys: 'PERIOD_3', icon: '✅', values: { n: successCount } }
}

/** What to show when a record completes its challenge; null when it does not. */
export function requestShowChallengeRoutineCompleteModal({
  routine,
  record,
  routineRecordTemplate,
  successCount,
}: {
  routine: Routine
  record: RoutineRecord
  routineRecordTemplate: RoutineRecordTemplate
  successCount: number
}): ChallengeRoutineCompleteModalContent | null {
  const texts = completionTexts(routine, record, routineRecordTemplate, successCount)
  if (!texts) return null
  // Keys such as CHALLENGE_COUNT_ACHIEVE_MODAL_TITLE_1 and CHALLENGE_PERIOD_ACHIEVE_MODAL_SUBTITLE_3.
  const [kind, number] = texts.keys.split('_')
  const text = (part: string, values?: Values) =>
    domainServices.t(`CHALLENGE_${kind}_ACHIEVE_MODAL_${part}_${number}`, values)
  return {
    title: text('TITLE'),
    icon: texts.icon,
    subTitle: text('SUBTITLE', texts.values),
    contents: text('CONTENTS'),
    buttonLabel: domainServices.t('CHALLENGE_NAVIGATE_TO_RESULT_SCREEN_BUTTON'),
    routine,
    record,
    routineRecordTemplate,
    rate: successCount / (routine.goalCount ?? 0),
  }
}
