import type { FlashListRef } from '@shopify/flash-list'
import { type RefObject, useEffect, useEffectEvent } from 'react'
import { onNextFrame } from '#/platform/schedule'
import { useAppSelector } from '#/store/hooks'

/** The keyboard and the memo bar leave the upper part of the list free. */
const FREE_SHARE = 0.45

/**
 * Brings the row on which a memo is written out from under the memo bar. Returns whether one is
 * written: the list then needs room to scroll its last rows up.
 */
export function useMemoRowInView(
  list: RefObject<FlashListRef<string> | null>,
  entries: readonly string[],
): boolean {
  const rowId = useAppSelector(({ home: { homeMemo } }) =>
    homeMemo?.autoFocus ? homeMemo.info.id : undefined,
  )
  const showRow = useEffectEvent(() => {
    const index = entries.indexOf(rowId ?? '')
    const row = list.current?.getLayout(index)
    if (!list.current || !row) return
    const top = list.current.getFirstItemOffset() + row.y
    const offset = list.current.getAbsoluteLastScrollOffset()
    const bottomOfView = offset + list.current.getWindowSize().height * FREE_SHARE
    const hidden = top + row.height - bottomOfView
    if (hidden > 0) list.current.scrollToOffset({ offset: offset + hidden, animated: true })
  })
  useEffect(() => {
    if (rowId) onNextFrame(showRow)
  }, [rowId])
  return rowId !== undefined
}
