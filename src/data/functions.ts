/*
 * Gives the app typed methods for the callable cloud functions. Each method goes through `ask`,
 * which looks up the argument and result types in `CloudFunctions` by name and returns the data of
 * the response. Some methods reshape values on the way: dates become day ids, or a result is
 * reduced to one field. Nothing is kept between calls, and errors reach the caller, since no
 * method catches them.
 */
import type { CloudFunctions, CustomTokenRequest } from '#/domain/cloud-functions'
import { formatDateId } from '#/domain/dates'
import { MOST_CONTACTS } from '#/domain/people/social-profiles'
import { call } from '#/platform/callables'

/**
 * The parameters are spread as a tuple, so a function that takes no argument is asked with its
 * name alone.
 */
const ask = async <Name extends keyof CloudFunctions>(
  name: Name,
  ...[sent]: Parameters<CloudFunctions[Name]>
) => (await call<ReturnType<CloudFunctions[Name]>>(name, sent)).data

type RestRequest = Record<'today' | 'restStartDate' | 'restFinishDate', Date>

/**
 * Both rest calls send day ids instead of moments, under shorter field names than the app uses.
 */
const describeRest = ({ today, restStartDate, restFinishDate }: RestRequest) => ({
  today: formatDateId(today),
  startDate: formatDateId(restStartDate),
  finishDate: formatDateId(restFinishDate),
})

/** Calls to the server, for work that the app cannot do itself. */
export const functions = {
  createCustomAuthTokenV2: (request: CustomTokenRequest) => ask('createCustomAuthTokenV2', request),
  getUserByEmail: (email: string) => ask('getUserByEmail', { email }),
  checkAuthenticationDisabled: async (email: string) =>
    (await ask('checkAuthenticationDisabled', { email })).disabled,
  getSignInProviderId: (uid: string) => ask('getSignInProviderId', { uid }),
  updateAuthEmail: (email: string) => ask('updateAuthEmail', { email }),
  discardUnfinishedAccount: () => ask('discardUnfinishedAccount'),
  getUserCountry: () => ask('getUserCountry'),

  startUserRest: (rest: RestRequest) => ask('startUserRest', describeRest(rest)),
  finishUserRestVer2: (rest: RestRequest) => ask('finishUserRestVer2', describeRest(rest)),

  // The app does not use the next three. It deletes the documents directly, which works offline.
  deleteRoutine: (routineId: string) => ask('deleteRoutine', { routineId }),
  bulkDeleteRoutines: (routineIds: string[]) => ask('bulkDeleteRoutines', { routineIds }),
  deleteRoutineGroupOwner: (ownerId: string) => ask('deleteRoutineGroupOwner', { ownerId }),

  // The server knows this and the next function by another name than the app does.
  deleteInvalidRoutine: () => ask('deleteGhostRoutine'),
  deleteInvalidRoutineGroup: () => ask('deleteGhostRoutineGroupOwner'),

  resetRoutines: () => ask('resetRoutines'),
  resetRetrospects: () => ask('resetRetrospects'),
  resetTodos: () => ask('resetTodos'),
  deleteUser: () => ask('deleteUser'),

  checkReactionsLeft: (userUid: string) => ask('checkReactionsLeft', { userUid }),
  leaveOutBlockers: (userUids: string[]) => ask('leaveOutBlockers', { userUids }),
  incrementInviteeCountVer2: (invitation: { inviteeUserUid: string; inviterUserUid: string }) =>
    ask('incrementInviteeCountVer2', invitation),
  async initializeFollowingSuggestions(contacts: string[]) {
    // Duplicates are dropped before the cut, so that they take up no places. With a limit of 3,
    // `a, a, b, c` sends `a, b, c`; cutting first would send `a, b`.
    const mobiles = [...new Set(contacts)].slice(0, MOST_CONTACTS)
    return (await ask('initializeFollowingSuggestions', { mobiles })).size
  },
}
