/** Computes the lights and the green streak with the app's own rules. */

import { dangerouslyStartOfDayUTC, daysBetween, formatDateId } from '#/domain/dates'
import type { Todo } from '#/domain/home-table/todo'
import { UsedStreakShieldInfo } from '#/domain/lights/badges'
import { computeDayLight } from '#/domain/lights/daily-light'
import { type StreakWalk, walkStreak } from '#/domain/lights/streak-rule'
import {
  DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
  TrafficLight,
  TrafficLightColor,
} from '#/domain/lights/traffic-light'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import type { Documents, Lifetime } from './documents'

/**
 * Stores a light for each day and returns the streak, from which `liveThrough` fills the profile
 * and the counters.
 */
export function liveLights(
  life: Lifetime,
  documents: Documents,
  records: RoutineRecord[],
  todos: Todo[],
): StreakWalk {
  // Filled from the earliest day to the latest, so its last element is the latest green day.
  const green: Date[] = []
  for (const date of daysBetween(life.start, life.today)) {
    // Compares exact instants, so an item must be dated at the very start of its day. One dated at
    // noon would belong to no day.
    const isOfDay = (item: { date: Date }) => item.date.getTime() === date.getTime()
    const { validRecords, ...result } = computeDayLight(
      { records: records.filter(isOfDay), todos: todos.filter(isOfDay) },
      DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
    )
    // A green day is marked as having shown both toasts, a yellow day only the yellow one.
    const isGreen = result.light === TrafficLightColor.green
    if (isGreen) green.push(date)
    const light = new TrafficLight({
      ...life.base,
      ...result,
      date,
      totalRecordCount: validRecords.length,
      isGreenLightStreakApplied: isGreen,
      isGreenLightToastShown: isGreen,
      isYellowLightToastShown: isGreen || result.light === TrafficLightColor.yellow,
      lastEdits: { phone: date.getTime() },
    })
    documents.put(`${life.path}/traffic_lights/${light.id}`, light)
  }

  // The walk starts with no streak and no shields, and ends at the last green day. If that was
  // yesterday, today is left out. Without a green day, it covers only the first day.
  const streak = walkStreak(
    { length: 0, shields: 0 },
    {
      first: life.start,
      // Today does not count as missed yet.
      last: green.at(-1) ?? life.start,
      green: new Map(green.map(date => [formatDateId(date), undefined])),
      shielded: new Set(),
      isRest: () => false,
    },
  )
  // Has to follow the walk, which is what gives each green day its streak length. Both sides use
  // the same date id as the key.
  for (const date of green) {
    const id = formatDateId(date)
    documents.set(`${life.path}/green_days/${id}`, {
      userUid: life.userUid,
      date: dangerouslyStartOfDayUTC(date),
      streak: streak.lengths.get(id),
    })
  }
  for (const date of streak.newlyShielded) {
    const use = new UsedStreakShieldInfo({ ...life.base, date })
    documents.put(`${life.path}/used_streak_shield_info/${use.id}`, use)
  }
  return streak
}
