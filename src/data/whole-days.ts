/** One day with all that its light is made of, as the cloud has it now. */

import type { KnownDay } from '#/domain/lights/daily-light'
import { groupBy } from '#/domain/lists'
import { UserProfile } from '#/domain/people/user-profile'
import { calculateRecordsOfRoutines } from '#/domain/routines/routine-days'
import { getDocFromServer, getDocsFromServer } from '#/platform/documents'
import { documentAt, find, notFound } from './records'
import type {
  RoutineRecordRepository,
  RoutineRecordTemplateRepository,
  RoutineRepository,
} from './routines'
import type { TodoRepository } from './todos'

export type ReadDay = (userUid: string, date: Date) => Promise<Omit<KnownDay, 'today'>>

interface Sources {
  routine: RoutineRepository
  routineRecord: RoutineRecordRepository
  routineRecordTemplate: RoutineRecordTemplateRepository
  todo: TodoRepository
}

export const readDayFrom =
  ({ routine, routineRecord, routineRecordTemplate, todo }: Sources): ReadDay =>
  async (userUid, date) => {
    const bounds = { userUid, dateGte: date, dateLte: date }
    const [found, routines, stored, todos] = await Promise.all([
      find('readDay', UserProfile, documentAt(`users/${userUid}`), getDocFromServer),
      routine.listRunning({ userUid, day: date }, getDocsFromServer),
      routineRecord.listByUserId(bounds, getDocsFromServer),
      todo.list(bounds, getDocsFromServer),
    ])
    const ids = routines.map(({ id }) => id)
    const versions = await routineRecordTemplate.listOf(userUid, ids, getDocsFromServer)
    const profile = found ?? notFound(`profile ${userUid}`)
    const records = calculateRecordsOfRoutines({
      start: date,
      end: date,
      user: profile,
      routines,
      records: stored,
      templatesById: Object.fromEntries(groupBy(versions, ({ routineId }) => routineId)),
    })
    return { profile, records: Object.values(records).flat(), todos }
  }
