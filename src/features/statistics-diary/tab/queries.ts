/**
 * Queries for the statistics of a period. They run in parallel, and offline they work from the
 * local cache, because none relies on a count by the server.
 */
import { max } from 'date-fns/max'
import { min } from 'date-fns/min'
import { areConfirmed, asAnswer } from '#/data/answers'
import { core } from '#/data/core'
import { listPeriodRecords } from '#/data/period-lists'
import { readInTime } from '#/data/records'
import { mapTemplateOrderIdsToOrganizeOrderIds } from '#/domain/home-table/organize'
import { groupBy } from '#/domain/lists'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { keepNewest, keepNewestRecords, type Period } from '#/domain/statistics/periods'
import { listWithSync } from '#/store/diary-lists'
import { findCachedDays } from '#/store/week/cache'
import type { SharedReads } from './shared-reads'

export interface PeriodQuery extends Period {
  userUid: string
  today: Date
}

/** The data that the period showed last time. */
interface Seen {
  records: readonly RoutineRecord[]
}

const boundsOf = ({ userUid, startDate, finishDate }: PeriodQuery) => ({
  userUid,
  dateGte: startDate,
  dateLte: finishDate,
})

/** Offline, a past period that is not cached would look like one without successes. */
function refuseUnknown({ finishDate, today }: PeriodQuery, isConfirmed: boolean, found: number) {
  if (!isConfirmed && found === 0 && finishDate < today)
    throw new Error('unavailable: the statistics of this period are not on the phone')
}

/** The routines that have started by the end of the period and are neither finished nor paused. */
async function getRoutines({ userUid, finishDate: day }: PeriodQuery, reads: SharedReads) {
  const routines = await reads.once('routines', () => core.routine.listByUserUid({ userUid }))
  const isLater = (date: Date | null) => !date || date > day
  return routines.filter(
    ({ startDate, finishDate, vacationStartDate }) =>
      !isLater(startDate) && isLater(finishDate) && isLater(vacationStartDate),
  )
}

const lastCountedDay = ({ finishDate, today }: PeriodQuery) => min([finishDate, today])

async function getRoutineRecordTemplates(period: PeriodQuery, reads: SharedReads) {
  const bounds = { userUid: period.userUid, validAfterLte: period.today }
  const versions = await reads.once(`versions/${+period.today}`, () =>
    core.routineRecordTemplate.listAll(bounds),
  )
  const begun = versions.filter(({ validAfter }) => validAfter <= lastCountedDay(period))
  return Object.fromEntries(groupBy(begun, ({ routineId }) => routineId))
}

async function getOrderIds(userUid: string, date: Date, reads: SharedReads): Promise<string[]> {
  const read = () => core.orderTemplate.listLatestByDate(userUid, date)
  const [order] = await reads.once(`order/${+date}`, read)
  return mapTemplateOrderIdsToOrganizeOrderIds(order?.orderedIds ?? [])
}

async function getPeriodRecords(
  period: PeriodQuery,
  orderDate: Date,
  reads: SharedReads,
  seen?: Seen,
) {
  const { userUid, startDate, finishDate } = period
  const [answer, routines, templates, orderIds] = await Promise.all([
    listPeriodRecords(boundsOf(period)),
    getRoutines(period, reads),
    getRoutineRecordTemplates(period, reads),
    getOrderIds(userUid, orderDate, reads),
  ])
  const isConfirmed = answer.isConfirmed && (await reads.areConfirmed())
  if (!isConfirmed) reads.forget()
  // Offline, adds the records that were loaded earlier or that Home has cached, because the
  // client's cache may lack them.
  const records = answer.isConfirmed
    ? answer
    : keepNewestRecords([...(seen?.records ?? []), ...findCachedDays(period).records, ...answer])
  refuseUnknown(period, answer.isConfirmed, records.length)
  return { startDate, finishDate, records, routines, templates, orderIds, isConfirmed }
}

/** Offline, adds the lights that Home has cached. */
async function getLights(period: PeriodQuery) {
  const answer = await core.trafficLight.list(boundsOf(period), readInTime)
  if (answer.isConfirmed) return answer
  const lights = [...findCachedDays(period).lights, ...answer]
  return asAnswer(
    keepNewest(lights, ({ date }) => `${+date}`),
    false,
  )
}

/** Earlier weeks are also sorted in today's order. */
export async function getWeek(week: PeriodQuery, reads: SharedReads, seen?: Seen) {
  const [stored, lights] = await Promise.all([
    getPeriodRecords(week, max([week.finishDate, week.today]), reads, seen),
    getLights(week),
  ])
  return { ...stored, lights, isConfirmed: stored.isConfirmed && lights.isConfirmed }
}

export const getMonth = (month: PeriodQuery, reads: SharedReads, seen?: Seen) =>
  getPeriodRecords(month, lastCountedDay(month), reads, seen)

export async function getLightMonth(month: PeriodQuery) {
  const { userUid, startDate, finishDate } = month
  const [lights, diaries] = await Promise.all([
    getLights(month),
    listWithSync({ userUid, startDate, finishDate }),
  ])
  const isConfirmed = areConfirmed([lights, diaries])
  refuseUnknown(month, isConfirmed, lights.length)
  return { startDate, finishDate, lights, diaries, isConfirmed }
}
