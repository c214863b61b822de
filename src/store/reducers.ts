/*
 * Gathers the reducers of the slices and of the week's sync state into one map and derives the
 * type of the whole state from it. Each key names the branch of the state that its reducer owns,
 * so code that reads `state.home` depends on the key chosen here. The type follows the map, so a
 * new reducer needs no second entry.
 */
import { achievementsReducer } from './slices/achievements'
import { appStateReducer } from './slices/app-state'
import { badgeReducer } from './slices/badge'
import { counselOnboardingReducer } from './slices/counsel-onboarding'
import { dailyRetrospectReducer } from './slices/daily-retrospect'
import { debugReducer } from './slices/debug'
import { extraReducer } from './slices/extra'
import { goalReducer } from './slices/goal'
import { homeReducer } from './slices/home'
import { localeReducer } from './slices/locale'
import { navigationReducer } from './slices/navigation'
import { notificationReducer } from './slices/notification'
import { onboardingReducer } from './slices/onboarding'
import { orderReducer } from './slices/order'
import { recommendRoutineReducer } from './slices/recommend-routine'
import { routineReducer } from './slices/routine'
import { routineFormReducer } from './slices/routine-form'
import { routineGroupOwnerReducer } from './slices/routine-group-owner'
import { routineGroupOwnerTemplateReducer } from './slices/routine-group-owner-template'
import { routineRecordReducer } from './slices/routine-record'
import { routineRecordTemplateReducer } from './slices/routine-record-template'
import { routineRetrospectReducer } from './slices/routine-retrospect'
import { sandboxReducer } from './slices/sandbox'
import { statisticsReducer } from './slices/statistics'
import { todoReducer } from './slices/todo'
import { todoOrderReducer } from './slices/todo-order'
import { trafficLightReducer } from './slices/traffic-light'
import { userReducer } from './slices/user'
import { weekSyncReducer } from './week/sync-state'

/**
 * The key and the slice's own name are independent. The badge slice is called 'Badge', so its
 * action types start with 'Badge/', but its state is found under `badge`. Renaming a key therefore
 * moves the state and breaks its readers, while the actions stay the same.
 */
export const reducers = {
  user: userReducer,
  achievements: achievementsReducer,
  badge: badgeReducer,
  home: homeReducer,
  weekSync: weekSyncReducer,
  routine: routineReducer,
  routineForm: routineFormReducer,
  routineRecord: routineRecordReducer,
  routineRecordTemplate: routineRecordTemplateReducer,
  routineRetrospect: routineRetrospectReducer,
  routineGroupOwner: routineGroupOwnerReducer,
  routineGroupOwnerTemplate: routineGroupOwnerTemplateReducer,
  trafficLight: trafficLightReducer,
  dailyRetrospect: dailyRetrospectReducer,
  navigation: navigationReducer,
  onboarding: onboardingReducer,
  counselOnboarding: counselOnboardingReducer,
  notification: notificationReducer,
  recommendRoutine: recommendRoutineReducer,
  statistics: statisticsReducer,
  debug: debugReducer,
  todo: todoReducer,
  order: orderReducer,
  todoOrder: todoOrderReducer,
  locale: localeReducer,
  appState: appStateReducer,
  goal: goalReducer,
  extra: extraReducer,
  sandbox: sandboxReducer,
}

/**
 * Takes what each reducer returns as the type of its branch: `RootState['badge']` is an object
 * with the boolean isBadgeReacquisitionPopupOpened.
 */
export type RootState = { [Name in keyof typeof reducers]: ReturnType<(typeof reducers)[Name]> }
