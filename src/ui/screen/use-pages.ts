import { useRef, useState } from 'react'
import { withTimeout } from '#/domain/wait'
import { reportOnce } from '#/platform/diagnostics'
import { LOAD_TIMEOUT, type Load, useLoad } from './use-load'

interface ItemPage<Item, Cursor> {
  items: readonly Item[]
  /** Where the next page begins. The list ends if it is missing or has not changed. */
  cursor?: Cursor | null
}

export interface Pages<Item> extends Load<Item[]> {
  /** State of the page after those in `value`. */
  next: 'available' | 'loading' | 'failed' | 'none'
  /** Does nothing if no next page exists or it is already loading. After a failure, it retries. */
  loadNext(): void
}

/** All pages so far. A refresh replaces the first page and drops the others. */
interface Progress<Item, Cursor> extends ItemPage<Item, Cursor> {
  first: ItemPage<Item, Cursor>
  status?: 'loading' | 'failed'
}

/** `useLoad` for a list with pages. `PagedList` renders it. */
export function usePages<Item, Cursor>(
  key: string,
  loadPage: (cursor: Cursor | undefined) => Promise<ItemPage<Item, Cursor>>,
): Pages<Item> {
  const { value: first, ...load } = useLoad(key, async () => ({ ...(await loadPage(undefined)) }))
  const [latest, setProgress] = useState<Progress<Item, Cursor>>()
  const progress =
    latest?.first === first ? latest : first && { ...first, first, status: undefined }
  // The end of the list can be reported twice before the first report has been rendered.
  const loadingAfter = useRef<unknown>(undefined)

  async function loadNext(): Promise<void> {
    if (!progress || progress.cursor == null || loadingAfter.current === progress.first) return
    const asked = progress.cursor
    loadingAfter.current = progress.first
    setProgress({ ...progress, status: 'loading' })
    const outcome = await withTimeout(LOAD_TIMEOUT, (async () => loadPage(asked))()).then(
      ({ items, cursor }): Progress<Item, Cursor> => ({
        first: progress.first,
        items: [...progress.items, ...items],
        cursor: cursor === asked ? undefined : cursor,
      }),
      (error): Progress<Item, Cursor> => {
        reportOnce(error, 'usePages')
        return { ...progress, status: 'failed' }
      },
    )
    if (loadingAfter.current !== progress.first) return
    loadingAfter.current = undefined
    setProgress(outcome)
  }

  return {
    ...load,
    value: progress && [...progress.items],
    next: progress?.status ?? (progress?.cursor == null ? 'none' : 'available'),
    loadNext: () => void loadNext(),
  }
}
