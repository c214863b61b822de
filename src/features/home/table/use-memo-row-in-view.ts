import { type RefObject, useEffect, useEffectEvent } from 'react'
import { onNextFrame } from '#/platform/schedule'
import { useAppSelector } from '#/store/hooks'
import type { EntryListHandle } from './entry-list-props'

/** The part of the list above the keyboard and the memo bar. */
const FREE_SHARE = 0.45

/**
 * While a memo is being written, scrolls so that the memo bar does not cover its row. Scrolls back
 * afterwards. Returns whether a memo is being written, because the list then needs extra room at
 * the end.
 */
export function useMemoRowInView(
  list: RefObject<EntryListHandle | null>,
  entries: readonly string[],
): boolean {
  const rowId = useAppSelector(({ home: { homeMemo } }) =>
    homeMemo?.autoFocus ? homeMemo.info.id : undefined,
  )
  const showRow = useEffectEvent(() => {
    const index = entries.indexOf(rowId ?? '')
    if (index >= 0) list.current?.bringUp(index, FREE_SHARE)
  })
  useEffect(() => {
    if (rowId) onNextFrame(showRow)
    else list.current?.bringBack()
  }, [rowId, list])
  return rowId !== undefined
}
