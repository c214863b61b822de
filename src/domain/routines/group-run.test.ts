/*
 * Checks the group timer by passing it made-up timestamps, so no real time has to pass. `play`
 * starts one member and feeds it button presses through `advanceRun`. The tests then read the
 * clock, the predicted end and the time taken from the resulting run.
 */
import { describe, expect, it } from 'vitest'
import {
  advanceRun,
  formatClock,
  type GroupRun,
  getCue,
  getGroupEnd,
  getRemaining,
  type RunEvent,
  unstartedRun,
  untilNextTick,
  withoutEmoji,
} from './group-run'

type Press = [seconds: number, type: Exclude<RunEvent['type'], 'start'>]

/** A member of one minute that starts at 0. */
const play = (...presses: Press[]) =>
  presses.reduce(
    (run, [seconds, type]) => advanceRun(run, { type }, seconds * 1_000),
    advanceRun(unstartedRun, { type: 'start', memberId: 'water', planned: 60 }, 0),
  )

describe('the clock', () => {
  it('shows every second once, even if every tick is late', () => {
    const run = play()
    const shown: number[] = []
    // Each tick is 40 ms late, but the next wait is measured from `itemEnd`, so the delays do not
    // add up.
    for (let now = 0; shown.length < 63; now += untilNextTick(run, now) + 40)
      shown.push(getRemaining(run, now))
    expect(shown).toEqual(Array.from({ length: 63 }, (_, tick) => 60 - tick))
  })

  it('stops during a pause, then gains half a second, and never turns back', () => {
    expect(getRemaining(play([10.1, 'pause']), 999_000)).toBe(50)
    const resumed = play([10.1, 'pause'], [20.1, 'resume'])
    expect(resumed.itemEnd).toBe(70_500)
    // With the bonus, 50.4 seconds are left, which would round up to 51. The ceiling saved by the
    // pause holds it at 50.
    expect(getRemaining(resumed, 20_100)).toBe(50)
  })

  it('predicts an end that is not in the past', () => {
    const endAt = (run: GroupRun, seconds: number) => getGroupEnd(run, 100, seconds * 1_000) / 1_000
    expect([0, 59, 90].map(now => endAt(play(), now))).toEqual([160, 160, 190])
    // 50 seconds are left during the pause, so at second 500 the end is 500 + 50 + 100 = 650.
    expect([10, 500].map(now => endAt(play([10, 'pause']), now))).toEqual([160, 650])
  })

  it.each([
    [299, '04:59'],
    [3_599, '59:59'],
    [3_600, '01:00:00'],
    [0, '00:00'],
    [-12, '+00:12'],
  ])('shows %i seconds as %s', (seconds, text) => expect(formatClock(seconds)).toBe(text))
})

it.each<[string, Press[], number]>([
  ['a skip', [[40, 'skip']], 40],
  ['overtime', [[65, 'complete']], 65],
  [
    'a pause that has not ended',
    [
      [10, 'pause'],
      [500, 'complete'],
    ],
    10,
  ],
  [
    'a second attempt to enter a number',
    [
      [10, 'pause'],
      [100, 'complete'],
      [105.5, 'complete'],
    ],
    15,
  ],
])('the time taken is right after %s', (_, presses, seconds) => {
  // Completing also ends a pause. In the last case it moves `itemEnd` to 150.5 seconds, so at
  // 105.5 there are 45 left, and 60 - 45 = 15 replaces the first value of 10.
  expect(play(...presses)).toMatchObject({ actualSeconds: { water: seconds }, pausedAt: null })
})

it.each([
  [60, 60, 'start'],
  [60, 31, null],
  [60, 30, 'warning'],
  [60, 29, 'warning'],
  [60, 15, null],
  [60, 0, null],
  [60, -17, 'overtime'],
  [31, 30, 'warning'],
  [30, 29, null],
])('with %i seconds planned and %i left, the cue is %s', (planned, remaining, cue) => {
  // A member of exactly 30 seconds gets no warning, as its time would start with one.
  expect(getCue(planned, remaining)).toBe(cue)
})

it('a spoken title has no emoji, but keeps digits and letters', () => {
  // The meditating figure is several characters with a joiner, and all of them must go. The gaps
  // that remain shrink to single spaces.
  expect(withoutEmoji('☑️ 🧘🏽‍♀️ 물 2잔 ⏰ 🇰🇷 café')).toBe('물 2잔 café')
})
