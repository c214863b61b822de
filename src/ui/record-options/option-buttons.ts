import { HomeTableItemStatus } from '#/domain/home-table/home-table-item'

export type RecordOption = 'longMemo' | 'shortMemo' | 'skip' | 'rest' | 'success' | 'delay'

const { empty, skip, success, rest } = HomeTableItemStatus

/** Nothing can be rested or put off on a day that takes no record. */
const isRestable = (status: string) => [empty, skip, success].some(one => one === status)

const changes = (status: string, isRecurrenceTimesRoutine: boolean): RecordOption[] => [
  // Only a routine that recurs some times a week can let a day pass.
  ...(isRecurrenceTimesRoutine && status !== skip ? (['skip'] as const) : []),
  ...(isRestable(status) ? (['rest'] as const) : []),
]

export interface OptionGroups {
  memos: RecordOption[]
  /** Stand behind a divider. */
  changes: RecordOption[]
}

export const basicOptions = (status: string, isTimesRoutine: boolean): OptionGroups => ({
  memos: ['longMemo', 'shortMemo'],
  changes: changes(status, isTimesRoutine),
})

/** A track routine's short memo is its recorded value, which has a form of its own. */
export const trackOptions = (status: string, isTimesRoutine: boolean): OptionGroups => ({
  memos: status === rest ? ['longMemo', 'shortMemo'] : ['longMemo'],
  changes: [
    ...changes(status, isTimesRoutine),
    ...(status === success ? ['success' as const] : []),
  ],
})

export const todoOptions = (status: string): OptionGroups => ({
  memos: ['longMemo', 'shortMemo'],
  changes: status === empty ? ['delay'] : [],
})
