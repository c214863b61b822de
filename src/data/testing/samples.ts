import { DailyRetrospect } from '#/domain/diary/daily-retrospect'
import { RoutineRecordStatus } from '#/domain/enums'
import { Todo, TodoStatus, TodoTime } from '#/domain/home-table/todo'
import { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { sampleRecord, sampleRoutine, sampleVersion } from '#/domain/testing/samples'
import { localDay } from '#/domain/testing/time-zones'
import { uuid } from '#/platform/uuid'

/**
 * A function, so that each sample gets the time at which it is made.
 */
const times = () => ({ createdAt: new Date(), updatedAt: new Date() })

/**
 * `changes` come last and so win over the new id and the given uid.
 */
export const routineOf = (userUid: string, changes: Parameters<typeof sampleRoutine>[0] = {}) =>
  sampleRoutine({ id: uuid(), userUid, ...changes })

export const versionOf = (userUid: string, routineId: string, validAfter: string, title: string) =>
  sampleVersion({ userUid, routineId, validAfter: localDay(validAfter), title })

export const recordOf = (
  userUid: string,
  routineId: string,
  date: string,
  changes: Omit<Parameters<typeof sampleRecord>[0], 'date'> = {},
) =>
  sampleRecord({
    userUid,
    routineId,
    date: localDay(date),
    status: RoutineRecordStatus.success,
    ...changes,
  })

export const groupOf = (userUid: string, startDate: string) =>
  new RoutineGroupOwner({ ...times(), userUid, startDate: localDay(startDate) })

/**
 * Valid from 1970 on, so the version applies on any later day that a test asks for.
 */
export const groupVersionOf = (userUid: string, routineGroupOwnerId: string, title: string) =>
  new RoutineGroupOwnerTemplate({
    ...times(),
    userUid,
    routineGroupOwnerId,
    title,
    occasion: title,
    icon: '🌅',
    validAfter: localDay('1970-01-01'),
    isSecret: false,
    isTimerEnabled: true,
    isAlarmEnabled: false,
    isSoundAlarm: false,
    timerInfo: { run: 60 },
  })

/**
 * Puts the title into each of the free texts, so that a search for one word finds it whichever
 * field is read.
 */
export const todoOf = (userUid: string, date: string, title: string) =>
  new Todo({
    ...times(),
    userUid,
    date: localDay(date),
    title,
    reason: title,
    occasion: title,
    longMemo: title,
    shortMemo: title,
    retrospect: title,
    icon: '🛒',
    isSecret: false,
    isAlarmEnabled: false,
    isSoundAlarm: false,
    category: [],
    time: [TodoTime.Day],
    status: TodoStatus.success,
  })

/**
 * Here `secret` belongs to the single item, not to the diary as a whole.
 */
export const diaryOf = (userUid: string, date: string, contents: string, secret: boolean) =>
  new DailyRetrospect({
    ...times(),
    userUid,
    date: localDay(date),
    icon: '😐',
    items: [
      { label: 'Best', contents, secret, enabled: true, isAppliedInSecretRetrospectCount: false },
    ],
  })
