/** Another person's week, built from their public documents. */
import { dayNumber } from '#/domain/dates'
import {
  createDefaultDiaryTemplate,
  type DailyRetrospect,
  type DailyRetrospectTemplate,
} from '#/domain/diary/daily-retrospect'
import { buildWeekDailyRetrospects } from '#/domain/diary/diary-week'
import { buildDayTable } from '#/domain/home-table/day-table'
import {
  convertHomeTableItemListToNormalizedHomeTableItemState,
  countGroupPerformance,
  type NormalizedHomeTableItemState,
} from '#/domain/home-table/home-table'
import type { OrderTemplate } from '#/domain/home-table/order-template'
import type { Todo } from '#/domain/home-table/todo'
import { paintLightWeek } from '#/domain/lights/light-week'
import { DEFAULT_GREEN_LIGHT_SUCCESS_RATIO, type TrafficLight } from '#/domain/lights/traffic-light'
import { groupBy } from '#/domain/lists'
import type { Routine } from '#/domain/routines/routine'
import { calculateRecordsOfRoutines } from '#/domain/routines/routine-days'
import type { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { dayAt } from './person-day'
import type { UserProfile } from './user-profile'

export interface StoredPeerWeek {
  peer: UserProfile
  startDate: Date
  finishDate: Date
  routines: readonly Routine[]
  versions: readonly RoutineRecordTemplate[]
  records: readonly RoutineRecord[]
  groups: readonly RoutineGroupOwner[]
  groupVersions: readonly RoutineGroupOwnerTemplate[]
  todos: readonly Todo[]
  diaries: readonly DailyRetrospect[]
  /** At most one. */
  diaryTemplates: readonly DailyRetrospectTemplate[]
  lights: readonly TrafficLight[]
  /** Newest first, back to the order in effect on the first day. */
  orders: readonly OrderTemplate[]
}

export type PeerWeek = ReturnType<typeof buildPeerWeek>

export function buildPeerWeek(stored: StoredPeerWeek, moment: Date) {
  const { peer, startDate, finishDate, routines, groups, todos, orders } = stored
  const today = dayAt(peer, moment)
  const versions = Object.fromEntries(groupBy(stored.versions, ({ routineId }) => routineId))
  return {
    today,
    routines,
    versions,
    groups,
    todos,
    orders,
    groupVersions: Object.fromEntries(
      groupBy(stored.groupVersions, version => version.routineGroupOwnerId),
    ),
    records: calculateRecordsOfRoutines({
      start: startDate,
      end: finishDate,
      user: peer,
      routines,
      records: stored.records,
      templatesById: versions,
    }),
    /** The routines that are still active when the week ends. */
    activeRoutineCount: routines.filter(routine =>
      [routine.finishDate, routine.vacationStartDate].every(end => !end || end > finishDate),
    ).length,
    /** One per day. */
    dailyRetrospects: buildWeekDailyRetrospects({
      stored: stored.diaries,
      template: stored.diaryTemplates[0] ?? createDefaultDiaryTemplate(peer.userUid),
      isStandIn: stored.diaryTemplates.length === 0,
      startDate,
      finishDate,
      today,
    }),
    storedLights: stored.lights,
    /** One per day. */
    lights: paintLightWeek(
      {
        trafficLights: stored.lights,
        userUid: peer.userUid,
        userStartedAt: peer.startedAt,
        userRestStartDate: peer.restStartDate,
        userRestFinishDate: peer.restFinishDate,
        greenLightSuccessRatio: DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
        earlierGreenLightSuccessRatio: DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
        startDate,
        finishDate,
      },
      today,
    ),
  }
}

/** All rows of a day. `filterRoutines` and `filterTodos` pick the ones to show. */
export function buildPeerTable(week: PeerWeek, date: Date): NormalizedHomeTableItemState {
  const order = week.orders.find(order => dayNumber(order.date) <= dayNumber(date))
  const rows = buildDayTable({ ...week, date, order: order?.orderedIds ?? [] })
  return countGroupPerformance(convertHomeTableItemListToNormalizedHomeTableItemState(rows))
}
