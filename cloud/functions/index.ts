/** All functions of the cloud. Everything exported here is served locally and deployed. */
import './setup'
import type { Callables, ForTheApp } from './calls'

export { followDiary } from './badge-loss'
export { leaveOutBlockers } from './blocks'
export { getUserCountry } from './country'
export { curatePeople } from './curated-people'
export { closeAllDays, closeDaysAtNoon } from './daily-work'
export {
  bulkDeleteRoutines,
  clearDeletedGoal,
  clearDeletedRoutine,
  clearDeletedRoutineGroup,
  clearDeletedTodo,
  clearLateRecord,
  clearLateWeekMemo,
  deleteGhostRoutine,
  deleteGhostRoutineGroupOwner,
  deleteRoutine,
  deleteRoutineGroupOwner,
} from './deletions'
export { initializeFollowingSuggestions } from './following-suggestions'
export { countAllLights } from './global-statistics'
export { countGreenDay, takeBackGreenDay } from './green-days'
export { checkReactionsLeft, pushNotification } from './inbox'
export { incrementInviteeCountVer2 } from './invitations'
export { followPresence } from './presence'
export { followProfile } from './profile-changes'
export {
  followDevices,
  followGroupEnd,
  followGroupVersions,
  followRoutineEnd,
  followRoutineVersions,
  followTodo,
} from './reminder-plan'
export { sendReminders } from './reminders'
export { carryOutReset, resetRetrospects, resetRoutines, resetTodos } from './resets'
export { finishUserRestVer2, startUserRest } from './rest'
export { setRoutineRecords } from './routine-records'
export { correctRecord, keepTodoSecret, rewriteDaysOfVersion } from './secret-copies'
export {
  checkAuthenticationDisabled,
  createCustomAuthTokenV2,
  discardUnfinishedAccount,
  getSignInProviderId,
  getUserByEmail,
  updateAuthEmail,
} from './sign-in'
export { carryOutWithdrawal, deleteUser, finishWithdrawals } from './withdrawal'

/** A type error here shows where `CloudFunctions` and the functions above differ. */
export type Served = ForTheApp<Callables<typeof import('.')>>
