import { RoutineRecordStatus } from '#/domain/enums'
import {
  isNumericTrackRoutine,
  isTimeStampRoutine,
  isTrackRoutine,
  RoutineVariant,
} from '#/domain/routines/routine-variant'
import type { HomeTableItemInfo } from './home-table-item'

type Row = Pick<HomeTableItemInfo, 'routineVariant' | 'status' | 'shortMemo'>

/** How a routine is recorded as done: at once, or by first saying how much, when or how it was. */
export function getWayToSuccess({ routineVariant, shortMemo }: Row) {
  if (routineVariant === RoutineVariant.Emotion) return 'conditionCheck'
  const hasTime = isTimeStampRoutine(routineVariant) && shortMemo !== ''
  return isNumericTrackRoutine(routineVariant) || hasTime ? 'shortMemo' : 'atOnce'
}

/** Taking the record back would also delete what the person has measured. */
export const holdsMeasuredValue = ({ routineVariant, status, shortMemo }: Row): boolean =>
  isTimeStampRoutine(routineVariant) ||
  (isTrackRoutine(routineVariant) && (status !== RoutineRecordStatus.rest || shortMemo !== ''))
