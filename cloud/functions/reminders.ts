/** The reminders that people set for routines, groups and todos, to the minute. */
import type { DocumentSnapshot, QueryDocumentSnapshot } from 'firebase-admin/firestore'
import { onSchedule } from 'firebase-functions/v2/scheduler'
import { addDays, dangerouslyStartOfDayUTC, formatDateId } from '#/domain/dates'
import { Todo } from '#/domain/home-table/todo'
import { NotificationType } from '#/domain/people/notifications'
import { UserProfile } from '#/domain/people/user-profile'
import { Routine } from '#/domain/routines/routine'
import { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { mapAtOnce } from './at-once'
import { type Delivery, notifyAll } from './devices'
import {
  alarmFields,
  type FindAlarm,
  findGroupAlarm,
  findRoutineAlarm,
  findTodoAlarm,
} from './due-alarms'
import { dayAt } from './person-days'
import { type ReadDocument, readTogether } from './records'
import { findReminders, type PlannedReminder, planReminders, versionsOf } from './reminder-plan'
import { database } from './setup'
import { type SweepPart, sweep, sweepOptions } from './sweep'

const MINUTE = 60_000
/** A reminder that is later than this is of no use. */
const MINUTES_MADE_UP = 15

/** By the collection that the item is in. */
const kinds: Record<string, [NotificationType, FindAlarm]> = {
  routines: [NotificationType.HabitAlarm, findRoutineAlarm],
  routine_group_owners: [NotificationType.RoutineAlarm, findGroupAlarm],
  private_todos: [NotificationType.Todo, findTodoAlarm],
}

const fieldsRead = alarmFields(
  UserProfile,
  Routine,
  RoutineRecord,
  RoutineRecordTemplate,
  RoutineGroupOwner,
  RoutineGroupOwnerTemplate,
)

interface Candidate {
  item: DocumentSnapshot
  versions: DocumentSnapshot[]
}

type ReadCandidate = (found: QueryDocumentSnapshot, read: ReadDocument) => Promise<Candidate | null>

const readTodo: ReadCandidate = async item => ({ item, versions: [] })

const readPlanned: ReadCandidate = async (planned, read) => {
  const { minute, versionIds } = planned.data() as PlannedReminder
  const reference = planned.ref.parent.parent!
  const [item, named] = await Promise.all([
    read(reference),
    Promise.all(versionIds.map(id => read(versionsOf(reference).doc(id)))),
  ])
  const versions = named.filter(({ exists }) => exists)
  if (findReminders(item, versions).some(reminder => reminder.minute === minute))
    return item.exists ? { item, versions } : null
  // An end or a later version has come with time alone, which no trigger hears of.
  await planReminders(reference)
  return null
}

const minuteOf = (moment: Date): number => moment.getUTCHours() * 60 + moment.getUTCMinutes()

async function prepare(
  { item, versions }: Candidate,
  moment: Date,
  read: ReadDocument,
): Promise<Delivery | null> {
  const owner = await read(item.ref.parent.parent!)
  if (!owner.exists) return null
  const profile = UserProfile.from(owner)
  const today = dayAt(profile, moment)
  const [type, findAlarm] = kinds[item.ref.parent.id]!
  const alarm = await findAlarm(item, versions, { profile, today, read })
  if (!alarm?.isAlarmEnabled || alarm.alarmTime !== minuteOf(moment)) return null
  const { title, icon, occasion, isSoundAlarm, alarmTime } = alarm
  const message = {
    id: `${item.id}-${formatDateId(today)}`,
    type,
    title: `${icon} ${title}`,
    body: occasion || undefined,
    extra: { title, isSoundAlarm, alarmTime },
  }
  return { receiver: profile, message }
}

function remindersAt(moment: Date): SweepPart[] {
  const remind = (readCandidate: ReadCandidate) => async (page: QueryDocumentSnapshot[]) => {
    const read = readTogether(fieldsRead)
    const { results, failures } = await mapAtOnce(page, page.length, async found => {
      const candidate = await readCandidate(found, read)
      return candidate && prepare(candidate, moment, read)
    })
    await notifyAll(
      results.filter(delivery => delivery !== null),
      moment,
    )
    return failures
  }
  // Somewhere on earth it is still yesterday, or tomorrow already.
  const utcDay = dayAt({ timezoneOffset: 0 }, moment)
  const days = [-1, 0, 1].map(count => dangerouslyStartOfDayUTC(addDays(utcDay, count)))
  const todos = database
    .collectionGroup('private_todos')
    .where('isAlarmEnabled', '==', true)
    .where('alarmTime', '==', minuteOf(moment))
    .where('date', 'in', days)
    .select(...alarmFields(Todo))
  const planned = database.collectionGroup('reminders').where('minute', '==', minuteOf(moment))
  return [
    { query: planned, work: remind(readPlanned) },
    { query: todos, work: remind(readTodo) },
  ]
}

export const sendReminders = onSchedule(
  { schedule: '* * * * *', ...sweepOptions },
  ({ scheduleTime }) =>
    sweep({
      name: 'sendReminders',
      // The scheduler's clock can be a little ahead of ours.
      currentSlot: () => Math.floor(Math.max(Date.now(), Date.parse(scheduleTime)) / MINUTE),
      makesUpFor: MINUTES_MADE_UP,
      partsOf: slot => remindersAt(new Date(slot * MINUTE)),
    }),
)
