import { expect, test } from 'vitest'
import { RoutineRecordStatus } from '#/domain/enums'
import { sampleRecord } from '#/domain/testing/samples'
import { localDay } from '#/domain/testing/time-zones'
import { pickSuggestedRecord, wordImminentLight } from './imminent-light'
import { TrafficLightColor } from './traffic-light'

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

test.each([
  { light: yellow, variant: 0, joined: '2024-03-12', title: 'Kim님, 하나만 더하면 노란불이에요💛' },
  { light: yellow, variant: 0, joined: '2024-03-01', title: '딱 하나만 더하면 노란불이에요💛' },
  { light: yellow, variant: 1, reachedCount: null, title: '딱 하나만 더하면 노란불이에요💛' },
  {
    light: green,
    variant: 1,
    reachedCount: 12,
    content: '오늘 함께 초록불 달성한 vaz 현재까지 12명👨👩👧👦',
  },
  { light: green, variant: 4, title: 'Kim님, "No. 2" 루틴 할래요?' },
])('wording $variant for $light', ({ light, variant, joined, reachedCount = null, ...wording }) => {
  const nudge = {
    nickname: 'Kim',
    userCreatedAt: localDay(joined ?? '2024-01-01'),
    reachedCount,
    validRecords: [record(1, success), record(2, empty)],
  }
  expect(wordImminentLight(light, variant, nudge, date)).toMatchObject(wording)
})
