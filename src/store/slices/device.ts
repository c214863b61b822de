import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { getWindowSize } from '#/platform/window'

const { width, height } = getWindowSize()

const device = createSlice({
  name: 'device',
  initialState: { windowWidth: width, windowHeight: height },
  reducers: {
    windowWidthUpdated(state, { payload }: PayloadAction<number>) {
      state.windowWidth = payload
    },
    windowHeightUpdated(state, { payload }: PayloadAction<number>) {
      state.windowHeight = payload
    },
  },
})

export const { windowWidthUpdated, windowHeightUpdated } = device.actions
export const deviceReducer = device.reducer
