import { beforeAll, expect, onTestFinished, test, vi } from 'vitest'
import { addDays, formatDateId, startOfDay } from '#/domain/dates'
import { Language } from '#/domain/language'
import { Notification, NotificationType } from '#/domain/people/notifications'
import { PushToken } from '#/domain/people/push-token'
import type { UserProfile } from '#/domain/people/user-profile'
import { localDay } from '#/domain/testing/time-zones'
import { recentErrors } from '#/platform/diagnostics'
import { database, disableNetwork, enableNetwork } from '#/platform/documents'
import { kvStorage } from '#/platform/storage'
import { uuid } from '#/platform/uuid'
import { core } from './core'
import { hasWaitingEdits, sendWaitingEdits } from './optimistic-edits'
import { peerWeekRepository } from './peer-weeks'
import { become, type Person, serverDatabase, signUp, writeAsServer } from './testing/people'
import { diaryOf, routineOf, todoOf, versionOf } from './testing/samples'
import { keepForLater } from './testing/waiting-edits'

const join = async (
  nickname: string,
  language = Language.EN,
  inviter?: Person,
): Promise<Person> => {
  const person = await signUp()
  await core.user.create({
    dynamicLinkInviterInfo: inviter && { userUid: inviter.uid, nickname: 'inviter' },
    userUid: person.uid,
    email: person.email,
    nickname,
    language,
    country: 'KR',
    mobile: '010-1234-5678',
    smsEnabled: false,
    emailEnabled: false,
    appPushEnabled: true,
  })
  return person
}

const names = (profiles: UserProfile[]) => profiles.map(profile => profile.nickname)
const prefix = uuid().slice(0, 7)
let kim: Person
let lee: Person

beforeAll(async () => {
  kim = await join(`${prefix}kim`, Language.KO)
  lee = await join(`${prefix}lee🏿`)
})

test('only the owner can read the email address, phone number and birthday', async () => {
  expect(await core.user.getById(kim.uid)).toMatchObject({
    email: '',
    mobile: '',
    weekStartsOn: 'MO',
  })
  expect(await core.user.getById(lee.uid)).toMatchObject({
    email: lee.email,
    mobile: '010-1234-5678',
    birthdate: '',
    weekStartsOn: 'SU',
  })
})

test('a profile update changes only the given fields', async () => {
  await become(lee)
  const heard: UserProfile[] = []
  const stop = core.user.onGetById(profile => heard.push(profile), lee.uid)
  await expect.poll(() => heard.at(-1)?.email).toBe(lee.email)
  await core.user.updatePartial({
    userUid: lee.uid,
    job: 'baker',
    birthdate: '2000-02-29',
    mobile: '',
    restStartDate: null,
    'interactionFlag.firstStartComplete': true,
    'urls.instagram': 'lee',
  })
  const changed = {
    job: 'baker',
    birthdate: '2000-02-29',
    mobile: '010-1234-5678',
    urls: { instagram: 'lee', externalUrl: null },
    interactionFlag: { firstStartComplete: true, userRestOnboardingComplete: true },
  }
  await expect.poll(() => heard.at(-1)).toMatchObject(changed)
  expect(await core.user.getById(lee.uid)).toMatchObject(changed)

  const before = heard.length
  await serverDatabase().doc(`users/${lee.uid}`).delete()
  await expect.poll(() => recentErrors.at(-1)?.error.message).toContain('not_found: user profile')
  expect(heard).toHaveLength(before)
  stop()
  await expect(core.user.updatePartial({ userUid: lee.uid, job: 'x' })).rejects.toThrow()
  lee = await join(`${prefix}lee🏿`)
})

test('an undone offline change of the profile has no effect, and the others are merged', async () => {
  await become(lee)
  const seen = await core.user.getById(lee.uid)
  await disableNetwork(database)
  const taken = [
    core.user.edit(seen, { isPrivate: true, 'urls.instagram': 'lee.runs' }),
    core.user.edit(seen.copyWith({ isPrivate: true }), { isPrivate: false, introduction: 'Hi' }),
  ]
  const here = { introduction: 'Hi', urls: { instagram: 'lee.runs' } }
  expect(await core.user.getById(lee.uid)).toMatchObject({ ...here, isPrivate: false })
  const stored = serverDatabase().doc(`users/${lee.uid}`)
  await stored.update({ isPrivate: true, 'urls.externalUrl': 'https://lee.run' })
  await enableNetwork(database)
  expect(await Promise.all(taken)).toEqual([true, true])
  const both = { ...here, urls: { ...here.urls, externalUrl: 'https://lee.run' }, isPrivate: true }
  expect((await stored.get()).data()).toMatchObject(both)
  expect(await core.user.getById(lee.uid)).toMatchObject(both)
  await stored.update({ isPrivate: false })
})

test('people are found by the beginning of their name', async () => {
  expect(names(await core.user.searchByNickname(prefix))).toEqual([
    `${prefix}kim`,
    `${prefix}lee🏿`,
  ])
  expect(names(await core.user.searchByNickname(`${prefix}lee🏿`))).toEqual([`${prefix}lee🏿`])
  expect(await core.user.searchByNickname(`${prefix}x`)).toEqual([])
  const { searchname } = await core.user.getById(kim.uid)
  expect(searchname).toHaveLength(10)
  expect(names(await core.user.getBySearchname(searchname))).toEqual([`${prefix}kim`])
  expect(names(await core.user.searchBySearchname(searchname.slice(0, 9)))).toContain(
    `${prefix}kim`,
  )
  expect(await core.user.searchByNickname('')).not.toEqual([])
})

test('a name is found whether accents are typed with their letter or separately', async () => {
  const typed = [`${prefix}Việt`, `${prefix}Viê\u0323t`]
  for (const name of typed) await join(name)
  for (const name of typed) expect(await core.user.searchByNickname(name)).toHaveLength(2)
})

test("another person's week is complete and loads quickly, even after many edits", async () => {
  await become(kim)
  const start = localDay('2024-03-04')
  const [old, edited] = [routineOf(kim.uid), routineOf(kim.uid)]
  const versions = Array.from({ length: 1200 }, (_, i) => {
    const version = versionOf(kim.uid, edited.id, formatDateId(addDays(start, -i)), `edit ${i}`)
    return { version, path: `routine_record_templates/${version.generateId()}` }
  })
  const first = versionOf(kim.uid, old.id, '2000-01-01', 'Run')
  await Promise.all([core.routine.bulkSet([old, edited]), core.routineRecordTemplate.set(first)])
  const database = serverDatabase()
  const batch = database.batch()
  for (const { version, path } of versions)
    batch.set(database.doc(`users/${kim.uid}/routines/${edited.id}/${path}`), version.data())
  await batch.commit()
  await become(lee)
  const week = await peerWeekRepository.get(await core.user.getById(kim.uid), start)
  expect(week.versions.length).toBeLessThanOrEqual(1001)
  expect([week.versions[0]?.title, week.versions.at(-1)?.title]).toEqual(['Run', 'edit 0'])
})

test("another person's week stays a small download, even if they have stored a lot", async () => {
  await become(kim)
  const database = serverDatabase()
  const text = 'a'.repeat(20_000)
  for (let i = 0; i < 200; i += 50) {
    const batch = database.batch()
    for (let n = i; n < i + 50; n++) {
      const day = formatDateId(addDays(localDay('2024-05-06'), n % 7))
      const todo = todoOf(kim.uid, day, 'Long').copyWith({
        alarmTime: null,
        reason: text,
        longMemo: text,
      })
      const diary = diaryOf(kim.uid, day, text.repeat(5), false)
      batch.set(database.doc(`users/${kim.uid}/todos/long${n}`), todo.data())
      batch.set(database.doc(`users/${kim.uid}/daily_retrospects/long${n}`), diary.data())
    }
    await batch.commit()
  }
  await become(lee)
  const peer = await core.user.getById(kim.uid)
  const week = await peerWeekRepository.get(peer, localDay('2024-05-06'))
  expect(JSON.stringify(week).length).toBeLessThan(4_000_000)
})

test('after quick taps on the follow button, the last one counts', async () => {
  await become(kim)
  const follow = { followerUserUid: kim.uid, followingUserUid: lee.uid }
  expect(await core.user.getFollowingByIds(follow)).toBeNull()
  await Promise.all([core.user.addFollowing(follow), core.user.addFollowing(follow)])
  expect(names(await core.user.getFollowings(kim.uid))).toEqual([`${prefix}lee🏿`])
  await core.user.deleteFollowing(follow)
  expect(await core.user.getFollowingByIds(follow)).toBeNull()
  await expect(core.user.deleteFollowing(follow)).rejects.toThrow()

  const { addFollowing, deleteFollowing } = core.user
  await Promise.all([addFollowing(follow), deleteFollowing(follow), addFollowing(follow)])
  expect(await core.user.getFollowingByIds(follow)).toMatchObject(follow)
})

test("the server's lists of people are paged", async () => {
  await become(kim)
  const stamps = { createdAt: new Date(), updatedAt: new Date(), lastOnline: new Date() }
  const job = uuid()
  // With its own language, the test does not see other people in the feed.
  const language = job as Language
  for (const order of [0, 1, 2]) {
    const person = { ...stamps, order, userUid: `${order}`, nickname: `${order}`, language }
    await writeAsServer(`peers_v2/${job}${order}`, person)
    await writeAsServer(`peers/${job}${order}`, {
      ...person,
      job,
      country: 'ETC',
      followersCount: order,
      accRoutineSuccessCount: order,
      isContinuously3daysNoRedLights: true,
      trafficLights: [],
    })
    await writeAsServer(`users/${kim.uid}/following_suggestions/${order}`, person)
  }
  const feed = await core.user.listPeerFeed(1, language, 5)
  expect([names(feed.users), feed.cursor]).toEqual([['1', '2'], 3])

  // After a gap in the feed, nobody appears twice.
  await writeAsServer(`peers_v2/${job}1`, {})
  expect((await core.user.listPeerFeed(0, language, 2)).cursor).toBe(3)

  const first = await core.user.listPeersByJob({ job, limit: 2 })
  expect(first.users.map(user => user.nickname)).toEqual(['2', '1'])
  const second = await core.user.listPeersByJob({ job, limit: 2, cursor: first.cursor })
  expect(second.users.map(user => user.nickname)).toEqual(['0'])
  const none = await core.user.listPeersByJob({ job, limit: 2, cursor: second.cursor })
  expect(none).toEqual({ users: [], cursor: undefined })
  const followed = await core.user.listPeersByFollowers({ language })
  expect(followed.users.map(user => user.nickname)).toEqual(['2', '1', '0'])

  // People who have blocked the viewer are left out.
  await writeAsServer(`users/0/blocked_users/${kim.uid}`, { blockedUserUid: kim.uid })
  const others = await core.user.listPeersByFollowers({ language })
  expect(others.users.map(user => user.nickname)).toEqual(['2', '1'])
  const crowd = Array.from({ length: 2500 }, (_, i) => ({ userUid: `${i}` }))
  expect(await core.user.leaveOutBlockers(crowd)).toHaveLength(2499)

  await core.user.deleteSuggestions(kim.uid, ['1', ...Array.from({ length: 11 }, () => 'x')])
  const suggestions = await core.user.listFollowingSuggestions(kim.uid)
  expect(suggestions.map(person => person.nickname)).toEqual(['2'])
})

test('each message is on exactly one page of the inbox, and can be marked as read', async () => {
  await become(kim)
  const sent = Date.now() - 60_000
  const react = (index: number) =>
    core.notification.create(
      new Notification({
        to: lee.uid,
        from: kim.uid,
        title: 'kim',
        content: `: ${index}`,
        extra: {},
        isRead: false,
        silent: false,
        visible: false,
        type: NotificationType.Reaction,
        createdAt: new Date(sent + index * 100),
        updatedAt: new Date(sent),
      }),
    )
  await Promise.all(Array.from({ length: 23 }, (_, index) => react(index)))

  await become(lee)
  const readTwoPages = async () => {
    const first = await core.notification.getNotifications(lee.uid)
    return [first, await core.notification.getNotifications(lee.uid, first.cursor!)] as const
  }
  // The cloud checks the sender before it makes a message visible.
  await expect.poll(async () => (await readTwoPages())[1].notifications.length).toBe(3)
  const [first, second] = await readTwoPages()
  expect(first.notifications).toHaveLength(20)
  expect(second.notifications.map(message => message.content)).toEqual([': 2', ': 1', ': 0'])
  expect(first.senders[kim.uid]?.nickname).toBe(`${prefix}kim`)
  const last = await core.notification.getNotifications(lee.uid, second.cursor!)
  expect(last).toEqual({ notifications: [], senders: {}, cursor: null, isConfirmed: true })

  await core.notification.markRead(second.notifications)
  const read = await core.notification.getNotifications(lee.uid, first.cursor!)
  expect(read.notifications).toMatchObject(
    second.notifications.map(() => ({ isRead: true, from: kim.uid })),
  )

  const block = { userUid: lee.uid, blocked: kim.uid }
  await core.user.blockUser({ ...block, isBlocked: true })
  expect((await core.notification.getNotifications(lee.uid)).notifications).toEqual([])
  await core.user.blockUser({ ...block, isBlocked: false })
})

test('unreadable messages and a slow clock do not hide other messages', async () => {
  const receiver = await signUp()
  const to = receiver.uid
  // Strangers could send these before the access rules checked the types.
  const send = (age: number, fields: object) =>
    writeAsServer(`notifications/${uuid()}`, {
      ...{ to, from: kim.uid, type: 'reaction', visible: true },
      ...{ createdAt: new Date(Date.now() - age), updatedAt: new Date(), ...fields },
    })
  await send(60_000, { content: { a: 'map' } })
  await Promise.all(Array.from({ length: 25 }, (_, age) => send(age + 1, { updatedAt: 'never' })))
  await become(receiver)
  const listNewest = async () => (await core.notification.getNotifications(to)).notifications
  expect(await listNewest()).toMatchObject([{ content: expect.any(String), from: kim.uid }])
  await send(-600_000, { type: 'tip', content: 'Just written' })
  expect(await listNewest()).toMatchObject([{ content: 'Just written' }])
})

test('a device belongs to the person who signed in last', async () => {
  const deviceOf = ({ uid }: Person) =>
    new PushToken({
      userUid: uid,
      token: `${prefix}device`,
      platform: 'ios',
      service: 'fcm',
      isActive: true,
      createdAt: new Date(),
      updatedAt: new Date(),
    })
  await become(kim)
  await core.pushToken.findOrCreate(deviceOf(kim))
  await become(lee)
  expect(await core.pushToken.findOrCreate(deviceOf(lee))).toMatchObject({ userUid: lee.uid })
  const stored = serverDatabase().doc(`push_tokens/${prefix}device`)
  await core.pushToken.delete()
  expect((await stored.get()).exists).toBe(false)

  await become(kim)
  const { signedInAt } = await core.pushToken.findOrCreate(deviceOf(kim))
  await core.pushToken.findOrCreate(deviceOf(kim).copyWith({ timeZone: 'Asia/Seoul' }))
  expect((await stored.get()).get('timeZone')).toBe('Asia/Seoul')
  // The start of a session is only precise to the second.
  await new Promise(resolve => setTimeout(resolve, 1_000))
  await core.auth.updatePassword('secret1')
  await core.pushToken.renew()
  expect((await stored.get()).get('signedInAt')).toBeGreaterThan(signedInAt!)
})

test('a notice is shown until it expires', async () => {
  const publish = (id: string, createdAt: number, expiresAt: number) =>
    writeAsServer(`notices/${prefix}${id}`, {
      platform: ['ios'],
      language: 'nb',
      createdAt: new Date(createdAt),
      updatedAt: new Date(createdAt),
      expiresAt: new Date(expiresAt),
      shortTitle: id,
    })
  const latest = () => core.notice.getLatest('ios', Language.NB)
  await publish('new', Date.now(), Date.now() + 60_000)
  expect(await latest()).toMatchObject({ shortTitle: 'new', type: 'banner' })
  expect(await core.notice.getLatest('android', Language.NB)).toBeNull()
  await publish('newer', Date.now() + 1, Date.now() - 1)
  expect(await latest()).toBeNull()
})

test('two days of the diary both count, whichever arrives first', async () => {
  const { uid: userUid } = await join('Mina')
  const today = startOfDay(new Date())
  const profile = serverDatabase().doc(`users/${userUid}`)
  await profile.update({ startedAt: today })
  const count = (date: Date) => {
    const before = diaryOf(userUid, formatDateId(date), 'Rain', false)
    return core.dailyRetrospect.edit({
      before,
      after: before.copyWith({ isAppliedInRetrospectCount: true }),
    })
  }
  await core.user.getById(userUid)
  await disableNetwork(database)
  void count(addDays(today, -1))
  expect(await core.user.getById(userUid)).toHaveProperty('accRetrospectSuccessCount', 1)
  const bringBack = keepForLater('DailyRetrospectRepository.edit')
  for (const key of kvStorage.keys('DailyRetrospectRepository.edit')) kvStorage.delete(key)
  await enableNetwork(database)
  await count(today)
  const { lastEdits } = (await profile.get()).data()!
  bringBack()
  await sendWaitingEdits()
  expect((await profile.get()).data()).toMatchObject({ accRetrospectSuccessCount: 2, lastEdits })
})

test('an invitation counts even if the first request for it fails', async () => {
  const request = vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError('Failed'))
  onTestFinished(() => request.mockRestore())
  await join('Mina', Language.EN, lee)
  const lees = serverDatabase().doc(`users/${lee.uid}`)
  await expect.poll(async () => (await lees.get()).get('inviteeCount')).toBe(1)
  expect(request).toHaveBeenCalledTimes(2)
})

test('an invitation counts even if the app closes before the cloud has the new profile', async () => {
  await disableNetwork(database)
  const joining = join('Mina', Language.EN, lee)
  await expect.poll(hasWaitingEdits).toBe(true)
  await enableNetwork(database)
  await joining
})

test('an account without a diary template can still save one', async () => {
  const { uid: userUid } = await signUp()
  await expect(core.dailyRetrospectTemplate.getByUserId(userUid)).rejects.toThrow('not_found')
  await become(kim)
  const template = await core.dailyRetrospectTemplate.getByUserId(kim.uid)
  const items = [{ label: 'Best', enabled: true }]
  const after = template.copyWith({ items })
  await core.dailyRetrospectTemplate.edit({ before: template, after })
  expect(await core.dailyRetrospectTemplate.getByUserId(kim.uid)).toMatchObject({
    id: template.id,
    items,
  })
})
