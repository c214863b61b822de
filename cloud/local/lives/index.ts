/** Generates weeks of data from a short sketch, as if the app and the functions had written it. */

import { RoutineRecordStatus } from '#/domain/enums'
import {
  AchievementStatus,
  Achievements,
  findReachedAchievements,
} from '#/domain/lights/achievements'
import { Statistics, StatisticsName } from '#/domain/lights/statistics'
import { blankPrivates, type UserProfile } from '#/domain/people/user-profile'
import { type DiarySketch, liveDiaries } from './diaries'
import { Documents, Lifetime } from './documents'
import { liveLights } from './lights'
import { type GroupSketch, liveRoutines, orderRoutines, type RoutinesSketch } from './routines'
import { liveTodos, type TodoSketch } from './todos'

export interface LifeSketch extends RoutinesSketch {
  profile: UserProfile
  /** Includes today. */
  days: number
  group?: GroupSketch
  todos?: TodoSketch[]
  diaries?: DiarySketch[]
}

/**
 * Only collects documents in memory, and storing them is left to the caller. The routines come
 * first, because the order of routines, the lights and the counters are all derived from their
 * records.
 */
export function liveThrough(sketch: LifeSketch): Documents {
  const { profile, days, routines, group, todos = [], diaries = [] } = sketch
  const documents = new Documents()
  const life = new Lifetime(profile.userUid, days)
  const records = liveRoutines(life, documents, sketch)
  // The set leaves each routine id once, in the order in which the records first mention it.
  orderRoutines(life, documents, [...new Set(records.map(({ routineId }) => routineId))], group)
  liveDiaries(life, documents, diaries)
  // The to-dos are generated before `liveLights` runs, since they are an argument of it and count
  // towards each day's light.
  const streak = liveLights(life, documents, records, liveTodos(life, documents, todos))

  const done = records.filter(({ status }) => status === RoutineRecordStatus.success)
  const greenDays = streak.lengths.size
  // These numbers are used twice, for the stored statistics and for the achievements below, so the
  // two agree.
  const counters = new Map<StatisticsName, number>([
    [StatisticsName.routineSuccessOrRestCount, done.length],
    [StatisticsName.shortMemoCount, done.filter(({ shortMemo }) => shortMemo).length],
    [StatisticsName.routineCount, routines.length],
    [StatisticsName.trafficLightGreenCount, greenDays],
    [StatisticsName.dailyRetrospectCount, diaries.length],
  ])
  for (const [name, value] of counters) {
    const counter = new Statistics({ ...life.base, name, value })
    documents.put(`${life.path}/statistics/${name}`, counter)
  }
  // A counter that is not in the map reads as 0, so it cannot be mistaken for a missing value.
  const reached = findReachedAchievements(
    counter => counters.get(counter) ?? 0,
    () => undefined,
  )
  for (const name of reached) {
    const stamp = new Achievements({ ...life.base, name, status: AchievementStatus.received })
    documents.put(`${life.path}/achievements/${name}`, stamp)
  }

  // Overwrites the progress of an existing profile, so that its counts match the generated days.
  // The current and highest counts are equal, and `lastCountedGreenDay` is null if no day was
  // green.
  const lived = profile.copyWith({
    createdAt: life.start,
    startedAt: life.start,
    accRoutineSuccessCount: greenDays,
    accRoutineSuccessMaxCount: greenDays,
    accRetrospectSuccessCount: diaries.length,
    accRetrospectSuccessMaxCount: diaries.length,
    greenLightStreakCount: streak.length,
    lastCountedGreenDay: [...streak.lengths.keys()].at(-1) ?? null,
    shieldGreenLightStreakCount: streak.shields,
  })
  // The private fields are blanked last, so values that came with the profile do not end up in
  // this document.
  documents.put(life.path, lived.copyWith(blankPrivates))
  return documents
}
