/**
 * Keeps the days of a routine consistent with its version, and secrets out of the public copies.
 * Devices cannot ensure this, because they can be offline, closed or outdated.
 */
import type { DocumentReference, DocumentSnapshot } from 'firebase-admin/firestore'
import { onDocumentUpdated, onDocumentWritten } from 'firebase-functions/v2/firestore'
import { changedFields, pickFields } from '#/domain/changes'
import { Todo } from '#/domain/home-table/todo'
import { chunkArray } from '#/domain/lists'
import type { RecordKind } from '#/domain/record'
import { readRecords } from '#/domain/routines/record-lists'
import {
  COPIED_SETTINGS,
  RESULT_FIELDS,
  RoutineRecord,
  withSettings,
} from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { takeBounded, twinsAt } from './records'
import { database } from './setup'

const ROUTINE = 'users/{uid}/routines/{routineId}'
const LABEL = 'Secret copies'

/** Far below the limit of a transaction, however long the memos are. */
const DAYS_PER_TRANSACTION = 25
/** Enough for the days of twelve years. */
const REACH = { documents: 4500, bytes: 20_000_000 }

const versionsOf = (routine: DocumentReference) =>
  routine.collection('private_routine_record_templates')

const versionOn = (routine: DocumentReference, day: unknown) =>
  versionsOf(routine).where('validAfter', '<=', day).orderBy('validAfter', 'desc').limit(1)

const versionAfter = (routine: DocumentReference, day: unknown) =>
  versionsOf(routine).where('validAfter', '>', day).orderBy('validAfter').limit(1)

/** Damaged documents are logged and skipped, because a retry would not help. */
const read = <Item>(Kind: RecordKind<Item>, stored?: DocumentSnapshot): Item | undefined =>
  stored?.exists ? readRecords(Kind, [stored], LABEL)[0] : undefined

/**
 * Updates days and their public copies to the version in effect. Reads everything again, so that it
 * overwrites no newer change. With `keepsSecrets`, secret days stay secret, because the edit that
 * makes them secret can still be on its way.
 */
const correctDays = (
  routine: DocumentReference,
  day: unknown,
  ids: string[],
  keepsSecrets = false,
): Promise<void> =>
  database.runTransaction(async transaction => {
    const twinsOf = (id: string) => twinsAt(routine, 'routine_records', id)
    const [{ docs }, later, [parent, ...found]] = await Promise.all([
      transaction.get(versionOn(routine, day)),
      transaction.get(versionAfter(routine, day)),
      transaction.getAll(routine, ...ids.map(id => twinsOf(id).closed)),
    ])
    // A routine that is being deleted must not come back.
    if (!parent?.exists) return
    const version = read(RoutineRecordTemplate, docs[0])
    const end = read(RoutineRecordTemplate, later.docs[0])?.validAfter
    for (const stored of found) {
      const record = read(RoutineRecord, stored)
      if (!record || (end && record.date >= end)) continue
      const isSecret = (keepsSecrets && record.isSecret) || version?.isSecret
      const next = version ? withSettings(record, { ...version, isSecret }) : record
      const { open, closed } = twinsOf(stored.id)
      if (next !== record) transaction.update(closed, pickFields(next.data(), COPIED_SETTINGS))
      transaction.set(open, next.publicData())
    }
  })

/**
 * Updates the days from `begin` until the next version. It looks up the version in effect itself,
 * so triggers can run twice and in any order.
 */
async function followVersion(routine: DocumentReference, begin: unknown): Promise<void> {
  const [inForce] = (await versionOn(routine, begin).get()).docs
  const version = read(RoutineRecordTemplate, inForce)
  if (!version) return
  const [next] = (await versionAfter(routine, begin).get()).docs
  const since = routine.collection('private_routine_records').where('date', '>=', begin)
  const days = next ? since.where('date', '<', next.get('validAfter')) : since
  const settings = Object.keys(RoutineRecord.fields).filter(name => !RESULT_FIELDS.includes(name))
  await takeBounded(days.orderBy('date', 'desc').select(...settings), REACH, async page => {
    const outdated = readRecords(RoutineRecord, page, LABEL).filter(
      record => withSettings(record, version) !== record,
    )
    for (const chunk of chunkArray(outdated, DAYS_PER_TRANSACTION))
      await correctDays(
        routine,
        begin,
        chunk.map(({ id }) => id),
      )
  })
}

/** Moving an alarm to another time zone is not an edit. */
const isEdit = (changed: string[]): boolean =>
  changed.length > 0 &&
  !(changed.includes('alarmOffset') && changed.every(name => /^alarm(Time|Offset)$/.test(name)))

/** Days of a version that is deleted or moved to another date follow the version before it. */
export const rewriteDaysOfVersion = onDocumentWritten(
  {
    document: `${ROUTINE}/private_routine_record_templates/{date}`,
    retry: true,
    // This function can read the days of many years.
    memory: '512MiB',
    concurrency: 10,
  },
  async ({ data }) => {
    const { before, after } = data!
    const [former, version] = [before, after].map(stored => read(RoutineRecordTemplate, stored))
    if (former && version && !isEdit(changedFields(former, version))) return
    const routine = after.ref.parent.parent!
    if (version) await followVersion(routine, after.get('validAfter'))
    if (former && Number(former.validAfter) !== Number(version?.validAfter))
      await followVersion(routine, before.get('validAfter'))
  },
)

/** A device that does not know of an edit yet writes old settings into both copies of a day. */
export const correctRecord = onDocumentWritten(
  { document: `${ROUTINE}/private_routine_records/{date}`, retry: true },
  async ({ data }) => {
    const record = read(RoutineRecord, data?.after)
    if (!data || !record) return
    const former = read(RoutineRecord, data.before)
    const hasNewSettings =
      !former || changedFields(former, record).some(name => COPIED_SETTINGS.includes(name))
    const isSecret = record.isSecret || former?.isSecret === true
    if (!isSecret && !hasNewSettings) return
    const routine = data.after.ref.parent.parent!
    const day = data.after.get('date')
    if (!isSecret) {
      const [stored] = (await versionOn(routine, day).get()).docs
      const version = read(RoutineRecordTemplate, stored)
      if (!version || withSettings(record, version) === record) return
    }
    await correctDays(routine, day, [data.after.id], true)
  },
)

export const keepTodoSecret = onDocumentUpdated(
  { document: 'users/{uid}/private_todos/{todoId}', retry: true },
  async ({ data }) => {
    if (!data || !(data.before.get('isSecret') || data.after.get('isSecret'))) return
    const { open, closed } = twinsAt(data.after.ref.parent.parent!, 'todos', data.after.id)
    await database.runTransaction(async transaction => {
      const todo = read(Todo, await transaction.get(closed))
      if (todo) transaction.set(open, todo.publicData())
    })
  },
)
