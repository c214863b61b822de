import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { emittingRawRoutineRecordTemplates } from '#/store/slices/routine-record-template'
import { isNearWeek, type Week } from './dates'

/** Whether the cloud has confirmed each list of the visible week. Null until it has loaded. */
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
  /** The cloud has confirmed the list once. A list from the local cache may lack items. */
  isWhole: boolean
}

interface WeekSyncState {
  answers: Record<WeekPart, boolean | null>
  /** The last answer came from the local cache. */
  isOffline: boolean
  /** The weeks for which the store has each list, even if only from the local cache. */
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

/** A day's light must not be computed before all of these have loaded. */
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
    // A load can find new routines. Their versions are then requested too.
    builder.addCase(emittingRawRoutineRecordTemplates, state => {
      state.answers.versions = null
    })
  },
})

/** If false, the visible week may lack items. It loads again once the cloud is reachable. */
export const isWeekConfirmed = ({ weekSync: { answers } }: State): boolean =>
  Object.values(answers).every(Boolean)

export const areAnswered = (
  { weekSync: { answers } }: State,
  parts: readonly WeekPart[],
): boolean => parts.every(part => answers[part] !== null)

export const isHeld = ({ weekSync }: Pick<State, 'weekSync'>, week: Week): boolean =>
  DAILY_PARTS.every(part => findWeek(weekSync.held[part], week))

/** If false, a record that the store lacks may still exist in the cloud. */
export const isWhole = ({ weekSync }: Pick<State, 'weekSync'>, week: Week): boolean =>
  DAILY_PARTS.every(part => findWeek(weekSync.held[part], week)?.isWhole)

/** Until this is true, an empty cell may turn out to be done. */
export const isWeekHeld = (state: State): boolean => isHeld(state, state.home)

export const { weekRequested, weekPartAnswered, weekPartHeld } = weekSync.actions
export const weekSyncReducer = weekSync.reducer
