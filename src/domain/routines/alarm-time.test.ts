import { afterEach, expect, test, vi } from 'vitest'
import { localDay, moveTo } from '#/domain/testing/time-zones'
import { type AlarmTime, alarmAt, formatAlarmTime, switchedOn, toDateWithTime } from './alarm-time'

const home = process.env.TZ
afterEach(() => {
  moveTo(home)
  vi.useRealTimers()
})

const unset: AlarmTime = { alarmTime: null, alarmOffset: null }

const clockOf = (alarm: Partial<AlarmTime>) =>
  formatAlarmTime(alarm.alarmTime ?? NaN, alarm.alarmOffset)

test('a reminder shows the time of day at which it was set, wherever the phone has flown since', () => {
  moveTo('Asia/Seoul')
  const { alarmTime, alarmOffset } = alarmAt('08:00')
  expect([alarmTime, alarmOffset]).toEqual([1380, -540])
  moveTo('America/Sao_Paulo')
  expect(formatAlarmTime(alarmTime, alarmOffset)).toBe('08:00')
  expect(toDateWithTime({ alarmTime, alarmOffset }).getHours()).toBe(8)
})

test.each([
  ['America/New_York', '19:00'],
  ['America/Chicago', '18:00'],
  ['Europe/London', '00:00'],
])('in %s a reminder at %s, which is midnight UTC, keeps its time off and on', (zone, time) => {
  moveTo(zone)
  vi.useFakeTimers({ now: new Date('2030-01-15T12:00Z') })
  const set = alarmAt(time)
  expect(set.alarmTime).toBe(0)
  expect(clockOf({ ...set, ...switchedOn(set) })).toBe(time)
  expect(clockOf(switchedOn(unset))).toBe('09:00')
  // Habits that never had a reminder hold a bare zero.
  expect(clockOf(switchedOn({ alarmTime: 0, alarmOffset: null }))).toBe('09:00')
})

test('the reminder of a to-do for today begins at a time that is still to come', () => {
  moveTo('America/Chicago')
  const [today, tomorrow] = [localDay('2030-01-15'), localDay('2030-01-16')]
  const beginsAt = (time: string, day: Date, alarm = unset) => {
    vi.useFakeTimers({ now: new Date(`2030-01-15T${time}-06:00`) })
    return clockOf({ ...alarm, ...switchedOn(alarm, day) })
  }
  expect(beginsAt('16:10', today)).toBe('17:00')
  expect(beginsAt('23:10', today)).toBe('23:59')
  expect(beginsAt('16:10', tomorrow)).toBe('09:00')
  const eight = alarmAt('20:00')
  expect(beginsAt('16:10', today, eight)).toBe('20:00')
  expect(beginsAt('21:10', today, eight)).toBe('22:00')
  expect(beginsAt('21:10', tomorrow, eight)).toBe('20:00')
})
