import equal from 'fast-deep-equal'
import { useState } from 'react'
import { useAppSelector } from '#/store/hooks'
import type { RootState } from '#/store/reducers'

/** Reads the store; equal contents in a new object do not redraw the caller. */
export const useDeepCompareSelector = <Selected>(
  selector: (state: RootState) => Selected,
): Selected => useAppSelector(selector, equal)

type Update<Value> = Value | ((previous: Value) => Value)

/** Local state that keeps its value, and so its identity, when the new one has equal contents. */
export function useDeepCompareState<Value>(
  initial: Value,
): [Value, (update: Update<Value>) => void] {
  const [value, setValue] = useState(initial)
  const [setIfDifferent] = useState(
    () => (update: Update<Value>) =>
      setValue(previous => {
        const next =
          typeof update === 'function' ? (update as (value: Value) => Value)(previous) : update
        return equal(previous, next) ? previous : next
      }),
  )
  return [value, setIfDifferent]
}
