import { describe, expect, test } from 'vitest'
import { DailyRetrospect } from '#/domain/diary/daily-retrospect'
import { Badge, getBadgeProgress, isBadgeToRegain, ROUTINE_BADGES } from './badge-levels'
import { isToCount, raiseDiaryCounts } from './diary-count'
import { projectStreak } from './streak-progress'
import { walkStreak } from './streak-rule'
import { TrafficLightColor } from './traffic-light'

const november = (day: number) => new Date(2026, 10, day)

describe('the counts before the cloud has answered', () => {
  const profile: Parameters<typeof projectStreak>[0] = {
    greenLightStreakCount: 3,
    shieldGreenLightStreakCount: 0,
    shieldEarnedOn: null,
    accRoutineSuccessCount: 20,
    accRoutineSuccessMaxCount: 20,
    lastCountedGreenDay: '2026-11-08',
    startedAt: november(1),
    restStartDate: null,
    restFinishDate: null,
  }
  const newcomer = {
    greenLightStreakCount: 0,
    shieldGreenLightStreakCount: null,
    accRoutineSuccessCount: 0,
    lastCountedGreenDay: null,
    startedAt: november(9),
  }

  // The week from Monday the 9th to today. G: green, -: missed, x: no longer green, o: off, S:
  // saved by a shield, B: saved by a shield but green after all, O: likewise but off.
  test.each([
    ['today is not green yet', '-', {}, [3, 0, 20]],
    ['today is green', 'G', {}, [4, 0, 21]],
    ['today is counted already', 'G', { lastCountedGreenDay: '2026-11-09' }, [3, 0, 20]],
    ['today is counted, but not green', 'x', { lastCountedGreenDay: '2026-11-09' }, [2, 0, 19]],
    ['the fifth day earns a shield', 'GG', {}, [5, 1, 22, '2026-11-10']],
    ['no third shield is earned', 'GG', { shieldGreenLightStreakCount: 2 }, [5, 2, 22]],
    ['a shield that was not needed comes back', 'B', {}, [4, 1, 21]],
    ['a missed day breaks the streak', '-G', {}, [1, 0, 21]],
    ['a missed day costs a shield', '-G', { shieldGreenLightStreakCount: 2 }, [4, 1, 21]],
    ['a shield is not used twice', 'SG', {}, [4, 0, 21]],
    ['a rested day costs nothing', 'oG', {}, [4, 0, 21]],
    ['the cloud has returned the shield of a rested day', 'OG', {}, [4, 0, 21]],
    [
      'last Sunday was green offline',
      'G',
      { lastCountedGreenDay: '2026-11-07' },
      [5, 1, 22, '2026-11-09'],
    ],
    ['the first green day ever', 'G', newcomer, [1, null, 1, '2026-11-09']],
    ['the last counted day is unknown', 'G', { lastCountedGreenDay: null }, [3, 0, 20]],
  ])('%s', (name, week, changes, expected) => {
    const days = [...week].map((sign, index) => ({ sign, date: november(9 + index) }))
    const counts = projectStreak(
      { ...profile, ...changes },
      {
        today: days.at(-1)!.date,
        lights: days.map(({ sign, date }) => ({
          date,
          light: 'oO'.includes(sign) ? TrafficLightColor.off : TrafficLightColor.red,
          isGreenLightToastShown: 'GBx'.includes(sign),
          isGreenLightStreakApplied: 'GB'.includes(sign),
        })),
        usedShields: days.filter(({ sign }) => 'SBO'.includes(sign)),
        wasGreen: () => name.includes('Sunday'),
      },
    )
    const [streak, shields, accRoutineSuccessCount, shieldEarnedOn = null] = expected
    expect(counts).toMatchObject({ streak, shields, accRoutineSuccessCount, shieldEarnedOn })
  })
})

test('days that are walked again cannot use up a shield that was earned after them', () => {
  const earned = [13, 14, 15, 16, 17].map((day, index) => [`2026-11-${day}`, index + 1] as const)
  const walk = walkStreak(
    { length: 30, shields: 1 },
    {
      ...{ first: november(10), last: november(17), green: new Map(earned) },
      ...{ shielded: new Set<string>(), isRest: day => +day === +november(10) },
    },
  )
  expect(walk).toMatchObject({ length: 5, shields: 1, newlyShielded: [] })
})

test.each([
  [0, 0, 1, 1],
  [2, 0, 5, 3],
  [4, 67, 5, 3],
  [44, 93, 45, 7],
  [150, 100, 100, undefined],
])('a count of %i is %i percent of the way to %i', (count, percent, target, nextLevel) => {
  const progress = getBadgeProgress(Badge.routine, count)
  expect([progress.percent, progress.target, progress.next?.level]).toEqual([
    percent,
    target,
    nextLevel,
  ])
})

test('only lost levels above the first can be regained', () => {
  const counts = {
    accRoutineSuccessCount: 0,
    accRoutineSuccessMaxCount: 5,
    accRetrospectSuccessCount: 100,
    accRetrospectSuccessMaxCount: 100,
  }
  const lost = ROUTINE_BADGES.filter(info => isBadgeToRegain(info, counts))
  expect(lost.map(({ level }) => level)).toEqual([2, 3])
})

describe('diaries', () => {
  const now = new Date(2026, 10, 10, 23)

  test.each([
    [10, 'Fine', false, true],
    [9, 'Fine', false, true],
    [8, 'Fine', false, false],
    [11, 'Fine', false, false],
    [10, ' ', false, false],
    [10, 'Fine', true, false],
  ])('of day %i with "%s", counted before: %s, count: %s', (day, contents, isMarked, expected) => {
    const flags = { enabled: true, secret: false, isAppliedInSecretRetrospectCount: false }
    const diary = new DailyRetrospect({
      userUid: 'kim',
      date: november(day),
      icon: '',
      items: [{ label: 'Today', contents, ...flags }],
      isAppliedInRetrospectCount: isMarked,
      createdAt: now,
      updatedAt: now,
    })
    expect(isToCount(diary, now)).toBe(expected)
  })

  test('raise the count from the second day on, and keep a higher best count', () => {
    const counts = { accRetrospectSuccessCount: 5, accRetrospectSuccessMaxCount: 14 }
    expect(raiseDiaryCounts({ ...counts, startedAt: november(1) }, 2, now)).toEqual({
      accRetrospectSuccessCount: 7,
      accRetrospectSuccessMaxCount: 14,
    })
    expect(raiseDiaryCounts({ ...counts, startedAt: now }, 1, now)).toBeUndefined()
  })
})
