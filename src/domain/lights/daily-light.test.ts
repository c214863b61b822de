/*
 * Runs tables of cases through the light functions, with days built from sample records and
 * to-dos. The first two suites score single days and hold the explained percentages against the
 * computed lights. The middle suite passes a stored light through `relight` on a frozen clock and
 * checks the new colour, the toast mark and the place in the streak. The last table feeds the
 * result of `computeDayLight` into `projectImminentLight`, so both must get the same threshold.
 */
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest'
import { addDays } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { TodoStatus } from '#/domain/home-table/todo'
import { sampleLight, sampleRecord, sampleTodo } from '#/domain/testing/samples'
import { describeInTimeZones, localDay } from '#/domain/testing/time-zones'
import { computeDayLight, describeLights, projectImminentLight, relight } from './daily-light'
import { GREEN_LIGHT_SUCCESS_RATIOS, TrafficLightColor } from './traffic-light'

const { success, rest, empty, skip, inactive, vacation, disabled } = RoutineRecordStatus
const { green, yellow, red, off } = TrafficLightColor
/**
 * Needs a name of its own because `empty` above is already the status of an open record.
 */
const noLight = TrafficLightColor.empty
const done = TodoStatus.success
const open = TodoStatus.empty

const today = localDay('2024-03-14')

describe('the light of a day', () => {
  test.each([
    { records: [success, empty], light: yellow, ratio: 0.5 },
    { records: [success, success], light: green, ratio: 1 },
    { records: [rest], light: yellow, ratio: 0.5 },
    { records: [empty, empty], light: red, ratio: 0 },
    { records: [empty, empty, empty], todos: [done], light: yellow, ratio: 0.25 },
    { records: [empty, empty, empty], todos: [done], threshold: 0.9, light: red, ratio: 0.25 },
    { records: [success, skip, inactive, vacation, disabled], light: green, ratio: 1 },
    { records: [skip, skip], light: noLight, ratio: 0 },
    { todos: [open, open], light: noLight, ratio: 0 },
    { todos: [done, open], light: yellow, ratio: 0.5 },
    { light: noLight, ratio: 0 },
  ])('%j', ({ records = [], todos = [], ...expected }) => {
    const items = {
      records: records.map(status => sampleRecord({ date: today, status })),
      todos: todos.map(status => sampleTodo({ date: today, status })),
    }
    // The optional `threshold` of a case lands in `expected` through the rest pattern, which is
    // why the next check picks out `light` and `ratio` instead of matching all of `expected`.
    const result = computeDayLight(items, expected.threshold ?? 0.6)
    expect(result).toMatchObject({ light: expected.light, ratio: expected.ratio })
  })
})

test.each(GREEN_LIGHT_SUCCESS_RATIOS)('lights match their description at threshold %d', ratio => {
  const said = describeLights(ratio)
  // With 100 records, each success is worth exactly one percent, so `percent` successes give the
  // ratio `percent` / 100.
  const lightAt = (percent: number) =>
    computeDayLight(
      {
        records: Array.from({ length: 100 }, (_, index) =>
          sampleRecord({ date: today, status: index < percent ? success : empty }),
        ),
        todos: [],
      },
      ratio,
    ).light
  // These are the percentages on both sides of each change of colour. At threshold 0.8, yellow
  // starts at 26.67 percent, rounded up to 27, so the bounds are 26, 27, 79 and 80.
  const bounds = [said.lastRed, said.yellow, said.lastYellow, said.green]
  expect(bounds.map(lightAt)).toEqual([red, yellow, yellow, green])
})

describeInTimeZones('a changed day', () => {
  // `relight` also reads the system clock to decide whether a light stays off. On the real date,
  // 14 March would be a past day, and the case of a rest ended early would yield null instead of
  // green.
  beforeAll(() => void vi.useFakeTimers({ now: localDay('2024-03-14') }))
  afterAll(() => void vi.useRealTimers())
  // Marks of a former light that was already announced and counted. The toast mark must survive a
  // fall to red, while the streak mark is decided anew only for today and yesterday.
  const inStreak = { isGreenLightToastShown: true, isGreenLightStreakApplied: true }

  // `done` are the day's records, `held` is its former light.
  test.each([
    { done: [success, success, success, empty], held: red, light: green, streak: true },
    { day: -1, done: [success], held: red, light: green, streak: true },
    { day: -2, done: [success], held: red, light: green, streak: false },
    // The day keeps the threshold that it was stored with.
    { day: -1, done: [success, success, success, empty], held: red, light: yellow, streak: false },
    { done: [empty], held: green, marks: inStreak, light: red, streak: false },
    { day: -1, done: [empty], held: green, marks: inStreak, light: red, streak: false },
    // Older days keep their place in the streak.
    { day: -2, done: [empty], held: green, marks: inStreak, light: red, streak: true },
    { done: [], held: green, marks: inStreak, light: noLight, streak: false },
    { day: -1, done: [disabled], held: green, marks: inStreak, light: green, streak: true },
    { day: -1, done: [skip], held: green, marks: inStreak, light: noLight, streak: false },
    { day: -1, done: [], held: red, light: red, streak: false },
    { day: 1, done: [success], held: noLight, light: null },
    { day: -4, done: [success], held: noLight, light: green, streak: false },
    { day: -5, done: [success], held: noLight, light: null },
    { done: [success], held: off, isResting: true, light: null },
    // The rest was ended early. Days from today on count again, rested days stay off.
    { done: [success], held: off, light: green, streak: true },
    { day: -1, done: [success], held: off, light: null },
    // Without a start date, done to-dos are from before a reset.
    { todos: [done], held: noLight, isNew: true, light: noLight, streak: false },
    { todos: [done], done: [empty], held: noLight, isNew: true, light: red, streak: false },
  ])(
    '%j',
    ({ day = 0, done: statuses = [], todos = [], held, marks, isResting, isNew, ...expected }) => {
      const now = localDay('2024-03-14')
      const date = addDays(now, day)
      // A success on the following day, which must be ignored. If it counted, a day with one open
      // record would reach 1/2 and turn yellow instead of red.
      const other = { date: addDays(date, 1), status: success }
      // The stored threshold of 0.8 differs from the profile's 0.6 to show which one is used:
      // three of four is 0.75, green for today but yellow for yesterday.
      const former = sampleLight({ date, light: held, greenLightSuccessRatio: 0.8, ...marks })
      // The start is late in the evening of 10 March, yet that whole day counts because days are
      // compared, not times. Four days back is therefore lit and five days back gives null. The
      // rest runs from yesterday to the day after tomorrow, so it covers today.
      const relit = relight(former, {
        records: [other, ...statuses.map(status => ({ date, status }))].map(sampleRecord),
        todos: todos.map(status => sampleTodo({ date, status })),
        profile: {
          createdAt: localDay('2024-01-01'),
          startedAt: isNew ? null : new Date(2024, 2, 10, 23, 30),
          greenLightSuccessRatio: 0.6,
          restStartDate: isResting ? addDays(now, -1) : null,
          restFinishDate: isResting ? addDays(now, 2) : null,
        },
        today: now,
      })
      // The toast is expected on a green light or where the former light already carried the
      // marks.
      if (expected.light === null) expect(relit).toBeNull()
      else
        expect(relit?.light).toMatchObject({
          light: expected.light,
          isGreenLightStreakApplied: expected.streak,
          isGreenLightToastShown: expected.light === green || marks !== undefined,
        })
    },
  )
})

// Each pair is how many are done, of how many.
test.each([
  { habits: [2, 4], imminent: green },
  { habits: [0, 4], imminent: yellow },
  { habits: [7, 10], threshold: 0.8, imminent: green },
  { habits: [2, 10], imminent: null },
  { habits: [3, 4], imminent: null },
  { habits: [4, 8], todos: [4, 8], imminent: null },
  { habits: [4, 8], todos: [5, 8], imminent: green },
  { habits: [1, 8], todos: [2, 8], imminent: yellow },
  { habits: [0, 0], imminent: null },
])('the light that one more would reach: %j', day => {
  // A light is imminent only if one more success crosses its threshold. Two of four goes from 0.5
  // to 0.75 and crosses 0.6, but three of four is already past it. Two of ten already stands at
  // yellow's 0.2 and would only reach 0.3, so nothing is imminent. With to-dos, 8 of 16 would
  // reach just 0.5625, while 9 of 16 would reach 0.625.
  const { habits, todos = [0, 0], threshold = 0.6, imminent } = day
  // Puts the done items first. The parameters `done` and `open` hide the to-do constants of the
  // same names, so that the helper serves records and to-dos alike.
  const statusesOf = <Status>([doneCount, count]: number[], done: Status, open: Status) =>
    Array.from({ length: count! }, (_, index) => (index < doneCount! ? done : open))
  const result = computeDayLight(
    {
      records: statusesOf(habits, success, empty).map(status =>
        sampleRecord({ date: today, status }),
      ),
      todos: statusesOf(todos, done, open).map(status => sampleTodo({ date: today, status })),
    },
    threshold,
  )
  expect(projectImminentLight(result, threshold)).toBe(imminent)
})
