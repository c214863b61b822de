/*
 * Paints a week from Monday to Sunday as seen on its Thursday, and compares the colours, ids and
 * thresholds day by day. Each case overrides only the fields it is about, on top of a user who
 * started long before and has no rest.
 */
import { expect, test } from 'vitest'
import { addDays, formatDateId } from '#/domain/dates'
import { sampleLight } from '#/domain/testing/samples'
import { localDay } from '#/domain/testing/time-zones'
import { paintLightWeek } from './light-week'
import { TrafficLightColor } from './traffic-light'

const { green, red, empty, off } = TrafficLightColor
const monday = localDay('2024-03-11')
const thursday = addDays(monday, 3)

const paint = (changes: Partial<Parameters<typeof paintLightWeek>[0]>) =>
  paintLightWeek(
    {
      trafficLights: [],
      userUid: 'kim',
      userStartedAt: localDay('2024-01-01'),
      userRestStartDate: null,
      userRestFinishDate: null,
      greenLightSuccessRatio: 0.6,
      earlierGreenLightSuccessRatio: 0.7,
      startDate: monday,
      finishDate: addDays(monday, 6),
      ...changes,
    },
    thursday,
  )

/**
 * Created on Monday, so an off light for a later day does not look as if it were made after that
 * day had ended somewhere. The case with the device further east overrides `createdAt` for this
 * reason.
 */
const on = (offset: number, light: TrafficLightColor, greenLightSuccessRatio = 0.8) =>
  sampleLight({
    date: addDays(monday, offset),
    light,
    greenLightSuccessRatio,
    createdAt: monday,
  })

// Friday to Sunday lie ahead and stay empty unless a rest covers them. A rest hides even a stored
// green light, but without an end date it is ignored. Of the off lights left over from a rest,
// Wednesday's stays because it is past, today's turns red and Friday's becomes empty.
test.each([
  { name: 'nothing stored', week: {}, lights: [red, red, red, red, empty, empty, empty] },
  {
    name: 'stored lights',
    week: { trafficLights: [on(1, green), on(2, empty), on(4, empty)] },
    lights: [red, green, red, red, empty, empty, empty],
  },
  {
    name: 'a rest',
    week: {
      trafficLights: [on(1, green)],
      userRestStartDate: addDays(monday, 1),
      userRestFinishDate: addDays(monday, 4),
    },
    lights: [red, off, off, off, off, empty, empty],
  },
  {
    name: 'a rest without an end',
    week: { userRestStartDate: monday },
    lights: [red, red, red, red, empty, empty, empty],
  },
  {
    name: 'lights left over from a rest that ended early',
    week: { trafficLights: [on(2, off), on(3, off), on(4, off)] },
    lights: [red, red, off, red, empty, empty, empty],
  },
  {
    name: 'a rest that a device further east has ended',
    week: {
      trafficLights: [on(3, off).copyWith({ createdAt: new Date('2024-03-14T15:00:01Z') })],
    },
    lights: [red, red, red, off, empty, empty, empty],
  },
  {
    name: 'a start within the week',
    week: { trafficLights: [on(0, green)], userStartedAt: new Date(2024, 2, 12, 21) },
    lights: [empty, red, red, red, empty, empty, empty],
  },
  {
    name: 'no start yet',
    week: { trafficLights: [on(0, green)], userStartedAt: null },
    lights: [empty, empty, empty, empty, empty, empty, empty],
  },
])('a week with $name', ({ week, lights }) => {
  const painted = paint(week)
  expect(painted.map(({ light }) => light)).toEqual(lights)
  // Every day needs its own date as id, whether its light was stored or newly created.
  expect(painted.map(({ id }) => id)).toEqual(
    lights.map((_, offset) => formatDateId(addDays(monday, offset))),
  )
})

// Monday has no light and takes the earlier 0.7. Tuesday's 0.8 then stays in force, as Wednesday's
// stored 0 does not replace it. The days ahead are not red and carry the current 0.6.
test('a red day has the threshold that was in effect on that day', () => {
  const painted = paint({ trafficLights: [on(1, green, 0.8), on(2, empty, 0)] })
  expect(painted.map(light => light.greenLightSuccessRatio)).toEqual([
    0.7, 0.8, 0.8, 0.8, 0.6, 0.6, 0.6,
  ])
})
