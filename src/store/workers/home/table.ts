import { call, delay, put, select, spawn } from 'typed-redux-saga'
import { findRoutineDays } from '#/domain/home-table/day-table'
import {
  type GroupMarker,
  isGroupMarker,
  type NormalizedHomeTableItemState,
} from '#/domain/home-table/home-table'
import { type HomeTableItemInfo, HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { hasSoundAlarms, mayDrawOverApps } from '#/platform/sound-alarm'
import { pushModal } from '#/services/modality'
import {
  buildHomeTableItems,
  isHomeTableLoading,
  selectDayTableSource,
} from '#/store/build-home-table'
import type { RootState } from '#/store/reducers'
import { rawGoalEmitted } from '#/store/slices/goal'
import {
  homeInitialized,
  homeTableInfoUpdated,
  loadingHomeTablePanelFinished,
  selectedDateUpdated,
} from '#/store/slices/home'
import { selectedOrderTemplateUpdated } from '#/store/slices/order'
import { routinesFetched } from '#/store/slices/routine'
import { routineGroupOwnersFetched } from '#/store/slices/routine-group-owner'
import { routineGroupOwnerTemplatesFetched } from '#/store/slices/routine-group-owner-template'
import { routineRecordsFetched } from '#/store/slices/routine-record'
import { routineRecordTemplatesFetched } from '#/store/slices/routine-record-template'
import { todosFetched } from '#/store/slices/todo'
import { selectedTodoOrderTemplateUpdated } from '#/store/slices/todo-order'
import { trafficLightButtonsUpdated } from '#/store/slices/traffic-light'
import { userProfileFetched } from '#/store/slices/user'
import { isLoading } from '#/store/status'
import { type ActionCreator, takingEvery, throttling } from '#/store/watch'
import { isWeekHeld, weekPartAnswered, weekPartHeld } from '#/store/week/sync-state'

type Delay = 'none' | 'burst of lists' | 'burst of orders' | 'burst of days' | 'never'

/**
 * The actions that rebuild the table. In a burst, the first one rebuilds it immediately and the
 * last one after a delay. While the table is incomplete, actions with `fillsGaps` never wait.
 */
const causes: { action: ActionCreator; delay: Delay; fillsGaps?: boolean }[] = [
  // Otherwise taps on the new day would hit the previous day's rows.
  { action: selectedDateUpdated, delay: 'none' },

  // A load dispatches these one after the other.
  { action: todosFetched, delay: 'burst of lists', fillsGaps: true },
  { action: routinesFetched, delay: 'burst of lists', fillsGaps: true },
  { action: routineGroupOwnersFetched, delay: 'burst of lists', fillsGaps: true },
  { action: routineGroupOwnerTemplatesFetched, delay: 'burst of lists', fillsGaps: true },

  // A new item's order arrives right before the item, which in the same burst would have to wait.
  { action: selectedOrderTemplateUpdated, delay: 'burst of orders', fillsGaps: true },
  { action: selectedTodoOrderTemplateUpdated, delay: 'burst of orders', fillsGaps: true },

  // The days on which routines are due are computed after these, in the same turn.
  { action: routineRecordTemplatesFetched, delay: 'burst of days', fillsGaps: true },
  { action: weekPartAnswered, delay: 'burst of days' },
  { action: userProfileFetched, delay: 'burst of days' },

  // These only fill gaps. A tap has already changed its row before the record arrives.
  { action: routineRecordsFetched, delay: 'never', fillsGaps: true },
  { action: weekPartHeld, delay: 'never', fillsGaps: true },
]
const SPAN = 300

const actionsWith = (delay: Delay) =>
  causes.filter(cause => cause.delay === delay).map(({ action }) => action)
const gapFillers = causes.filter(({ fillsGaps }) => fillsGaps).map(({ action }) => action)

function* askForSoundAlarms() {
  if (yield* call(mayDrawOverApps)) return
  pushModal({
    key: 'alarmSettingPermissionModal',
    body: { modal: 'AlarmSettingPermissionModal' },
    dismiss: 'interaction',
    absoluteFill: true,
    priority: 1,
    route: null,
  })
}

const isShown = (
  { dataIdList, dataById }: NormalizedHomeTableItemState,
  items: readonly (HomeTableItemInfo | GroupMarker)[],
): boolean =>
  items.length === dataIdList.length &&
  items.every((item, index) =>
    isGroupMarker(item)
      ? item === dataIdList[index]
      : item.id === dataIdList[index] && item === dataById[item.id],
  )

export function* watchTable() {
  /** Something was missing in the last build. */
  let isIncomplete = true
  const taps = new Map<string, number>()

  function* buildTable() {
    const state = yield* select((root: RootState) => root)
    const { home, extra } = state
    isIncomplete = true
    if (isHomeTableLoading(state)) return
    const found = findRoutineDays(selectDayTableSource(state))
    isIncomplete = found.isIncomplete || !isWeekHeld(state)

    const items = buildHomeTableItems(state, taps)
    if (home.isLoadingHomeTablePanel || !isShown(home.homeTableData, items))
      yield* put(loadingHomeTablePanelFinished(items))

    const wantsSoundAlarm = found.days.some(
      ({ template }) => template.isSoundAlarm && template.isAlarmEnabled,
    )
    if (hasSoundAlarms && !extra.homeSoundAlarmPermission && wantsSoundAlarm)
      yield* spawn(askForSoundAlarms)
  }

  yield takingEvery([homeTableInfoUpdated], function* noteTap({ payload: { nextInfo: row } }) {
    if (row.variant === HomeTableItemVariant.Routine)
      yield* call(() => taps.set(row.id, row.updatedAt.getTime()))
  })
  yield takingEvery(actionsWith('none'), buildTable)
  yield takingEvery(gapFillers, function* fillGaps() {
    if (isIncomplete) yield* buildTable()
  })
  yield throttling(SPAN, actionsWith('burst of lists'), buildTable)
  yield throttling(SPAN, actionsWith('burst of orders'), buildTable)
  yield throttling(SPAN, actionsWith('burst of days'), function* buildAfterTurn() {
    yield* delay(0)
    yield* buildTable()
  })
}

/** Home is initialized once its table, its week strip and the goals have loaded. */
export function* watchFirstTable() {
  yield takingEvery(
    [trafficLightButtonsUpdated, loadingHomeTablePanelFinished, rawGoalEmitted],
    function* checkHomeInitialized() {
      const { home, trafficLight, goal } = yield* select((state: RootState) => state)
      const isComplete =
        !isLoading(trafficLight.trafficLightButtonsStatus) &&
        !isLoading(goal.goalsStatus) &&
        !home.isLoadingHomeTablePanel
      if (isComplete && !home.isHomeInitialized) yield* put(homeInitialized())
    },
  )
}
