/*
 * Keeps one flag that one action raises and another lowers. It is no counter: one dismissal clears
 * it, however often it was raised.
 */
import { createSlice } from '@reduxjs/toolkit'

const notification = createSlice({
  name: 'notification',
  /** Whether there is an unread notification. */
  initialState: { alertShowed: false },
  reducers: {
    notificationAlertShowed(state) {
      state.alertShowed = true
    },
    notificationAlertDismissed(state) {
      state.alertShowed = false
    },
  },
})

export const { notificationAlertShowed, notificationAlertDismissed } = notification.actions
export const notificationReducer = notification.reducer
