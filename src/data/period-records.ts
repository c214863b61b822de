/**
 * One's own records of a period that is only looked at. Storing a month of them takes a browser
 * several times as long as reading it, so they pass the phone's copies whenever that loses nothing.
 */
import { dangerouslyStartOfDayUTC } from '#/domain/dates'
import { readRecords } from '#/domain/routines/record-lists'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { waitAtMost } from '#/domain/wait'
import { type Answer, asAnswer } from './answers'
import { core } from './core'
import { sendPendingWrites } from './left-documents'

interface Bounds {
  userUid: string
  dateGte: Date
  dateLte: Date
}

const LONGEST_SENDING = 1_000
/** On a network that swallows requests, the phone's copies are asked after this long. */
const HEAD_START = 3_000

/** Fails offline, and while a write is unsent: only the phone's copies show that. */
async function listPassing(bounds: Bounds): Promise<Answer<RoutineRecord>> {
  const { userUid, dateGte, dateLte } = bounds
  const [{ collectionGroup, database, getDocs, orderBy, query, where }] = await Promise.all([
    import('#/platform/passing-documents'),
    sendPendingWrites(LONGEST_SENDING),
  ])
  const { docs } = await getDocs(
    query(
      collectionGroup(database, 'private_routine_records'),
      where('userUid', '==', userUid),
      where('date', '>=', dangerouslyStartOfDayUTC(dateGte)),
      where('date', '<=', dangerouslyStartOfDayUTC(dateLte)),
      orderBy('date', 'desc'),
    ),
  )
  const found = readRecords(RoutineRecord, docs, 'listPeriodRecords')
  return asAnswer(core.routineRecord.withEdits(found, bounds), true)
}

/** Answers as `core.routineRecord.listByUserId` does for the owner, but may leave no copies. */
export async function listPeriodRecords(bounds: Bounds): Promise<Answer<RoutineRecord>> {
  const passing = listPassing(bounds).catch(() => undefined)
  const early = await waitAtMost(HEAD_START, passing)
  if (early) return early
  const stored = core.routineRecord.listByUserId(bounds)
  return Promise.race([stored, passing.then(late => late ?? stored)])
}
