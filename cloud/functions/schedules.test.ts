/** Scheduled work: overlapping and missed runs, and lost badges. */
import { expect, test } from 'vitest'
import { setClock } from '#cloud/local/clock'
import { storeDocuments } from '#cloud/local/database'
import { Documents } from '#cloud/local/lives/documents'
import { cloud, owner, settleDown, water } from './people.testing'

const run = (name: string) => cloud.functions.run(name)
const utc = { timezoneOffset: 0 }
/**
 * Gives a moment in UTC, so `january(3, '07:03')` is 2030-01-03T07:03Z. The day needs two digits
 * to be a valid ISO date.
 */
const january = (day: number, time = '00:00') =>
  new Date(`2030-01-${String(day).padStart(2, '0')}T${time}Z`)
const goTo = (day: number, time: string) => setClock(january(day, time).toISOString())

/**
 * Settles a person on 2 January at 10:00, so a reminder for an earlier time of day is first due on
 * the 3rd. The push token is the person's own uid, which lets a test tell whose messages are in
 * the common list.
 */
async function withReminder(reminder: string, profile = {}) {
  goTo(2, '10:00')
  const routines = [{ ...water, reminder }]
  const person = await settleDown({ routines }, { ...utc, ...profile })
  await owner.doc(`push_tokens/${person.uid}`).set({ userUid: person.uid, isActive: true })
  await person.leave()
  // Returns how many messages this person gets at the given moment. Triggers must settle before
  // the clock moves, or they would plan reminders at the wrong time. Each call starts two runs at
  // once, so an expected 1 also proves that overlapping runs do not send twice.
  const sentAt = async (day: number, time: string) => {
    await cloud.functions.settled()
    goTo(day, time)
    // Empties the shared list, so only messages of the next two runs are counted. Those of other
    // people are dropped as well.
    cloud.messages.length = 0
    await Promise.all([run('sendReminders'), run('sendReminders')])
    return cloud.messages.filter(({ token }) => token === person.uid).length
  }
  return { ...person, sentAt }
}

test('reminders of a missed run are sent once, unless they are too late or muted on weekends', async () => {
  const mia = await withReminder('07:00', { weekendAlarmEnabled: false })
  // 3 January is a Thursday.
  const runs: [day: number, time: string, sent: number][] = [
    [3, '06:59', 0],
    [3, '07:03', 1],
    [3, '07:04', 0],
    [4, '09:00', 0],
    [5, '07:00', 0],
    [6, '07:00', 0],
    [7, '07:00', 1],
  ]
  // The day and time are part of the comparison only to show which row has failed.
  for (const [day, time, sent] of runs)
    expect([day, time, await mia.sentAt(day, time)]).toEqual([day, time, sent])
})

test('a reminder that reaches the cloud late rings once in the next minute, unless it was set too late', async () => {
  const mia = await withReminder('07:00')
  const versions = owner.collection(`${mia.routine}/private_routine_record_templates`)
  const first = (await versions.doc('1970-01-01').get()).data()
  /** Changes only today, which stores two versions. */
  const setHabit = async (minute: number, savedAt: string) => {
    // Holds the moment of the edit on the device, which can be long before the document arrives.
    // The test varies this moment to decide whether a reminder was set in time.
    const lastEdits = `phone:${january(3, savedAt).getTime()}`
    const changes = { alarmTime: minute, alarmOffset: 0, lastEdits, updatedAt: new Date() }
    await versions.doc('2030-01-03').set({ ...first, ...changes, validAfter: january(3) })
    await versions.doc('2030-01-04').set({ ...first, lastEdits, validAfter: january(4) })
  }
  // The minute is also the id, so the calls for 11:00 and 13:00 create two documents, `660` and
  // `780`.
  const setTodo = (minute: number, savedAt: string) =>
    owner.doc(`${mia.path}/private_todos/${minute}`).set({
      ...{ title: 'Tax', date: january(3), createdAt: january(3, savedAt) },
      ...{ updatedAt: january(3, savedAt), isAlarmEnabled: true, alarmTime: minute },
    })
  // Goes through the times one by one, because all runs share one clock and one list of messages.
  const rings = async (...times: string[]) => {
    const sent: number[] = []
    for (const time of times) sent.push(await mia.sentAt(3, time))
    return sent
  }

  for (const [hour, set] of [setHabit, setTodo, setHabit, setTodo].entries()) {
    const at = (minute: number) => `${10 + hour}:${String(minute).padStart(2, '0')}`
    const isInTime = hour < 2
    // Lets the schedule pass the full hour before the reminder for it exists.
    await rings(at(1))
    // For the habit at 10:00, 09:50 is before the reminder is due. For the one at 12:00, the edit
    // is from 12:01, when it was already past.
    await set((10 + hour) * 60, isInTime ? '09:50' : at(1))
    // The repeated run in the same minute sends nothing. The late reminder comes with the run one
    // minute later, and the third run shows that it is not repeated.
    expect([hour, await rings(at(1), at(2), at(3))]).toEqual([hour, [0, isInTime ? 1 : 0, 0]])
  }

  // Here the schedule has not processed that minute yet.
  await rings('14:58')
  // The last run was at 14:58, so 15:00 is still ahead of the schedule when the habit arrives at
  // 15:02. Even so, it must ring once only, at 15:03.
  goTo(3, '15:02')
  await setHabit(15 * 60, '14:50')
  expect(await rings('15:02', '15:03', '15:04')).toEqual([0, 1, 0])

  // Paused when the reminder was due, and resumed right after it.
  await owner.doc(mia.routine).update({ vacationStartDate: january(1) })
  await setHabit(16 * 60, '15:10')
  // Passes 16:00 while the routine is paused. The edit itself was in time, at 15:10, so only the
  // pause can explain the silence after the routine is resumed.
  await rings('16:01')
  await owner.doc(mia.routine).update({ vacationStartDate: null, lifetimeSetAt: new Date() })
  expect(await rings('16:02', '16:03')).toEqual([0, 0])
})

test('a reminder for 23:59 that is sent after midnight reaches only browsers that are online', async () => {
  const mia = await withReminder('23:59')
  expect(await mia.sentAt(3, '23:58')).toBe(0)
  expect(await mia.sentAt(4, '00:02')).toBe(1)
  // With a TTL of 0, a push service does not keep the message for a browser that it cannot reach
  // at once.
  expect(cloud.messages[0]!.webpush!.headers).toMatchObject({ TTL: '0' })
})

test('overlapping runs send all reminders of a crowded minute exactly once', async () => {
  const mia = await withReminder('08:00')
  const addTodos = async (count: number, pathOf: (i: number) => string) => {
    const todos = new Documents()
    const times = { createdAt: january(2), updatedAt: january(2) }
    const due = { date: january(8), isAlarmEnabled: true, alarmTime: 480 }
    for (let i = 0; i < count; i++)
      todos.set(`${pathOf(i)}/private_todos/${i}`, { ...times, ...due, title: `${i}` })
    await storeDocuments(owner, todos)
  }
  const people = await Promise.all([1, 2, 3, 4].map(() => withReminder('09:00')))
  await addTodos(300, i => people[i % 4]!.path)
  await mia.sentAt(8, '08:00')
  const titles = () => new Set(cloud.messages.map(({ notification }) => notification!.title))
  expect([cloud.messages.length, titles().size]).toEqual([301, 301])

  // One person's hundreds of reminders do not delay those of others, in any order.
  goTo(8, '07:00')
  await addTodos(550, () => people[0]!.path)
  // The clock is back at 07:00 here, so the triggers plan these reminders while they are still to
  // come.
  await cloud.functions.settled()
  setClock(january(8, '08:00').toISOString())
  // Without the stored state of the former run, the same minute can be sent again.
  await owner.doc('sweeps/sendReminders').delete()
  await mia.sentAt(8, '08:00')
  const rung = (uid: string) => cloud.messages.filter(({ token }) => token === uid).length
  expect([mia, ...people].map(({ uid }) => rung(uid))).toEqual([1, expect.any(Number), 75, 75, 75])
  // Some of the 550 are left over, while everybody else has got all of theirs in the same two
  // runs.
  expect(rung(people[0]!.uid)).toBeLessThan(500)
})

test('old versions and finished routines have no planned reminders, until the routine is resumed', async () => {
  const mia = await withReminder('09:00')
  // Lists the minutes of the stored reminders. `sort` compares numbers as text, which gives the
  // right order here because all of them have three digits.
  const planned = async () => {
    await cloud.functions.settled()
    const { docs } = await owner.collection(`${mia.routine}/reminders`).get()
    return docs.map(reminder => reminder.get('minute')).sort()
  }
  const versions = owner.collection(`${mia.routine}/private_routine_record_templates`)
  const first = (await versions.doc('1970-01-01').get()).data()
  const at10 = { alarmTime: 600, alarmOffset: 0 }
  // From 10 January the habit rings at 10:00, minute 600, instead of 09:00, minute 540. Until then
  // both versions need a planned reminder.
  await versions.doc('2030-01-10').set({ ...first, ...at10, validAfter: january(10) })
  await owner.doc(mia.routine).update({ finishDate: january(12) })
  expect(await planned()).toEqual([540, 600])

  expect(await mia.sentAt(9, '09:00')).toBe(1)
  // The second version is in effect on the 11th, so the time of the first one is silent. After
  // these runs its reminder is no longer stored.
  expect(await mia.sentAt(11, '09:00')).toBe(0)
  expect(await mia.sentAt(11, '10:00')).toBe(1)
  expect(await planned()).toEqual([600])
  expect(await mia.sentAt(13, '10:00')).toBe(0)
  expect(await planned()).toEqual([])

  // Nothing is planned any more at this point, so the message on the 14th proves that this change
  // plans the reminder anew.
  await owner.doc(mia.routine).update({ finishDate: null })
  expect(await mia.sentAt(14, '10:00')).toBe(1)
})

test('a group rings while one of its routines is open, and again when the schedule is run by hand', async () => {
  goTo(20, '10:00')
  const group = { icon: '🌅', title: 'Morning', occasion: 'At seven', members: 2 }
  // One of the two routines is done today, so exactly one is still open and the group has a reason
  // to ring.
  const mia = await settleDown({ routines: [water, water], group, doneToday: 1 }, utc)
  await owner.doc('push_tokens/group').set({ userUid: mia.uid, isActive: true })
  await owner
    .doc(
      `${mia.path}/routine_group_owners/${mia.uid}-group/private_routine_group_owner_templates/1970-01-01`,
    )
    .update({ isAlarmEnabled: true, alarmTime: 11 * 60 })
  await cloud.functions.settled()
  goTo(20, '11:00')
  // Starts the schedule through its HTTP address instead of `run`, and returns the titles that
  // were sent.
  const sentByHand = async () => {
    cloud.messages.length = 0
    await fetch(`http://127.0.0.1:${cloud.localCloud.services}/schedules/sendReminders`, {
      method: 'POST',
    })
    return cloud.messages.map(({ notification }) => notification!.title)
  }
  // The second call starts after the first has ended, at the same clock time. Runs started this
  // way repeat a reminder, unlike those in `sentAt`.
  expect([await sentByHand(), await sentByHand()]).toEqual([['🌅 Morning'], ['🌅 Morning']])
  // Finishes the routine that was still open, so the group has none left to ring for.
  await owner.doc(`${mia.path}/routines/${mia.uid}-routine-1`).update({ finishDate: january(20) })
  expect(await sentByHand()).toEqual([])
  await mia.leave()
})

/** Thirty green days until 2 January. */
async function withThirtyDays(changes = {}) {
  setClock(new Date(2030, 0, 2, 12).toISOString())
  const person = await settleDown({ days: 30, ...changes }, utc)
  // Starts without a shield, so the expected losses do not depend on one.
  await owner.doc(person.path).update({ shieldGreenLightStreakCount: 0 })
  return person
}

// `away` counts the days from 3 January without a green day, and `fallen` is the badge count after
// them. Three or five days lower 30 to 23, six or seven lower it to 10. If the days turn out
// green, the loss is undone and they are added: 30 + 3 = 33 and 30 + 7 = 37.
test.each([
  { away: 3, green: [3, 4, 5], fallen: 23, after: 33 },
  { away: 7, green: [3, 4, 5, 6, 7, 8, 9], fallen: 10, after: 37 },
  // Days 4 to 6 are still missed: the count falls from 31 to 23, and two green days follow.
  { away: 6, green: [3, 7, 8], fallen: 10, after: 25 },
  // The loss was before these days.
  { away: 5, green: [6, 7], fallen: 23, after: 25 },
])(
  'green days $green that arrive after $away days raise the badge count to $after',
  async ({ away, green, fallen, after }) => {
    const mia = await withThirtyDays()
    goTo(3 + away, '11:50')
    await run('closeDaysAtNoon')
    // The run at noon is missed.
    goTo(3 + away, '12:40')
    // Both runs see the same absence, but it must lower the count only once.
    await run('closeDaysAtNoon')
    expect(await mia.profile()).toMatchObject({
      accRoutineSuccessCount: fallen,
      greenLightStreakCount: 0,
    })

    const counters = new Documents()
    for (const date of green.map(day => january(day))) {
      const counter = { userUid: mia.uid, date, createdAt: date, updatedAt: date }
      // The id is the UTC day, such as `2030-01-03`, cut from the ISO text.
      counters.set(`${mia.path}/routine_badge_counters/${date.toISOString().slice(0, 10)}`, counter)
    }
    await storeDocuments(owner, counters)
    await run('closeAllDays')
    expect((await mia.profile()).accRoutineSuccessCount).toBe(after)
    await mia.leave()
  },
)

test('a rest does not lower a badge', async () => {
  const mia = await withThirtyDays()
  goTo(3, '09:00')
  const rest = { startDate: '2030-01-03', finishDate: '2030-01-20' }
  await mia.call('startUserRest', { today: '2030-01-03', ...rest })
  goTo(12, '13:00')
  await run('closeAllDays')
  // Nine days, the 3rd to the 11th, have passed without a green day. Outside a rest, seven already
  // cost two steps in the table above.
  expect((await mia.profile()).accRoutineSuccessCount).toBe(30)
  await mia.leave()
})

test.each(['before', 'after'])(
  'a rest entered %s the next green day returns the streak, its shield and both badges',
  async order => {
    const mia = await withThirtyDays({ diaries: [{ icon: '🙂', answers: ['Fine'] }] })
    const shields = { shieldGreenLightStreakCount: 1 }
    await owner.doc(mia.path).update({ ...shields, accRetrospectSuccessCount: 100 })
    // Eight days, the 3rd to the 10th, are missed by now. The rest entered below covers exactly
    // these.
    goTo(11, '13:00')
    await run('closeAllDays')
    expect(await mia.profile()).toMatchObject({
      greenLightStreakCount: 0,
      shieldGreenLightStreakCount: 0,
      accRoutineSuccessCount: 10,
      accRetrospectSuccessCount: 80,
    })

    const steps = [
      () =>
        mia.call('startUserRest', {
          ...{ today: '2030-01-11', startDate: '2030-01-03', finishDate: '2030-01-10' },
        }),
      async () => {
        const date = january(11)
        const counter = { userUid: mia.uid, date, createdAt: date, updatedAt: date }
        await owner.doc(`${mia.path}/routine_badge_counters/2030-01-11`).set(counter)
        await cloud.functions.settled()
      },
    ]
    // The steps run one after the other, because their order is what this test is about.
    for (const step of order === 'before' ? steps : steps.reverse()) await step()
    goTo(12, '13:00')
    await run('closeAllDays')
    // The 30 days from before the rest and the green 11th make 31. No diary was added, so that
    // badge just returns to 100.
    expect(await mia.profile()).toMatchObject({
      ...shields,
      greenLightStreakCount: 31,
      accRoutineSuccessCount: 31,
      accRetrospectSuccessCount: 100,
    })
    await mia.leave()
  },
)

test('a rest entered afterwards costs no badge level for other absences', async () => {
  const mia = await withThirtyDays()
  // Makes a day green while the clock is on that day, and waits for the triggers, so the count is
  // up to date before the next step.
  const turnGreen = async (day: number, time: string) => {
    goTo(day, time)
    const date = january(day)
    const counter = { userUid: mia.uid, date, createdAt: date, updatedAt: date }
    const id = date.toISOString().slice(0, 10)
    await owner.doc(`${mia.path}/routine_badge_counters/${id}`).set(counter)
    await cloud.functions.settled()
  }
  goTo(6, '13:00')
  await run('closeAllDays')
  await turnGreen(6, '14:00')
  // This ends the next three days' absence before the last of them is closed.
  await turnGreen(10, '09:00')
  goTo(10, '13:00')
  await run('closeAllDays')
  // The first absence lowers 30 to 23, and the green 6th and 10th raise it to 25. The days from
  // the 7th to the 9th cost nothing further.
  expect((await mia.profile()).accRoutineSuccessCount).toBe(25)
  const rest = { startDate: '2030-01-03', finishDate: '2030-01-05' }
  await mia.call('startUserRest', { today: '2030-01-10', ...rest })
  // With the first absence excused, the count is 30 + 2 = 32. The second absence now stands alone,
  // and still it takes no level.
  expect((await mia.profile()).accRoutineSuccessCount).toBe(32)
  await mia.leave()
})

test('diaries and green days written offline return their badges, and the notice stays until both are back', async () => {
  const mia = await withThirtyDays({ diaries: [{ icon: '🙂', answers: ['Fine'] }] })
  const counts = { accRetrospectSuccessCount: 100, accRetrospectSuccessMaxCount: 100 }
  await owner.doc(mia.path).update(counts)
  goTo(11, '13:00')
  await run('closeAllDays')
  expect(await mia.profile()).toMatchObject({
    accRoutineSuccessCount: 10,
    accRetrospectSuccessCount: 80,
  })

  const days = [3, 4, 5, 6, 7, 8, 9, 10].map(day => january(day))
  // Stores one document for each of the eight missed days in one go, waits for the triggers, and
  // returns whether the notice about the lost badges is marked as shown.
  const arrive = async (collection: string, values = {}) => {
    const documents = new Documents()
    for (const date of days) {
      const times = { date, createdAt: date, updatedAt: date }
      const path = `${mia.path}/${collection}/${date.toISOString().slice(0, 10)}`
      documents.set(path, { userUid: mia.uid, ...times, ...values })
    }
    await storeDocuments(owner, documents)
    await cloud.functions.settled()
    const notice = await owner.doc(`${mia.path}/badge/demotionBadge`).get()
    return notice.get('isReacquisitionPopupShown')
  }
  // The diaries are marked as already counted, so their number is added here first: 80 + 8 = 88.
  // Getting the lost 20 back then makes 108.
  await owner.doc(mia.path).update({ accRetrospectSuccessCount: 80 + days.length })
  expect(await arrive('daily_retrospects', { isAppliedInRetrospectCount: true })).toBe(false)
  expect((await mia.profile()).accRetrospectSuccessCount).toBe(108)
  // Only now are both badges back. The routine badge ends at 30 + 8 = 38.
  expect(await arrive('routine_badge_counters')).toBe(true)
  expect((await mia.profile()).accRoutineSuccessCount).toBe(38)
  await mia.leave()
})

test('a reset of the routines does not lower the diary badge again', async () => {
  const mia = await withThirtyDays({ diaries: [{ icon: '🙂', answers: ['Fine'] }] })
  await owner.doc(mia.path).update({ accRetrospectSuccessCount: 100 })
  // The diary of the seventh day without one can still be written today.
  goTo(9, '13:00')
  await run('closeAllDays')
  expect((await mia.profile()).accRetrospectSuccessCount).toBe(100)
  goTo(10, '13:00')
  await run('closeAllDays')
  expect((await mia.profile()).accRetrospectSuccessCount).toBe(80)
  await mia.call('resetRoutines')
  // The clock has not moved, so this run sees the same seven days without a diary, and must not
  // charge them a second time.
  await run('closeAllDays')
  expect((await mia.profile()).accRetrospectSuccessCount).toBe(80)
  await mia.leave()
})

test('inactive people are not listed as people without red lights', async () => {
  const [steady, stopped] = await Promise.all([settleDown(), settleDown()])
  const lights = await owner.collection(`${stopped.path}/traffic_lights`).orderBy('date').get()
  // Removes the four latest lights. What remains has no red light in the last days either, so only
  // the inactivity can make the result false.
  await Promise.all(lights.docs.slice(-4).map(({ ref }) => ref.delete()))
  await run('curatePeople')
  const figures = await Promise.all(
    [steady, stopped].map(({ uid }) => owner.doc(`peers/${uid}`).get()),
  )
  expect(figures.map(one => one.get('isContinuously3daysNoRedLights'))).toEqual([true, false])
})
