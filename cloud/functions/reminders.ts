/** The reminders that people set for routines, groups and todos, to the minute. */
import type { DocumentReference, Query } from 'firebase-admin/firestore'
import { onSchedule } from 'firebase-functions/v2/scheduler'
import { addDays, dangerouslyStartOfDayUTC, formatDateId } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { OrderTemplate } from '#/domain/home-table/order-template'
import { Todo, TodoStatus } from '#/domain/home-table/todo'
import { isRestDay } from '#/domain/lights/daily-light'
import { NotificationType } from '#/domain/people/notifications'
import type { UserProfile } from '#/domain/people/user-profile'
import { Routine } from '#/domain/routines/routine'
import { calculateRoutineRecords } from '#/domain/routines/routine-days'
import { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { notify } from './devices'
import { dayAt } from './person-days'
import { findProfile, list, userAt } from './records'
import { database } from './setup'

interface Alarm {
  isAlarmEnabled: boolean
  alarmTime: number | null
  isSoundAlarm: boolean
  title: string
  icon: string
  occasion: string
}

const ringsAt = ({ isAlarmEnabled, alarmTime }: Alarm, minute: number): boolean =>
  isAlarmEnabled && alarmTime === minute

const withAlarmAt = (collection: string, minute: number): Query =>
  database
    .collectionGroup(collection)
    .where('isAlarmEnabled', '==', true)
    .where('alarmTime', '==', minute)

/** Scheduled for the day and not yet done, rested or skipped. */
async function isOpen(
  profile: UserProfile,
  routine: Routine,
  templates: RoutineRecordTemplate[],
  today: Date,
): Promise<boolean> {
  const records = userAt(profile.userUid)
    .collection(`routines/${routine.id}/private_routine_records`)
    .where('date', '==', dangerouslyStartOfDayUTC(today))
  const [record] = calculateRoutineRecords({
    start: today,
    end: today,
    routine,
    templates,
    records: await list(RoutineRecord, records),
    user: profile,
  })
  return record?.status === RoutineRecordStatus.empty
}

async function readRoutine(reference: DocumentReference) {
  const [stored, templates] = await Promise.all([
    reference.get(),
    list(RoutineRecordTemplate, reference.collection('private_routine_record_templates')),
  ])
  return { routine: stored.exists ? Routine.from(stored) : undefined, templates }
}

type FindAlarm = (
  item: DocumentReference,
  profile: UserProfile,
  today: Date,
) => Promise<Alarm | undefined>

const findRoutineAlarm: FindAlarm = async (item, profile, today) => {
  const { routine, templates } = await readRoutine(item)
  const current = getEffectiveTemplate({ allTemplates: templates, selectedDate: today })
  if (!routine || !current) return
  return (await isOpen(profile, routine, templates, today)) ? current : undefined
}

/** A group is due when one of its routines is. */
const findGroupAlarm: FindAlarm = async (item, profile, today) => {
  const [stored, versions, orders] = await Promise.all([
    item.get(),
    list(RoutineGroupOwnerTemplate, item.collection('private_routine_group_owner_templates')),
    list(
      OrderTemplate,
      userAt(profile.userUid)
        .collection('order_templates')
        .where('date', '<=', dangerouslyStartOfDayUTC(today))
        .orderBy('date', 'desc')
        .limit(1),
    ),
  ])
  const owner = stored.exists ? RoutineGroupOwner.from(stored) : undefined
  const isOver = owner?.finishDate && owner.finishDate <= today
  if (!owner || isOver || isRestDay(profile, today)) return
  const group = orders[0]?.orderedIds.find(entry => entry[0] === item.id)
  const members = Array.isArray(group) ? group.slice(1) : []
  const open = await Promise.all(
    members.map(async id => {
      const { routine, templates } = await readRoutine(
        userAt(profile.userUid).collection('routines').doc(id),
      )
      return routine && templates.length > 0 && isOpen(profile, routine, templates, today)
    }),
  )
  if (open.some(Boolean))
    return getEffectiveTemplate({ allTemplates: versions, selectedDate: today })
}

const findTodoAlarm: FindAlarm = async (item, _, today) => {
  const stored = await item.get()
  const todo = stored.exists ? Todo.from(stored) : undefined
  const isDue = todo?.status === TodoStatus.empty && todo.date.getTime() === today.getTime()
  return isDue ? todo : undefined
}

interface Source {
  type: NotificationType
  /** Items that have, or once had, a reminder at the minute. */
  find(minute: number, now: Date): Promise<DocumentReference[]>
  findAlarm: FindAlarm
}

/** Several versions of one item can name the same minute. */
const parentsOf = async (versions: Query): Promise<DocumentReference[]> => {
  const { docs } = await versions.select().get()
  return [...new Map(docs.map(({ ref }) => [ref.parent.parent!.path, ref.parent.parent!])).values()]
}

const sources: Source[] = [
  {
    type: NotificationType.HabitAlarm,
    find: minute => parentsOf(withAlarmAt('private_routine_record_templates', minute)),
    findAlarm: findRoutineAlarm,
  },
  {
    type: NotificationType.RoutineAlarm,
    find: minute => parentsOf(withAlarmAt('private_routine_group_owner_templates', minute)),
    findAlarm: findGroupAlarm,
  },
  {
    type: NotificationType.Todo,
    async find(minute, now) {
      // Somewhere on earth it is still yesterday, or tomorrow already.
      const utcDay = dayAt({ timezoneOffset: 0 }, now)
      const days = [-1, 0, 1].map(count => dangerouslyStartOfDayUTC(addDays(utcDay, count)))
      const { docs } = await withAlarmAt('private_todos', minute)
        .where('date', 'in', days)
        .select()
        .get()
      return docs.map(({ ref }) => ref)
    },
    findAlarm: findTodoAlarm,
  },
]

export const sendReminders = onSchedule(
  { schedule: '* * * * *', timeZone: 'UTC' },
  async ({ scheduleTime }) => {
    const now = new Date(scheduleTime)
    const minute = now.getUTCHours() * 60 + now.getUTCMinutes()
    const remind = async (item: DocumentReference, { type, findAlarm }: Source) => {
      const profile = await findProfile(item.parent.parent!.id)
      if (!profile) return
      const today = dayAt(profile, now)
      const alarm = await findAlarm(item, profile, today)
      if (!alarm || !ringsAt(alarm, minute)) return
      const { title, icon, occasion, isSoundAlarm } = alarm
      await notify(profile, {
        id: `${item.id}-${formatDateId(today)}`,
        type,
        title: `${icon} ${title}`,
        body: occasion || undefined,
        extra: { title, isSoundAlarm, alarmTime: minute },
      })
    }
    const reminded = await Promise.allSettled(
      sources.map(async source => {
        const items = await source.find(minute, now)
        const results = await Promise.allSettled(items.map(item => remind(item, source)))
        for (const result of results) if (result.status === 'rejected') throw result.reason
      }),
    )
    for (const result of reminded) if (result.status === 'rejected') throw result.reason
  },
)
