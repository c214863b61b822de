/**
 * Below each routine and group, `reminders/{minute}` names the minutes at which it may still ring.
 * So a minute's work does not grow with old versions, nor with what is finished or paused.
 */
import type { DocumentReference, DocumentSnapshot } from 'firebase-admin/firestore'
import { onDocumentUpdated, onDocumentWritten } from 'firebase-functions/v2/firestore'
import { asDate } from '#/domain/record'
import { database } from './setup'

export interface PlannedReminder {
  /** From UTC midnight. */
  minute: number
  /** The item's versions that are in effect or still to come, newest first. */
  versionIds: string[]
}

/** A day that began this long ago in UTC has begun everywhere, also for minutes that are made up. */
const SURELY_BEGUN = 86_400_000
const MOST_VERSIONS = 50
const ENDS = ['finishDate', 'vacationStartDate']

export const versionsOf = (item: DocumentReference) =>
  item.collection(
    item.parent.id === 'routines'
      ? 'private_routine_record_templates'
      : 'private_routine_group_owner_templates',
  )

function hasBegun(stored: DocumentSnapshot, field: string): boolean {
  const day = asDate(stored.get(field))
  return day !== null && day.getTime() <= Date.now() - SURELY_BEGUN
}

/** `versions`: newest first. */
export function findReminders(
  item: DocumentSnapshot,
  versions: DocumentSnapshot[],
): PlannedReminder[] {
  if (ENDS.some(field => hasBegun(item, field))) return []
  const inEffect = versions.findIndex(version => hasBegun(version, 'validAfter'))
  const live = inEffect < 0 ? versions : versions.slice(0, inEffect + 1)
  const minutes = live
    .filter(version => version.get('isAlarmEnabled') === true)
    .map(version => version.get('alarmTime'))
    .filter(Number.isInteger)
  const versionIds = live.map(({ id }) => id)
  return [...new Set(minutes)].map(minute => ({ minute, versionIds }))
}

/** From what is stored now, so it may run twice and in any order. */
export const planReminders = (item: DocumentReference): Promise<void> =>
  database.runTransaction(async transaction => {
    const plan = item.collection('reminders')
    const newest = versionsOf(item).orderBy('validAfter', 'desc').limit(MOST_VERSIONS)
    const stored = await transaction.get(item)
    const [versions, former] = await Promise.all([transaction.get(newest), transaction.get(plan)])
    const reminders = findReminders(stored, versions.docs)
    for (const { id, ref } of former.docs)
      if (!reminders.some(({ minute }) => String(minute) === id)) transaction.delete(ref)
    for (const reminder of reminders) transaction.set(plan.doc(String(reminder.minute)), reminder)
  })

const followVersions = (document: string) =>
  onDocumentWritten({ document, retry: true }, ({ data }) =>
    planReminders(data!.after.ref.parent.parent!),
  )

const followEnds = (document: string) =>
  onDocumentUpdated({ document, retry: true }, async ({ data }) => {
    const { before, after } = data!
    const endsOf = (stored: DocumentSnapshot) =>
      ENDS.map(field => asDate(stored.get(field))?.getTime()).join()
    if (endsOf(before) !== endsOf(after)) await planReminders(after.ref)
  })

const ROUTINE = 'users/{uid}/routines/{routineId}'
const GROUP = 'users/{uid}/routine_group_owners/{ownerId}'

export const followRoutineEnd = followEnds(ROUTINE)
export const followGroupEnd = followEnds(GROUP)
export const followRoutineVersions = followVersions(
  `${ROUTINE}/private_routine_record_templates/{date}`,
)
export const followGroupVersions = followVersions(
  `${GROUP}/private_routine_group_owner_templates/{date}`,
)
