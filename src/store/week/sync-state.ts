import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { emittingRawRoutineRecordTemplates } from '#/store/slices/routine-record-template'
import { isNearWeek, type Week } from './dates'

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

interface HeldWeek {
  startDate: Date
  /** The cloud has told it once, so it is more than what the phone happens to have. */
  isWhole: boolean
}

interface WeekSyncState {
  answers: Record<WeekPart, boolean | null>
  /** The last answer came from the phone's copies. */
  isOffline: boolean
  /** The weeks of which each list is held, if only as the phone's copies. */
  held: Record<WeekPart, HeldWeek[]>
}

interface State {
  weekSync: WeekSyncState
  home: Week
}

const initialState: WeekSyncState = {
  answers: unanswered,
  isOffline: false,
  held: { routines: [], versions: [], records: [], todos: [], lights: [] },
}

/** What a day is made of; a light must not be worked out from some of it. */
export const DAILY_PARTS = ['records', 'todos', 'lights'] as const

const findWeek = (held: HeldWeek[], { startDate }: Pick<Week, 'startDate'>) =>
  held.find(week => +week.startDate === +startDate)

const weekSync = createSlice({
  name: 'weekSync',
  initialState,
  reducers: {
    weekRequested(state) {
      state.answers = unanswered
    },
    weekPartAnswered(state, { payload }: PayloadAction<{ part: WeekPart; isConfirmed: boolean }>) {
      state.answers[payload.part] = payload.isConfirmed
      state.isOffline = !payload.isConfirmed
    },
    weekPartHeld(state, { payload }: PayloadAction<HeldWeek & { part: WeekPart }>) {
      const { part, startDate } = payload
      const isNear = isNearWeek(startDate)
      const others = state.held[part].filter(
        week => +week.startDate !== +startDate && isNear({ date: week.startDate }),
      )
      const isWhole = payload.isWhole || Boolean(findWeek(state.held[part], payload)?.isWhole)
      state.held[part] = [...others, { startDate, isWhole }]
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

export const isHeld = ({ weekSync }: Pick<State, 'weekSync'>, week: Week): boolean =>
  DAILY_PARTS.every(part => findWeek(weekSync.held[part], week))

/** Otherwise what it lacks may have been done all the same. */
export const isWhole = ({ weekSync }: Pick<State, 'weekSync'>, week: Week): boolean =>
  DAILY_PARTS.every(part => findWeek(weekSync.held[part], week)?.isWhole)

/** Before, an empty cell may be a done one. */
export const isWeekHeld = (state: State): boolean => isHeld(state, state.home)

export const { weekRequested, weekPartAnswered, weekPartHeld } = weekSync.actions
export const weekSyncReducer = weekSync.reducer
