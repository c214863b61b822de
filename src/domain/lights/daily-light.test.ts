import { describe, expect, test } from 'vitest'
import { addDays } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { TodoStatus } from '#/domain/home-table/todo'
import { sampleLight, sampleRecord, sampleTodo } from '#/domain/testing/samples'
import { describeInTimeZones, localDay } from '#/domain/testing/time-zones'
import {
  applyDayLight,
  computeDayLight,
  computeWeekLights,
  describeLights,
  markDayLight,
  projectImminentLight,
} from './daily-light'
import { GREEN_LIGHT_SUCCESS_RATIOS, TrafficLightColor } from './traffic-light'

const { success, rest, empty, skip, inactive, vacation, disabled } = RoutineRecordStatus
const { green, yellow, red, off } = TrafficLightColor
const noLight = TrafficLightColor.empty
const done = TodoStatus.success
const open = TodoStatus.empty

const today = localDay('2024-03-14')
const noRest = { restStartDate: null, restFinishDate: null }

describe('the light of a day', () => {
  test.each([
    { records: [success, empty], light: yellow, ratio: 0.5 },
    { records: [success, success], light: green, ratio: 1 },
    { records: [rest], light: yellow, ratio: 0.5 },
    { records: [empty, empty], light: red, ratio: 0 },
    { records: [empty, empty, empty], todos: [done], light: yellow, ratio: 0.25 },
    { records: [empty, empty, empty], todos: [done], threshold: 0.9, light: red, ratio: 0.25 },
    { records: [success, skip, inactive, vacation, disabled], light: green, ratio: 1 },
    { records: [skip, skip], light: noLight, ratio: Number.NaN },
    { todos: [open, open], light: noLight, ratio: 0 },
    { todos: [done, open], light: yellow, ratio: 0.5 },
    { light: noLight, ratio: Number.NaN },
    { day: 1, records: [success], light: noLight, ratio: 1 },
    { day: -4, records: [success], light: green, ratio: 1 },
    { day: -5, records: [success], light: noLight, ratio: 1 },
  ])('$day $records $todos $threshold: $light', ({ records = [], todos = [], ...expected }) => {
    const date = addDays(today, expected.day ?? 0)
    const result = computeDayLight({
      date,
      today,
      records: records.map(status => sampleRecord({ date, status })),
      todos: todos.map(status => sampleTodo({ date, status })),
      greenLightSuccessRatio: expected.threshold ?? 0.6,
      firstDay: new Date(2024, 2, 10, 23, 30),
    })
    expect(result).toMatchObject({ light: expected.light, ratio: expected.ratio })
  })
})

test.each(GREEN_LIGHT_SUCCESS_RATIOS)('what is said of a goal of %d is so', ratio => {
  const said = describeLights(ratio)
  const lightAt = (percent: number) =>
    computeDayLight({
      date: today,
      today,
      records: Array.from({ length: 100 }, (_, index) =>
        sampleRecord({ date: today, status: index < percent ? success : empty }),
      ),
      todos: [],
      greenLightSuccessRatio: ratio,
      firstDay: today,
    }).light
  const bounds = [said.lastRed, said.yellow, said.lastYellow, said.green]
  expect(bounds.map(lightAt)).toEqual([red, yellow, yellow, green])
})

describeInTimeZones('a week of lights', () => {
  test('gives each day since the start its own items, and past days their old threshold', () => {
    const now = localDay('2024-03-14')
    const days = [-2, -1, 0].map(offset => addDays(now, offset))
    const lights = days.map(date => sampleLight({ date, greenLightSuccessRatio: 0.8 }))
    const results = computeWeekLights({
      lights,
      records: days.flatMap(date =>
        [success, success, success, empty].map(status => sampleRecord({ date, status })),
      ),
      todos: [sampleTodo({ date: addDays(now, 1), status: done })],
      profile: {
        createdAt: localDay('2024-01-01'),
        startedAt: addDays(now, -1),
        greenLightSuccessRatio: 0.6,
      },
      today: now,
    })
    expect(results).toMatchObject([
      { light: noLight },
      { light: yellow, ratio: 0.75, greenLightSuccessRatio: 0.8 },
      { light: green, ratio: 0.75, greenLightSuccessRatio: 0.6 },
    ])
  })
})

test('after a reset the to-dos that were done before it light no day', () => {
  const days = [-1, 0].map(offset => addDays(today, offset))
  const results = computeWeekLights({
    lights: days.map(date => sampleLight({ date })),
    records: [sampleRecord({ date: today, status: empty })],
    todos: days.map(date => sampleTodo({ date, status: done })),
    profile: { createdAt: addDays(today, -9), startedAt: null, greenLightSuccessRatio: 0.6 },
    today,
  })
  expect(results.map(({ light }) => light)).toEqual([noLight, red])
})

describe('a new result', () => {
  const resting = { restStartDate: addDays(today, -1), restFinishDate: addDays(today, 2) }

  test.each([
    { held: red, next: yellow, shown: yellow },
    { held: green, next: red, shown: red },
    { held: red, next: noLight, shown: red },
    { held: off, user: resting, next: green, shown: off },
    // The rest was given up early: days from today on count again, rested ones stay off.
    { held: off, next: green, shown: green },
    { held: off, day: -1, next: green, shown: off },
  ])('$next over $held on day $day: $shown', ({ held, next, shown, user = noRest, day = 0 }) => {
    const date = addDays(today, day)
    const light = sampleLight({ date, light: held })
    const result = {
      date,
      light: next,
      ratio: 0.7,
      greenLightSuccessRatio: light.greenLightSuccessRatio,
      successRecordCount: 1,
      restRecordCount: 0,
      validRecords: [],
    }
    const changed = applyDayLight(light, result, { user, today })
    expect(changed.light).toBe(shown)
    expect(changed === light).toBe(held === shown)
  })

  test.each([
    { light: green, day: 0, streak: true, celebrated: true },
    { light: green, day: -1, streak: true, celebrated: true },
    { light: green, day: -2, streak: false, celebrated: true },
    { light: yellow, day: 0, streak: false, celebrated: false },
    // Once it is over, a day stays in the streak as it was.
    { light: red, day: 0, wasGreen: true, streak: false, celebrated: true },
    { light: red, day: -1, wasGreen: true, streak: false, celebrated: true },
    { light: red, day: -2, wasGreen: true, streak: true, celebrated: true },
  ])(
    '$light on day $day, green before: $wasGreen, counts for the streak: $streak',
    ({ light, day, wasGreen = false, streak, celebrated }) => {
      const changed = sampleLight({
        date: addDays(today, day),
        light,
        isYellowLightToastShown: wasGreen,
        isGreenLightToastShown: wasGreen,
        isGreenLightStreakApplied: wasGreen,
      })
      expect(markDayLight(changed, today)).toMatchObject({
        isGreenLightStreakApplied: streak,
        isGreenLightToastShown: celebrated,
        isYellowLightToastShown: true,
      })
    },
  )
})

test.each([
  { ratio: 0.5, count: 4, threshold: 0.6, imminent: green },
  { ratio: 0.1, count: 4, threshold: 0.6, imminent: yellow },
  { ratio: 0.7, count: 10, threshold: 0.8, imminent: green },
  { ratio: 0.2, count: 10, threshold: 0.6, imminent: null },
  { ratio: 0.75, count: 4, threshold: 0.6, imminent: null },
  { ratio: 0, count: 0, threshold: 0.6, imminent: null },
])('one more of $count records at $ratio reaches $imminent', ({ count, ...day }) => {
  const validRecords = Array.from({ length: count }, () => sampleRecord({ date: today }))
  expect(projectImminentLight({ ratio: day.ratio, validRecords }, day.threshold)).toBe(day.imminent)
})
