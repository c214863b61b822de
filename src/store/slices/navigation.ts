/*
 * Holds three refresh flags, all false at first. Home's enabled flag has a pair of actions without
 * payload, while the two `shouldRefresh` flags take their new value from the payload.
 */
import { createSlice } from '@reduxjs/toolkit'
import { fieldSetter } from '#/store/request'

const initialState = {
  isHomeTabRefreshEnabled: false,
  shouldRefreshHomeTab: false,
  shouldRefreshPeerList: false,
}

const set = fieldSetter<typeof initialState>()

/** Requests to refresh a tab that is pressed again. */
const navigation = createSlice({
  name: 'navigation',
  initialState,
  reducers: {
    homeTabRefreshEnabled(state) {
      state.isHomeTabRefreshEnabled = true
    },
    // Leaves `shouldRefreshHomeTab` as it is, so a request made before survives the switch.
    homeTabRefreshDisabled(state) {
      state.isHomeTabRefreshEnabled = false
    },
    shouldRefreshHomeTabUpdated: set('shouldRefreshHomeTab'),
    shouldRefreshPeerListUpdated: set('shouldRefreshPeerList'),
  },
})

export const {
  homeTabRefreshEnabled,
  homeTabRefreshDisabled,
  shouldRefreshHomeTabUpdated,
  shouldRefreshPeerListUpdated,
} = navigation.actions
export const navigationReducer = navigation.reducer
