import { RoutineRecordStatus } from '#/domain/enums'
import {
  isNumericTrackRoutine,
  isTimeStampRoutine,
  isTrackRoutine,
  RoutineVariant,
} from '#/domain/routines/routine-variant'
import type { HomeTableItemInfo } from './home-table-item'

type Row = Pick<HomeTableItemInfo, 'routineVariant' | 'status' | 'shortMemo'>

/** How a routine is marked as done: immediately, or after entering an amount, a time or a mood. */
export function getWayToSuccess({ routineVariant, shortMemo }: Row) {
  if (routineVariant === RoutineVariant.Emotion) return 'conditionCheck'
  const hasTime = isTimeStampRoutine(routineVariant) && shortMemo !== ''
  return isNumericTrackRoutine(routineVariant) || hasTime ? 'shortMemo' : 'atOnce'
}

/** Undoing the record would also delete a value that the person has measured. */
export const holdsMeasuredValue = ({ routineVariant, status, shortMemo }: Row): boolean =>
  isTimeStampRoutine(routineVariant) ||
  (isTrackRoutine(routineVariant) && (status !== RoutineRecordStatus.rest || shortMemo !== ''))
