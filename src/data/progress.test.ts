import { beforeAll, expect, test } from 'vitest'
import { AchievementName, AchievementStatus } from '#/domain/lights/achievements'
import type { Statistics } from '#/domain/lights/statistics'
import { StatisticsName } from '#/domain/lights/statistics'
import { TrafficLight, TrafficLightColor } from '#/domain/lights/traffic-light'
import { AffiliateEventInfo } from '#/domain/people/affiliate-event-info'
import { AirbridgeProfile } from '#/domain/people/airbridge-profile'
import { Goal } from '#/domain/routines/goal'
import { RoutineRetrospect } from '#/domain/routines/routine-retrospect'
import { sampleRoutine } from '#/domain/testing/samples'
import { localDay } from '#/domain/testing/time-zones'
import { database, disableNetwork, enableNetwork } from '#/platform/documents'
import { core } from './core'
import { canLeaveEdits, sendWaitingEdits } from './optimistic-edits'
import { type Person, signUp, writeAsServer } from './testing/people'
import { keepForLater } from './testing/waiting-edits'

let owner: Person
beforeAll(async () => {
  owner = await signUp()
})

const stamps = () => ({ userUid: owner.uid, createdAt: new Date(), updatedAt: new Date() })

const readCounters = async () =>
  Object.fromEntries(
    (await core.statistics.listByUserUid(owner.uid)).map(({ name, value }) => [name, value]),
  )

test('a counter starts at zero and adds up simultaneous increments', async () => {
  const { uid: userUid } = owner
  let counters: Statistics[] = []
  const stop = core.statistics.onList(all => (counters = all), { userUid })
  const counter = { userUid, name: StatisticsName.longMemoCount }
  await core.statistics.increment({ ...counter, value: -1 })
  expect(await readCounters()).toEqual({})
  await Promise.all([
    core.statistics.increment({ ...counter, value: 3 }),
    core.statistics.increment(counter),
  ])
  await core.statistics.increment({ ...counter, value: 0 })
  await core.statistics.increment({ ...counter, value: -1 })
  await expect.poll(() => counters).toMatchObject([{ ...counter, value: 3 }])
  stop()
})

test('an offline increment shows immediately, and counts once even if it is sent again', async () => {
  const { uid: userUid } = owner
  const { shortMemoCount: name } = StatisticsName
  const shown: number[] = []
  const show = ([counter]: Statistics[]) => shown.push(counter?.value ?? 0)
  const stop = core.statistics.onListByName(show, { userUid, name })
  await core.statistics.increment({ userUid, name, value: 8 })
  await disableNetwork(database)
  const taken = [1, 2].map(() => core.statistics.increment({ userUid, name }))
  await expect.poll(() => shown.at(-1)).toBe(10)
  expect(canLeaveEdits()).toBe(true)
  const bringBack = keepForLater('StatisticsRepository.increment')
  await enableNetwork(database)
  await Promise.all(taken)

  bringBack()
  expect((await readCounters())[name]).toBe(10)
  await sendWaitingEdits()
  expect((await readCounters())[name]).toBe(10)
  expect(shown.toSorted((one, other) => one - other)).toEqual(shown)
  stop()
})

test('a routine counts as ended once, even if it is finished and deleted', async () => {
  const { uid: userUid } = owner
  await core.statistics.increment({ userUid, name: StatisticsName.routineCount, value: 3 })
  for (const ended of [['run'], ['run', 'swim'], ['swim']])
    await core.statistics.countEnded(userUid, ended)
  expect(await readCounters()).toMatchObject({ routineCount: 1, deletedRoutineCount: 2 })
})

test('there is one stamp for each name', async () => {
  const { uid } = owner
  const { routine8Have } = AchievementName
  core.achievements.update(uid, routine8Have, AchievementStatus.completed)
  core.achievements.update(uid, routine8Have, AchievementStatus.received)
  expect(await core.achievements.getByUserUid(uid)).toMatchObject([
    { id: routine8Have, name: routine8Have, status: 'received', userUid: uid },
  ])
})

test('there is one light per day, and it keeps its threshold for green', async () => {
  const { uid: userUid } = owner
  const light = (date: string, color: TrafficLightColor, greenLightSuccessRatio: number) =>
    new TrafficLight({
      ...stamps(),
      id: 'other',
      date: localDay(date),
      light: color,
      restRecordCount: 0,
      successRecordCount: 1,
      totalRecordCount: 1,
      isYellowLightToastShown: false,
      isGreenLightToastShown: false,
      isMorningRoutineCompleted: false,
      isDayRoutineCompleted: false,
      isNightRoutineCompleted: false,
      isGreenLightStreakApplied: false,
      ratio: Number.NaN,
      greenLightSuccessRatio,
    })
  const ratioOn = (date: string) =>
    core.trafficLight.getEffectiveGreenLightSuccessRatio(localDay(date), userUid)

  for (const stored of [
    light('2024-03-05', TrafficLightColor.green, 0.7),
    light('2024-03-06', TrafficLightColor.red, 0.8),
    light('2024-03-07', TrafficLightColor.yellow, 0),
  ])
    await writeAsServer(`users/${userUid}/traffic_lights/${stored.generateId()}`, stored.data())
  expect([
    await ratioOn('2024-03-04'),
    await ratioOn('2024-03-05'),
    await ratioOn('2024-03-07'),
  ]).toEqual([0.6, 0.7, 0.6])
  const span = { userUid, dateGte: localDay('2024-03-05'), dateLte: localDay('2024-03-06') }
  expect(await core.trafficLight.list(span)).toMatchObject([
    { id: '2024-03-05', ratio: null },
    { id: '2024-03-06' },
  ])
  expect(await core.trafficLight.greenLightCountOfInterval(span)).toBe(1)

  let shining: TrafficLight[] = []
  const stop = core.trafficLight.onLimitedYellowOrGreenLightList(lights => (shining = lights), {
    userUid,
    limit: 5,
  })
  await expect.poll(() => shining).toHaveLength(2)
  stop()
})

test('badges and shields from the server can be read, and the badge notice can be dismissed', async () => {
  const { uid } = owner
  expect(await core.badge.getDemotionBadge(uid)).toBeNull()
  await core.badge.updateReacquisitionPopupShown(uid)
  expect(await core.badge.getDemotionBadge(uid)).toBeNull()
  await writeAsServer(`users/${uid}/badge/demotionBadge`, {
    ...stamps(),
    isReacquisitionPopupShown: false,
  })
  await core.badge.updateReacquisitionPopupShown(uid)
  expect(await core.badge.getDemotionBadge(uid)).toMatchObject({ isReacquisitionPopupShown: true })

  for (const day of [1, 2, 3])
    await writeAsServer(`users/${uid}/used_streak_shield_info/2024-03-0${day}`, {
      ...stamps(),
      date: new Date(Date.UTC(2024, 2, day)),
      createdAt: new Date(Date.UTC(2024, 2, day + 1)),
    })
  const shields = await core.usedStreakShieldInfo.getLatestTwo(uid)
  expect(shields.map(shield => shield.id)).toEqual(['2024-03-03', '2024-03-02'])

  const day = { date: new Date(Date.UTC(2024, 2, 5)), greenLightCount: 2, yellowLightCount: 1 }
  await writeAsServer('global_statistics/2024-03-05', { ...stamps(), ...day })
  expect(await core.globalStatistics.getByDate(localDay('2024-03-05'))).toMatchObject({
    greenLightCount: 2,
  })
})

test('a goal gets its id from the database', async () => {
  const { uid: userUid } = owner
  let goals: Goal[] = []
  const stop = core.goal.onList(all => (goals = all), { userUid })
  core.goal.set(new Goal({ ...stamps(), title: 'Marathon', routines: ['run'] }))
  await expect.poll(() => goals).toMatchObject([{ title: 'Marathon', isSelected: false }])
  const [goal] = goals
  const after = goal!.copyWith({ title: 'Done', completedAt: localDay('2024-03-05') })
  expect(await core.goal.edit({ before: goal!, after })).toBe(true)
  await expect
    .poll(() => goals)
    .toMatchObject([{ title: 'Done', completedAt: localDay('2024-03-05') }])
  await core.goal.delete(goal!)
  await expect.poll(() => goals).toEqual([])
  stop()
})

test('weekly notes, devices, event entries, party members and the health check can be read', async () => {
  const { uid: userUid } = owner
  await core.routine.set(sampleRoutine({ id: 'run', userUid }))
  const memo = new RoutineRetrospect({
    ...stamps(),
    routineId: 'run',
    memo: 'Rain',
    startDate: localDay('2024-03-04'),
    finishDate: localDay('2024-03-10'),
  })
  await core.routineRetrospect.set(memo)
  expect(await core.routineRetrospect.listByDate(memo)).toMatchObject([
    { id: '2024-10', memo: 'Rain', routineId: 'run', startDate: memo.startDate },
  ])

  await core.routineRetrospect.delete(memo)
  expect(await core.routineRetrospect.listByDate(memo)).toEqual([])

  await expect(core.healthCheck.get()).rejects.toThrow('cannot read health_check data')
  await writeAsServer('health_check/check', { isConnected: true })
  expect(await core.healthCheck.get()).toMatchObject({ isConnected: true })

  expect(await core.airbridgeProfile.get(userUid)).toBeNull()
  const device = { deviceUUID: 'd', deviceModel: 'm', osName: 'iOS', osVersion: '18', userIp: '' }
  const none = { locale: 'ko', GAID: '', packageName: '', idfa: '', ifv: '' }
  await core.airbridgeProfile.set(new AirbridgeProfile({ ...stamps(), ...device, ...none }))
  expect(await core.airbridgeProfile.get(userUid)).toMatchObject({ ...device, id: userUid })

  const entry = { userName: 'Kim', mobile: '', address: 'Seoul', variant: 'spring' }
  core.affiliateEventInfo.set(new AffiliateEventInfo({ ...stamps(), ...entry }))
  expect(await core.affiliateEventInfo.getByUserUid(userUid)).toMatchObject(entry)

  const member = { ...stamps(), partyId: userUid, routineId: 'run' }
  await writeAsServer(`parties/${userUid}/party_members/1`, member)
  expect(await core.partyMember.listByPartyId(userUid)).toHaveLength(1)
  const found = await core.partyMember.get(userUid, userUid)
  expect(found).toMatchObject({ id: '1', routineId: 'run' })
  await core.partyMember.delete(found!)
  expect(await core.partyMember.get(userUid, userUid)).toBeNull()
})
