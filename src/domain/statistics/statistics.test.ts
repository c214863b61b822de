/*
 * Checks the figures behind the statistics: monthly cards, weekly rows, lights, period helpers and
 * chart data. The cases share the fixtures at the top and pass `today` in explicitly, so the
 * results do not depend on the day of the run. Most dates lie in May 2024 and are built in local
 * time, as the period helpers build theirs. Expected ratios are written as fractions, with what
 * was achieved over what was expected.
 */
import { describe, expect, test } from 'vitest'
import { formatDateId } from '#/domain/dates'
import { RecurrenceFrequency, RoutineRecordStatus } from '#/domain/enums'
import { DayOfTheWeek } from '#/domain/language'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { RECURRENCE_WEEKDAYS } from '#/domain/routines/recurrence-day'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { sampleLight, sampleRecord, sampleRoutine, sampleVersion } from '#/domain/testing/samples'
import { getChartRange, getLineTicks, getTrackedValues, sumByMonth } from './charts'
import { summarizeLights } from './green-lights'
import { keepNewest, listMonths, monthOf, weekOf } from './periods'
import { buildMonthlyCards, buildWeeklyRows } from './routine-tables'

const { success, rest, empty, disabled } = RoutineRecordStatus
/** The month begins on a Wednesday. */
const may = (day: number, hour = 0) => new Date(2024, 4, day, hour)
const user = { userUid: 'kim', startedAt: null, restStartDate: null, restFinishDate: null }
/**
 * Due on every weekday and without a weekly target, so that the expected number is the number of
 * counted days. Cases with a target copy it with `recurrenceTimes` set.
 */
const daily = sampleVersion({
  recurrenceFrequency: RecurrenceFrequency.Weekly,
  recurrenceDay: [...RECURRENCE_WEEKDAYS],
  recurrenceTimes: null,
})
const recorded = (status: RoutineRecordStatus, days: number[]) =>
  days.map(day => sampleRecord({ date: may(day), status }))

describe('a month’s card', () => {
  // The rests on 8 and 9 May follow six successes in a row; the success on 20 May lies after the
  // vacation week used below.
  const records = [...recorded(success, [2, 3, 4, 5, 6, 7, 20]), ...recorded(rest, [8, 9])]
  const cardOn = (
    today: Date,
    startDate: Date,
    recurrenceTimes: number | null = null,
    viewer: Parameters<typeof buildMonthlyCards>[1]['user'] = user,
  ) => {
    const routines = [sampleRoutine({ startDate })]
    // The key has to be the default id of `sampleRoutine`, since versions are looked up by routine
    // id.
    const templates = { water: [daily.copyWith({ recurrenceTimes })] }
    // A routine has no records from before its start. One that starts on 20 May keeps a single
    // success.
    const own = records.filter(({ date }) => date >= startDate)
    const month = { ...monthOf(may(1)), routines, templates, records: own, orderIds: [] }
    return buildMonthlyCards(month, { user: viewer, today })[0]
  }

  // First row: 2 to 10 May are 9 days with 6 successes and 2 half rests, so 7 / 9. Second row: 30
  // days with 7 successes and the same rests, so 8 / 30. The routine that starts on 20 May touches
  // one week by the 22nd, so 1 of 3. Before the start nothing is counted and 0 / 0 is `NaN`, with
  // or without a weekly target.
  test.each([
    ['rests count half, future days do not count', may(10), may(2), null, 6, 7 / 9],
    ['in a past month every day counts', new Date(2024, 5, 3), may(2), null, 7, 8 / 30],
    ['three times a week: a started week counts fully', may(7), may(1), 3, 6, 6 / 6],
    ['nothing was due yet', may(10), may(25), null, 0, Number.NaN],
    ['three times a week, started in the third week', may(22), may(20), 3, 1, 1 / 3],
    ['three times a week, not started yet', may(10), may(25), 3, 0, Number.NaN],
  ])('%s', (_, today, startDate, times, successCount, successRatio) => {
    expect(cardOn(today, startDate, times)).toMatchObject({ successCount, successRatio })
  })

  test('three times a week: a week of vacation does not lower the rate', () => {
    // The vacation fills exactly one week from Sunday to Saturday. By 20 May three other weeks
    // have counted days, so 9 are expected; 7 successes and 2 half rests make 8.
    const resting = { ...user, restStartDate: may(12), restFinishDate: may(18) }
    expect(cardOn(may(20), may(1), 3, resting).successRatio).toBe(8 / 9)
  })

  test('weeks start on Sunday, and days of other months are disabled', () => {
    const [first] = cardOn(may(10), may(1)).data
    expect(first[0].date).toEqual(new Date(2024, 3, 28))
    // These cells are Tuesday 30 April, Wednesday 1 May, which has no record, and Thursday 2 May.
    expect(first.map(({ status }) => status).slice(2, 5)).toEqual([disabled, empty, success])
  })
})

test('routines are listed in the chosen order, then by age, with their current titles', () => {
  const ids = ['new', 'old', 'ordered']
  // The creation dates run backwards through the list: `new` on 9 May, `old` on 8 May and
  // `ordered` on 7 May.
  const routines = ids.map((id, index) => sampleRoutine({ id, createdAt: may(9 - index) }))
  const renamed = daily.copyWith({ title: 'Renamed', validAfter: may(8) })
  const templates = { new: [daily], old: [daily], ordered: [daily, renamed] }
  const week = { ...weekOf(may(9), DayOfTheWeek.Monday), routines, templates, records: [] }
  // `gone` belongs to no routine and must not produce a row.
  const rows = buildWeeklyRows({ ...week, orderIds: ['gone', 'ordered'] }, { user, today: may(9) })
  expect(rows.map(({ id }) => id)).toEqual(['ordered', 'old', 'new'])
  expect(rows[0].title).toBe('Renamed')
  const month = { ...monthOf(may(1)), routines, templates, orderIds: ['ordered'] }
  // The record carries its own title from that day, but the card has to show the title of the
  // version in effect today.
  const records = [sampleRecord({ routineId: 'ordered', date: may(9), title: 'Old' })]
  const [card] = buildMonthlyCards({ ...month, records }, { user, today: may(9) })
  expect(card.title).toBe('Renamed')
})

test('days without a light are red from the day after the start, and days off count in the rate', () => {
  const { green, off } = TrafficLightColor
  const lights = [
    sampleLight({ date: may(3), light: green, successRecordCount: 2 }),
    sampleLight({ date: may(4), light: off }),
  ]
  const month = { ...monthOf(may(1)), lights, diaries: [], isConfirmed: true }
  // The start is at 14:00 on 2 May, later than that day's midnight, so 2 May stays empty. 5 and 6
  // May are red, and 7 May is still to come.
  const summary = summarizeLights(month, may(2, 14), may(6))
  expect([...summary.lightByDay.values()].slice(0, 7).join()).toBe(
    'empty,empty,green,off,red,red,empty',
  )
  // The four days with a colour are one green, one off and two red.
  expect(summary).toMatchObject({ completedDayCount: 1, greenDayCount: 1, greenDayRatio: 1 / 4 })
  // Without confirmation the light of 5 May may just not have arrived, so it stays empty. Today
  // turns red all the same.
  const offline = summarizeLights({ ...month, isConfirmed: false }, may(2, 14), may(6))
  expect([...offline.lightByDay.values()].slice(2, 6).join()).toBe('green,off,empty,red')
  // June lies wholly after today and has no coloured day, so 0 / 0 has to come out as 0, not
  // `NaN`.
  const future = { ...month, ...monthOf(may(1), 1), lights: [] }
  expect(summarizeLights(future, may(2), may(6)).greenDayRatio).toBe(0)
})

test('the newer of two copies of a day wins, whatever their order', () => {
  const [old, changed] = [1, 2].map(hour => sampleRecord({ date: may(1), updatedAt: may(1, hour) }))
  expect(keepNewest([changed, old], ({ id }) => id)).toEqual([changed])
  expect(keepNewest([old, changed], ({ id }) => id)).toEqual([changed])
})

test('months are listed newest first, and a reversed span has one month', () => {
  const offered = (first: Date, last: Date) => listMonths(first, last).map(formatDateId)
  // From December to February the distance is 12 + 1 - 11 = 2 months, which makes three entries.
  expect(offered(new Date(2023, 11, 31), new Date(2024, 1, 1))).toEqual([
    '2024-02-01',
    '2024-01-01',
    '2023-12-01',
  ])
  // The distance of -3 months is raised to 0, which leaves the month of `first`.
  expect(offered(may(9), new Date(2024, 1, 1))).toEqual(['2024-05-01'])
})

describe('charts', () => {
  test('show successful days with a number, and sum them by month', () => {
    const values = getTrackedValues([
      sampleRecord({ date: new Date(2024, 2, 31), status: success, shortMemo: '30' }),
      ...['12.5', '', 'many', '7'].map((shortMemo, day) =>
        sampleRecord({ date: may(day + 1), status: success, shortMemo }),
      ),
      sampleRecord({ date: may(9), status: rest, shortMemo: '5' }),
    ])
    // `many` is not a number and drops out, and the rest day drops out despite its 5.
    expect(values.map(({ value }) => value)).toEqual([30, 12.5, 0, 7])
    // The months run from December to May: 30 falls in March, and May adds up to 12.5 + 0 + 7.
    expect(sumByMonth(values, may(1)).map(({ value }) => value)).toEqual([0, 0, 0, 30, 0, 19.5])
  })

  test('a filter goes back from today, but only in the current month', () => {
    const month = monthOf(may(1))
    // Seven days before 3 May is 26 April, so the range may begin before the month does.
    const lastWeek = { startDate: new Date(2024, 3, 26), finishDate: may(3) }
    expect(getChartRange(month, 'last7Days', may(3))).toEqual(lastWeek)
    expect(getChartRange(month, 'last7Days', new Date(2024, 5, 3))).toEqual(month)
  })

  // Each range is widened by 2, though not below 0 for these values. The weights span 59.2 to
  // 65.8: steps of 1 need 7 bands, more than the 5 allowed, while steps of 2 need 4, starting at
  // 58. The step counts pass over 1000 with 6 bands and settle on 2000. Emotions have a fixed
  // axis.
  test.each([
    [RoutineVariant.Weight, [61.2, 63.8], [58, 60, 62, 64, 66]],
    [RoutineVariant.StepCount, [4280, 9021], [4000, 6000, 8000, 10_000]],
    [RoutineVariant.Book, [0, 211], [0, 50, 100, 150, 200, 250]],
    [RoutineVariant.Book, [0], [0, 1, 2]],
    [RoutineVariant.Emotion, [4, 4], [1, 2, 3, 4, 5, 6, 7]],
  ])('the axis of %s %j has round numbers', (variant, values, ticks) => {
    const points = values.map(value => ({ date: may(1), value }))
    expect(getLineTicks(points, variant)).toEqual(ticks)
  })
})
