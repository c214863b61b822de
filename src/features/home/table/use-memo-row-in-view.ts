import { type RefObject, useEffect, useEffectEvent } from 'react'
import { onNextFrame } from '#/platform/schedule'
import { useAppSelector } from '#/store/hooks'
import type { EntryListHandle } from './entry-list-props'

/** The keyboard and the memo bar leave the upper part of the list free. */
const FREE_SHARE = 0.45

/**
 * Brings the row on which a memo is written out from under the memo bar, until that closes. Returns
 * whether one is written: the list then needs room to scroll its last rows up.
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
