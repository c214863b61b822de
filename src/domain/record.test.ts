/*
 * Checks the rules that record classes get from `recordClass`, using the routine classes and a
 * small class made here. Records go out as document, public copy or cache text and come back
 * through the matching reader, which must restore values, fill defaults or throw. The list readers
 * turn such a throw into an entry in the shared `recentErrors` and carry on with the next record.
 */
import { beforeEach, expect, it } from 'vitest'
import { recentErrors } from '#/platform/diagnostics'
import { dangerouslyStartOfDayUTC } from './dates'
import { ALL_ROUTINE_TIMES, RoutineRecordStatus } from './enums'
import { optionalDay, type RecordKind, recordClass, type StoredValues } from './record'
import { readCachedRecords, readRecords } from './routines/record-lists'
import { Routine } from './routines/routine'
import { RoutineRecord } from './routines/routine-record'
import { RoutineRecordTemplate } from './routines/routine-record-template'
import { RoutineVariant } from './routines/routine-variant'
import { sampleRecord, sampleRoutine, sampleVersion, snapshot } from './testing/samples'
import { describeInTimeZones, localDay } from './testing/time-zones'
import { numericOrNull, text, texts, yesOrNo } from './typed-fields'

// The array is shared by the whole module, so it is emptied in place. Otherwise reports from an
// earlier test would break the exact list of messages below.
beforeEach(() => {
  recentErrors.length = 0
})

describeInTimeZones('A stored record', () => {
  // A function, so that local midnight is computed while a test runs and not while the suite is
  // being set up.
  const leapDay = () => localDay('2024-02-29')

  it('is the same after reading it from the document or the cache', () => {
    const comesBack = <Item extends Routine | RoutineRecordTemplate | RoutineRecord>(
      Kind: RecordKind<Item>,
      record: Item,
    ) => {
      // `data()` leaves out the id, so the snapshot gets it separately. The cache text carries its
      // own.
      expect(Kind.from(snapshot(record.id, record.data()))).toEqual(record)
      expect(Kind.deserialize(record.serialize())).toEqual(record)
    }
    comesBack(Routine, sampleRoutine({ startDate: leapDay(), goalCount: 3 }))
    comesBack(RoutineRecordTemplate, sampleVersion({ recurrenceTimes: null, alarmTime: 30 }))
    comesBack(RoutineRecord, sampleRecord({ date: leapDay(), highlightColor: '#FFEDED' }))
  })

  it('gives documents, server functions and widgets its day as UTC midnight', () => {
    const utcMidnight = new Date('2024-02-29T00:00:00Z')
    const record = sampleRecord({ date: leapDay(), createdAt: new Date('2024-02-29T13:20:00Z') })
    expect(record.id).toBe('2024-02-29')
    expect(record.data().date).toEqual(utcMidnight)
    // The cache keeps local midnight, unlike the document, so the two numbers differ wherever
    // local time is not UTC.
    expect(JSON.parse(record.serialize()).date).toBe(leapDay().getTime())

    const forServer = record.serialize(true)
    expect(JSON.parse(forServer)).toMatchObject({ id: record.id, date: utcMidnight.getTime() })
    const fromWidget = RoutineRecord.deserializeUTC(forServer)
    // The 13:20 of `createdAt` is lost here: `day` and `instant` fields both read widget texts as
    // the start of a local day.
    expect([fromWidget.date, fromWidget.createdAt]).toEqual([leapDay(), leapDay()])
    expect(dangerouslyStartOfDayUTC(fromWidget.date)).toEqual(utcMidnight)
  })
})

it('a copy keeps its id, and an item without an id gets one', () => {
  const record = sampleRecord({ date: localDay('2024-03-05') })
  // `copyWith` passes the existing id along with the changes, so the id stays at 5 March while the
  // date moves to the 6th.
  expect(record.copyWith({ date: localDay('2024-03-06') }).id).toBe('2024-03-05')
  expect(sampleRoutine({ id: '' }).id).toMatch(/^[\da-f]{8}-[\da-f]{4}-4/)
})

it('others cannot read the private fields of a secret day', () => {
  const secret = sampleRecord({
    date: localDay('2024-03-05'),
    isSecret: true,
    reason: 'private',
    longMemo: 'private',
    status: RoutineRecordStatus.success,
    emotions: ['sad'],
    isSuccessOrRestAppliedInAchievement: true,
  })
  const open = secret.publicData()
  const { title, reason, occasion, status, longMemo, shortMemo } = open
  expect([title, reason, occasion, status, longMemo, shortMemo]).toEqual(Array(6).fill(''))
  // Blanking depends on the stored type: texts become empty, and lists, numbers and booleans
  // become null.
  expect(open).toMatchObject({ emotions: null, isSuccessOrRestAppliedInAchievement: null })
  // Whatever was not blanked must equal the real document, so the public copy cannot contain
  // altered values.
  const others = Object.entries(open).filter(([, value]) => value !== '' && value !== null)
  expect(secret.data()).toMatchObject(Object.fromEntries(others))
  const read = RoutineRecord.from(snapshot(secret.id, secret.publicData()))
  expect(read.status).toBe(RoutineRecordStatus.private)
})

it('a new field of a secret item is private until it is listed as public', () => {
  // `title`, `price`, `shops` and `until` are deliberately not listed as public, so they must come
  // out blank.
  class Wish extends recordClass({
    readError: 'no_data',
    publicProperties: ['isSecret', 'icon'],
    fields: {
      isSecret: yesOrNo(),
      icon: text(),
      title: text(),
      price: numericOrNull(),
      shops: texts(),
      until: optionalDay(),
    },
  }) {}
  const until = localDay('2024-03-05')
  const wish = new Wish({ isSecret: true, icon: '🎁', title: 'a', price: 3, shops: ['b'], until })
  const read = Wish.from(snapshot('1', wish.publicData()))
  // The public copy holds null for `shops`, yet it reads back as an empty list: private fields
  // need readers that accept a blank.
  const blank = { title: '', price: null, shops: [], until: null }
  expect(read).toMatchObject({ isSecret: true, icon: '🎁', ...blank })
  expect(wish.copyWith({ isSecret: false }).publicData()).toMatchObject({ title: 'a', price: 3 })
})

it('old and damaged documents are read with defaults', () => {
  // Removing a field is not the same as storing null: below, a null `highlightColor` stays null,
  // while a missing one gets a default color.
  const without = (body: StoredValues, ...names: string[]) =>
    Object.fromEntries(Object.entries(body).filter(([name]) => !names.includes(name)))
  const readVersion = (body: StoredValues) =>
    RoutineRecordTemplate.from(snapshot('1970-01-01', body))
  const version = sampleVersion({ isSecret: true }).data()

  expect(readVersion({ ...version, alarmTime: 12.5 }).alarmTime).toBeNull()
  expect(readVersion(without(version, 'time')).time).toEqual(ALL_ROUTINE_TIMES)
  expect(readVersion(version).highlightColor).toBeNull()
  expect(readVersion(without(version, 'highlightColor')).highlightColor).toBe('#F3FDF1')
  const cache = without(JSON.parse(sampleVersion().serialize()), 'reason', 'time', 'isSoundAlarm')
  expect(RoutineRecordTemplate.deserialize(JSON.stringify(cache))).toMatchObject({
    ...{ reason: '', time: ALL_ROUTINE_TIMES, isSoundAlarm: false },
  })

  const readRoutine = (variant: string) =>
    Routine.from(snapshot('water', { ...sampleRoutine().data(), variant })).variant
  expect(readRoutine('track')).toBe(RoutineVariant.Emotion)
  expect(readRoutine('unheard of')).toBe(RoutineVariant.Basic)
})

it('a damaged record is reported and left out, and reports do not quote its text', () => {
  const sound = sampleRoutine()
  // The order matters, because the messages are compared in sequence: no body, no creation date,
  // then an id that exists on `Object.prototype`. Only `water` is readable.
  const snapshots = [
    snapshot('missing', undefined),
    snapshot('water', sound.data()),
    snapshot('undated', { ...sound.data(), createdAt: null }),
    snapshot('constructor', sound.data()),
  ]
  expect(readRecords(Routine, snapshots, 'routines')).toEqual([sound])
  expect(recentErrors.map(({ error }) => error.message)).toEqual([
    'no_data: document dose not exist for Routine',
    'invalid_data: a required date is missing',
    'invalid_data: an id that every table has',
  ])

  const undated = JSON.stringify({ ...JSON.parse(sound.serialize()), createdAt: null })
  expect(readCachedRecords(Routine, ['my diary', undated, sound.serialize()])).toEqual([sound])
  // The three earlier reports are still in the array, so this looks for one message among them.
  // `my diary` has 8 characters, and the report gives just that length.
  expect(recentErrors.map(({ error }) => error.message)).toContain(
    'unreadable JSON of 8 characters',
  )
  // Errors from `JSON.parse` can quote their input, which would put a user's private text into the
  // reports.
  expect(recentErrors.some(({ error }) => error.message.includes('diary'))).toBe(false)
})
