import { expect, it, onTestFinished } from 'vitest'
import { sampleVersion } from '#/domain/testing/samples'
import { describeInTimeZones, localDay, moveTo } from '#/domain/testing/time-zones'
import { alarmAt, formatAlarmTime, toDateWithTime } from './alarm-time'
import { getEffectiveTemplate } from './routine-template-versioning'

/** The first version begins on the epoch's day. */
const FIRST = '1970-01-01'
const versionsFrom = (days: string[]) =>
  days.map(day => sampleVersion({ validAfter: localDay(day), title: `from ${day}` }))

describeInTimeZones('The versions of a routine', () => {
  it('hold from their day until the next', () => {
    const allTemplates = versionsFrom(['2024-05-10', FIRST])
    const titleOn = (selectedDate: Date) =>
      getEffectiveTemplate({ allTemplates, selectedDate })?.title
    expect(titleOn(localDay('2024-05-09'))).toBe(`from ${FIRST}`)
    expect(titleOn(localDay('2024-05-10'))).toBe('from 2024-05-10')
    expect(titleOn(new Date(2024, 4, 10, 14))).toBe('from 2024-05-10')
    expect(
      getEffectiveTemplate({ allTemplates: undefined, selectedDate: new Date() }),
    ).toBeUndefined()
  })
})

it('a reminder shows the time of day at which it was set, wherever the phone has flown since', () => {
  const home = process.env.TZ
  onTestFinished(() => moveTo(home))
  moveTo('Asia/Seoul')
  const { alarmTime, alarmOffset } = alarmAt('08:00')
  expect([alarmTime, alarmOffset]).toEqual([1380, -540])
  moveTo('America/Sao_Paulo')
  expect(formatAlarmTime(alarmTime, alarmOffset)).toBe('08:00')
  expect(toDateWithTime({ alarmTime, alarmOffset }).getHours()).toBe(8)
})
