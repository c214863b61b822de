import { formatDateId } from '#/domain/dates'
import { safeParseJSON } from '#/domain/json'
import { kvStorage } from '#/platform/storage'
import { MEMO_DRAFT_STORAGE_KEY } from '#/store/cache-keys'
import type { HomeMemoState } from '#/store/slices/home'

const nameMemo = ({ info, type }: HomeMemoState) => `${type} ${info.id} ${formatDateId(info.date)}`

interface Draft {
  /** The text when the form opened. Another device may have changed the memo since. */
  before: string
  text: string
}

/** Keeps unsaved text if the app closes, and restores it when the same memo is opened again. */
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
