/**
 * The collection `reminders` below each routine, group and to-do lists its future reminders. This
 * keeps the work per minute independent of the number of people, old versions and finished items.
 */

import equal from 'fast-deep-equal'
import type { DocumentReference, DocumentSnapshot } from 'firebase-admin/firestore'
import { onDocumentUpdated, onDocumentWritten } from 'firebase-functions/v2/firestore'
import { dangerouslyStartOfDayLocal } from '#/domain/dates'
import { parseTodoStatus, TodoStatus } from '#/domain/home-table/todo'
import { asDate } from '#/domain/record'
import { wrapMinutes } from '#/domain/routines/alarm-time'
import { mapAtOnce } from './at-once'
import { isDocumentId } from './input'
import { makeUpFor, savedAt } from './late-reminders'
import { findTimeZone, hasMoved } from './person-zones'
import type { DailyReminder, SingleReminder } from './planned-reminders'
import { type Get, readBounded, userAt } from './records'
import { database } from './setup'
import { momentOf, offsetAt, offsetsOf, type TimeZone } from './time-zones'

/** A day that began this long ago in UTC has begun everywhere, even for late reminders. */
const SURELY_BEGUN = 86_400_000
const ENDS = ['finishDate', 'vacationStartDate']
/**
 * `readAlarm` destructures the values in this order, so new fields belong at the end.
 */
const ALARM = ['isAlarmEnabled', 'alarmTime', 'alarmOffset']
const SAVED = ['updatedAt', 'lastEdits']
const TODO = [...ALARM, 'date', 'status']
/** Future versions of one routine or group. A single day with a different time creates two. */
const VERSIONS = { documents: 50, bytes: 50_000 }
/** Items that are planned again when a person changes time zone. */
const ITEMS = { documents: 500, bytes: 500_000 }
const ITEMS_AT_ONCE = 10

export const versionsOf = (item: DocumentReference) =>
  item.collection(
    item.parent.id === 'routines'
      ? 'private_routine_record_templates'
      : 'private_routine_group_owner_templates',
  )

const hasBegun = (stored: DocumentSnapshot, field: string): boolean =>
  isPast(asDate(stored.get(field)))

/**
 * A missing day is not past. A day stored as 10 March 00:00 UTC counts from 11 March 00:00 UTC on.
 */
export const isPast = (day: Date | null): boolean =>
  day !== null && day.getTime() <= Date.now() - SURELY_BEGUN

/**
 * A deleted item counts as ended, so planning it again removes its reminders.
 */
export const hasEnded = (item: DocumentSnapshot): boolean =>
  !item.exists || ENDS.some(field => hasBegun(item, field))

/** Returns the minute of the person's day and the UTC offset of the device that saved it. */
export function readAlarm(stored: DocumentSnapshot, timeZone: TimeZone) {
  const [isEnabled, alarmTime, alarmOffset] = ALARM.map(field => stored.get(field))
  if (isEnabled !== true || !Number.isSafeInteger(alarmTime)) return null
  const hasOffset = Number.isSafeInteger(alarmOffset)
  // `alarmTime` is a minute in UTC, and the offset is what must be added to the person's clock to
  // get there. With `alarmTime` 60 and offset -540, the clock is 600, which is 10:00. Without a
  // stored offset, the zone's offset at the time of saving is the best match.
  const offset = hasOffset
    ? alarmOffset
    : offsetAt(timeZone, asDate(stored.get('updatedAt')) ?? new Date())
  return { clock: wrapMinutes(alarmTime - offset), offset, hasOffset }
}

/** `versions`: newest first. */
function planVersions(versions: DocumentSnapshot[], timeZone: TimeZone): DailyReminder[] {
  // The first version that has begun is the one in effect, and older ones are dropped. If the
  // second of three has begun, `live` holds the first two. If none has begun, all are still to
  // come.
  const inEffect = versions.findIndex(version => hasBegun(version, 'validAfter'))
  const live = inEffect < 0 ? versions : versions.slice(0, inEffect + 1)
  return live.flatMap((version, index) => {
    const alarm = readAlarm(version, timeZone)
    if (!alarm) return []
    const { clock } = alarm
    const from = version.get('validAfter')
    // The next newer version ends this one, even if its alarm is off, because the lookup uses
    // `live` and not the planned reminders. The newest version has no end.
    const until = live[index - 1]?.get('validAfter') ?? null
    // Clock 420 in a zone with the offsets 300 and 240 gives the UTC minutes 720 and 660.
    // `ringsAt` later picks the one that is right on the day.
    return offsetsOf(timeZone).map(offset => {
      const minute = wrapMinutes(clock + offset)
      return { minute, clock, timeZone, versionId: version.id, from, until }
    })
  })
}

function planTodo([todo]: DocumentSnapshot[], timeZone: TimeZone): SingleReminder[] {
  if (!todo) return []
  const alarm = readAlarm(todo, timeZone)
  const date = asDate(todo.get('date'))
  // A to-do that has any status other than `empty` needs no reminder, nor does one without a date
  // or an enabled alarm.
  if (!alarm || !date || parseTodoStatus(todo.get('status')) !== TodoStatus.empty) return []
  const moment = momentOf(timeZone, dangerouslyStartOfDayLocal(date), alarm.clock)
  const year = moment.getUTCFullYear()
  // The database supports no other years.
  return year >= 1 && year <= 9999 ? [{ moment, timeZone }] : []
}

const isTodo = (item: DocumentReference): boolean => item.parent.id === 'private_todos'

/** Returns the version in effect and the next ones, newest first. A to-do holds its own alarm. */
async function readAlarms(item: DocumentReference, stored: DocumentSnapshot, get: Get) {
  if (isTodo(item)) return [stored]
  const versions = versionsOf(item).select('validAfter', ...SAVED, ...ALARM)
  // Both queries share this moment, so no version is found twice or missed between them. It is the
  // same limit that `isPast` applies.
  const begun = new Date(Date.now() - SURELY_BEGUN)
  const inEffect = versions.where('validAfter', '<=', begun).orderBy('validAfter', 'desc').limit(1)
  const next = versions.where('validAfter', '>', begun).orderBy('validAfter')
  // The future versions are read in ascending order, so if the bound cuts any off, they are the
  // most distant ones.
  const [{ docs }, later] = await Promise.all([get(inEffect), readBounded(next, VERSIONS, get)])
  // Reversed, because `planVersions` expects the newest first and takes each version's end from
  // its predecessor in the list.
  return [...later.reverse(), ...docs]
}

/** Works from the current state, so it can run twice and in any order. */
export const planReminders = (item: DocumentReference): Promise<void> =>
  database.runTransaction(async transaction => {
    // Reads made through the transaction let the database detect changes made meanwhile and run
    // the function again. They must all come before the first write.
    const get: Get = query => transaction.get(query)
    const plan = item.collection('reminders')
    const fieldMask = [...ENDS, 'lifetimeSetAt', ...TODO, ...SAVED]
    const [stored] = await transaction.getAll(item, { fieldMask })
    const [former, timeZone, alarms] = await Promise.all([
      get(plan),
      findTimeZone(item.parent.parent!.id, get),
      readAlarms(item, stored!, get),
    ])
    const planKind = isTodo(item) ? planTodo : planVersions
    // An ended item gets an empty plan, so the next loop deletes all its former reminders.
    const reminders = hasEnded(stored!) ? [] : planKind(alarms, timeZone)
    // Document ids are positions in the plan. If four were stored and two are planned now, 2 and 3
    // are deleted while 0 and 1 are overwritten below.
    for (const { id, ref } of former.docs) if (!reminders[Number(id)]) transaction.delete(ref)
    const resumed = Number(asDate(stored!.get('lifetimeSetAt')))
    const saved = Math.max(resumed, ...alarms.map(savedAt))
    for (const [index, reminder] of reminders.entries()) {
      // `former.docs` still holds the reminders as they were before this transaction, including
      // those that are being replaced.
      const madeUp = makeUpFor(reminder, former.docs, saved)
      transaction.set(plan.doc(String(index)), { ...reminder, ...madeUp })
    }
    // An older app saved this without an offset. Add it now, before the person travels.
    for (const stored of alarms) {
      const alarm = readAlarm(stored, timeZone)
      // A numeric zone is just a fallback offset, so nothing is stored for it. The update triggers
      // another planning, which then finds the offset and writes none.
      if (alarm && !alarm.hasOffset && typeof timeZone === 'string')
        transaction.update(stored.ref, { alarmOffset: alarm.offset })
    }
  })

const followVersions = (document: string) =>
  onDocumentWritten({ document, retry: true }, async ({ data }) => {
    const { before, after } = data!
    // Creating or deleting a version also counts as a difference if one of these fields was set.
    // Other edits cost no transaction.
    if (differ(before, after, ['validAfter', ...ALARM]))
      await planReminders(after.ref.parent.parent!)
  })

/**
 * Treats a missing field like null. Compares by content, because each snapshot has its own objects
 * for equal timestamps.
 */
const differ = (before: DocumentSnapshot, after: DocumentSnapshot, fields: string[]): boolean =>
  fields.some(field => !equal(before.get(field) ?? null, after.get(field) ?? null))

/**
 * Runs for updates and not for creation. A new routine or group is planned when its first version
 * is written.
 */
const followEnds = (document: string) =>
  onDocumentUpdated({ document, retry: true }, async ({ data }) => {
    const { before, after } = data!
    if (differ(before, after, ENDS)) await planReminders(after.ref)
  })

/**
 * The depth of these paths matters: `planReminders` takes the person's id from two levels above
 * the item.
 */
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

export const followTodo = onDocumentWritten(
  { document: 'users/{uid}/private_todos/{todoId}', retry: true },
  async ({ data }) => {
    const { before, after } = data!
    // Looks at both states, because switching the alarm off or deleting the to-do must remove a
    // planned reminder.
    const hasAlarm = [before, after].some(todo => todo.get('isAlarmEnabled') === true)
    if (hasAlarm && differ(before, after, TODO)) await planReminders(after.ref)
  },
)

async function listItems(uid: string): Promise<DocumentReference[]> {
  const user = userAt(uid)
  // To-dos from earlier days are skipped. The margin of a day keeps those that are still today's
  // in zones behind UTC.
  const yesterday = new Date(Date.now() - SURELY_BEGUN)
  const found = await Promise.all([
    readBounded(user.collection('routines').select(), ITEMS),
    readBounded(user.collection('routine_group_owners').select(), ITEMS),
    readBounded(
      user.collection('private_todos').where('date', '>=', yesterday).select('date'),
      ITEMS,
    ),
  ])
  return found.flat().map(({ ref }) => ref)
}

/** Plans all reminders again when a person changes time zone. */
export const followDevices = onDocumentWritten(
  { document: 'push_tokens/{token}', retry: true },
  async ({ data }) => {
    const { before, after } = data!
    // A device can pass from one person to another, which may change the zone of both. A created
    // or deleted device has an owner on one side, and the undefined one is skipped below.
    const owners = new Set([before, after].map(device => device.get('userUid')))
    for (const uid of owners) {
      if (typeof uid !== 'string' || !isDocumentId(uid) || !(await hasMoved(uid, data!))) continue
      const { failures } = await mapAtOnce(await listItems(uid), ITEMS_AT_ONCE, planReminders)
      // Throwing makes the platform deliver the event again. Items that were already planned can
      // be repeated without harm, because planning starts from the current state.
      if (failures > 0) throw new Error(`${failures} reminders of ${uid} could not be planned.`)
    }
  },
)
