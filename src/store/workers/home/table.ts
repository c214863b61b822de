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
import { isWeekHeld, weekPartAnswered, weekPartHeld } from '#/store/slices/week-sync'
import { isLoading } from '#/store/status'
import { takingEvery, throttling } from '#/store/watch'

const SPAN = 300

const inputs = [
  todosFetched,
  routinesFetched,
  routineGroupOwnersFetched,
  routineGroupOwnerTemplatesFetched,
]
const orders = [selectedOrderTemplateUpdated, selectedTodoOrderTemplateUpdated]

function* askForSoundAlarms() {
  if (yield* call(mayDrawOverApps)) return
  pushModal({
    key: 'alarmSettingPermissionModal',
    body: { modal: 'AlarmSettingPermissionModal' },
    dismiss: 'interaction',
    absoluteFill: true,
    priority: 1,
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

/** Builds the table of the selected day whenever something that it is made of has changed. */
export function* watchTable() {
  /** The last build lacked something. */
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
  // What was missing shows as soon as it comes; everything else waits until a burst is over. Orders
  // wait by themselves, since that of a new item comes right before the item.
  const records = [routineRecordTemplatesFetched, routineRecordsFetched, weekPartHeld]
  yield takingEvery([...inputs, ...orders, ...records], function* complete() {
    if (isIncomplete) yield* buildTable()
  })
  // Never later: the former day's rows would take the presses that are meant for this one.
  yield takingEvery([selectedDateUpdated], buildTable)
  yield throttling(SPAN, inputs, buildTable)
  yield throttling(SPAN, orders, buildTable)
  const sourcesOfDays = [routineRecordTemplatesFetched, weekPartAnswered, userProfileFetched]
  yield throttling(SPAN, sourcesOfDays, function* buildFromNewDays() {
    // The days follow an edit, a load or a rest in the same turn.
    yield* delay(0)
    yield* buildTable()
  })
}

/** The home has begun once its table, its week strip and the goals have all been there. */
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
