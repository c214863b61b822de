/*
 * Checks that stored reminders keep their local time across time zones, clock changes and
 * switching off and on. `alarmAt` stores the offset that applies at that moment, so each test
 * moves to its zone before it creates an alarm. Where the result depends on the current date or
 * time, the clock is faked too, and `afterEach` undoes both.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { localDay, moveTo } from '#/domain/testing/time-zones'
import {
  type AlarmTime,
  alarmAt,
  formatAlarmTime,
  isMissed,
  switchedOn,
  toDateWithTime,
} from './alarm-time'

const home = process.env.TZ
afterEach(() => {
  moveTo(home)
  vi.useRealTimers()
})

const unset: AlarmTime = { alarmTime: null, alarmOffset: null }

/**
 * NaN instead of 0 keeps a missing time from being read as midnight UTC.
 */
const clockOf = (alarm: Partial<AlarmTime>) =>
  formatAlarmTime(alarm.alarmTime ?? NaN, alarm.alarmOffset)

test('a reminder keeps its time of day in another time zone', () => {
  moveTo('Asia/Seoul')
  const { alarmTime, alarmOffset } = alarmAt('08:00')
  // 08:00 is minute 480, and 480 - 540 = -60 wraps to 1380. Reading it back with the same offset
  // gives 1920, which wraps to 480 again.
  expect([alarmTime, alarmOffset]).toEqual([1380, -540])
  moveTo('America/Sao_Paulo')
  expect(formatAlarmTime(alarmTime, alarmOffset)).toBe('08:00')
  expect(toDateWithTime({ alarmTime, alarmOffset }).getHours()).toBe(8)
})

test.each([
  ['America/New_York', '19:00'],
  ['America/Chicago', '18:00'],
  ['Europe/London', '00:00'],
])('in %s a reminder at %s (midnight UTC) survives switching off and on', (zone, time) => {
  moveTo(zone)
  // The winter date matters: New York is then 300 minutes behind, so 19:00 is 1140 + 300 = 1440,
  // which wraps to 0. In summer it would be 1380.
  vi.useFakeTimers({ now: new Date('2030-01-15T12:00Z') })
  const set = alarmAt(time)
  expect(set.alarmTime).toBe(0)
  expect(clockOf({ ...set, ...switchedOn(set) })).toBe(time)
  expect(clockOf(switchedOn(unset))).toBe('09:00')
  // The value of habits that never had a reminder.
  expect(clockOf(switchedOn({ alarmTime: 0, alarmOffset: null }))).toBe('09:00')
})

test('the picker shows a time that today lacks because of a clock change', () => {
  moveTo('America/Chicago')
  vi.useFakeTimers({ now: new Date('2030-03-10T12:00Z') })
  // Clocks jump from 02:00 to 03:00 on this day, so setting 02:30 on it would give 03:30. The
  // default day, January 1, has that time.
  expect(toDateWithTime(alarmAt('02:30')).toTimeString()).toMatch(/^02:30/)
})

test.each([
  { at: '16:10', day: 'today', begins: '17:00' },
  { at: '23:10', day: 'today', begins: '23:59' },
  { at: '16:10', day: 'tomorrow', begins: '09:00' },
  { at: '16:10', day: 'today', set: '20:00', begins: '20:00' },
  { at: '21:10', day: 'today', set: '20:00', begins: '22:00' },
  { at: '21:10', day: 'tomorrow', set: '20:00', begins: '20:00' },
])(
  'switched on at $at, a reminder for $day that was set to $set is at $begins',
  ({ at, day, set, begins }) => {
    moveTo('America/Chicago')
    vi.useFakeTimers({ now: new Date(`2030-01-15T${at}-06:00`) })
    const days = { today: localDay('2030-01-15'), tomorrow: localDay('2030-01-16') }
    const only = days[day as keyof typeof days]
    const alarm = switchedOn(set ? alarmAt(set) : unset, only)
    // At 23:10 the next full hour would be 24, outside the day, so 23:59 is used. At 21:10 a
    // reminder set to 20:00 moves to 22:00 for today, but stays for tomorrow.
    expect(clockOf(alarm)).toBe(begins)
    expect(isMissed(alarm, only)).toBe(false)
  },
)

test('a reminder whose time has passed is missed when its to-do moves to today', () => {
  moveTo('America/Chicago')
  vi.useFakeTimers({ now: new Date('2030-01-15T16:10-06:00') })
  const days = ['2030-01-14', '2030-01-15', '2030-01-16'].map(localDay)
  expect(days.map(day => isMissed(alarmAt('09:00'), day))).toEqual([true, true, false])
  expect(days.map(day => isMissed(alarmAt('18:00'), day))).toEqual([true, false, false])
})
