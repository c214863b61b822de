import { createSlice } from '@reduxjs/toolkit'

const recommendRoutine = createSlice({
  // The types of the actions keep this misspelling.
  name: 'recommedRoutine',
  /** The dot on the Discover tab. */
  initialState: { isRecommendRoutineTabAlert: false },
  reducers: {
    recommendRoutineTabAlertShown(state) {
      state.isRecommendRoutineTabAlert = true
    },
    recommendRoutineTabAlertHidden(state) {
      state.isRecommendRoutineTabAlert = false
    },
  },
})

export const { recommendRoutineTabAlertShown, recommendRoutineTabAlertHidden } =
  recommendRoutine.actions
export const recommendRoutineReducer = recommendRoutine.reducer
