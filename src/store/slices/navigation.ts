import { createSlice, type PayloadAction } from '@reduxjs/toolkit'

/** Requests to refresh a tab that is pressed again. */
const navigation = createSlice({
  name: 'navigation',
  initialState: {
    isHomeTabRefreshEnabled: false,
    shouldRefreshHomeTab: false,
    isPeerTabRefreshEnabled: false,
    shouldRefreshPeerTab: false,
    shouldRefreshPeerList: false,
  },
  reducers: {
    homeTabRefreshEnabled(state) {
      state.isHomeTabRefreshEnabled = true
    },
    homeTabRefreshDisabled(state) {
      state.isHomeTabRefreshEnabled = false
    },
    shouldRefreshHomeTabUpdated(state, { payload }: PayloadAction<boolean>) {
      state.shouldRefreshHomeTab = payload
    },
    shouldRefreshPeerTabUpdated(state, { payload }: PayloadAction<boolean>) {
      state.shouldRefreshPeerTab = payload
    },
    shouldRefreshPeerListUpdated(state, { payload }: PayloadAction<boolean>) {
      state.shouldRefreshPeerList = payload
    },
  },
})

export const {
  homeTabRefreshEnabled,
  homeTabRefreshDisabled,
  shouldRefreshHomeTabUpdated,
  shouldRefreshPeerTabUpdated,
  shouldRefreshPeerListUpdated,
} = navigation.actions
export const navigationReducer = navigation.reducer
