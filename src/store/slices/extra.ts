import { createSlice, type PayloadAction } from '@reduxjs/toolkit'

/** Keys of the key-value store under which the developer switches outlive a restart. */
export const EASTER_EGG = 'EASTER_EGG'
export const EASTER_EGG_STATES = 'EASTER_EGG_STATES'

export const defaultEasterEggStates = {
  otaEasterEggEnable: false,
  vocaTrackRoutineEasterEggEnable: false,
  highlightColorEasterEggEnable: false,
}

/** Small flags that screens of different features share and that belong to no entity. */
const extra = createSlice({
  name: 'extra',
  initialState: {
    easterEggEnable: false,
    ...defaultEasterEggStates,
    /** The question for the right to draw over other apps has been shown since the start. */
    homeSoundAlarmPermission: false,
    homeActionButtonVisible: false,
    habitDetailModalVisible: false,
    isRoutineOnboardingQuestionButtonRedDotVisible: false,
  },
  reducers: {
    easterEggEnableUpdated(state) {
      state.easterEggEnable = true
    },
    otaEasterEggEnableUpdated(state, { payload }: PayloadAction<boolean>) {
      state.otaEasterEggEnable = payload
    },
    vocaTrackRoutineEasterEggEnableUpdated(state, { payload }: PayloadAction<boolean>) {
      state.vocaTrackRoutineEasterEggEnable = payload
    },
    highlightColorEasterEggEnableUpdated(state, { payload }: PayloadAction<boolean>) {
      state.highlightColorEasterEggEnable = payload
    },
    homeSoundAlarmPermission(state, { payload }: PayloadAction<boolean>) {
      state.homeSoundAlarmPermission = payload
    },
    homeActionButtonVisibleUpdated(state, { payload }: PayloadAction<boolean>) {
      state.homeActionButtonVisible = payload
    },
    habitDetailModalVisibleUpdated(state, { payload }: PayloadAction<boolean>) {
      state.habitDetailModalVisible = payload
    },
    isRoutineOnboardingQuestionButtonRedDotVisibleUpdated(
      state,
      { payload }: PayloadAction<boolean>,
    ) {
      state.isRoutineOnboardingQuestionButtonRedDotVisible = payload
    },
  },
})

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
