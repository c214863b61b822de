/**
 * The timer for doing a group's routines one after another. It stores timestamps in milliseconds
 * instead of counting ticks, so hidden tabs and sleeping devices cannot make it wrong.
 */
import { GROUP_END, type NormalizedHomeTableItemState } from '#/domain/home-table/home-table'
import { type HomeTableItemInfo, HomeTableItemStatus } from '#/domain/home-table/home-table-item'

export const SECOND = 1_000
const DEFAULT_TIMER_SECONDS = 60
/** The warning comes this many seconds before a member's time ends. */
export const WARNING_SECONDS = 30
/** How many seconds late the warning can be, for example after the device has slept. */
const WARNING_GRACE = 2
/** Extra milliseconds after a pause, for getting started again. */
const PAUSE_BONUS = 500

/** Planned seconds by routine id. */
export type TimerInfo = Readonly<Record<string, number>>

/** Routines that were copied into the group, or set to 0, have no planned time. */
export const getPlannedSeconds = (timerInfo: TimerInfo, routineId: string): number =>
  timerInfo[routineId] || DEFAULT_TIMER_SECONDS

export const sumPlannedSeconds = (
  timerInfo: TimerInfo,
  members: readonly { id: string }[],
): number => members.reduce((sum, { id }) => sum + getPlannedSeconds(timerInfo, id), 0)

/** The members that are still to be done, or null if the table lacks the group. */
export function getOpenMembers(
  { dataIdList, dataById }: NormalizedHomeTableItemState,
  ownerId: string,
): HomeTableItemInfo[] | null {
  const position = dataIdList.indexOf(ownerId)
  if (position < 0) return null
  return dataIdList
    .slice(position + 1, Math.max(position, dataIdList.indexOf(GROUP_END, position)))
    .flatMap(id => dataById[id] ?? [])
    .filter(({ status }) => status === HomeTableItemStatus.empty)
}

export interface GroupRun {
  /** The current member. Empty before the first one. */
  memberId: string
  planned: number
  /** When the member's planned time runs out. */
  itemEnd: number
  pausedAt: number | null
  /** The most seconds that the timer can show. Without this limit, resuming could add one. */
  ceiling: number
  skippedIds: readonly string[]
  /** By routine id, saved when the member is skipped or completed. */
  actualSeconds: Readonly<Record<string, number>>
}

export const unstartedRun: GroupRun = {
  memberId: '',
  planned: 0,
  itemEnd: 0,
  pausedAt: null,
  ceiling: 0,
  skippedIds: [],
  actualSeconds: {},
}

export type RunEvent =
  | { type: 'start'; memberId: string; planned: number }
  | { type: 'pause' | 'resume' | 'skip' | 'complete' }

/** Whole seconds. Negative in overtime. */
export const getRemaining = ({ itemEnd, pausedAt, ceiling }: GroupRun, now: number): number =>
  Math.min(ceiling, Math.ceil((itemEnd - (pausedAt ?? now)) / SECOND)) || 0

/** When the whole group will be done. `waiting`: the planned seconds of all later members. */
export const getGroupEnd = (
  { itemEnd, pausedAt }: GroupRun,
  waiting: number,
  now: number,
): number => now + Math.max(0, itemEnd - (pausedAt ?? now)) + waiting * SECOND

/** Milliseconds until the clock shows its next second. */
export const untilNextTick = ({ itemEnd }: GroupRun, now: number): number =>
  (((itemEnd - now) % SECOND) + SECOND) % SECOND || SECOND

const resume = (run: GroupRun, now: number): GroupRun =>
  run.pausedAt === null
    ? run
    : { ...run, pausedAt: null, itemEnd: run.itemEnd + now - run.pausedAt + PAUSE_BONUS }

/** Does not stop the timer: a routine that asks for a number waits until it is entered. */
const takeTime = (run: GroupRun, now: number): GroupRun => ({
  ...resume(run, now),
  actualSeconds: { ...run.actualSeconds, [run.memberId]: run.planned - getRemaining(run, now) },
})

export function advanceRun(run: GroupRun, event: RunEvent, now: number): GroupRun {
  switch (event.type) {
    case 'start': {
      const { memberId, planned } = event
      const itemEnd = now + planned * SECOND
      return { ...run, memberId, planned, itemEnd, pausedAt: null, ceiling: planned }
    }
    case 'pause':
      return { ...run, pausedAt: run.pausedAt ?? now, ceiling: getRemaining(run, now) }
    case 'resume':
      return resume(run, now)
    case 'skip':
      return { ...takeTime(run, now), skippedIds: [...run.skippedIds, run.memberId] }
    case 'complete':
      return takeTime(run, now)
  }
}

export type Cue = 'start' | 'warning' | 'overtime'

export function getCue(planned: number, remaining: number): Cue | null {
  if (remaining < 0) return 'overtime'
  if (remaining === planned) return 'start'
  const late = WARNING_SECONDS - remaining
  return planned > WARNING_SECONDS && late >= 0 && late <= WARNING_GRACE ? 'warning' : null
}

export const splitSeconds = (total: number) => ({
  hours: Math.floor(total / 3_600),
  minutes: Math.floor(total / 60) % 60,
  seconds: total % 60,
})

/** "04:59", "01:00:00", and in overtime "+00:12". */
export function formatClock(remaining: number): string {
  const { hours, minutes, seconds } = splitSeconds(Math.abs(remaining))
  const parts = hours % 24 ? [hours % 24, minutes, seconds] : [minutes, seconds]
  return (remaining < 0 ? '+' : '') + parts.map(part => String(part).padStart(2, '0')).join(':')
}

/** Pictographs, symbols and characters that modify them, as ranges that every engine supports. */
const emoji =
  /[\u{1F000}-\u{1FAFF}\u2190-\u21FF\u2300-\u23FF\u25A0-\u27BF\u2B00-\u2BFF\u{E0020}-\u{E007F}]|\u200D|\uFE0F|\u20E3/gu

/** For text to speech, which would read out the names of emoji. */
export const withoutEmoji = (title: string): string =>
  title.replace(emoji, '').replace(/\s+/g, ' ').trim()
