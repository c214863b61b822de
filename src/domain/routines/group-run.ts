/**
 * The clock of a group that is played member by member. It holds instants and never counts, so no
 * late tick, hidden tab or sleeping phone can make it wrong. All instants are epoch milliseconds.
 */
import { GROUP_END, type NormalizedHomeTableItemState } from '#/domain/home-table/home-table'
import { type HomeTableItemInfo, HomeTableItemStatus } from '#/domain/home-table/home-table-item'

export const SECOND = 1_000
const DEFAULT_TIMER_SECONDS = 60
/** So many seconds before its end a member is announced to be nearly over. */
export const WARNING_SECONDS = 30
/** A warning that is more seconds late than this would tell a wrong time. */
const WARNING_GRACE = 2
/** What a pause adds beside its own length: the time to get going again. */
const PAUSE_BONUS = 500

/** Planned seconds by routine id. */
export type TimerInfo = Readonly<Record<string, number>>

/** A routine that was copied into the group, or whose wheels stood at 0, has no time of its own. */
export const getPlannedSeconds = (timerInfo: TimerInfo, routineId: string): number =>
  timerInfo[routineId] || DEFAULT_TIMER_SECONDS

export const sumPlannedSeconds = (
  timerInfo: TimerInfo,
  members: readonly { id: string }[],
): number => members.reduce((sum, { id }) => sum + getPlannedSeconds(timerInfo, id), 0)

/** The group's members that are still to do; null when the day does not have the group. */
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
  /** Whose time runs; empty before the first member. */
  memberId: string
  planned: number
  /** When the member's planned time runs out. */
  itemEnd: number
  pausedAt: number | null
  /** The clock shows no more seconds than these, so a pause's bonus never turns it back. */
  ceiling: number
  skippedIds: readonly string[]
  /** Seconds by routine id, taken when the member was skipped or completed. */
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

/** Whole seconds: 0 for the second after the end, and below 0 in overtime. */
export const getRemaining = ({ itemEnd, pausedAt, ceiling }: GroupRun, now: number): number =>
  Math.min(ceiling, Math.ceil((itemEnd - (pausedAt ?? now)) / SECOND)) || 0

/** When everything is done that comes after this member: a pause and overtime put it off. */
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

/** The clock goes on afterwards: a member that asks for a number stays until it has got one. */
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

/** What is true to say at this second. After a sleep the clock jumps, so each cue has a span. */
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

/** By ranges, which every engine knows: pictographs, symbols, and the marks that join or vary them. */
const emoji =
  /[\u{1F000}-\u{1FAFF}\u2190-\u21FF\u2300-\u23FF\u25A0-\u27BF\u2B00-\u2BFF\u{E0020}-\u{E007F}]|\u200D|\uFE0F|\u20E3/gu

/** A voice would read out their names. */
export const withoutEmoji = (title: string): string =>
  title.replace(emoji, '').replace(/\s+/g, ' ').trim()
