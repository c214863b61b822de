import equal from 'fast-deep-equal'
import { useAppSelector } from '#/store/hooks'
import type { RootState } from '#/store/reducers'

/** Reads the store; equal contents in a new object do not redraw the caller. */
export const useDeepCompareSelector = <Selected>(
  selector: (state: RootState) => Selected,
): Selected => useAppSelector(selector, equal)
