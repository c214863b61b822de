/**
 * A diary's answers are one field, so a write replaces all of them. Edits therefore wait on the
 * phone, over restarts, until the cloud has told what they are to be merged into.
 */
import { DailyRetrospect } from '#/domain/diary/daily-retrospect'
import type { DiaryEdit } from '#/domain/diary/diary-merge'
import { chunkArray } from '#/domain/lists'
import { kvStorage } from '#/platform/storage'
import { DIARY_EDITS_STORAGE_KEY } from './cache-keys'
import { deserializeList, serializeList } from './cache-text'

/** Oldest first. Lists of one's own diaries show them with `applyDiaryEdits`. */
export function readWaitingDiaryEdits(): DiaryEdit[] {
  const text = kvStorage.getString(DIARY_EDITS_STORAGE_KEY) ?? '[]'
  return chunkArray(deserializeList(DailyRetrospect, text), 2).flatMap(([before, after]) =>
    before && after ? [{ before, after }] : [],
  )
}

export function keepWaitingDiaryEdits(edits: readonly DiaryEdit[]): void {
  const diaries = edits.flatMap(({ before, after }) => [before, after])
  kvStorage.set(DIARY_EDITS_STORAGE_KEY, serializeList(diaries))
}

const listenersByDay = new Map<number, ((isStored: boolean) => void)[]>()

/** Whether the cloud takes the day's next write. Offline that is not told until it is back. */
export const whenDiaryWritten = (day: Date): Promise<boolean> =>
  new Promise(resolve => listenersByDay.set(+day, [...(listenersByDay.get(+day) ?? []), resolve]))

export function tellDiaryWritten(day: Date, isStored: boolean): void {
  for (const listener of listenersByDay.get(+day) ?? []) listener(isStored)
  listenersByDay.delete(+day)
}
