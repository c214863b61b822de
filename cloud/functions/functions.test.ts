/*
 * Exercises the cloud functions from the outside: people settle down in a local cloud, then call
 * functions or write documents as their devices would, and the results are read back through
 * `owner` or their own profile. Writes set off further work in the background, so the tests wait
 * for `cloud.functions.settled()` or poll before they judge the outcome. Scheduled work is started
 * by name with `cloud.functions.run`, after `setClock` has chosen the moment. The cloud, its clock
 * and the list `cloud.messages` are shared by the tests, so the clock set in one still matters in
 * the next, and whoever reads messages empties the list first. People leave at the end of each
 * test.
 */
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import {
  deleteDoc,
  doc,
  getDoc,
  onSnapshot,
  setDoc,
  Timestamp,
  updateDoc,
} from 'firebase/firestore'
import { expect, test, vi } from 'vitest'
import { addDays, formatDateId, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { Language } from '#/domain/language'
import { RoutineBadgeCounter } from '#/domain/lights/badges'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { alarmSwitches } from '#/domain/people/notifications'
import { Routine } from '#/domain/routines/routine'
import { unrecordedDay } from '#/domain/routines/routine-days'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { wait } from '#/domain/wait'
import { setClock } from '#cloud/local/clock'
import { signUp } from '#cloud/local/testing'
import { cloud, idOf, owner, settleDown, times, water } from './people.testing'

// Sends the same day's record with different update times. The time inside the record decides what
// is stored, not the order of arrival.
test('a record that arrives late or twice never replaces a newer one', async () => {
  const mia = await settleDown()
  const date = idOf(-1)
  const stored = async (name: string) =>
    (await owner.doc(`${mia.routine}/${name}/${date}`).get()).data()!
  // A stored record serves as the model for what a device sends. Its two time values are taken
  // out, because the call carries JSON text, in which times are plain milliseconds.
  const { createdAt, date: _, ...body } = await stored('private_routine_records')
  // `changes` is spread last and so wins over the zeros. A call that names no `updatedAt` counts
  // as written in 1970.
  const send = (changes: object) =>
    mia.call(
      'setRoutineRecords',
      JSON.stringify({ ...body, date: Date.parse(date), createdAt: 0, updatedAt: 0, ...changes }),
    )

  // One millisecond after 1970 is older than the stored record, so the memo has to stay empty.
  await send({ longMemo: 'old', updatedAt: 1 })
  expect((await stored('private_routine_records')).longMemo).toBe('')

  // The foreign `userUid` is sent on purpose: the copies read below must carry the caller's uid
  // instead.
  const newer = { longMemo: 'late', isSecret: true, updatedAt: Date.now(), userUid: 'somebody' }
  await send(newer)
  await send(newer)
  // Dates are compared as plain `Date` values, because `Timestamp` here comes from the client
  // library, while `owner` may return another class.
  const hidden = { date: Timestamp.fromMillis(Date.parse(date)).toDate(), userUid: mia.uid }
  const read = async (name: string) => {
    const record = await stored(name)
    return { ...record, date: record.date.toDate() }
  }
  // The private copy keeps the memo. The copy that others may read exists too, but with memo and
  // status blanked, since the record is secret.
  expect(await read('private_routine_records')).toMatchObject({ ...hidden, longMemo: 'late' })
  expect(await read('routine_records')).toMatchObject({ ...hidden, longMemo: '', status: '' })

  // A record that was under way while its habit was deleted must not bring the day back. The
  // deletion has to settle first, or its own clean-up could hide a wrongly written record.
  await mia.call('deleteRoutine', { routineId: body.routineId })
  await cloud.functions.settled()
  await send({ updatedAt: Date.now() })
  expect((await owner.doc(`${mia.routine}/routine_records/${date}`).get()).exists).toBe(false)
  // The id becomes part of a document path, so one with slashes is refused before anything is
  // written.
  await expect(send({ routineId: '../../../other' })).rejects.toThrow('Expected an id')
  await expect(send({ longMemo: 'a'.repeat(100_000) })).rejects.toThrow('a shorter record')
  await mia.leave()
})

test('days of an old secret habit without a stored colour get the colour that the app shows', async () => {
  const mia = await settleDown()
  const versions = owner.collection(`${mia.routine}/private_routine_record_templates`)
  const [version] = (await versions.get()).docs
  // The version is written back whole, without merging. That is what makes `highlightColor`
  // disappear; an update with the remaining fields would leave it in place.
  const { highlightColor: _, ...old } = version!.data()
  await version!.ref.set({ ...old, isSecret: true })
  const day = owner.doc(`${mia.routine}/private_routine_records/${idOf(-1)}`)
  // The colour is filled in by work that the write sets off, so the day is polled instead of read
  // once.
  await expect.poll(async () => (await day.get()).get('highlightColor')).toBe('#F3FDF1')
  await mia.leave()
})

test('a day gets the current name of its habit, even if a device sends an old one', async () => {
  const mia = await settleDown()
  const [routine, versions] = await Promise.all([
    owner.doc(mia.routine).get(),
    owner.collection(`${mia.routine}/private_routine_record_templates`).get(),
  ])
  const version = RoutineRecordTemplate.from(versions.docs[0]!)
  // Writes both copies of a day as a device would, and reports whether the cloud wrote the open
  // copy again, followed by the titles of both copies.
  const tick = async (distance: number, changes: object) => {
    const day = addDays(startOfDay(new Date()), distance)
    const record = unrecordedDay(Routine.from(routine), version, day).copyWith(changes)
    const names = ['routine_records', 'private_routine_records']
    const copies = names.map(name => `${mia.routine}/${name}/${idOf(distance)}`)
    for (const path of copies) await setDoc(doc(mia.database, path), record.data())
    // Read after the device's own writes, so that a later update time points to a write by the
    // cloud and not by the device.
    const before = await owner.doc(copies[0]!).get()
    await cloud.functions.settled()
    const after = await Promise.all(copies.map(path => owner.doc(path).get()))
    const isRewritten = !after[0]!.updateTime!.isEqual(before.updateTime!)
    return [isRewritten, ...after.map(copy => copy.get('title'))]
  }
  const { title } = version
  // A title that is already right must cause no second write. Only the outdated one below is
  // rewritten, and then in both copies.
  expect(await tick(1, {})).toEqual([false, title, title])
  expect(await tick(2, { title: 'As it was called once' })).toEqual([true, title, title])
  await mia.leave()
})

test('deleted items, resets and deleted accounts leave nothing behind', async () => {
  const life = {
    routines: [water, { icon: '📖', title: 'Read', secret: true }],
    group: { icon: '🌅', title: 'Morning', occasion: 'At seven', members: 2 },
    todos: [{ icon: '🛒', title: 'Milk', day: 0, secret: true }],
    diaries: [{ icon: '😀', answers: ['Fine'], secret: true }],
  }
  const mia = await settleDown(life)
  // Ben has the same life as Mia and does nothing. Comparing what remains of him before and after
  // shows that her deletions touch nobody else.
  const ben = await settleDown(life)
  const before = await ben.remains()

  // A device repeats a call when the answer gets lost, so the second call has to cope with items
  // that are already gone.
  const twice = async (name: string, input?: object) => {
    await mia.call(name, input)
    await mia.call(name, input)
  }
  await twice('bulkDeleteRoutines', { routineIds: [`${mia.uid}-routine-0`] })
  await twice('deleteRoutine', { routineId: `${mia.uid}-routine-1` })
  await twice('deleteRoutineGroupOwner', { ownerId: `${mia.uid}-group` })
  await cloud.functions.settled()
  // With the group gone, its versions in the subcollection must be gone too. Firestore does not
  // delete subcollections along with their parent document.
  expect(await mia.remains()).not.toContain('private_routine_group_owner_templates')
  for (const reset of ['resetRoutines', 'resetRetrospects', 'resetTodos']) await twice(reset)
  await cloud.functions.settled()
  // Resets keep the account: the profile stays with its counters at zero, and so do the templates
  // of the daily retrospect.
  expect(await mia.remains()).toEqual(['daily_retrospect_templates', 'users'])
  expect(await mia.profile()).toMatchObject({
    startedAt: null,
    accRoutineSuccessCount: 0,
    accRetrospectSuccessCount: 0,
    greenLightStreakCount: 0,
  })

  // This document lies in a top-level collection and not below Mia's profile, so deleting her
  // subtree alone would miss it.
  await owner.doc('user_followers/f').set({ followerUserUid: ben.uid, followingUserUid: mia.uid })
  // The second call may fail, because the account is gone by then. A failure of the first would be
  // swallowed as well, but would show in the checks below.
  await twice('deleteUser').catch(() => undefined)
  await cloud.functions.settled()
  expect(await mia.remains()).toEqual([])
  expect((await owner.doc('user_followers/f').get()).exists).toBe(false)
  expect(await ben.remains()).toEqual(before)
  await Promise.all([mia.leave(), ben.leave()])
})

test('only items without a version are deleted, and only after a month', async () => {
  const mia = await settleDown({
    group: { icon: '🌅', title: 'Morning', occasion: 'At seven', members: 1 },
  })
  // Both ghosts have a document but no version in a subcollection, unlike Mia's real habit and
  // group, which must survive.
  const ghosts = ['routines/ghost', 'routine_group_owners/ghost'].map(path =>
    owner.doc(`${mia.path}/${path}`),
  )
  for (const ghost of ghosts) await ghost.set({ userUid: mia.uid })
  const before = await mia.remains()
  // Returns for each ghost whether it still exists, in the order of `ghosts`.
  const clear = async () => {
    await mia.call('deleteGhostRoutine')
    await mia.call('deleteGhostRoutineGroupOwner')
    return (await Promise.all(ghosts.map(ghost => ghost.get()))).map(({ exists }) => exists)
  }
  expect(await clear()).toEqual([true, true])
  // Moves the clock 31 days ahead instead of backdating the ghosts, so that the same documents
  // become old enough.
  setClock(new Date(Date.now() + 31 * 86_400_000).toISOString())
  expect(await clear()).toEqual([false, false])
  // The real habit and group are just as old now, yet their collections are still there: age alone
  // is no reason to delete.
  expect(await mia.remains()).toEqual(before)
  await mia.leave()
})

test('an accepted invitation counts once, and friends are found by their phone numbers', async () => {
  const [mia, ben] = [
    await settleDown({}, { language: Language.PL }),
    await settleDown({}, { language: Language.FR, isPrivate: true }),
  ]
  const invitation = { inviteeUserUid: mia.uid, inviterUserUid: ben.uid }
  // Both calls run at the same time, so counting must hold up against a race and not only against
  // a later repetition.
  await Promise.all([1, 2].map(() => mia.call('incrementInviteeCountVer2', invitation)))
  await expect(ben.call('incrementInviteeCountVer2', invitation)).rejects.toThrow(
    'Only the invited',
  )
  // Signed up, but without a profile. Naming oneself as the invited person is not enough to be
  // counted.
  const newcomer = await signUp(cloud)
  await expect(
    newcomer.call('incrementInviteeCountVer2', { ...invitation, inviteeUserUid: newcomer.uid }),
  ).rejects.toThrow('Create a profile first')
  await newcomer.leave()
  expect((await ben.profile()).inviteeCount).toBe(1)
  const inboxOf = async ({ uid }: { uid: string }) =>
    (await owner.collection('notifications').where('to', '==', uid).get()).docs.map(entry =>
      entry.data(),
    )
  // Each message is in the language of its reader: French for Ben, Polish for Mia. Matching an
  // array also checks its length, so two calls have produced one message each.
  expect(await inboxOf(ben)).toMatchObject([
    { content: 'Robin nous a rejoints grâce à ton invitation 🎉', extra: { userUid: mia.uid } },
  ])
  expect(await inboxOf(mia)).toMatchObject([
    { content: 'Jesteś z nami dzięki zaproszeniu od: Robin 🎉', extra: { userUid: ben.uid } },
  ])
  expect((await owner.doc(`${ben.path}/statistics/inviteeCount`).get()).get('value')).toBe(1)

  await owner.doc(ben.path).update({ isPrivate: false })
  // One number is stored with hyphens and one without, while the search below sends digits only.
  // Ben is found only if both spellings are treated alike.
  const numbers = { [mia.path]: '01012345678', [ben.path]: '010-8765-4321' }
  for (const [path, value] of Object.entries(numbers))
    await owner.doc(`${path}/privates/mobile`).set({ name: 'mobile', value })
  // The list holds Ben's number, Mia's own and one that belongs to nobody here. A size of 1 means
  // that she is not suggested to herself.
  const mobiles = ['01087654321', '01012345678', '01000000000']
  for (let i = 0; i < 2; i++)
    expect(await mia.call('initializeFollowingSuggestions', { mobiles })).toEqual({ size: 1 })
  // The suggestion is stored under Ben's uid, and its `mobile` stays empty, so the number is not
  // handed back with it.
  const suggested = await getDoc(doc(mia.database, mia.path, 'following_suggestions', ben.uid))
  expect(suggested.data()).toMatchObject({ followerUserUid: mia.uid, order: 0, mobile: '' })

  // One more than the limit of 2000.
  const tooMany = { mobiles: Array(2001).fill('01000000000') }
  await expect(mia.call('initializeFollowingSuggestions', tooMany)).rejects.toThrow('at most 2000')
  await Promise.all([mia.leave(), ben.leave()])
})

test('a rest leaves no red days, neither during the rest nor afterwards', async () => {
  const mia = await settleDown({}, { greenLightSuccessRatio: 0.8 })
  // Both ends belong to the rest: it covers three past days, today and four days ahead.
  const days = { today: idOf(0), startDate: idOf(-3), finishDate: idOf(4) }
  // The repeated start must not count as a second rest. The use count further down is still 1.
  await mia.call('startUserRest', days)
  await mia.call('startUserRest', days)
  const lightOn = async (day: number) =>
    (await owner.doc(`${mia.path}/traffic_lights/${idOf(day)}`).get()).get('light')
  const statusOn = async (day: number) =>
    (await owner.doc(`${mia.routine}/private_routine_records/${idOf(day)}`).get()).get('status')
  // The day before the rest keeps its green light, while its first and last day are off. This pins
  // down both boundaries.
  expect(await Promise.all([-4, -3, 4].map(lightOn))).toEqual([
    TrafficLightColor.green,
    TrafficLightColor.off,
    TrafficLightColor.off,
  ])
  // During the rest its days have no stored status, so nothing can count as missed. The day before
  // is untouched.
  expect(await Promise.all([-4, -3, 0].map(statusOn))).toEqual([
    RoutineRecordStatus.success,
    undefined,
    undefined,
  ])

  // The dates sent along say which rest is meant. The call returns false and changes nothing if
  // they do not fit the current one.
  const finish = (finishDate: string) => mia.call('finishUserRestVer2', { ...days, finishDate })
  // A device with outdated data tries to end another rest.
  expect(await finish(idOf(-2))).toBe(false)
  expect(await Promise.all([-3, 4].map(lightOn))).toEqual(Array(2).fill(TrafficLightColor.off))
  expect(await finish(days.finishDate)).toBe(true)
  // The rest is over after the first call, so a repetition finds nothing to end.
  expect(await finish(days.finishDate)).toBe(false)
  expect(await mia.profile()).toMatchObject({ restStartDate: null, restFinishDate: null })
  const uses = await owner.doc(`${mia.path}/statistics/userRestUseCount`).get()
  expect(uses.get('value')).toBe(1)
  // Past days of the rest stay off for good. Today and the days ahead lose their light again,
  // because the person is back before the planned end.
  expect(await Promise.all([-3, -1, 0, 4].map(lightOn))).toEqual([
    TrafficLightColor.off,
    TrafficLightColor.off,
    undefined,
    undefined,
  ])
  // Only now do the past days get a status, and it is inactive instead of missed. Today stays
  // open, so it can still be recorded.
  expect(await Promise.all([-3, -1, 0].map(statusOn))).toEqual([
    RoutineRecordStatus.inactive,
    RoutineRecordStatus.inactive,
    undefined,
  ])
  // The ratio is stored with the light of the day, so a later change of the setting need not alter
  // how that day is judged.
  const rested = await owner.doc(`${mia.path}/traffic_lights/${idOf(-1)}`).get()
  expect(rested.get('greenLightSuccessRatio')).toBe(0.8)
  await mia.leave()
})

test('a past rest that another device ends as soon as it sees it leaves no missed days', async () => {
  const mia = await settleDown({ routines: Array(10).fill(water) })
  const rest = { today: idOf(0), startDate: idOf(-5), finishDate: idOf(-1) }
  // The listener is set up before the rest starts, so the call to end it can go out while
  // `startUserRest` is still at work. It stops listening first, so that only one such call is
  // made.
  const ended = new Promise(resolve => {
    const stop = onSnapshot(doc(mia.database, mia.path), profile => {
      if (!profile.get('restStartDate')) return
      stop()
      resolve(mia.call('finishUserRestVer2', rest))
    })
  })
  await mia.call('startUserRest', rest)
  expect(await ended).toBe(true)
  const records = owner
    .collectionGroup('private_routine_records')
    .where('userUid', '==', mia.uid)
    .orderBy('date', 'desc')
  const statuses = (await records.get()).docs.map(record => record.get('status'))
  const inactive = statuses.filter(status => status === RoutineRecordStatus.inactive)
  // Ten habits for each of the five days from -5 to -1, so 50 records. A smaller number would mean
  // that one call has overtaken the other and left days out.
  expect(inactive).toHaveLength(10 * 5)
  await mia.leave()
})

test('a rest can be ended even after many rests on the same day', async () => {
  const mia = await settleDown()
  const days = { today: idOf(0), startDate: idOf(-1), finishDate: idOf(4) }
  // The call to finish names no start or finish date here, unlike in the tests above, and still
  // has to end the rest that is running.
  for (let i = 0; i < 7; i++) {
    await mia.call('startUserRest', days)
    await mia.call('finishUserRestVer2', { today: idOf(0) })
  }
  expect(await mia.profile()).toMatchObject({ restStartDate: null })
  await mia.leave()
})

test('green days count once, and a shield saves the streak on one missed day', async () => {
  // Takes over the offset of the machine that runs the test, so that the local hours given to `at`
  // are also Mia's hours.
  const mia = await settleDown({ routines: [] }, { timezoneOffset: new Date().getTimezoneOffset() })
  // 7 January 2030 is a Monday. Days below are counted from it: day 4 is 11 January, day 6 is 13
  // January.
  const monday = new Date(2030, 0, 7, 20)
  const at = (day: number, hour: number) => setClock(new Date(2030, 0, 7 + day, hour).toISOString())
  // The app marks a day as green by storing a counter for it, and `turnRed` takes the mark back by
  // deleting it. Streak, shields and totals follow from these documents.
  const turnGreen = async (day: number) => {
    const date = startOfDay(addDays(monday, day))
    const times = { createdAt: new Date(), updatedAt: new Date() }
    const counter = new RoutineBadgeCounter({ userUid: mia.uid, date, ...times })
    const reference = doc(mia.database, mia.path, 'routine_badge_counters', counter.id)
    // The app writes it again whenever the green day changes.
    for (let i = 0; i < 2; i++) await setDoc(reference, counter.data())
  }
  const turnRed = (day: number) =>
    deleteDoc(
      doc(mia.database, mia.path, 'routine_badge_counters', formatDateId(addDays(monday, day))),
    )
  // Polls, because the profile is brought up to date in the background after a counter changes.
  const expectStreak = async (length: number, shields: number, greenDays: number) => {
    await expect.poll(mia.profile).toMatchObject({
      greenLightStreakCount: length,
      shieldGreenLightStreakCount: shields,
      accRoutineSuccessCount: greenDays,
    })
  }
  // Starts without shields, so that the one earned on the fifth green day can be told apart.
  await owner.doc(mia.path).update({ shieldGreenLightStreakCount: 0 })

  for (const day of [0, 1, 2, 3, 4]) {
    at(day, 20)
    await turnGreen(day)
    await expectStreak(day + 1, day === 4 ? 1 : 0, day + 1)
  }
  const fifth = { shieldEarnedOn: '2030-01-11', accRoutineSuccessMaxCount: 5 }
  expect(await mia.profile()).toMatchObject(fifth)
  // A day that does not stay green no longer counts.
  await turnRed(4)
  // Without day 4 there are four green days in a row, and the shield that the fifth had earned is
  // taken back.
  await expectStreak(4, 0, 4)
  expect(await mia.profile()).toMatchObject({ shieldEarnedOn: null, accRoutineSuccessMaxCount: 4 })
  await turnGreen(4)
  await expectStreak(5, 1, 5)
  // A gap in the middle: only day 4 is left of the streak, while the total still counts the four
  // green days 0, 1, 2 and 4.
  await turnRed(3)
  await expectStreak(1, 0, 4)
  await turnGreen(3)
  await expectStreak(5, 1, 5)
  expect(await mia.profile()).toMatchObject(fifth)
  // The sixth day is missed. It stays open until noon of the next day.
  at(6, 11)
  await cloud.functions.run('closeAllDays')
  await expectStreak(5, 1, 5)
  at(6, 12)
  await cloud.functions.run('closeDaysAtNoon')
  // At noon on day 6 the missed day 5 is closed. The shield is spent and the streak keeps its
  // length of 5, since a shielded day bridges the gap but adds nothing.
  await expectStreak(5, 0, 5)
  expect((await owner.doc(`${mia.path}/used_streak_shield_info/2030-01-12`).get()).exists).toBe(
    true,
  )
  await turnGreen(6)
  await expectStreak(6, 0, 6)

  // Missed without a shield.
  at(8, 13)
  // Day 7 is closed with no shield left, so the streak falls to 0. The total of 6 is not affected.
  await cloud.functions.run('closeAllDays')
  await expectStreak(0, 0, 6)
  // The device was offline. The missed days were green after all.
  await Promise.all([7, 8].map(turnGreen))
  // Days 0 to 4 and 6 to 8 are green, which makes 8. The shielded day 5 still connects them.
  await expectStreak(8, 0, 8)
  await turnGreen(5)
  // Day 5 now counts itself, so the streak is 9, and the shield spent on it comes back.
  await expectStreak(9, 1, 9)
  // A returned shield does not count as newly earned.
  expect(await mia.profile()).toMatchObject({ shieldEarnedOn: '2030-01-11' })

  // A week of absence costs levels, and a notice says so.
  at(18, 13)
  await cloud.functions.run('closeAllDays')
  // The second run at the same hour must not take away further levels.
  await cloud.functions.run('closeAllDays')
  expect(await mia.profile()).toMatchObject({ accRoutineSuccessCount: 1, greenLightStreakCount: 0 })
  const notice = await getDoc(doc(mia.database, mia.path, 'badge', 'demotionBadge'))
  expect(notice.get('isReacquisitionPopupShown')).toBe(false)
  await mia.leave()
})

test('a reminder is sent at its minute on the right day, even in another time zone', async () => {
  // 07:00 on Mondays in Seoul is 22:00 on Sundays in UTC.
  const ringing = { weekdays: ['MO' as const], reminder: '07:00' }
  setClock('2030-01-04T12:00:00Z')
  // Offsets follow the sign of `getTimezoneOffset`: -540 minutes stands for nine hours ahead of
  // UTC.
  const mia = await settleDown(
    { routines: [{ ...water, ...ringing, occasion: 'In the kitchen' }] },
    { timezoneOffset: -540 },
  )
  await owner.doc('push_tokens/phone').set({ userUid: mia.uid, isActive: true })
  // Empties the shared list before the run, so the result holds only what this one minute has
  // sent.
  const sentAt = async (time: string) => {
    setClock(time)
    cloud.messages.length = 0
    await cloud.functions.run('sendReminders')
    return cloud.messages.map(({ token, notification }) => [token, notification])
  }
  expect(await sentAt('2030-01-06T21:59:00Z')).toEqual([])
  expect(await sentAt('2030-01-06T22:00:00Z')).toEqual([
    ['phone', { title: '💧 Drink water', body: 'In the kitchen' }],
  ])
  // `alarmTime` is in minutes after midnight UTC: 22 × 60 = 1320, although the habit is set to
  // 07:00.
  expect(JSON.parse(cloud.messages[0]!.data!.extra!)).toEqual({
    type: 'habitAlarm',
    title: '💧 Drink water',
    isSecret: false,
    isSoundAlarm: false,
    alarmTime: 1320,
    ringsAt: Date.parse('2030-01-06T22:00:00Z'),
    stopLabel: 'Stop',
  })
  expect(cloud.messages[0]).toMatchObject({
    android: { notification: { channelId: 'messages', defaultSound: true } },
    apns: { payload: { aps: { sound: 'default' } } },
  })
  // The same time a day later is Tuesday morning in Seoul, and the habit rings on Mondays only.
  expect(await sentAt('2030-01-07T22:00:00Z')).toEqual([])

  // The date is the day in Seoul, the alarm time is UTC. 07:00 on 14 January there is 22:00 on 13
  // January, so the reminder goes out on the day before the stored date.
  const todo = {
    icon: '✅',
    title: 'Tax',
    date: new Date('2030-01-14'),
    isAlarmEnabled: true,
    alarmTime: 1320,
  }
  await owner.doc(`${mia.path}/private_todos/tax`).set({ ...todo, ...times() })
  await cloud.functions.settled()
  // Asks for the same minute more than once with different switches. The sweep's stored state is
  // deleted in between, so that the minute is not taken as already done.
  const sentWith = async (switches: object) => {
    await owner.doc(mia.path).update(switches)
    await owner.doc('sweeps/sendReminders').delete()
    return sentAt('2030-01-13T22:00:00Z')
  }
  // The habit is due at this minute too, as 14 January is a Monday. Only its own switch keeps it
  // back, and the to-do still rings.
  expect(await sentWith({ routineAlarmEnabled: false })).toMatchObject([
    ['phone', { title: '✅ Tax' }],
  ])
  const allOff = Object.fromEntries(alarmSwitches.map(name => [name, false]))
  expect(await sentWith(allOff)).toEqual([])
  await mia.leave()
})

test('new inbox messages reach the device, unless their type is switched off', async () => {
  // The tests above have advanced the cloud's commit times, which decide whether a message is late.
  setClock('2030-02-01T12:00:00Z')
  const mia = await settleDown({ doneToday: 0 }, { reactionAlarmEnabled: false })
  await owner.doc('push_tokens/hers').set({ userUid: mia.uid, isActive: true })
  // An inactive token belongs to her as well, so one message in the list also shows that this
  // device is left out.
  await owner.doc('push_tokens/old').set({ userUid: mia.uid, isActive: false })
  cloud.messages.length = 0
  const times = { createdAt: new Date(), updatedAt: new Date() }
  const entry = { ...times, to: mia.uid, from: mia.uid, extra: {}, isRead: false, silent: false }
  await setDoc(doc(mia.database, 'notifications/nudge'), {
    ...entry,
    ...{ type: 'alert', content: 'One more to green!', visible: false },
  })
  await setDoc(doc(mia.database, 'notifications/like'), {
    ...entry,
    ...{ type: 'reaction', content: '👏', visible: false },
  })
  // Waits for the first message and then for everything else, so that a reaction sent by mistake
  // would be in the list before it is compared.
  await expect.poll(() => cloud.messages.length).toBeGreaterThan(0)
  await cloud.functions.settled()
  expect(cloud.messages.map(({ token, notification }) => [token, notification])).toEqual([
    ['hers', { body: 'One more to green!' }],
  ])
  // A phone that is switched on the next day does not show it.
  expect(cloud.messages[0]).toMatchObject({ android: { ttl: expect.closeTo(600_000, -5) } })

  // Created offline. By now an hour has passed, or the light is green.
  const nudge = { ...entry, type: 'alert', content: 'One more!', visible: false }
  const hourAgo = new Date(Date.now() - 3_600_000)
  await setDoc(doc(mia.database, 'notifications/late'), { ...nudge, createdAt: hourAgo })
  // The green light is stored before the second nudge is created, as it has to be there when the
  // nudge is handled.
  await owner.doc(`${mia.path}/traffic_lights/${idOf(0)}`).set({ light: 'green' })
  await setDoc(doc(mia.database, 'notifications/green'), nudge)
  await cloud.functions.settled()
  // Still the one message from above: neither the late nudge nor the one on a green day was sent.
  expect(cloud.messages).toHaveLength(1)
  await mia.leave()
})

test('an account is discarded only while it has no profile', async () => {
  const [mia, half] = await Promise.all([settleDown(), signUp(cloud, 'half@example.com')])
  expect(await mia.call('discardUnfinishedAccount')).toBe(false)
  expect(await half.call('discardUnfinishedAccount')).toBe(true)
  expect(await mia.call('getUserByEmail', { email: 'half@example.com' })).toEqual({ user: null })
  await Promise.all([mia.leave(), half.leave()])
})

test('a sign-in token is only issued for the person whom the provider confirms', async () => {
  // The answers of a pretended provider, by request path. The test changes them further down to
  // let another person sign in.
  const people: Record<string, object> = {
    '/v1/user/access_token_info': { id: 7, app_id: 99 },
    '/v2/user/me': {
      id: 7,
      kakao_account: { email: 'mia@kakao.test', is_email_valid: true, is_email_verified: true },
    },
    '/oauth2/v2.1/verify?access_token=hers': { client_id: '99' },
    '/v2/profile': { userId: 'Umia' },
  }
  const provider: Server = createServer(({ url, headers }, response) => {
    // Only the token `hers` is known, whether it comes in the header or at the end of the address.
    // Others get a 401.
    const isKnown = headers.authorization === 'Bearer hers' || url!.endsWith('=hers')
    response.writeHead(isKnown ? 200 : 401).end(JSON.stringify(isKnown ? people[url!] : {}))
  }).listen(0, '127.0.0.1')
  // Port 0 lets the system choose a free port, which can be read only once the server is
  // listening.
  await new Promise(resolve => provider.once('listening', resolve))
  const address = `http://127.0.0.1:${(provider.address() as AddressInfo).port}`
  for (const setting of ['KAKAO_API', 'LINE_API']) vi.stubEnv(setting, address)

  const stranger = await signUp(cloud, 'ben@example.com')
  const victim = await signUp(cloud, 'victim@example.com')
  // By default the caller claims an address that differs from the one the provider reports, so the
  // results below show which of the two is believed.
  const ask = (changes: object, caller = stranger) =>
    caller.call('createCustomAuthTokenV2', {
      ...{ provider: 'kakao', email: 'victim@example.com', nickname: 'Mia', uid: null },
      accessToken: 'hers',
      ...changes,
    })
  // The provider names app 99 as the one the token was issued for. With 98 configured, even a
  // valid token is refused.
  vi.stubEnv('KAKAO_APP_ID', '98')
  await expect(ask({})).rejects.toThrow('does not know this sign-in')
  vi.stubEnv('KAKAO_APP_ID', '99')
  await expect(ask({ accessToken: 'invented' })).rejects.toThrow('does not know this sign-in')
  // An account can be linked only by whoever is signed in to it, so the uid of somebody else is
  // refused.
  await expect(ask({ uid: victim.uid })).rejects.toThrow('Only the signed-in account')

  // Two first sign-ins at once compete to create the same account, and neither may fail.
  const [first] = await Promise.all([ask({}), ask({})])
  expect(first).toMatchObject({ uid: 'kakao-7', isEmailOccupied: false })
  expect(await ask({ uid: 'kakao-7' })).toMatchObject({ uid: 'kakao-7', isEmailOccupied: false })
  // Once `kakao-7` has a profile, the same Kakao person cannot be linked to another account: the
  // token comes back empty.
  await owner.doc('users/kakao-7').set({ userUid: 'kakao-7' })
  expect(await ask({ uid: stranger.uid })).toMatchObject({ token: '', isEmailOccupied: true })
  expect(await stranger.call('getSignInProviderId', { uid: 'kakao-7' })).toBe('kakao')

  vi.stubEnv('LINE_CHANNEL_ID', undefined)
  await expect(ask({ provider: 'line' })).rejects.toThrow('LINE_CHANNEL_ID is not set')
  vi.stubEnv('LINE_CHANNEL_ID', '99')
  expect(await ask({ provider: 'line' })).toMatchObject({ uid: 'line-Umia' })
  await expect(stranger.call('updateAuthEmail', { email: 'umia@line.me' })).rejects.toThrow(
    'not the address',
  )

  // The thief signs up with somebody else's address and links their own Kakao account.
  people['/v2/user/me'] = { id: 8 }
  const thief = await signUp(cloud, 'owner@example.com')
  const comeIn = async (uid: string | null): Promise<string> =>
    Object(await ask({ uid }, thief)).uid
  // The first call links the Kakao person to the signed-in account. The second names no uid and
  // still arrives there, so the link has been stored.
  expect([await comeIn(thief.uid), await comeIn(null)]).toEqual([thief.uid, thief.uid])
  const kim = await signUp(cloud, 'kim@example.com')
  // Account timestamps are in whole seconds.
  await wait(1000)
  const { host, services } = cloud.localCloud
  const path = `identitytoolkit.googleapis.com/v1/projects/${cloud.projectId}/accounts:sendOobCode`
  // `returnOobLink` makes the local service answer with the reset link instead of mailing it, so
  // the test can open it as the holder of the address would.
  const mail = { requestType: 'PASSWORD_RESET', email: 'owner@example.com', returnOobLink: true }
  const asked = await fetch(`http://${host}:${services}/${path}`, {
    method: 'POST',
    headers: { authorization: 'Bearer owner', 'content-type': 'application/json' },
    body: JSON.stringify(mail),
  })
  const { oobLink } = (await asked.json()) as { oobLink: string }
  expect((await fetch(`${oobLink}&newPassword=hers-again`)).status).toBe(200)
  // Since the password was reset, the earlier link no longer counts, and the same Kakao person
  // gets an account of their own.
  expect(await ask({})).toMatchObject({ uid: 'kakao-8' })

  // An account that somebody has created with this person's address stays as it is.
  people['/v2/user/me'] = {
    id: 9,
    kakao_account: { email: 'kim@example.com', is_email_valid: true, is_email_verified: true },
  }
  // The address is verified by the provider, yet it belongs to Kim's password account. The answer
  // names that account but gives no token for it.
  expect(await ask({})).toEqual({ token: '', isEmailOccupied: true, uid: kim.uid })
  expect(await stranger.call('getUserByEmail', { email: 'kim@example.com' })).toEqual({
    user: { disabled: false, providerData: [{ providerId: 'password' }] },
  })
  // The settings belong to the whole process, so they are put back for the tests that follow.
  vi.unstubAllEnvs()
  provider.close()
  await Promise.all([stranger, victim, thief, kim].map(person => person.leave()))
})

test('a profile shows the latest presence, even if updates arrive out of order', async () => {
  const mia = await settleDown()
  const path = `status/${mia.uid}`
  const soon = Date.now() + 1000
  // The newer change is delivered first. The older `offline` that follows must lose, because
  // `lastChanged` decides and not the arrival.
  cloud.functions.presenceChanged(path, null, { state: 'online', lastChanged: soon + 1 })
  await cloud.functions.settled()
  cloud.functions.presenceChanged(path, null, { state: 'offline', lastChanged: soon })
  await cloud.functions.settled()
  expect(await mia.profile()).toMatchObject({ isOnline: true })

  // Private accounts never appear online.
  await updateDoc(doc(mia.database, mia.path), { isPrivate: true })
  await cloud.functions.settled()
  const hidden = await mia.profile()
  expect(hidden).toMatchObject({ isOnline: false })
  cloud.functions.presenceChanged(path, null, { state: 'online', lastChanged: soon + 2 })
  await cloud.functions.settled()
  // Compares the whole profile and not just `isOnline`, so the ignored change may not leave a
  // trace in another field either.
  expect(await mia.profile()).toEqual(hidden)
  await mia.leave()
})
