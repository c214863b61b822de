/*
 * Keeps whether the popup about getting a badge again is open; the action's boolean payload both
 * opens and closes it.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'

const badge = createSlice({
  name: 'Badge',
  initialState: { isBadgeReacquisitionPopupOpened: false },
  reducers: {
    isBadgeReacquisitionPopupUpdated(state, { payload }: PayloadAction<boolean>) {
      state.isBadgeReacquisitionPopupOpened = payload
    },
  },
})

export const { isBadgeReacquisitionPopupUpdated } = badge.actions
export const badgeReducer = badge.reducer
