/** Reads everything that determines the light of a day, from the cloud. */
import { min } from 'date-fns/min'
import { startOfDay } from '#/domain/dates'
import type { KnownDay } from '#/domain/lights/daily-light'
import { groupBy } from '#/domain/lists'
import { UserProfile } from '#/domain/people/user-profile'
import { calculateRecordsOfRoutines, hasResult } from '#/domain/routines/routine-days'
import { getDocFromServer, getDocsFromServer } from '#/platform/documents'
import { documentAt, find, notFound } from './records'
import type {
  RoutineRecordRepository,
  RoutineRecordTemplateRepository,
  RoutineRepository,
} from './routines'
import type { TodoRepository } from './todos'
import type { userRepository } from './users'

export type ReadDay = (userUid: string, date: Date) => Promise<Omit<KnownDay, 'today'>>

interface Sources {
  routine: RoutineRepository
  routineRecord: RoutineRecordRepository
  routineRecordTemplate: RoutineRecordTemplateRepository
  todo: TodoRepository
  user: Pick<typeof userRepository, 'noteStart'>
}

/** Moves the first day back if there is an earlier result, as from a device that missed a reset. */
async function settleFirstDay(
  profile: UserProfile,
  date: Date,
  { noteStart }: Sources['user'],
): Promise<UserProfile> {
  if (profile.startedAt && startOfDay(profile.startedAt) <= date) return profile
  const startedAt = min([date, new Date()])
  await noteStart(profile.userUid, startedAt)
  return profile.copyWith({ startedAt })
}

export const readDayFrom =
  ({ routine, routineRecord, routineRecordTemplate, todo, user }: Sources): ReadDay =>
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
    const known = found ?? notFound(`profile ${userUid}`)
    const hasBegun = stored.some(record => ids.includes(record.routineId) && hasResult(record))
    const profile = hasBegun ? await settleFirstDay(known, date, user) : known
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
