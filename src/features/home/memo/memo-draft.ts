import { formatDateId } from '#/domain/dates'
import { safeParseJSON } from '#/domain/json'
import { kvStorage } from '#/platform/storage'
import { MEMO_DRAFT_STORAGE_KEY } from '#/store/cache-keys'
import type { HomeMemoState } from '#/store/slices/home'

const nameMemo = ({ info, type }: HomeMemoState) => `${type} ${info.id} ${formatDateId(info.date)}`

interface Draft {
  /** The text that the form opened with: by now another phone may have written there too. */
  before: string
  text: string
}

/** What was being written when the app was closed; it waits for its memo to be opened again. */
export const memoDraft = {
  read(memo: HomeMemoState): Draft | undefined {
    const kept = safeParseJSON<Partial<Draft> & { memo: string }>(
      kvStorage.getString(MEMO_DRAFT_STORAGE_KEY),
    )
    if (kept?.memo !== nameMemo(memo) || kept.text === undefined) return
    return { before: kept.before ?? memo.info[memo.type], text: kept.text }
  },
  keep: (memo: HomeMemoState, draft: Draft): void =>
    kvStorage.set(MEMO_DRAFT_STORAGE_KEY, JSON.stringify({ memo: nameMemo(memo), ...draft })),
  drop: (): void => kvStorage.delete(MEMO_DRAFT_STORAGE_KEY),
}
