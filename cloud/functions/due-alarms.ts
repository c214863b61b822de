/** Finds out whether the reminder of a routine, group or to-do is still needed today. */
import type { DocumentReference, DocumentSnapshot } from 'firebase-admin/firestore'
import { dangerouslyStartOfDayUTC, formatDateId } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { type OrderedEntry, OrderTemplate } from '#/domain/home-table/order-template'
import { Todo, TodoStatus } from '#/domain/home-table/todo'
import { isRestDay } from '#/domain/lights/daily-light'
import type { UserProfile } from '#/domain/people/user-profile'
import { Routine } from '#/domain/routines/routine'
import { calculateRoutineRecords } from '#/domain/routines/routine-days'
import { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { isDocumentId } from './input'
import { list, type ReadDocument, userAt } from './records'
import { versionsOf } from './reminder-plan'

export interface Alarm {
  isSecret: boolean
  isSoundAlarm: boolean
  title: string
  icon: string
  occasion: string
}

export interface PersonsDay {
  profile: UserProfile
  today: Date
  read: ReadDocument
  readOrder(userUid: string, today: Date): Promise<OrderedEntry[]>
}

/** Long fields that alarms do not need. */
const UNREAD = new Set([
  'reason',
  'longMemo',
  'retrospect',
  'category',
  'emotions',
  'timerInfo',
  'introduction',
  'urls',
  'interactionFlag',
  'blockedUserUids',
])

/** Selects only short fields, because many people's documents are read at once. */
export const alarmFields = (...kinds: { fields: object }[]): string[] => [
  ...new Set(kinds.flatMap(({ fields }) => Object.keys(fields)).filter(name => !UNREAD.has(name))),
]

/** Limits per group and per person, because other people's reminders wait for this search. */
const MOST_MEMBERS = 100
const MOST_OF_ALL = 300

/** Finds the alarm of a routine that is scheduled today and still open. `version` is in effect. */
export async function findRoutineAlarm(
  item: DocumentSnapshot,
  version: DocumentSnapshot,
  { profile, today, read }: PersonsDay,
): Promise<Alarm | undefined> {
  const template = RoutineRecordTemplate.from(version)
  const stored = await read(item.ref.collection('private_routine_records').doc(formatDateId(today)))
  const [record] = calculateRoutineRecords({
    start: today,
    end: today,
    routine: Routine.from(item),
    templates: [template],
    records: stored.exists ? [RoutineRecord.from(stored)] : [],
    user: profile,
  })
  return record?.status === RoutineRecordStatus.empty ? template : undefined
}

async function isOpen(routine: DocumentReference, day: PersonsDay): Promise<boolean> {
  const inEffect = versionsOf(routine)
    .where('validAfter', '<=', dangerouslyStartOfDayUTC(day.today))
    .orderBy('validAfter', 'desc')
    .limit(1)
    .select(...alarmFields(RoutineRecordTemplate))
  const [stored, { docs }] = await Promise.all([day.read(routine), inEffect.get()])
  return stored.exists && !!docs[0] && !!(await findRoutineAlarm(stored, docs[0], day))
}

/** The entries on the person's Home: routines, and groups followed by their members. */
export async function listOrder(userUid: string, today: Date): Promise<OrderedEntry[]> {
  const newest = userAt(userUid)
    .collection('order_templates')
    .where('date', '<=', dangerouslyStartOfDayUTC(today))
    .orderBy('date', 'desc')
    .limit(1)
  const [order] = await list(OrderTemplate, newest)
  let members = 0
  return (order?.orderedIds ?? []).filter(entry => {
    if (Array.isArray(entry)) members += Math.min(entry.length, MOST_MEMBERS)
    return members <= MOST_OF_ALL
  })
}

/** A group is due when one of its routines is. */
export async function findGroupAlarm(
  item: DocumentSnapshot,
  version: DocumentSnapshot,
  day: PersonsDay,
): Promise<Alarm | undefined> {
  const { profile, today } = day
  const { finishDate } = RoutineGroupOwner.from(item)
  if ((finishDate && finishDate <= today) || isRestDay(profile, today)) return
  const group = (await day.readOrder(profile.userUid, today)).find(entry => entry[0] === item.id)
  const members = Array.isArray(group) ? group.slice(1, 1 + MOST_MEMBERS).filter(isDocumentId) : []
  for (const id of members)
    if (await isOpen(userAt(profile.userUid).collection('routines').doc(id), day))
      return RoutineGroupOwnerTemplate.from(version)
}

export function findTodoAlarm(item: DocumentSnapshot, { today }: PersonsDay): Alarm | undefined {
  const todo = Todo.from(item)
  const isDue = todo.status === TodoStatus.empty && todo.date.getTime() === today.getTime()
  return isDue ? todo : undefined
}
