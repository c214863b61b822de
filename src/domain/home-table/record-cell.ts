import { formatClockTime } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { isTimeStampRoutine, type RoutineVariant } from '#/domain/routines/routine-variant'
import { GROUP_END, GROUP_START } from './home-table'
import { type HomeTableItemInfo, HomeTableItemVariant } from './home-table-item'

type Row = HomeTableItemInfo | null | undefined

/** Drawn as a play button instead of an emoji. */
export const TIMER_PLAY_ICON_STRING = ':timer_play:'

const disabledStatuses = [
  RoutineRecordStatus.disabled,
  RoutineRecordStatus.vacation,
  RoutineRecordStatus.inactive,
]

export const isDisabledStatus = (status: RoutineRecordStatus): boolean =>
  disabledStatuses.includes(status)

const isGroupOwner = (row: Row): boolean => row?.variant === HomeTableItemVariant.GroupOwner

/** No member of the group can be done that day, for example during a rest. */
export const isIdleGroup = (row: HomeTableItemInfo): boolean =>
  isGroupOwner(row) && row.groupedRoutineCount === 0

export function getRecordCellIcon(row: Row): string {
  if (!row || isIdleGroup(row)) return ''
  if (isGroupOwner(row) && row.isTimerEnabled && !row.isTimerComplete) return TIMER_PLAY_ICON_STRING
  return isDisabledStatus(row.status) ? '' : row.icon
}

export function getRecordCellShortMemo(row: Row): string {
  if (!row || isIdleGroup(row)) return ''
  if (isGroupOwner(row)) return `${row.groupedRoutinePerformCount}/${row.groupedRoutineCount}`
  return isDisabledStatus(row.status) ? '' : row.shortMemo
}

export const getRecordCellLongMemo = (row: Row): string =>
  row && !isDisabledStatus(row.status) ? row.longMemo : ''

/** Recording a time-stamp routine puts the current time into its memo. */
export function getTimeStampRoutineShortMemo(
  variant: RoutineVariant | null,
  shortMemo: string,
): string {
  if (!isTimeStampRoutine(variant)) return shortMemo
  const now = new Date()
  return formatClockTime(now.getHours(), now.getMinutes())
}

/** Whether this id belongs to a group without members: its own row or one of its markers. */
export function isOfEmptyGroup(
  id: string,
  index: number,
  ids: readonly string[],
  rowsById: Readonly<Record<string, HomeTableItemInfo>>,
): boolean {
  if (id === GROUP_START) return ids[index + 2] === GROUP_END
  if (id === GROUP_END) return ids[index - 2] === GROUP_START
  return isGroupOwner(rowsById[id]) && ids[index + 1] === GROUP_END
}
