/** Carries out presses on home-screen widgets. */
import { MemoType, RoutineRecordStatus } from '#/domain/enums'
import { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { getWayToSuccess } from '#/domain/home-table/recording'
import { type Todo, TodoStatus } from '#/domain/home-table/todo'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { unlessSecret } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { pushModal, toast } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { ManageGoalEnterRoute } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import type { AppStore } from '#/store/create-store'
import {
  getHomeMemoState,
  homeTableInfoIOSWidgetSuccess,
  itemRecordDismissed,
  recordMemoSelected,
} from '#/store/slices/home'
import { shouldRefreshHomeTabUpdated } from '#/store/slices/navigation'
import { todoUpdated } from '#/store/slices/todo'
import { findPressedRoutine, findPressedTodo } from './widget-records'

const showDone = (key: string, text: string): void =>
  pushModal(toast({ key, text, icon: 'PelkoPromiseIcon' }))

type Pressed = Pick<Todo, 'title' | 'isSecret' | 'createdAt' | 'updatedAt' | 'date'>

/**
 * The title passes through `unlessSecret` with the item's secret flag, while the dates are
 * reported for every item.
 */
const describe = ({ title, isSecret, createdAt, updatedAt, date }: Pressed) => ({
  ...unlessSecret({ isSecret }, { title }),
  createdAt,
  updatedAt,
  date,
})

/** Some routines can only be recorded with an amount, a time or a mood. */
function askForMore(
  { dispatch }: AppStore,
  way: 'conditionCheck' | 'shortMemo',
  info: HomeTableItemInfo,
) {
  dispatch(shouldRefreshHomeTabUpdated(true))
  if (way === 'conditionCheck') {
    navigateTo(RouteName.ConditionCheck, { info })
    return
  }
  // Home comes first because the memo belongs to its state. The open item is dismissed before the
  // new memo is selected, so the dismissal cannot affect the memo opened here.
  navigateTo(RouteName.Home)
  dispatch(itemRecordDismissed())
  const memo = { info, type: MemoType.Short, autoFocus: true, readOnly: false }
  dispatch(recordMemoSelected(getHomeMemoState(memo)))
}

/**
 * Records the routine that `findPressedRoutine` recognizes and quietly stops if it returns null.
 * The link's own texts are not used after that.
 */
async function recordRoutine(store: AppStore, query: URLSearchParams) {
  const pressed = await findPressedRoutine(query, store.getState())
  if (!pressed) return
  const { routine, template, record } = pressed
  const info = HomeTableItemInfo.fromRoutineRecord(record, routine, template)
  const way = getWayToSuccess(info)
  // Returning here keeps the routine unrecorded until the person has entered the value. A weight
  // routine, for example, gets a short memo to fill in, with no success toast or event yet.
  if (way !== 'atOnce') {
    askForMore(store, way, info)
    return
  }
  // Only the status and the time of change are replaced, on the record that the app found, so
  // memos newer than the widget stay. The reducer also receives the record as it was before the
  // press.
  const updated = record.copyWith({ status: RoutineRecordStatus.success, updatedAt: new Date() })
  store.dispatch(homeTableInfoIOSWidgetSuccess({ routine, updated, selectedDateRecord: record }))
  const { title } = record
  showDone('widget_routine_success', t('ASSETS_COMMON_USE_DEEPLINK_ROUTINE_SUCCESS', { title }))
  trackEvent({ eventName: EventNames.widget_save_routine_complete, data: describe(record) })
}

async function recordTodo(store: AppStore, query: URLSearchParams) {
  const todo = await findPressedTodo(query, store.getState())
  if (!todo) return
  const done = todo.copyWith({ status: TodoStatus.success, updatedAt: new Date() })
  store.dispatch(todoUpdated(done, todo))
  const { title } = todo
  showDone('widget_todo_success', t('ASSETS_COMMON_USE_DEEPLINK_TODO_SUCCESS', { title }))
  trackEvent({ eventName: EventNames.widget_save_todo_complete, data: describe(todo) })
}

/**
 * Entry point for a widget link, whose `variant` selects the action. An unknown or missing variant
 * does nothing.
 */
export async function handleWidgetAction(store: AppStore, query: URLSearchParams): Promise<void> {
  const variant = query.get('variant')
  // Without a profile there is no owner to compare items with, so every variant is ignored,
  // including the goal widget that only navigates.
  if (!store.getState().user.profile) return
  if (variant === 'routine') await recordRoutine(store, query)
  if (variant === 'todo') await recordTodo(store, query)
  if (variant === 'goal')
    navigateTo(RouteName.ManageGoal, { from: ManageGoalEnterRoute.goalWidget })
}
