import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import equal from 'fast-deep-equal'
import type { DailyRetrospect, DailyRetrospectTemplate } from '#/domain/diary/daily-retrospect'
import type { DiaryEdit } from '#/domain/diary/diary-merge'
import { request } from '#/store/request'

interface DailyRetrospectState {
  /** The stored diaries of the week; null until they are known. */
  rawDailyRetrospects: DailyRetrospect[] | null
  /** Until the cloud has confirmed the week, a blank day may be a written one. */
  areDailyRetrospectsConfirmed: boolean
  /** One diary for each day of the week, in day order. */
  dailyRetrospects: DailyRetrospect[]
  /** Null while it is not known; the default one only for a person who has none. */
  dailyRetrospectTemplate: DailyRetrospectTemplate | null
  /** It was asked for, and neither the cloud nor the phone has told it. */
  isTemplateUnavailable: boolean
  isDailyRetrospectsInitialized: boolean
}

const initialState: DailyRetrospectState = {
  rawDailyRetrospects: null,
  areDailyRetrospectsConfirmed: false,
  dailyRetrospects: [],
  dailyRetrospectTemplate: null,
  isTemplateUnavailable: false,
  isDailyRetrospectsInitialized: false,
}

const dailyRetrospect = createSlice({
  name: 'dailyRetrospect',
  initialState,
  reducers: {
    dailyRetrospectsEmitted(state, { payload }: PayloadAction<DailyRetrospect[]>) {
      state.rawDailyRetrospects = payload
    },
    dailyRetrospectsConfirmed(state) {
      state.areDailyRetrospectsConfirmed = true
    },
    /** Shows it only: save with `editDiary`. */
    dailyRetrospectEdited: request<DiaryEdit>(),
    dailyRetrospectsFetched(state, { payload }: PayloadAction<DailyRetrospect[]>) {
      if (equal(state.dailyRetrospects, payload)) return
      state.dailyRetrospects = payload
      state.isDailyRetrospectsInitialized = true
    },
    serializedDailyRetrospectsFetched: request<string>(),
    dailyRetrospectsCleaned(state) {
      state.rawDailyRetrospects = null
      state.areDailyRetrospectsConfirmed = false
      state.dailyRetrospects = []
      state.isDailyRetrospectsInitialized = false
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
  dailyRetrospectsConfirmed,
  dailyRetrospectEdited,
  dailyRetrospectsFetched,
  serializedDailyRetrospectsFetched,
  dailyRetrospectsCleaned,
  dailyRetrospectTemplateFetched,
  dailyRetrospectTemplateUnavailable,
  dailyRetrospectTemplateCleaned,
} = dailyRetrospect.actions
export const dailyRetrospectReducer = dailyRetrospect.reducer
