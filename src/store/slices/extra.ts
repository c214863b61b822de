/*
 * Keeps a flat set of boolean flags that all start as false, the developer switches among them.
 * All but one of the reducers come from `fieldSetter` and take the new value as their payload.
 */
import { createSlice } from '@reduxjs/toolkit'
import { fieldSetter } from '#/store/request'

/** Storage keys of the developer switches. */
export const EASTER_EGG = 'EASTER_EGG'
export const EASTER_EGG_STATES = 'EASTER_EGG_STATES'

/**
 * Spread into the initial state below, so a switch added here becomes a state field at once. It
 * still needs a reducer and an export before it can change.
 */
export const defaultEasterEggStates = {
  otaEasterEggEnable: false,
  vocaTrackRoutineEasterEggEnable: false,
  highlightColorEasterEggEnable: false,
}

const initialState = {
  easterEggEnable: false,
  ...defaultEasterEggStates,
  /** Whether this run of the app has already asked for permission to draw over other apps. */
  homeSoundAlarmPermission: false,
  homeActionButtonVisible: false,
  habitDetailModalVisible: false,
  isRoutineOnboardingQuestionButtonRedDotVisible: false,
}

const set = fieldSetter<typeof initialState>()

/** Flags that screens of different features share. */
const extra = createSlice({
  name: 'extra',
  initialState,
  reducers: {
    // Works one way: it takes no payload, and no action here sets the flag back to false.
    easterEggEnableUpdated(state) {
      state.easterEggEnable = true
    },
    otaEasterEggEnableUpdated: set('otaEasterEggEnable'),
    vocaTrackRoutineEasterEggEnableUpdated: set('vocaTrackRoutineEasterEggEnable'),
    highlightColorEasterEggEnableUpdated: set('highlightColorEasterEggEnable'),
    homeSoundAlarmPermission: set('homeSoundAlarmPermission'),
    homeActionButtonVisibleUpdated: set('homeActionButtonVisible'),
    habitDetailModalVisibleUpdated: set('habitDetailModalVisible'),
    isRoutineOnboardingQuestionButtonRedDotVisibleUpdated: set(
      'isRoutineOnboardingQuestionButtonRedDotVisible',
    ),
  },
})

/**
 * `homeSoundAlarmPermission` names both a state field and the action that sets it. The other
 * actions end in `Updated`.
 */
export const {
  easterEggEnableUpdated,
  otaEasterEggEnableUpdated,
  vocaTrackRoutineEasterEggEnableUpdated,
  highlightColorEasterEggEnableUpdated,
  homeSoundAlarmPermission,
  homeActionButtonVisibleUpdated,
  habitDetailModalVisibleUpdated,
  isRoutineOnboardingQuestionButtonRedDotVisibleUpdated,
} = extra.actions
export const extraReducer = extra.reducer
