import { formatDateId } from '#/domain/dates'
import type { SignInProvider } from '#/domain/people/sign-in'
import { MOST_CONTACTS } from '#/domain/people/social-profiles'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { call } from '#/platform/callables'

export interface CustomTokenRequest {
  email: string
  provider: SignInProvider.kakao | SignInProvider.line
  /** The account that is signed in, if any. */
  uid: string | null
  nickname: string
  /** The provider's own token: the server asks the provider whom it belongs to. */
  accessToken: string
}

export interface CustomToken {
  token: string
  /** The address belongs to an account that signs in another way. */
  isEmailOccupied: boolean
  /** The account that the token signs into. */
  uid: string
}

/** What the sign-in screens may know of another account. */
export interface KnownAccount {
  disabled: boolean
  providerData: { providerId: string }[]
}

const answer = async <Answer = void>(name: string, payload?: unknown): Promise<Answer> =>
  (await call<Answer>(name, payload)).data

/** Work that only the server can do. Days travel as local calendar dates. */
export const functions = {
  createCustomAuthTokenV2: (request: CustomTokenRequest) =>
    answer<CustomToken>('createCustomAuthTokenV2', request),
  getUserByEmail: (email: string) =>
    answer<{ user: KnownAccount | null }>('getUserByEmail', { email }),
  checkAuthenticationDisabled: async (email: string) =>
    (await answer<{ disabled: boolean }>('checkAuthenticationDisabled', { email })).disabled,
  getSignInProviderId: (uid: string) => answer<string>('getSignInProviderId', { uid }),
  updateAuthEmail: (email: string) => answer('updateAuthEmail', { email }),
  discardUnfinishedAccount: () => answer('discardUnfinishedAccount'),
  /** Null where the network does not tell. */
  getUserCountry: () => answer<string | null>('getUserCountry'),

  startUserRest: (rest: { today: Date; restStartDate: Date; restFinishDate: Date }) =>
    answer('startUserRest', {
      today: formatDateId(rest.today),
      startDate: formatDateId(rest.restStartDate),
      finishDate: formatDateId(rest.restFinishDate),
    }),
  finishUserRestVer2: ({ today }: { today: Date }) =>
    answer('finishUserRestVer2', { today: formatDateId(today) }),

  /** Stores a record whose own write is late; of one that is stored already, the changed fields. */
  setRoutineRecord: (record: RoutineRecord, changed?: readonly string[]) =>
    answer('setRoutineRecords', JSON.stringify({ ...JSON.parse(record.serialize(true)), changed })),
  // The store deletes the documents themselves instead, which also works offline.
  deleteRoutine: (routineId: string) => answer('deleteRoutine', { routineId }),
  bulkDeleteRoutines: (routineIds: string[]) => answer('bulkDeleteRoutines', { routineIds }),
  deleteRoutineGroupOwner: (ownerId: string) => answer('deleteRoutineGroupOwner', { ownerId }),

  deleteInvalidRoutine: () => answer('deleteGhostRoutine'),
  deleteInvalidRoutineGroup: () => answer('deleteGhostRoutineGroupOwner'),

  resetRoutines: () => answer('resetRoutines'),
  resetRetrospects: () => answer('resetRetrospects'),
  resetTodos: () => answer('resetTodos'),
  deleteUser: () => answer('deleteUser'),

  incrementInviteeCountVer2: (invitation: { inviteeUserUid: string; inviterUserUid: string }) =>
    answer('incrementInviteeCountVer2', invitation),
  /** How many people among the phone numbers are now suggested. */
  async initializeFollowingSuggestions(contacts: string[]) {
    const mobiles = [...new Set(contacts)].slice(0, MOST_CONTACTS)
    return (await answer<{ size: number }>('initializeFollowingSuggestions', { mobiles })).size
  },
}
