import { afterAll, describe, expect, it } from 'vitest'
import { sampleVersion } from '#/domain/testing/samples'
import { describeInTimeZones, localDay, moveTo } from '#/domain/testing/time-zones'
import {
  formatAlarmTime,
  noteTimeZone,
  parseAlarmTime,
  syncAlarmTimezoneOffset,
} from './alarm-time'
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

describe('An alarm', () => {
  const home = process.env.TZ
  afterAll(() => moveTo(home))

  it('keeps its local time when the phone flies, and is stored once', () => {
    moveTo('Asia/Seoul')
    const saved = new Date()
    const history = noteTimeZone([], saved)
    const alarmTime = parseAlarmTime('08:00')
    expect(alarmTime).toBe(1380)
    const alarm = sampleVersion({ isAlarmEnabled: true, alarmTime, updatedAt: saved })
    expect(syncAlarmTimezoneOffset(alarm, saved, history)).toEqual({
      template: alarm,
      updated: false,
    })

    moveTo('America/Sao_Paulo')
    const landed = new Date(saved.getTime() + 86_400_000)
    const moved = noteTimeZone(history, landed)
    const { template, updated } = syncAlarmTimezoneOffset(alarm, landed, moved)
    expect(updated).toBe(true)
    expect(formatAlarmTime(template.alarmTime!)).toBe('08:00')
    expect(syncAlarmTimezoneOffset(template, landed, moved).updated).toBe(false)
    expect(noteTimeZone(moved, landed)).toBe(moved)

    const evening = new Date(landed.getTime() + 3_600_000)
    const secondPhone = noteTimeZone(history, evening)
    expect(syncAlarmTimezoneOffset(template, evening, secondPhone).updated).toBe(false)
  })

  it('keeps its local time when daylight saving begins', () => {
    moveTo('America/New_York')
    const winter = new Date(2024, 0, 10)
    const alarm = sampleVersion({ isAlarmEnabled: true, alarmTime: 780, updatedAt: winter })
    const { template } = syncAlarmTimezoneOffset(
      alarm,
      new Date(2024, 6, 10),
      noteTimeZone([], winter),
    )
    expect(template.alarmTime).toBe(720)
  })
})
