/*
 * Keeps the window's width and height in the store, each replaced by its own action.
 */
import { createSlice } from '@reduxjs/toolkit'
import { getWindowSize } from '#/platform/window'
import { fieldSetter } from '#/store/request'

/**
 * Measured once at import, so later size changes reach the store only through the two actions.
 */
const { width, height } = getWindowSize()

const initialState = { windowWidth: width, windowHeight: height }

const set = fieldSetter<typeof initialState>()

const device = createSlice({
  name: 'device',
  initialState,
  reducers: {
    windowWidthUpdated: set('windowWidth'),
    windowHeightUpdated: set('windowHeight'),
  },
})

export const { windowWidthUpdated, windowHeightUpdated } = device.actions
export const deviceReducer = device.reducer
