import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'

/** How somebody felt on a day. Records store `score` as `shortMemo` and `memo` as `longMemo`. */
export interface Condition {
  /** 1 to 7, or 0 if none is chosen. */
  score: number
  /** Names in the language in which they were chosen. */
  emotions: string[]
  memo: string
}

export const CONDITION_SCORES = [1, 2, 3, 4, 5, 6, 7]

export const readCondition = ({
  shortMemo,
  emotions,
  longMemo,
}: Pick<HomeTableItemInfo, 'shortMemo' | 'emotions' | 'longMemo'>): Condition => ({
  score: Number(shortMemo) || 0,
  emotions,
  memo: longMemo,
})

/** Whether there is input that the record does not have yet. */
export const hasNewContent = (now: Condition, recorded: Condition): boolean =>
  (now.score !== 0 && now.score !== recorded.score) ||
  now.emotions.some(emotion => !recorded.emotions.includes(emotion)) ||
  (now.memo !== '' && now.memo !== recorded.memo)
