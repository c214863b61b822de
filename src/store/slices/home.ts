import { createAction, createSlice, original, type PayloadAction } from '@reduxjs/toolkit'
import { addDays, dayNumber, getHomeWeekStartDate, startOfDay } from '#/domain/dates'
import type { MemoType } from '#/domain/enums'
import {
  convertHomeTableItemListToNormalizedHomeTableItemState,
  countGroupPerformance,
  emptyHomeTable,
  type GroupMarker,
  type NormalizedHomeTableItemState,
  replaceHomeTableItem,
} from '#/domain/home-table/home-table'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { DayOfTheWeek } from '#/domain/language'
import type { UserProfile } from '#/domain/people/user-profile'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { request } from '#/store/request'
import { keepEqual } from '#/store/status'

/** The open memo sheet. */
export interface HomeMemoState {
  info: HomeTableItemInfo
  type: MemoType
  autoFocus: boolean
  readOnly: boolean
  /** Saving the memo also marks the row as done. Saving a number always does. */
  isCompletion?: boolean
}

export const getHomeMemoState = ({
  info,
  type,
  autoFocus,
  readOnly,
}: HomeMemoState): HomeMemoState => ({ info, type, autoFocus, readOnly })

interface HomeState {
  /** The visible week, both days included. */
  startDate: Date
  finishDate: Date
  peersFeed: UserProfile[]
  /** Home has loaded completely once. */
  isHomeInitialized: boolean
  isLoadingHomeTablePanel: boolean
  /** The table of the selected day. */
  homeTableData: NormalizedHomeTableItemState
  selectedDate: Date
  /** Today, for everything that shows or counts days. `turnDay` updates it. */
  currentDate: Date
  /** A new day has begun. Home moves to it when that does not disturb the user. */
  isBehind: boolean
  homeMemo: HomeMemoState | null
  /** The row whose record options are open. */
  selectedInfo: HomeTableItemInfo | null
  /** Also shows routines on days when they are not due. */
  isAllItemsVisible: boolean
  isCompletedRoutinesHidden: boolean
  isCompletedTodosHidden: boolean
}

const LAST_DAY_OF_WEEK = 6
const today = startOfDay(new Date())
const startDate = getHomeWeekStartDate(DayOfTheWeek.Sunday)

const initialState: HomeState = {
  startDate,
  finishDate: addDays(startDate, LAST_DAY_OF_WEEK),
  peersFeed: [],
  isHomeInitialized: false,
  isLoadingHomeTablePanel: true,
  homeTableData: emptyHomeTable,
  selectedDate: today,
  currentDate: today,
  isBehind: false,
  homeMemo: null,
  selectedInfo: null,
  isAllItemsVisible: false,
  isCompletedRoutinesHidden: false,
  isCompletedTodosHidden: false,
}

/** The types of these actions have the prefixes of other slices. */
export const itemRecordSelected = createAction<HomeTableItemInfo>(
  'routineRecord/recordOptionRoutineSelected',
)
export const itemRecordDismissed = createAction('routineRecord/recordOptionRoutineDismissed')
export const completedRoutinesVisibilityUpdated = createAction<boolean>(
  'routineRecordTemplate/uncompletedRoutinesVisibilityUpdated',
)
export const completedTodosVisibilityUpdated = createAction<boolean>(
  'routineRecordTemplate/uncompletedTodosVisibilityUpdated',
)

interface RowAction {
  nextInfo: HomeTableItemInfo
}

/** The row as it was when the form opened. It may have changed since. */
interface FormAction {
  opened: HomeTableItemInfo
}

const home = createSlice({
  name: 'home',
  initialState,
  reducers: {
    homeStartDateChanged(state, { payload }: PayloadAction<Date>) {
      if (state.startDate.getTime() === payload.getTime()) return
      state.startDate = payload
      state.finishDate = addDays(payload, LAST_DAY_OF_WEEK)
    },
    currentDateUpdate(state, { payload }: PayloadAction<Date>) {
      if (dayNumber(state.selectedDate) === dayNumber(state.currentDate)) state.isBehind = true
      state.currentDate = payload
    },
    homeLeftBehind(state) {
      if (dayNumber(state.selectedDate) !== dayNumber(state.currentDate)) state.isBehind = true
    },
    selectedDateUpdated(state, { payload }: PayloadAction<Date>) {
      state.selectedDate = keepEqual(state.selectedDate, payload)
      state.isBehind = false
    },
    refreshingHomeData: request<void>(),
    peersFeedFetched(state, { payload }: PayloadAction<UserProfile[]>) {
      state.peersFeed = payload
    },
    serializedPeersFeedFetched: request<string>(),
    homeInitialized(state) {
      state.isHomeInitialized = true
    },
    loadingHomeTablePanelStarted(state) {
      state.isLoadingHomeTablePanel = true
    },
    loadingHomeTablePanelFinished(
      state,
      { payload }: PayloadAction<(HomeTableItemInfo | GroupMarker)[]>,
    ) {
      state.homeTableData = countGroupPerformance(
        convertHomeTableItemListToNormalizedHomeTableItemState(payload),
      )
      state.isLoadingHomeTablePanel = false
    },
    recordMemoSelected(state, { payload }: PayloadAction<HomeMemoState>) {
      state.homeMemo = payload
    },
    recordMemoDismissed(state) {
      state.homeMemo = null
    },
    allItemsVisibilityUpdated(state, { payload }: PayloadAction<boolean>) {
      state.isAllItemsVisible = payload
    },
    homeTableInfoSuccess: request<RowAction>(),
    homeTableInfoRest: request<RowAction>(),
    homeTableInfoSkip: request<RowAction>(),
    /** Removes the row's tick, not the row. */
    homeTableInfoRemoved: request<RowAction>(),
    homeTableInfoConditionCheckSuccess: request<
      FormAction & { currentScore: number; customMemo: string; currentEmotions: string[] }
    >(),
    /** `isResult` also marks the row as done, unless its status is "rest". */
    homeTableInfoRecordMemoSuccess: request<
      FormAction & { memos: Partial<Record<MemoType, string>>; isResult?: boolean }
    >(),
    homeTableInfoIOSWidgetSuccess: request<{
      routine: Routine
      /**
       * The day's record after the success. `selectedDateRecord` is the widget's copy from before.
       */
      updated: RoutineRecord
      selectedDateRecord: RoutineRecord
    }>(),
    homeTableInfoUpdated(state, { payload }: PayloadAction<RowAction>) {
      // Iterating over all rows of the draft would be the slowest part of a tap.
      const table = original(state)?.homeTableData ?? emptyHomeTable
      state.homeTableData = replaceHomeTableItem(table, payload.nextInfo)
    },
  },
  extraReducers: builder => {
    builder
      .addCase(itemRecordSelected, (state, { payload }) => {
        state.selectedInfo = payload
      })
      .addCase(itemRecordDismissed, state => {
        state.selectedInfo = null
      })
      .addCase(completedRoutinesVisibilityUpdated, (state, { payload }) => {
        state.isCompletedRoutinesHidden = payload
      })
      .addCase(completedTodosVisibilityUpdated, (state, { payload }) => {
        state.isCompletedTodosHidden = payload
      })
  },
})

export const {
  homeStartDateChanged: homeWeekStartDateChanged,
  currentDateUpdate,
  homeLeftBehind,
  selectedDateUpdated,
  refreshingHomeData,
  peersFeedFetched,
  serializedPeersFeedFetched,
  homeInitialized,
  loadingHomeTablePanelStarted,
  loadingHomeTablePanelFinished,
  recordMemoSelected,
  recordMemoDismissed,
  allItemsVisibilityUpdated,
  homeTableInfoSuccess,
  homeTableInfoRest,
  homeTableInfoSkip,
  homeTableInfoRemoved,
  homeTableInfoConditionCheckSuccess,
  homeTableInfoRecordMemoSuccess,
  homeTableInfoIOSWidgetSuccess,
  homeTableInfoUpdated,
} = home.actions
export const homeReducer = home.reducer
