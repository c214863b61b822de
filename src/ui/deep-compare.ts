import equal from 'fast-deep-equal'
import { useAppSelector } from '#/store/hooks'
import type { RootState } from '#/store/reducers'

/** Reads the store. A new object with equal contents does not rerender the caller. */
export const useDeepCompareSelector = <Selected>(
  selector: (state: RootState) => Selected,
): Selected => useAppSelector(selector, equal)
