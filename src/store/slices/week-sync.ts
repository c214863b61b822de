import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { isNearWeek, type Week } from '#/store/held-days'
import { emittingRawRoutineRecordTemplates } from './routine-record-template'

/** Which lists of the visible week the cloud has confirmed; null until they have been answered. */
const unanswered = {
  routines: null,
  versions: null,
  records: null,
  todos: null,
  lights: null,
}

export type WeekPart = keyof typeof unanswered
export const WEEK_PARTS = Object.keys(unanswered) as WeekPart[]

interface WeekSyncState {
  answers: Record<WeekPart, boolean | null>
  /** The first days of the weeks of which each list is held, if only as the phone's copies. */
  held: Record<WeekPart, Date[]>
}

interface State {
  weekSync: WeekSyncState
  home: Week
}

const initialState: WeekSyncState = {
  answers: unanswered,
  held: { routines: [], versions: [], records: [], todos: [], lights: [] },
}

/** What a day is made of; a light must not be worked out from some of it. */
export const DAILY_PARTS = ['records', 'todos', 'lights'] as const

const weekSync = createSlice({
  name: 'weekSync',
  initialState,
  reducers: {
    weekRequested(state) {
      state.answers = unanswered
    },
    weekPartAnswered(state, { payload }: PayloadAction<{ part: WeekPart; isConfirmed: boolean }>) {
      state.answers[payload.part] = payload.isConfirmed
    },
    weekPartHeld(state, { payload }: PayloadAction<{ part: WeekPart; startDate: Date }>) {
      const { part, startDate } = payload
      const isNear = isNearWeek(startDate)
      const others = state.held[part].filter(date => +date !== +startDate && isNear({ date }))
      state.held[part] = [...others, startDate]
    },
  },
  extraReducers: builder => {
    // Also when the answer of a load names routines that the phone did not know.
    builder.addCase(emittingRawRoutineRecordTemplates, state => {
      state.answers.versions = null
    })
  },
})

/** Otherwise the week is what the phone happens to have of it, and is loaded again when it can be. */
export const isWeekConfirmed = ({ weekSync: { answers } }: State): boolean =>
  Object.values(answers).every(Boolean)

export const areAnswered = (
  { weekSync: { answers } }: State,
  parts: readonly WeekPart[],
): boolean => parts.every(part => answers[part] !== null)

export const isHeld = ({ weekSync }: Pick<State, 'weekSync'>, { startDate }: Week): boolean =>
  DAILY_PARTS.every(part => weekSync.held[part].some(date => +date === +startDate))

/** Before, an empty cell may be a done one. */
export const isWeekHeld = (state: State): boolean => isHeld(state, state.home)

export const { weekRequested, weekPartAnswered, weekPartHeld } = weekSync.actions
export const weekSyncReducer = weekSync.reducer
