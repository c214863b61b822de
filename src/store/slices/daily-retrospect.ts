import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import equal from 'fast-deep-equal'
import type { DailyRetrospect, DailyRetrospectTemplate } from '#/domain/diary/daily-retrospect'
import { request } from '#/store/request'

interface DailyRetrospectState {
  /** The stored diaries of the week; null until they are known. */
  rawDailyRetrospects: DailyRetrospect[] | null
  /** One diary for each day of the week, in day order. */
  dailyRetrospects: DailyRetrospect[]
  dailyRetrospectTemplate: DailyRetrospectTemplate | null
  isDailyRetrospectsInitialized: boolean
}

const initialState: DailyRetrospectState = {
  rawDailyRetrospects: null,
  dailyRetrospects: [],
  dailyRetrospectTemplate: null,
  isDailyRetrospectsInitialized: false,
}

const dailyRetrospect = createSlice({
  name: 'dailyRetrospect',
  initialState,
  reducers: {
    dailyRetrospectsEmitted(state, { payload }: PayloadAction<DailyRetrospect[]>) {
      state.rawDailyRetrospects = payload
    },
    dailyRetrospectsFetched(state, { payload }: PayloadAction<DailyRetrospect[]>) {
      if (equal(state.dailyRetrospects, payload)) return
      state.dailyRetrospects = payload
      state.isDailyRetrospectsInitialized = true
    },
    serializedDailyRetrospectsFetched: request<string>(),
    dailyRetrospectsCleaned(state) {
      state.rawDailyRetrospects = null
      state.dailyRetrospects = []
      state.isDailyRetrospectsInitialized = false
    },
    dailyRetrospectTemplateFetched(state, { payload }: PayloadAction<DailyRetrospectTemplate>) {
      state.dailyRetrospectTemplate = payload
    },
    dailyRetrospectTemplateCleaned(state) {
      state.dailyRetrospectTemplate = null
    },
  },
})

export const {
  dailyRetrospectsEmitted,
  dailyRetrospectsFetched,
  serializedDailyRetrospectsFetched,
  dailyRetrospectsCleaned,
  dailyRetrospectTemplateFetched,
  dailyRetrospectTemplateCleaned,
} = dailyRetrospect.actions
export const dailyRetrospectReducer = dailyRetrospect.reducer
