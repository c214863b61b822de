/*
 * Builds complete domain objects for tests from defaults, so that a test states just the values it
 * depends on. The samples fit together through shared ids: the version and its record belong to
 * the user 'kim', and the record's templateId equals the version's default id. Changes are applied
 * after the defaults and therefore win.
 */
import { firstDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { Todo, TodoStatus, TodoTime } from '#/domain/home-table/todo'
import { TrafficLight, TrafficLightColor } from '#/domain/lights/traffic-light'
import type { StoredValues } from '#/domain/record'
import { Routine } from '#/domain/routines/routine'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'

/**
 * Derives the accepted changes from the class's own copyWith, so the samples follow its signature.
 * The `never` parameter lets classes with differently typed changes meet the constraint.
 */
type Changes<Item extends { copyWith(changes: never): Item }> = Parameters<Item['copyWith']>[0]

export const sampleRoutine = (changes: Changes<Routine> = {}): Routine =>
  new Routine({
    id: 'water',
    userUid: 'kim',
    startDate: new Date(2018, 0, 1),
    createdAt: new Date(),
    updatedAt: new Date(),
  }).copyWith(changes)

/**
 * Valid from firstDay() by default, so a test that needs a later version has to pass its own
 * validAfter, and usually its own id.
 */
export const sampleVersion = (changes: Changes<RoutineRecordTemplate> = {}) =>
  RoutineRecordTemplate.getDefault().copyWith({
    id: '1970-01-01',
    userUid: 'kim',
    routineId: 'water',
    title: 'Drink water',
    validAfter: firstDay(),
    ...changes,
  })

/**
 * Spreading the version also brings in its id, '1970-01-01'. Setting id once more at the end
 * prevents the record from inheriting it: the record gets the id from the changes, or undefined.
 */
export const sampleRecord = (changes: Changes<RoutineRecord> & { date: Date }): RoutineRecord =>
  new RoutineRecord({
    ...sampleVersion(),
    templateId: '1970-01-01',
    longMemo: '',
    shortMemo: '',
    status: RoutineRecordStatus.empty,
    ...changes,
    id: changes.id,
  })

/** A stored document, as the cloud client returns it. */
export const snapshot = (id: string, body: StoredValues | undefined) => ({
  id,
  ref: { path: `samples/${id}` },
  // Hands out the same object on repeated calls, so a test that modifies the result also changes
  // what later reads see.
  data: () => body,
})

/**
 * The type demands a date because the defaults contain none. The timestamps are taken at the call,
 * so pass fixed ones when comparing two samples.
 */
export const sampleTodo = (changes: Changes<Todo> & { date: Date }): Todo =>
  new Todo({
    userUid: 'kim',
    title: 'Buy milk',
    reason: '',
    occasion: '',
    longMemo: '',
    shortMemo: '',
    retrospect: '',
    icon: '🥛',
    isSecret: false,
    isAlarmEnabled: false,
    isSoundAlarm: false,
    category: [],
    time: [TodoTime.Day],
    status: TodoStatus.empty,
    createdAt: new Date(),
    updatedAt: new Date(),
    ...changes,
  })

export const sampleLight = (changes: Changes<TrafficLight> & { date: Date }): TrafficLight =>
  new TrafficLight({
    userUid: 'kim',
    light: TrafficLightColor.empty,
    ratio: 0,
    greenLightSuccessRatio: 0.6,
    restRecordCount: 0,
    successRecordCount: 0,
    totalRecordCount: 0,
    isYellowLightToastShown: false,
    isGreenLightToastShown: false,
    isMorningRoutineCompleted: false,
    isDayRoutineCompleted: false,
    isNightRoutineCompleted: false,
    isGreenLightStreakApplied: false,
    createdAt: new Date(),
    updatedAt: new Date(),
    ...changes,
  })
