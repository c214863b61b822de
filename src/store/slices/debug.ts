/*
 * Holds a debug switch and a list of messages. Its one action turns the switch on and appends a
 * timestamped notice.
 */
import { createSlice } from '@reduxjs/toolkit'

interface DebugMessage {
  body: string
  timestamp: Date
}

const initialState: { enabled: boolean; messages: DebugMessage[] } = {
  enabled: false,
  messages: [],
}

const debug = createSlice({
  name: 'debug',
  initialState,
  reducers: {
    // Does not check the switch first, so a second dispatch adds a second notice.
    debugMessagingEnabled(state) {
      state.enabled = true
      state.messages.push({ body: '이제 디버그 메시지가 드러납니다.', timestamp: new Date() })
    },
  },
})

export const { debugMessagingEnabled } = debug.actions
export const debugReducer = debug.reducer
