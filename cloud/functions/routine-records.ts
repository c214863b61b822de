import { formatDateId } from '#/domain/dates'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { ownCall } from './calls'
import { documentId, invalid, type Reader, text } from './input'
import { twinsAt, userAt } from './records'
import { database } from './setup'

const record: Reader<RoutineRecord> = input => {
  let read: RoutineRecord
  try {
    read = RoutineRecord.deserialize(text(input))
  } catch {
    throw invalid('the text of a record')
  }
  documentId(read.routineId)
  const times = [read.date, read.createdAt, read.updatedAt]
  if (times.some(time => Number.isNaN(time.getTime()))) throw invalid('a record with its dates')
  return read
}

/**
 * Stores a record whose own write is late on the phone. It may arrive after that write, and after
 * later ones, or when the routine is gone: then it has nothing more to say.
 */
export const setRoutineRecords = ownCall(record, async (userUid, sent) => {
  const own = sent.copyWith({ userUid })
  const routine = userAt(userUid).collection('routines').doc(own.routineId)
  const { open, closed } = twinsAt(routine, 'routine_records', formatDateId(own.date))
  await database.runTransaction(async transaction => {
    const [parent, stored] = await transaction.getAll(routine, closed)
    if (!parent!.exists) return
    if (stored!.exists && RoutineRecord.from(stored!).updatedAt > own.updatedAt) return
    transaction.set(closed, own.data(), { merge: true })
    transaction.set(open, own.publicData(), { merge: true })
  })
})
