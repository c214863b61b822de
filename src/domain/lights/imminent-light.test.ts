/*
 * Checks which open record is suggested and which text keys a nudge gets. The helper `record`
 * builds the records for both tables, and the second test relies on the suggestion as well, since
 * its title is among the returned values.
 */
import { expect, test } from 'vitest'
import { RoutineRecordStatus } from '#/domain/enums'
import { sampleRecord } from '#/domain/testing/samples'
import { localDay } from '#/domain/testing/time-zones'
import { pickSuggestedRecord, wordImminentLight } from './imminent-light'
import { TrafficLightColor } from './traffic-light'

/**
 * `as const` keeps the exact member type in the table below, since `wordImminentLight` accepts
 * only green and yellow.
 */
const green = TrafficLightColor.green as const
const yellow = TrafficLightColor.yellow as const
const { success, empty } = RoutineRecordStatus
const date = localDay('2024-03-14')

const record = (order: number, status: RoutineRecordStatus, hour = 0) =>
  sampleRecord({
    date,
    order,
    status,
    title: `No. ${order}`,
    updatedAt: new Date(2024, 2, 14, hour),
  })

// The anchor is the earliest recorded one, not the first in the list: order 1 at 8:00 comes before
// order 2 at 9:00, so 3 is next. With 5 as the anchor, no open record follows, and the last open
// one, 4, is taken.
test.each([
  {
    records: [record(5, empty), record(3, empty), record(2, success, 9), record(1, success, 8)],
    order: 3,
  },
  { records: [record(3, empty), record(5, success), record(4, empty)], order: 4 },
  { records: [record(1, success)], order: undefined },
  { records: [record(1, empty)], order: undefined },
])('record $order is suggested', ({ records, order }) => {
  expect(pickSuggestedRecord(records)?.order).toBe(order)
})

// An account two days old gets the wording for the first days, while one of 13 days falls back to
// the default.
test.each([
  { light: yellow, variant: 0, joined: '2024-03-12', wording: 'YELLOW_START_FIRST_DAYS' },
  { light: yellow, variant: 0, joined: '2024-03-01', wording: 'YELLOW_CONTENT' },
  { light: yellow, variant: 1, reachedCount: null, wording: 'YELLOW_CONTENT' },
  { light: green, variant: 1, reachedCount: 12, wording: 'GREEN_OTHERS_CONTENT' },
  { light: green, variant: 4, wording: 'GREEN_SUGGESTION_CONTENT' },
])('variant $variant for $light says $wording', facts => {
  const { light, variant, joined, reachedCount = null, wording } = facts
  const nudge = {
    nickname: 'Kim',
    userCreatedAt: localDay(joined ?? '2024-01-01'),
    reachedCount,
    validRecords: [record(1, success), record(2, empty)],
  }
  expect(wordImminentLight(light, variant, nudge, date)).toMatchObject({
    content: `NUDGE_${wording}`,
    values: { nickname: 'Kim', count: reachedCount ?? 0, title: 'No. 2' },
  })
})
