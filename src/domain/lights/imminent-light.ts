/** The message that suggests one more record when the day is one short of yellow or green. */
import { dayNumber } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { TrafficLightColor } from './traffic-light'

/** Text keys of the title and the content. */
type Wording = readonly [string, string]

interface Nudge {
  /** In days. */
  accountAge: number
  /** How many people have reached the light today. Null if unknown. */
  reachedCount: number | null
  suggestedTitle: string | null
}

/** If a function returns null, the default wording is used. */
type Wordings = readonly ((nudge: Nudge) => Wording | null)[]

const yellowDefault: Wording = ['NUDGE_YELLOW_TITLE', 'NUDGE_YELLOW_CONTENT']

const yellowWordings: Wordings = [
  ({ accountAge }) => {
    if (accountAge > 7) return null
    const isNew = accountAge <= 3
    const content = isNew ? 'NUDGE_YELLOW_START_FIRST_DAYS' : 'NUDGE_YELLOW_START_FIRST_WEEK'
    return ['NUDGE_YELLOW_START_TITLE', content]
  },
  ({ reachedCount }) =>
    reachedCount ? ['NUDGE_YELLOW_OTHERS_TITLE', 'NUDGE_YELLOW_OTHERS_CONTENT'] : null,
  () => yellowDefault,
  () => ['NUDGE_YELLOW_NOW_TITLE', 'NUDGE_YELLOW_NOW_CONTENT'],
  ({ suggestedTitle }) =>
    suggestedTitle ? ['NUDGE_SUGGESTION_TITLE', 'NUDGE_YELLOW_SUGGESTION_CONTENT'] : null,
]

const greenDefault: Wording = ['NUDGE_GREEN_TITLE', 'NUDGE_GREEN_CONTENT']

const greenWordings: Wordings = [
  () => ['NUDGE_GREEN_WEEK_TITLE', 'NUDGE_GREEN_WEEK_CONTENT'],
  ({ reachedCount }) =>
    reachedCount ? ['NUDGE_GREEN_OTHERS_TITLE', 'NUDGE_GREEN_OTHERS_CONTENT'] : null,
  () => greenDefault,
  () => ['NUDGE_GREEN_NOW_TITLE', 'NUDGE_GREEN_NOW_CONTENT'],
  ({ suggestedTitle }) =>
    suggestedTitle ? ['NUDGE_SUGGESTION_TITLE', 'NUDGE_GREEN_SUGGESTION_CONTENT'] : null,
]

export const WORDING_COUNT = greenWordings.length
/** The index of the wording that contains the number of people who have reached the light. */
export const REACHED_COUNT_WORDING = 1

/** The next open record after the first one recorded today, or else the last open one. */
export function pickSuggestedRecord(records: readonly RoutineRecord[]): RoutineRecord | null {
  const orderOf = (record: RoutineRecord) => record.order ?? 0
  const isOpen = ({ status }: RoutineRecord) => status === RoutineRecordStatus.empty
  const [anchor] = records
    .filter(record => !isOpen(record))
    .sort((one, other) => one.updatedAt.getTime() - other.updatedAt.getTime())
  if (!anchor) return null
  const open = records.filter(isOpen).sort((one, other) => orderOf(one) - orderOf(other))
  return open.find(record => orderOf(record) > orderOf(anchor)) ?? open.at(-1) ?? null
}

/** Returns the text keys of the title and the content, and the values to fill in. */
export function wordImminentLight(
  light: TrafficLightColor.green | TrafficLightColor.yellow,
  variant: number,
  nudge: {
    nickname: string
    userCreatedAt: Date
    reachedCount: number | null
    validRecords: readonly RoutineRecord[]
  },
  now = new Date(),
): { title: string; content: string; values: Record<string, string | number> } {
  const isGreen = light === TrafficLightColor.green
  const { nickname, reachedCount } = nudge
  const suggestedTitle = pickSuggestedRecord(nudge.validRecords)?.title ?? null
  const accountAge = dayNumber(now) - dayNumber(nudge.userCreatedAt)
  const [title, content] =
    (isGreen ? greenWordings : yellowWordings)[variant]?.({
      accountAge,
      reachedCount,
      suggestedTitle,
    }) ?? (isGreen ? greenDefault : yellowDefault)
  const values = { nickname, count: reachedCount ?? 0, title: suggestedTitle ?? '' }
  return { title, content, values }
}
