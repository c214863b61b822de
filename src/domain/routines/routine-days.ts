import { daysBetween, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { isRestDay } from '#/domain/lights/daily-light'
import { groupBy } from '#/domain/lists'
import type { UserProfile } from '#/domain/people/user-profile'
import { reportError } from '#/platform/diagnostics'
import { isWithinRecurrenceDay } from './recurrence'
import type { Routine } from './routine'
import { NOTHING_RECORDED, RoutineRecord } from './routine-record'
import type { RoutineRecordTemplate } from './routine-record-template'
import { getLatestTemplate, orderTemplates } from './routine-template-versioning'

/** The owner of the routines, who can be another person than the current user. */
type Owner = Pick<UserProfile, 'userUid' | 'startedAt' | 'restStartDate' | 'restFinishDate'>

interface Days {
  start: Date
  end: Date
  user: Owner
}

const { disabled, success, rest, vacation, inactive, empty, skip } = RoutineRecordStatus

export const unrecordedDay = (routine: Routine, template: RoutineRecordTemplate, date: Date) =>
  new RoutineRecord({
    ...template,
    id: null,
    userUid: routine.userUid,
    routineId: routine.id,
    templateId: template.id,
    date,
    ...NOTHING_RECORDED,
    createdAt: new Date(0),
    updatedAt: new Date(0),
  })

/** Whether the person has recorded anything on this day. */
export const hasResult = ({ status, shortMemo, longMemo }: RoutineRecord): boolean =>
  [success, rest, skip].includes(status) || shortMemo !== '' || longMemo !== ''

/**
 * Returns a record for each day, whether it is stored or not. Recorded results survive changes of
 * the schedule. Only the routine's end, days before the person's start and days of rest override
 * them.
 *
 * The home table prefers a tapped row to an older record, so `updatedAt` is set to now only where
 * this function overrides the stored record.
 */
export function calculateRoutineRecords({
  start,
  end,
  routine,
  records,
  templates,
  user,
}: Days & {
  routine: Routine
  records: readonly RoutineRecord[]
  templates: readonly RoutineRecordTemplate[]
}): RoutineRecord[] {
  const now = new Date()
  const { startDate, finishDate, vacationStartDate } = routine
  const orderedTemplates = orderTemplates(templates)
  const storedByDay = new Map(records.map(record => [record.date.getTime(), record]))
  const userStart = user.startedAt && startOfDay(user.startedAt)
  const isOwner = user.userUid === routine.userUid

  return daysBetween(start, end).map(day => {
    const template = getLatestTemplate({ orderedTemplates, targetDate: day })
    if (!template) throw new Error(`필요한 템플릿이 없습니다: routine id ${routine.id}`)
    const stored = storedByDay.get(day.getTime())
    const unrecorded = () => unrecordedDay(routine, template, day)
    const overrule = (record: RoutineRecord, status: RoutineRecordStatus) =>
      record.copyWith({ status, updatedAt: now })

    const isOver = finishDate != null && day >= finishDate
    if (isOver || (userStart && day < userStart)) return overrule(unrecorded(), disabled)

    const isInUse =
      startDate != null && day >= startDate && !(vacationStartDate && day >= vacationStartDate)
    const isDue = isInUse && isWithinRecurrenceDay({ date: day, targetTemplate: template })
    const isRested = stored ? ![vacation, disabled].includes(stored.status) : isDue
    if (isInUse && isRested && isOwner && isRestDay(user, day))
      return overrule(stored ?? unrecorded(), inactive)

    if (!stored) return isDue ? unrecorded() : unrecorded().copyWith({ status: disabled })
    if (isDue && stored.status === disabled) return overrule(stored, empty)
    if (stored.status === vacation) return overrule(stored, disabled)
    return isDue || hasResult(stored) ? stored : overrule(stored, disabled)
  })
}

/**
 * Returns the records of all routines that have started and have a version, by routine id. Routines
 * that fail are reported and left out.
 */
export function calculateRecordsOfRoutines({
  routines,
  records,
  templatesById,
  ...days
}: Days & {
  routines: readonly Routine[]
  records: readonly RoutineRecord[]
  templatesById: Readonly<Record<string, readonly RoutineRecordTemplate[]>>
}): Record<string, RoutineRecord[]> {
  const recordsById = groupBy(records, record => record.routineId)
  const result: Record<string, RoutineRecord[]> = {}
  for (const routine of routines) {
    const templates = templatesById[routine.id] ?? []
    if (!routine.startDate || routine.startDate > days.end || templates.length === 0) continue
    try {
      result[routine.id] = calculateRoutineRecords({
        ...days,
        routine,
        templates,
        records: recordsById.get(routine.id) ?? [],
      })
    } catch (error) {
      reportError(error, `routine left out of the week: ${routine.id}`)
    }
  }
  return result
}

export const getRoutineRecord = ({
  allRecords,
  selectedDate,
}: {
  allRecords: readonly RoutineRecord[] | undefined
  selectedDate: Date
}): RoutineRecord | undefined => {
  const day = startOfDay(selectedDate).getTime()
  return allRecords?.find(record => record.date.getTime() === day)
}
