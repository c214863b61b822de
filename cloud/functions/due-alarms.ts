/** Whether a routine, group or todo has something to remind of on its person's day. */
import type { DocumentReference, DocumentSnapshot } from 'firebase-admin/firestore'
import { dangerouslyStartOfDayUTC, formatDateId } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { OrderTemplate } from '#/domain/home-table/order-template'
import { Todo, TodoStatus } from '#/domain/home-table/todo'
import { isRestDay } from '#/domain/lights/daily-light'
import type { UserProfile } from '#/domain/people/user-profile'
import { Routine } from '#/domain/routines/routine'
import { calculateRoutineRecords } from '#/domain/routines/routine-days'
import { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { isDocumentId } from './input'
import { list, type ReadDocument, userAt } from './records'
import { versionsOf } from './reminder-plan'

export interface Alarm {
  isAlarmEnabled: boolean
  alarmTime: number | null
  isSoundAlarm: boolean
  title: string
  icon: string
  occasion: string
}

export interface PersonsDay {
  profile: UserProfile
  today: Date
  read: ReadDocument
}

export type FindAlarm = (
  item: DocumentSnapshot,
  versions: DocumentSnapshot[],
  day: PersonsDay,
) => Promise<Alarm | undefined>

/** Long ones, which say nothing about an alarm. */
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

/** So many people's documents are read at once that each must be small. */
export const alarmFields = (...kinds: { fields: object }[]): string[] => [
  ...new Set(kinds.flatMap(({ fields }) => Object.keys(fields)).filter(name => !UNREAD.has(name))),
]

/** A longer group is not looked through, since the others of its minute wait for it. */
const MOST_MEMBERS = 100

/** Scheduled for the day and not yet done, rested or skipped. */
export const findRoutineAlarm: FindAlarm = async (item, versions, { profile, today, read }) => {
  const templates = versions.map(version => RoutineRecordTemplate.from(version))
  const current = getEffectiveTemplate({ allTemplates: templates, selectedDate: today })
  if (!current) return
  const stored = await read(item.ref.collection('private_routine_records').doc(formatDateId(today)))
  const [record] = calculateRoutineRecords({
    start: today,
    end: today,
    routine: Routine.from(item),
    templates,
    records: stored.exists ? [RoutineRecord.from(stored)] : [],
    user: profile,
  })
  return record?.status === RoutineRecordStatus.empty ? current : undefined
}

async function isOpen(routine: DocumentReference, day: PersonsDay): Promise<boolean> {
  const inEffect = versionsOf(routine)
    .where('validAfter', '<=', dangerouslyStartOfDayUTC(day.today))
    .orderBy('validAfter', 'desc')
    .limit(1)
    .select(...alarmFields(RoutineRecordTemplate))
  const [stored, versions] = await Promise.all([day.read(routine), inEffect.get()])
  return stored.exists && (await findRoutineAlarm(stored, versions.docs, day)) !== undefined
}

/** A group is due when one of its routines is. */
export const findGroupAlarm: FindAlarm = async (item, versions, day) => {
  const { profile, today } = day
  const { finishDate } = RoutineGroupOwner.from(item)
  if ((finishDate && finishDate <= today) || isRestDay(profile, today)) return
  const user = userAt(profile.userUid)
  const [order] = await list(
    OrderTemplate,
    user
      .collection('order_templates')
      .where('date', '<=', dangerouslyStartOfDayUTC(today))
      .orderBy('date', 'desc')
      .limit(1),
  )
  const group = order?.orderedIds.find(entry => entry[0] === item.id)
  const members = Array.isArray(group) ? group.slice(1, 1 + MOST_MEMBERS).filter(isDocumentId) : []
  const allTemplates = versions.map(version => RoutineGroupOwnerTemplate.from(version))
  for (const id of members)
    if (await isOpen(user.collection('routines').doc(id), day))
      return getEffectiveTemplate({ allTemplates, selectedDate: today })
}

export const findTodoAlarm: FindAlarm = async (item, _, { today }) => {
  const todo = Todo.from(item)
  const isDue = todo.status === TodoStatus.empty && todo.date.getTime() === today.getTime()
  return isDue ? todo : undefined
}
