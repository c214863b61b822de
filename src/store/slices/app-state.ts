/*
 * Keeps whether the certification of a minor succeeded, and offers a foreground action that leaves
 * the state unchanged and is meant for workers to handle.
 */
import { createSlice } from '@reduxjs/toolkit'
import { fieldSetter, request } from '#/store/request'

const initialState = { isMinorUserCertificationSuccess: false }

const set = fieldSetter<typeof initialState>()

const appState = createSlice({
  name: 'appState',
  initialState,
  reducers: {
    isAppForeground: request<boolean>(),
    isMinorUserCertificationSuccess: set('isMinorUserCertificationSuccess'),
  },
})

export const { isAppForeground: isAppForegroundUpdated, isMinorUserCertificationSuccess } =
  appState.actions
export const appStateReducer = appState.reducer
