/*
 * Holds the lights of the days, the buttons of the week strip, and what the streak of green lights
 * needs. Lights and buttons arrive through separate actions, each with a status of its own, and
 * this slice does not work out one from the other. Whoever changes the lights therefore has to see
 * to it that new buttons are dispatched too. Simple fields are written by setters, while the two
 * lists go through `keepEqual`.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { UsedStreakShieldInfo } from '#/domain/lights/badges'
import type { StoredLightWeek } from '#/domain/lights/light-week'
import type { TrafficLight, TrafficLightColor } from '#/domain/lights/traffic-light'
import type { UserProfile } from '#/domain/people/user-profile'
import { fieldSetter, request } from '#/store/request'
import { keepEqual, StateStatus } from '#/store/status'

/** One day of the week strip. */
export interface TrafficLightButton {
  /** The day as `yyyy-MM-dd`. */
  key: string
  dateDisplay: string
  dayOfWeek: string
  dayDisplay: string
  light: TrafficLightColor
  dayRatio: number
  greenLightSuccessRatio: number
  isContentEmpty: boolean
}

/**
 * Success and a used shield are separate flags, so a reader that cares about the shield has to
 * check it besides `isSuccess`.
 */
export interface GreenLightStreakDay {
  key: string
  isSuccess: boolean
  dayOfWeek: string
  isUsedShield: boolean
}

interface TrafficLightState {
  trafficLights: TrafficLight[]
  trafficLightsStatus: StateStatus
  trafficLightButtons: TrafficLightButton[]
  trafficLightButtonsStatus: StateStatus
  oneWeekGreenLightStreak: GreenLightStreakDay[]
  usedStreakShieldInfos: UsedStreakShieldInfo[]
  /**
   * Nothing in this slice sets it back by itself; it stays true until the same action is
   * dispatched with false.
   */
  shouldNavigateToGreenLightStreak: boolean
}

const initialState: TrafficLightState = {
  trafficLights: [],
  trafficLightsStatus: StateStatus.Empty,
  trafficLightButtons: [],
  trafficLightButtonsStatus: StateStatus.Empty,
  oneWeekGreenLightStreak: [],
  usedStreakShieldInfos: [],
  shouldNavigateToGreenLightStreak: false,
}

/**
 * The state type is fixed here in a call of its own, because TypeScript cannot infer the field
 * name in a call that already spells out another type argument.
 */
const set = fieldSetter<TrafficLightState>()

const trafficLight = createSlice({
  name: 'trafficLight',
  initialState,
  reducers: {
    emittingTrafficLights: request<{
      userProfile: UserProfile
      startDate: Date
      finishDate: Date
    }>(),
    trafficLightsEmitted: request<StoredLightWeek>(),
    trafficLightsFetched(state, { payload }: PayloadAction<TrafficLight[]>) {
      // The comparison is deep, so lights that were loaded again without a change keep their old
      // array.
      state.trafficLights = keepEqual(state.trafficLights, payload)
      state.trafficLightsStatus = StateStatus.Fulfilled
    },
    serializedTrafficLightsFetched: request<string>(),
    trafficLightsCleaned(state) {
      // Both lists are emptied in one action, so no subscriber sees buttons of the old lights
      // beside an empty list of lights.
      state.trafficLights = []
      state.trafficLightButtons = []
      // `isLoading` is true for `Pending`, so the empty list counts as not ready until the next
      // `trafficLightsFetched`.
      state.trafficLightsStatus = StateStatus.Pending
    },
    trafficLightButtonsUpdated(state, { payload }: PayloadAction<TrafficLightButton[]>) {
      // Buttons that are built anew are new objects even when no day has changed; without this
      // comparison the whole strip would render again.
      state.trafficLightButtons = keepEqual(state.trafficLightButtons, payload)
      state.trafficLightButtonsStatus = StateStatus.Fulfilled
    },
    oneWeekGreenLightStreakUpdated: set('oneWeekGreenLightStreak'),
    usedStreakShieldInfosFetched: set('usedStreakShieldInfos'),
    greenLightSuccessRatioUpdated: request<number>(),
    shouldGreenLightStreakRenderUpdate: set('shouldNavigateToGreenLightStreak'),
  },
})

/**
 * The last action is renamed for importers after the field that it sets; its type string keeps the
 * name from the slice.
 */
export const {
  emittingTrafficLights,
  trafficLightsEmitted,
  trafficLightsFetched,
  serializedTrafficLightsFetched,
  trafficLightsCleaned,
  trafficLightButtonsUpdated,
  oneWeekGreenLightStreakUpdated,
  usedStreakShieldInfosFetched,
  greenLightSuccessRatioUpdated,
  shouldGreenLightStreakRenderUpdate: shouldNavigateToGreenLightStreakUpdated,
} = trafficLight.actions
export const trafficLightReducer = trafficLight.reducer
