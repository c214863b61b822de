import { createSlice, type PayloadAction } from '@reduxjs/toolkit'

const appState = createSlice({
  name: 'appState',
  initialState: { isAppForeground: true, isMinorUserCertificationSuccess: false },
  reducers: {
    isAppForeground(state, { payload }: PayloadAction<boolean>) {
      state.isAppForeground = payload
    },
    isMinorUserCertificationSuccess(state, { payload }: PayloadAction<boolean>) {
      state.isMinorUserCertificationSuccess = payload
    },
  },
})

export const { isAppForeground: isAppForegroundUpdated, isMinorUserCertificationSuccess } =
  appState.actions
export const appStateReducer = appState.reducer
