import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { isNearWeek } from '#/store/held-days'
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

interface WeekSyncState {
  answers: Record<WeekPart, boolean | null>
  /** The first days of the weeks whose records are held, if only as the phone's copies. */
  heldWeeks: Date[]
}

interface State {
  weekSync: WeekSyncState
  home: { startDate: Date }
}

const initialState: WeekSyncState = { answers: unanswered, heldWeeks: [] }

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
    /** The store has the records of the week that begins then. */
    weekHeld(state, { payload: startDate }: PayloadAction<Date>) {
      const isNear = isNearWeek(startDate)
      const others = state.heldWeeks.filter(date => +date !== +startDate && isNear({ date }))
      state.heldWeeks = [...others, startDate]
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

export const isWeekAnswered = ({ weekSync: { answers } }: State): boolean =>
  !Object.values(answers).includes(null)

/** Before, an empty cell may be a done one. */
export const isWeekHeld = ({ weekSync, home }: State): boolean =>
  weekSync.heldWeeks.some(held => +held === +home.startDate)

export const { weekRequested, weekPartAnswered, weekHeld } = weekSync.actions
export const weekSyncReducer = weekSync.reducer
