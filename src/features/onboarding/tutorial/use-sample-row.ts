/*
 * Builds a complete table item from the few template fields in the store, so that the practice row
 * can use the same code as real rows.
 */
import {
  HomeTableItemInfo,
  HomeTableItemStatus,
  HomeTableItemVariant,
} from '#/domain/home-table/home-table-item'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { useAppSelector } from '#/store/hooks'

/** The practice routine as an empty row of the selected day. It is never stored. */
export function useSampleRow(): HomeTableItemInfo {
  const template = useAppSelector(({ onboarding }) => onboarding.tutorialRoutineRecordTemplate)
  const date = useAppSelector(({ home }) => home.selectedDate)
  // The template is spread first, so the fields below win over any of the same name. All dates are
  // the selected day, and with no finish or vacation date the routine counts as running.
  return new HomeTableItemInfo({
    ...template,
    id: template.routineId,
    variant: HomeTableItemVariant.Routine,
    routineVariant: RoutineVariant.Basic,
    date,
    createdAt: date,
    updatedAt: date,
    startDate: date,
    finishDate: null,
    vacationStartDate: null,
    status: HomeTableItemStatus.empty,
    longMemo: '',
    shortMemo: '',
    emotions: [],
    successCount: null,
  })
}
