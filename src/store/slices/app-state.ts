import { createSlice } from '@reduxjs/toolkit'
import { fieldSetter } from '#/store/request'

const initialState = { isAppForeground: true, isMinorUserCertificationSuccess: false }

const set = fieldSetter<typeof initialState>()

const appState = createSlice({
  name: 'appState',
  initialState,
  reducers: {
    isAppForeground: set('isAppForeground'),
    isMinorUserCertificationSuccess: set('isMinorUserCertificationSuccess'),
  },
})

export const { isAppForeground: isAppForegroundUpdated, isMinorUserCertificationSuccess } =
  appState.actions
export const appStateReducer = appState.reducer
