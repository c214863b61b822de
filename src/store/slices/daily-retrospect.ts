import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { DailyRetrospect, DailyRetrospectTemplate } from '#/domain/diary/daily-retrospect'
import type { DiaryEdit } from '#/domain/diary/diary-merge'
import { request } from '#/store/request'
import { keepEqual } from '#/store/status'

interface DailyRetrospectState {
  /** The stored diaries of the week and of the day before it. Null until they are loaded. */
  rawDailyRetrospects: DailyRetrospect[] | null
  /** One diary for each day of the week, in day order. */
  dailyRetrospects: DailyRetrospect[]
  /** Null until it is loaded. People without their own template get the default one. */
  dailyRetrospectTemplate: DailyRetrospectTemplate | null
  /** Neither the cloud nor the local cache could provide the template. */
  isTemplateUnavailable: boolean
}

const initialState: DailyRetrospectState = {
  rawDailyRetrospects: null,
  dailyRetrospects: [],
  dailyRetrospectTemplate: null,
  isTemplateUnavailable: false,
}

const dailyRetrospect = createSlice({
  name: 'dailyRetrospect',
  initialState,
  reducers: {
    dailyRetrospectsEmitted(state, { payload }: PayloadAction<DailyRetrospect[]>) {
      state.rawDailyRetrospects = payload
    },
    /** Only updates the screen. `editDiary` saves. */
    dailyRetrospectEdited: request<DiaryEdit>(),
    dailyRetrospectsFetched(state, { payload }: PayloadAction<DailyRetrospect[]>) {
      state.dailyRetrospects = keepEqual(state.dailyRetrospects, payload)
    },
    serializedDailyRetrospectsFetched: request<string>(),
    dailyRetrospectsCleaned(state) {
      state.rawDailyRetrospects = null
      state.dailyRetrospects = []
    },
    dailyRetrospectTemplateFetched(state, { payload }: PayloadAction<DailyRetrospectTemplate>) {
      state.dailyRetrospectTemplate = payload
      state.isTemplateUnavailable = false
    },
    dailyRetrospectTemplateUnavailable(state) {
      state.isTemplateUnavailable = state.dailyRetrospectTemplate === null
    },
    dailyRetrospectTemplateCleaned(state) {
      state.dailyRetrospectTemplate = null
      state.isTemplateUnavailable = false
    },
  },
})

export const {
  dailyRetrospectsEmitted,
  dailyRetrospectEdited,
  dailyRetrospectsFetched,
  serializedDailyRetrospectsFetched,
  dailyRetrospectsCleaned,
  dailyRetrospectTemplateFetched,
  dailyRetrospectTemplateUnavailable,
  dailyRetrospectTemplateCleaned,
} = dailyRetrospect.actions
export const dailyRetrospectReducer = dailyRetrospect.reducer
