/** Simulates whole days of a few people in steps of half an hour. */
import { expect, test } from 'vitest'
import { setClock } from '#cloud/local/clock'
import { cloud, owner, settleDown, water } from './people.testing'

const HALF_AN_HOUR = 30 * 60_000

const clockIn = (timeZone: string, moment: number) =>
  new Intl.DateTimeFormat('sv', { timeZone, dateStyle: 'short', timeStyle: 'short' }).format(moment)

/** Lists the reminders that these devices show, with the local time of their owners. */
async function watch(from: string, to: string, timeZones: Record<string, string>) {
  const seen: Record<string, string[]> = {}
  for (let moment = Date.parse(from); moment < Date.parse(to); moment += HALF_AN_HOUR) {
    setClock(new Date(moment).toISOString())
    await owner.doc('sweeps/sendReminders').delete()
    cloud.messages.length = 0
    await cloud.functions.run('sendReminders')
    for (const { token, notification } of cloud.messages) {
      const timeZone = timeZones[token]
      if (!timeZone) continue
      seen[token] ??= []
      seen[token].push(`${clockIn(timeZone, moment)} ${notification!.title}`)
    }
  }
  return seen
}

interface Phone {
  timeZone: string
  /** The offset in January, when everything is set. */
  alarmOffset: number
}

const register = (uid: string, token: string, timeZone: string, isPhone = true) =>
  owner
    .doc(`push_tokens/${token}`)
    .set({ userUid: uid, isActive: true, createdAt: new Date(), timeZone, isPhone })

/** Sets reminders in January: a habit, a group, and to-dos on the days when the clocks change. */
async function withReminders(token: string, phone: Phone, habit = 7 * 60) {
  setClock('2030-01-15T12:00Z')
  const group = { icon: '🌅', title: 'Morning', occasion: '', members: 1 }
  const person = await settleDown({ days: 1, doneToday: 0, routines: [water], group })
  const alarmAt = (minute: number) => ({
    isAlarmEnabled: true,
    alarmTime: (minute + phone.alarmOffset + 1440) % 1440,
    alarmOffset: phone.alarmOffset,
  })
  const groupPath = `${person.path}/routine_group_owners/${person.uid}-group`
  const now = new Date()
  await Promise.all([
    owner
      .doc(`${person.routine}/private_routine_record_templates/1970-01-01`)
      .update(alarmAt(habit)),
    owner
      .doc(`${groupPath}/private_routine_group_owner_templates/1970-01-01`)
      .update(alarmAt(7 * 60 + 30)),
    ...['2030-03-31', '2030-10-27'].map(day =>
      owner.doc(`${person.path}/private_todos/${day}`).set({
        ...{ date: new Date(day), icon: '✅', title: 'Tax', createdAt: now, updatedAt: now },
        ...alarmAt(9 * 60),
      }),
    ),
  ])
  await register(person.uid, token, phone.timeZone)
  await person.leave()
  return person
}

const people = {
  Seoul: { timeZone: 'Asia/Seoul', alarmOffset: -540 },
  Kolkata: { timeZone: 'Asia/Kolkata', alarmOffset: -330 },
  Berlin: { timeZone: 'Europe/Berlin', alarmOffset: -60 },
  Boston: { timeZone: 'America/New_York', alarmOffset: 300 },
  Auckland: { timeZone: 'Pacific/Auckland', alarmOffset: -780 },
} satisfies Record<string, Phone>

test.each([
  { day: '2030-03-31', from: '2030-03-30T11:00Z', to: '2030-04-01T03:00Z' },
  { day: '2030-10-27', from: '2030-10-26T11:00Z', to: '2030-10-28T03:00Z' },
])(
  'people in five time zones are reminded once, at their local time, when the clocks change on $day',
  async ({ day, from, to }) => {
    const entries = Object.entries(people)
    for (const [name, phone] of entries) await withReminders(name, phone)
    const timeZones = Object.fromEntries(entries.map(([name, { timeZone }]) => [name, timeZone]))
    const seen = await watch(from, to, timeZones)
    // The days before and after are only partly covered.
    const ofDay = entries.map(([name]) => [name, seen[name]?.filter(line => line.startsWith(day))])
    const expected = [
      `${day} 07:00 💧 Drink water`,
      `${day} 07:30 🌅 Morning`,
      `${day} 09:00 ✅ Tax`,
    ]
    expect(ofDay).toEqual(entries.map(([name]) => [name, expected]))
  },
)

test('a reminder in a skipped hour rings an hour later, and one in a repeated hour rings once', async () => {
  await withReminders('night', people.Berlin, 2 * 60 + 30)
  const nightOf = (from: string, to: string) => watch(from, to, { night: 'Europe/Berlin' })
  expect(await nightOf('2030-03-30T23:00Z', '2030-03-31T03:00Z')).toEqual({
    night: ['2030-03-31 03:30 💧 Drink water'],
  })
  expect(await nightOf('2030-10-26T23:00Z', '2030-10-27T03:00Z')).toEqual({
    night: ['2030-10-27 02:30 💧 Drink water'],
  })
})

test('a reminder that was moved by exactly one hour offline still rings that day', async () => {
  const mia = await withReminders('late', people.Boston)
  await cloud.functions.settled()
  setClock('2030-01-16T11:02Z')
  await owner.doc(`${mia.routine}/private_routine_record_templates/1970-01-01`).update({
    ...{ alarmTime: 11 * 60, updatedAt: new Date() },
    lastEdits: `phone:${Date.parse('2030-01-16T10:50Z')}`,
  })
  await cloud.functions.settled()
  const timeZones = { late: 'America/New_York' }
  expect(await watch('2030-01-16T11:03Z', '2030-01-16T12:30Z', timeZones)).toEqual({
    late: ['2030-01-16 06:03 💧 Drink water'],
  })
})

test('reminders keep ringing when many days in a row have different times', async () => {
  const person = await withReminders('shifts', people.Seoul)
  const versions = owner.collection(`${person.routine}/private_routine_record_templates`)
  const usual = (await versions.doc('1970-01-01').get()).data()!
  const habit = owner.doc(person.routine)
  // Nothing is planned until all versions are stored.
  await habit.update({ finishDate: new Date('2030-01-01') })
  for (let index = 0; index < 68; index += 1) {
    const validAfter = new Date(Date.UTC(2030, 0, 18 + index))
    const alarmTime = (index % 2 === 0 ? 5 * 60 : 7 * 60) + 900
    const day = validAfter.toISOString().slice(0, 10)
    await versions.doc(day).set({ ...usual, validAfter, alarmTime })
    await cloud.functions.settled()
  }
  await habit.update({ finishDate: null })

  const hearAfter = async (evening: string) => {
    const night = [`${evening}T19:00Z`, `${evening}T22:30Z`] as const
    const { shifts = [] } = await watch(...night, { shifts: 'Asia/Seoul' })
    return shifts.map(line => line.slice(5, 16))
  }
  expect(await hearAfter('2030-01-16')).toEqual(['01-17 07:00'])
  expect(await hearAfter('2030-01-17')).toEqual(['01-18 05:00'])
  // The plan is extended as days go by.
  await hearAfter('2030-02-24')
  expect(await hearAfter('2030-03-18')).toEqual(['03-19 05:00'])
})

test('reminders follow the time zone of the phone, not of a tablet, even if an older app saved them', async () => {
  const mia = await withReminders('phone', people.Seoul)
  const version = owner.doc(`${mia.routine}/private_routine_record_templates/1970-01-01`)
  await version.update({ alarmOffset: null, updatedAt: new Date() })
  // West of Greenwich the first date exceeds the database's range. The second time is invalid.
  for (const never of [{ alarmTime: 23 * 60 }, { alarmTime: 1e308, alarmOffset: -1e308 }])
    await owner.doc(`${mia.path}/private_todos/${never.alarmTime}`).set({
      ...{ isAlarmEnabled: true, alarmOffset: 0, updatedAt: new Date() },
      ...{ ...never, date: new Date('9999-12-31') },
    })
  await cloud.functions.settled()
  await register(mia.uid, 'tablet', 'America/Los_Angeles', false)
  const timeZones = { phone: 'Asia/Seoul', tablet: 'Asia/Seoul' }
  const habit = (date: string) => [`${date} 07:00 💧 Drink water`, `${date} 07:30 🌅 Morning`]
  expect(await watch('2030-02-01T15:00Z', '2030-02-02T15:00Z', timeZones)).toEqual({
    phone: habit('2030-02-02'),
    tablet: habit('2030-02-02'),
  })

  await register(mia.uid, 'phone', 'Europe/Paris')
  await register(mia.uid, 'tablet', 'Asia/Seoul', false)
  const landed = { phone: 'Europe/Paris', tablet: 'Europe/Paris' }
  expect(await watch('2030-07-01T22:00Z', '2030-07-02T22:00Z', landed)).toEqual({
    phone: habit('2030-07-02'),
    tablet: habit('2030-07-02'),
  })
})
