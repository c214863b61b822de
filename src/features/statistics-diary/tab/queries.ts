/**
 * What the statistics read of a period. All reads of one go out together and none is a server's
 * count, so they also answer offline, with what the phone has.
 */
import { max } from 'date-fns/max'
import { min } from 'date-fns/min'
import { areConfirmed } from '#/data/answers'
import { core } from '#/data/core'
import { mapTemplateOrderIdsToOrganizeOrderIds } from '#/domain/home-table/organize'
import { groupBy } from '#/domain/lists'
import type { Period } from '#/domain/statistics/periods'
import { listWithSync } from '#/store/diary-lists'
import { routineLists } from '#/store/routine-lists'

export interface PeriodQuery extends Period {
  userUid: string
  today: Date
}

const boundsOf = ({ userUid, startDate, finishDate }: PeriodQuery) => ({
  userUid,
  dateGte: startDate,
  dateLte: finishDate,
})

/** Offline, a past period of which the phone has nothing would pass for one without a success. */
function refuseUnknown({ finishDate, today }: PeriodQuery, isConfirmed: boolean, found: number) {
  if (!isConfirmed && found === 0 && finishDate < today)
    throw new Error('unavailable: the statistics of this period are not on the phone')
}

async function getRoutineRecordTemplates(userUid: string, validAfterLte: Date) {
  const versions = await core.routineRecordTemplate.listAll({ userUid, validAfterLte })
  return Object.fromEntries(groupBy(versions, ({ routineId }) => routineId))
}

async function getOrderIds(userUid: string, date: Date): Promise<string[]> {
  const order = await core.orderTemplate.getLatestByDate(userUid, date)
  return mapTemplateOrderIdsToOrganizeOrderIds(order?.orderedIds ?? [])
}

const lastCountedDay = ({ finishDate, today }: PeriodQuery) => min([finishDate, today])

async function getPeriodRecords(period: PeriodQuery, orderDate: Date) {
  const { userUid, startDate, finishDate } = period
  const [records, routines, templates, orderIds] = await Promise.all([
    core.routineRecord.listByUserId(boundsOf(period)),
    routineLists.list({ userUid, finishDate }),
    getRoutineRecordTemplates(userUid, lastCountedDay(period)),
    getOrderIds(userUid, orderDate),
  ])
  const { isConfirmed } = records
  refuseUnknown(period, isConfirmed, records.length)
  return { startDate, finishDate, records, routines, templates, orderIds, isConfirmed }
}

/** An earlier week is listed in today's order. */
export async function getWeek(week: PeriodQuery) {
  const [stored, lights] = await Promise.all([
    getPeriodRecords(week, max([week.finishDate, week.today])),
    core.trafficLight.list(boundsOf(week)),
  ])
  return { ...stored, lights }
}

export const getMonth = (month: PeriodQuery) => getPeriodRecords(month, lastCountedDay(month))

export async function getLightMonth(month: PeriodQuery) {
  const { userUid, startDate, finishDate } = month
  const [lights, diaries] = await Promise.all([
    core.trafficLight.list(boundsOf(month)),
    listWithSync({ userUid, startDate, finishDate }),
  ])
  const isConfirmed = areConfirmed([lights, diaries])
  refuseUnknown(month, isConfirmed, lights.length)
  return { startDate, finishDate, lights, diaries, isConfirmed }
}
