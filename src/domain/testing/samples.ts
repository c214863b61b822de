import { firstDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import type { StoredValues } from '#/domain/record'
import { Routine } from '#/domain/routine'
import { RoutineRecord } from '#/domain/routine-record'
import { RoutineRecordTemplate } from '#/domain/routine-record-template'

type Changes<Item extends { copyWith(changes: never): Item }> = Parameters<Item['copyWith']>[0]

export const sampleRoutine = (changes: Changes<Routine> = {}): Routine =>
  new Routine({
    id: 'water',
    userUid: 'kim',
    startDate: new Date(2018, 0, 1),
    createdAt: new Date(),
    updatedAt: new Date(),
  }).copyWith(changes)

export const sampleVersion = (changes: Changes<RoutineRecordTemplate> = {}) =>
  RoutineRecordTemplate.getDefault().copyWith({
    id: '1970-01-01',
    userUid: 'kim',
    routineId: 'water',
    title: 'Drink water',
    validAfter: firstDay(),
    ...changes,
  })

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

/** A stored document as the cloud's client hands it out. */
export const snapshot = (id: string, body: StoredValues | undefined) => ({
  id,
  ref: { path: `samples/${id}` },
  data: () => body,
})
