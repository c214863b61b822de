import { formatDateId } from '#/domain/dates'
import { safeParseJSON } from '#/domain/json'
import { kvStorage } from '#/platform/storage'
import { MEMO_DRAFT_STORAGE_KEY } from '#/store/cache-keys'
import type { HomeMemoState } from '#/store/slices/home'

const nameMemo = ({ info, type }: HomeMemoState) => `${type} ${info.id} ${formatDateId(info.date)}`

/** What was being written when the app was closed; it waits for its memo to be opened again. */
export const memoDraft = {
  read(memo: HomeMemoState): string | undefined {
    const draft = safeParseJSON<{ memo: string; text: string }>(
      kvStorage.getString(MEMO_DRAFT_STORAGE_KEY),
    )
    return draft?.memo === nameMemo(memo) ? draft.text : undefined
  },
  keep: (memo: HomeMemoState, text: string): void =>
    kvStorage.set(MEMO_DRAFT_STORAGE_KEY, JSON.stringify({ memo: nameMemo(memo), text })),
  drop: (): void => kvStorage.delete(MEMO_DRAFT_STORAGE_KEY),
}
