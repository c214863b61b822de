/**
 * The cloud functions that the app can call, with their parameters and results. The compiler checks
 * `src/data/functions.ts` and `cloud/functions/index.ts` against this list.
 */
import type { SignInProvider } from './people/sign-in'

export interface CustomTokenRequest {
  email: string
  provider: SignInProvider.kakao | SignInProvider.line
  /** The account that is signed in, if any. */
  uid: string | null
  nickname: string
  /** The provider's token, with which the server asks the provider who the person is. */
  accessToken: string
}

export interface CustomToken {
  token: string
  /** The email address belongs to an account with another sign-in method. */
  isEmailOccupied: boolean
  /** The account that the token signs in to. */
  uid: string
}

/** What the sign-in screens can find out about another account. */
export interface KnownAccount {
  disabled: boolean
  providerData: { providerId: string }[]
}

/** Days are sent as local calendar dates, `yyyy-MM-dd`. */
export interface CloudFunctions {
  createCustomAuthTokenV2: (request: CustomTokenRequest) => CustomToken
  getUserByEmail: (sent: { email: string }) => { user: KnownAccount | null }
  checkAuthenticationDisabled: (sent: { email: string }) => { disabled: boolean }
  /** Empty for an unknown account. */
  getSignInProviderId: (sent: { uid: string }) => string
  updateAuthEmail: (sent: { email: string }) => void
  /** Returns whether there was an unfinished account. */
  discardUnfinishedAccount: () => boolean
  /** Null if the network does not reveal it. */
  getUserCountry: () => string | null

  startUserRest: (sent: { today: string; startDate: string; finishDate: string }) => void
  /** Returns whether this call has ended the rest. */
  finishUserRestVer2: (sent: {
    today: string
    startDate: string | null
    finishDate: string | null
  }) => boolean

  /** The record as cached. The text can also list the names of changed fields as `changed`. */
  setRoutineRecords: (record: string) => void
  deleteRoutine: (sent: { routineId: string }) => void
  bulkDeleteRoutines: (sent: { routineIds: string[] }) => void
  deleteRoutineGroupOwner: (sent: { ownerId: string }) => void
  deleteGhostRoutine: () => void
  deleteGhostRoutineGroupOwner: () => void

  resetRoutines: () => void
  resetRetrospects: () => void
  resetTodos: () => void
  deleteUser: () => void

  /** Returns the users who have not blocked the caller. */
  leaveOutBlockers: (sent: { userUids: string[] }) => string[]
  /** Fails if the daily limit of messages to this person is reached. */
  checkReactionsLeft: (sent: { userUid: string }) => void
  /** False if the user has already accepted another person's invitation. */
  incrementInviteeCountVer2: (sent: { inviteeUserUid: string; inviterUserUid: string }) => boolean
  /** Returns how many people are now suggested. */
  initializeFollowingSuggestions: (sent: { mobiles: string[] }) => { size: number }
}
