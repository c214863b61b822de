/*
 * Checks the picking rules against the real morning and evening lists, so a change to those lists
 * can also break these tests. The rows are addressed by index.
 */
import { expect, test } from 'vitest'
import { getExperimentCounselOnboardingRoutines } from '#/assets/suggestions/first-routines'
import { getOngoingRoutines } from './ongoing-routines'
import { getOfferedRoutines, getPickLimit, toFirstRoutines, toggle } from './picks'

const morning = getOngoingRoutines('morning')
const night = getOngoingRoutines('night')

test('picks keep the list’s order, and a full selection takes no more', () => {
  // The row with order '7' is picked before the one with order '2', yet the result is sorted by
  // order.
  const two = toggle(toggle([], morning[6], 2)!, morning[1], 2)!
  expect(two).toEqual([morning[1], morning[6]])
  expect(toggle(two, morning[0], 2)).toBeNull()
  expect(toggle(two, { ...morning[1], order: '9' }, 2)).toEqual([morning[6]])
  expect([0, 1, 2, 3, 4, 6].map(getPickLimit)).toEqual([4, 4, 5, 6, 8, 8])
})

test('a suggested routine that the person already has is offered once, as suggested', () => {
  const suggested = getExperimentCounselOnboardingRoutines('en').night
  const [water, windows] = morning
  const offered = getOfferedRoutines(suggested, [water, windows, night[0]])
  // The sort is stable: the morning row moves to the front, while the suggestions and `night[0]`
  // keep their sequence.
  expect(offered).toEqual([windows, ...suggested, night[0]])
  expect(offered.filter(({ title }) => title === water.title)).toMatchObject([{ time: 'night' }])
})

test('the first routines start on the day they are picked', () => {
  const picked = [
    { ...night[2], variant: 'weekly' as const },
    { ...morning[0], variant: 'weight' as const, emoji: '' },
  ]
  const startDate = new Date(2027, 0, 1)
  // Five past midnight must still give the start of that day. The input is reversed, so order '1'
  // has to come before '3'.
  expect(toFirstRoutines(picked, 'kim', new Date(2027, 0, 1, 0, 5))).toMatchObject([
    { startDate, routineVariant: 'weight', icon: '✅', recurrenceTimes: null, time: ['morning'] },
    { startDate, routineVariant: 'basic', icon: '💪', recurrenceTimes: 2, alarmTime: null },
  ])
})

test('every offered title begins with the routine’s emoji', () => {
  for (const { title, emoji } of [...morning, ...night]) expect(title.split(' ')[0]).toBe(emoji)
})
