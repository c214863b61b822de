/** The nudge to do one more record, for a day that is one short of yellow or green. */
import { dayNumber } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { TrafficLightColor } from './traffic-light'

interface Wording {
  title: string
  content: string
}

interface Nudge {
  nickname: string
  /** Calendar days since the account was made. */
  accountAge: number
  /** How many people have reached the light today; null when it is not known. */
  reachedCount: number | null
  suggestedTitle: string | null
}

/** A wording that has nothing to say gives way to the default. */
type Wordings = readonly ((nudge: Nudge) => Wording | null)[]

const yellowDefault = ({ nickname }: Nudge): Wording => ({
  title: '딱 하나만 더하면 노란불이에요💛',
  content: `${nickname}님의 시간을 알차게 쓰고 있어요!`,
})

const yellowWordings: Wordings = [
  ({ nickname, accountAge }) =>
    accountAge > 7
      ? null
      : {
          title: `${nickname}님, 하나만 더하면 노란불이에요💛`,
          content:
            accountAge > 3
              ? '첫 주 노란불 4개면 잘하고 있어요'
              : '처음 3일, 노란불 2개면 좋은 출발이에요',
        },
  ({ nickname, reachedCount }) =>
    reachedCount
      ? {
          title: `${nickname}님, 어느새 하나만 더하면 노란불🟡`,
          content: `오늘 ${reachedCount}명의 vaz👨👩👧👦도 노란불을 달성했어요`,
        }
      : null,
  yellowDefault,
  ({ nickname }) => ({
    title: '지금 하나만 더하면 노란불🟡이에요',
    content: `지금 ${nickname}님이 뭘 해내고 싶었는지 확인해봐요!`,
  }),
  ({ nickname, suggestedTitle }) =>
    suggestedTitle
      ? {
          title: `${nickname}님, "${suggestedTitle}" 루틴 할래요?`,
          content: '이거만 하면 벌써 노란불🟡이에요!',
        }
      : null,
]

const greenDefault = ({ nickname }: Nudge): Wording => ({
  title: `${nickname}님, 딱 하나만 더하면 초록불이에요💚`,
  content: '오늘 하루도 알차게 보냈어요!',
})

const greenWordings: Wordings = [
  ({ nickname }) => ({
    title: `${nickname}님, 하나만 더하면 초록불이에요💚`,
    content: '이번 주 초록불 4개에 도전해봐요',
  }),
  ({ nickname, reachedCount }) =>
    reachedCount
      ? {
          title: `${nickname}님, 어느새 하나만 더하면 초록불🟢`,
          content: `오늘 함께 초록불 달성한 vaz 현재까지 ${reachedCount}명👨👩👧👦`,
        }
      : null,
  greenDefault,
  ({ nickname }) => ({
    title: `${nickname}님, 지금 하나만 더하면 초록불🟢이에요`,
    content: '무엇이 남았는지 확인해봐요!',
  }),
  ({ nickname, suggestedTitle }) =>
    suggestedTitle
      ? {
          title: `${nickname}님, "${suggestedTitle}" 루틴 할래요?`,
          content: '이거만 하면 벌써 초록불🟢이에요!',
        }
      : null,
]

export const WORDING_COUNT = greenWordings.length
/** The wording that tells how many others have reached the light. */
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
): Wording {
  const isGreen = light === TrafficLightColor.green
  const known: Nudge = {
    nickname: nudge.nickname,
    accountAge: dayNumber(now) - dayNumber(nudge.userCreatedAt),
    reachedCount: nudge.reachedCount,
    suggestedTitle: pickSuggestedRecord(nudge.validRecords)?.title ?? null,
  }
  const wording = (isGreen ? greenWordings : yellowWordings)[variant]?.(known)
  return wording ?? (isGreen ? greenDefault : yellowDefault)(known)
}
