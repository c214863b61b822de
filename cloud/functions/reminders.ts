/** Sends the reminders that people set for routines, groups and to-dos. */
import type { DocumentReference, QueryDocumentSnapshot } from 'firebase-admin/firestore'
import { logger } from 'firebase-functions/logger'
import { onSchedule } from 'firebase-functions/v2/scheduler'
import { addDays, formatDateId } from '#/domain/dates'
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
  type Alarm,
  alarmFields,
  findGroupAlarm,
  findRoutineAlarm,
  findTodoAlarm,
  listOrder,
  type PersonsDay,
} from './due-alarms'
import { writeText } from './inbox-texts'
import { MINUTE, MINUTES_MADE_UP } from './late-reminders'
import { type DailyReminder, dueAt, ringsAt, type SingleReminder } from './planned-reminders'
import { readTogether } from './records'
import { hasEnded, isPast, planReminders, readAlarm, versionsOf } from './reminder-plan'
import { database } from './setup'
import { type SweepPart, sweep, sweepOptions } from './sweep'
import { dayIn, momentOf, type TimeZone } from './time-zones'

/** By the item's collection. */
const kinds: Record<string, [NotificationType, typeof findRoutineAlarm]> = {
  routines: [NotificationType.HabitAlarm, findRoutineAlarm],
  routine_group_owners: [NotificationType.RoutineAlarm, findGroupAlarm],
}

const fieldsRead = alarmFields(
  UserProfile,
  Routine,
  RoutineRecord,
  RoutineRecordTemplate,
  RoutineGroupOwner,
  RoutineGroupOwnerTemplate,
  Todo,
)

const STARTS_WITH_EMOJI = /^(\p{Extended_Pictographic}|\p{Regional_Indicator}|[\d#*]\uFE0F?\u20E3)/u

/** Most titles already begin with their emoji, because the forms put it there. */
const nameOf = ({ icon, title }: Alarm): string =>
  STARTS_WITH_EMOJI.test(title) ? title : `${icon} ${title}`

/** Shares what several reminders of a page need. */
function startReading() {
  const orders = new Map<string, ReturnType<typeof listOrder>>()
  const plans = new Map<string, Promise<null>>()
  return {
    read: readTogether(fieldsRead),
    readOrder(userUid: string, today: Date) {
      const order = orders.get(userUid) ?? listOrder(userUid, today)
      orders.set(userUid, order)
      return order
    },
    planAnew(item: DocumentReference) {
      const plan = plans.get(item.path) ?? planReminders(item).then(() => null)
      plans.set(item.path, plan)
      return plan
    },
  }
}

type Reading = ReturnType<typeof startReading>

const minuteOf = (moment: Date): number => moment.getUTCHours() * 60 + moment.getUTCMinutes()

const isSame = (one: Date, other: Date): boolean => one.getTime() === other.getTime()

async function findPerson(
  item: DocumentReference,
  today: Date,
  reading: Reading,
): Promise<PersonsDay | null> {
  const owner = await reading.read(item.parent.parent!)
  return owner.exists ? { profile: UserProfile.from(owner), today, ...reading } : null
}

function announce(
  type: NotificationType,
  { id }: DocumentReference,
  alarm: Alarm | undefined,
  { profile, today }: PersonsDay,
  { moment, timeZone }: { moment: Date; timeZone: TimeZone },
): Delivery | null {
  if (!alarm) return null
  const { title, occasion, isSecret, isSoundAlarm } = alarm
  const message = {
    id: `${id}-${formatDateId(today)}`,
    type,
    title: nameOf(alarm),
    body: occasion || undefined,
    extra: {
      title,
      isSecret,
      isSoundAlarm,
      // Older versions of the app read this.
      alarmTime: minuteOf(moment),
      // A phone rings without running the app's script, so it needs the translated label.
      ringsAt: moment.getTime(),
      stopLabel: writeText(profile.language, 'SOUND_ALARM_STOP_BUTTON_LABEL'),
    },
    expiresAt: momentOf(timeZone, addDays(today, 1), 0),
  }
  return { receiver: profile, today, message }
}

type FindReminder = (
  planned: QueryDocumentSnapshot,
  moment: Date,
  reading: Reading,
) => Promise<Delivery | null>

const findDaily: FindReminder = async (planned, moment, reading) => {
  const reminder = planned.data() as DailyReminder
  const { timeZone, clock, versionId, until } = reminder
  const item = planned.ref.parent.parent!
  // No trigger runs when a version or an item ends by its date, so plan the item again.
  if (until && isPast(until.toDate())) return reading.planAnew(item)
  if (!ringsAt(reminder, moment)) return null

  const today = dayIn(timeZone, moment)
  const [stored, version, person] = await Promise.all([
    reading.read(item),
    reading.read(versionsOf(item).doc(versionId)),
    findPerson(item, today, reading),
  ])
  if (hasEnded(stored)) return reading.planAnew(item)
  if (!person || readAlarm(version, timeZone)?.clock !== clock) return null
  const [type, findAlarm] = kinds[item.parent.id]!
  const alarm = await findAlarm(stored, version, person)
  return announce(type, item, alarm, person, { moment, timeZone })
}

const findSingle: FindReminder = async (planned, moment, reading) => {
  const { timeZone } = planned.data() as SingleReminder
  const todo = planned.ref.parent.parent!
  const today = dayIn(timeZone, moment)
  const [stored, person] = await Promise.all([reading.read(todo), findPerson(todo, today, reading)])
  const alarm = readAlarm(stored, timeZone)
  if (!person || !alarm || !isSame(momentOf(timeZone, today, alarm.clock), moment)) return null
  const due = findTodoAlarm(stored, person)
  return announce(NotificationType.Todo, todo, due, person, { moment, timeZone })
}

/** Skips reminders that were planned too late for this minute. `findOwn` finds them. */
const findTimely: FindReminder = async (planned, moment, reading) =>
  Number(dueAt(planned)) === Number(moment) ? null : findDaily(planned, moment, reading)

/** To-dos, and late reminders of routines and groups. */
const findOwn: FindReminder = (planned, _, reading) => {
  const find = planned.get('minute') === undefined ? findSingle : findDaily
  return find(planned, dueAt(planned)!, reading)
}

const remind = (find: FindReminder, moment: Date) => async (page: QueryDocumentSnapshot[]) => {
  const reading = startReading()
  const { results, failures } = await mapAtOnce(page, page.length, planned =>
    find(planned, moment, reading),
  )
  const deliveries = results.filter(delivery => delivery !== null)
  const refused = await notifyAll(deliveries).catch(error => {
    logger.error('The push service takes no reminders:', error)
    return deliveries.length
  })
  return failures + refused
}

function remindersAt(moment: Date): SweepPart[] {
  const planned = database.collectionGroup('reminders')
  return [
    {
      query: planned.where('minute', '==', minuteOf(moment)),
      work: remind(findTimely, moment),
    },
    { query: planned.where('moment', '==', moment), work: remind(findOwn, moment) },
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
