import { LONGEST_TEXT } from '#/domain/bounds'
import { pickFields } from '#/domain/changes'
import { formatDateId } from '#/domain/dates'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { ownCall } from './calls'
import { documentId, invalid, listOf, type Reader, text } from './input'
import { twinsAt, userAt } from './records'
import { database } from './setup'

/** Room for more than two full memos. The access rules do not check what functions write. */
const LONGEST_RECORD = 8 * LONGEST_TEXT

/** Several times as many as a record has. */
const MOST_FIELDS = 100

/** Besides the record's fields, the text can list the changed ones. */
const change: Reader<{ sent: RoutineRecord; changed?: string[] }, string> = input => {
  if (text(input).length > LONGEST_RECORD) throw invalid('a shorter record')
  let read: RoutineRecord
  try {
    read = RoutineRecord.deserialize(text(input))
  } catch {
    throw invalid('the text of a record')
  }
  documentId(read.routineId)
  const times = [read.date, read.createdAt, read.updatedAt]
  if (times.some(time => Number.isNaN(time.getTime()))) throw invalid('a record with its dates')
  const { changed } = JSON.parse(text(input))
  return {
    sent: read,
    changed: changed === undefined ? undefined : listOf(text, MOST_FIELDS)(changed),
  }
}

/**
 * Stores a record whose regular write is delayed on the device. Does nothing if a newer write has
 * arrived or the routine is gone.
 */
export const setRoutineRecords = ownCall(change, async (userUid, { sent, changed }) => {
  const own = sent.copyWith({ userUid })
  const routine = userAt(userUid).collection('routines').doc(own.routineId)
  const { open, closed } = twinsAt(routine, 'routine_records', formatDateId(own.date))
  await database.runTransaction(async transaction => {
    const [parent, stored] = await transaction.getAll(routine, closed)
    if (!parent!.exists) return
    const known = stored!.exists ? RoutineRecord.from(stored!) : null
    if (known && known.updatedAt > own.updatedAt) return
    const next = known && changed ? known.copyWith(pickFields(own, [...changed, 'updatedAt'])) : own
    transaction.set(closed, next.data(), { merge: true })
    transaction.set(open, next.publicData(), { merge: true })
  })
})
