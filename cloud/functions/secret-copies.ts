/**
 * What a phone cannot see to itself, since it may be offline, closed or behind: every day of a
 * routine follows its version, and no text of a secret item stays in a public copy.
 */
import type { DocumentReference, DocumentSnapshot, Transaction } from 'firebase-admin/firestore'
import { onDocumentUpdated, onDocumentWritten } from 'firebase-functions/v2/firestore'
import { changedFields, pickFields } from '#/domain/changes'
import { Todo } from '#/domain/home-table/todo'
import { chunkArray } from '#/domain/lists'
import type { RecordKind } from '#/domain/record'
import { readRecords } from '#/domain/routines/record-lists'
import { COPIED_SETTINGS, RoutineRecord, withSettings } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { list, twinsAt } from './records'
import { database } from './setup'

const ROUTINE = 'users/{uid}/routines/{routineId}'
const DAYS_PER_TRANSACTION = 200
const LABEL = 'Secret copies'

const versionsOf = (routine: DocumentReference) =>
  routine.collection('private_routine_record_templates')

const readVersions = async (transaction: Transaction, routine: DocumentReference) =>
  readRecords(RoutineRecordTemplate, (await transaction.get(versionsOf(routine))).docs, LABEL)

const versionOn = (versions: RoutineRecordTemplate[], { date }: RoutineRecord) =>
  getEffectiveTemplate({ allTemplates: versions, selectedDate: date })

/** A damaged one is reported once and left: trying again would not mend it. */
const read = <Item>(Kind: RecordKind<Item>, stored: DocumentSnapshot): Item | undefined =>
  stored.exists ? readRecords(Kind, [stored], LABEL)[0] : undefined

/** Reads anew, so that neither a tap nor a later edit is overwritten. */
const rewriteDays = (routine: DocumentReference, ids: string[]) =>
  database.runTransaction(async transaction => {
    const twinsOf = (id: string) => twinsAt(routine, 'routine_records', id)
    const versions = await readVersions(transaction, routine)
    const found = await transaction.getAll(...ids.map(id => twinsOf(id).closed))
    const stored = found.filter(({ exists }) => exists)
    for (const record of readRecords(RoutineRecord, stored, LABEL)) {
      const next = withSettings(record, versionOn(versions, record) ?? record)
      transaction.update(twinsOf(record.id).closed, pickFields(next.data(), COPIED_SETTINGS))
      transaction.set(twinsOf(record.id).open, next.publicData())
    }
  })

export const rewriteDaysOfVersion = onDocumentWritten(
  { document: `${ROUTINE}/private_routine_record_templates/{date}`, retry: true },
  async ({ data }) => {
    const version = data && read(RoutineRecordTemplate, data.after)
    if (!data || !version) return
    const former = read(RoutineRecordTemplate, data.before)
    const changed = former && changedFields(former, version)
    if (changed?.length === 0) return
    // An alarm that was moved for a journey is no edit.
    if (
      changed?.includes('alarmOffset') &&
      changed.every(name => /^alarm(Time|Offset)$/.test(name))
    )
      return

    const routine = data.after.ref.parent.parent!
    const days = routine.collection('private_routine_records')
    const [versions, records] = await Promise.all([
      list(RoutineRecordTemplate, versionsOf(routine)),
      list(RoutineRecord, days.where('date', '>=', data.after.get('validAfter'))),
    ])
    const outdated = records.filter(record => {
      const inEffect = versionOn(versions, record)
      return inEffect?.id === version.id && withSettings(record, inEffect) !== record
    })
    for (const chunk of chunkArray(outdated, DAYS_PER_TRANSACTION))
      await rewriteDays(
        routine,
        chunk.map(({ id }) => id),
      )
  },
)

/** The first record of a day may come from a phone that has not heard of the secret yet. */
async function isOfSecretVersion(stored: DocumentSnapshot, routine: DocumentReference) {
  const inEffect = versionsOf(routine)
    .where('validAfter', '<=', stored.get('date'))
    .orderBy('validAfter', 'desc')
    .limit(1)
  const [version] = (await inEffect.get()).docs
  return version?.get('isSecret') === true
}

/** Such a phone writes its result into the public copy as well. */
export const keepRecordSecret = onDocumentWritten(
  { document: `${ROUTINE}/private_routine_records/{date}`, retry: true },
  async ({ data }) => {
    if (!data || !read(RoutineRecord, data.after)) return
    const routine = data.after.ref.parent.parent!
    const isSecret = data.before.get('isSecret') || data.after.get('isSecret')
    const isConcerned = data.before.exists
      ? isSecret
      : isSecret || (await isOfSecretVersion(data.after, routine))
    if (!isConcerned) return
    const { open, closed } = twinsAt(routine, 'routine_records', data.after.id)
    await database.runTransaction(async transaction => {
      const versions = await readVersions(transaction, routine)
      const record = read(RoutineRecord, await transaction.get(closed))
      if (!record) return
      const isSecret = record.isSecret || versionOn(versions, record)?.isSecret === true
      if (isSecret !== record.isSecret) transaction.update(closed, { isSecret })
      transaction.set(open, record.copyWith({ isSecret }).publicData())
    })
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
