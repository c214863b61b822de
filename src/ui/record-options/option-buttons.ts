import { HomeTableItemStatus } from '#/domain/home-table/home-table-item'

export type RecordOption = 'longMemo' | 'shortMemo' | 'skip' | 'rest' | 'success' | 'delay'

const { empty, skip, success, rest } = HomeTableItemStatus

const isRestable = (status: string) => [empty, skip, success].some(one => one === status)

const changes = (status: string, isRecurrenceTimesRoutine: boolean): RecordOption[] => [
  // Only a routine with a number of times per week can skip a day.
  ...(isRecurrenceTimesRoutine && status !== skip ? (['skip'] as const) : []),
  ...(isRestable(status) ? (['rest'] as const) : []),
]

export interface OptionGroups {
  memos: RecordOption[]
  /** Shown after a divider. */
  changes: RecordOption[]
}

export const basicOptions = (status: string, isTimesRoutine: boolean): OptionGroups => ({
  memos: ['longMemo', 'shortMemo'],
  changes: changes(status, isTimesRoutine),
})

/** A track routine's short memo is its recorded value, which has its own form. */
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
