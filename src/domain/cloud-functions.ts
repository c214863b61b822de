/**
 * What the app asks of the cloud's functions: each callable by its name, with what is sent and what
 * comes back. The compiler holds `src/data/functions.ts` and `cloud/functions/index.ts` to it.
 */
import type { SignInProvider } from './people/sign-in'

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
  /** Somebody had signed up with this person's address, and nobody has proven it. */
  isTakenOver: boolean
  /** The account that the token signs into. */
  uid: string
}

/** What the sign-in screens may know of another account. */
export interface KnownAccount {
  disabled: boolean
  providerData: { providerId: string }[]
  /** Whether anybody has shown that the address is theirs. */
  isProven: boolean
}

/** Days travel as local calendar dates, `yyyy-MM-dd`. */
export interface CloudFunctions {
  createCustomAuthTokenV2: (request: CustomTokenRequest) => CustomToken
  getUserByEmail: (sent: { email: string }) => { user: KnownAccount | null }
  checkAuthenticationDisabled: (sent: { email: string }) => { disabled: boolean }
  /** Empty for an unknown account. */
  getSignInProviderId: (sent: { uid: string }) => string
  updateAuthEmail: (sent: { email: string }) => void
  /** Whether there was one. */
  discardUnfinishedAccount: () => boolean
  /** Null where the network does not tell. */
  getUserCountry: () => string | null

  startUserRest: (sent: { today: string; startDate: string; finishDate: string }) => void
  /** Whether this call has ended it. */
  finishUserRestVer2: (sent: {
    today: string
    startDate: string | null
    finishDate: string | null
  }) => boolean

  /** The record's cache text, to which `changed` may add the names of the changed fields. */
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

  /** Those of them who have not blocked the caller. */
  leaveOutBlockers: (sent: { userUids: string[] }) => string[]
  /** Fails once so many messages have gone to that person today that the next one would not. */
  checkReactionsLeft: (sent: { userUid: string }) => void
  /** False for somebody who has accepted another person's invitation. */
  incrementInviteeCountVer2: (sent: { inviteeUserUid: string; inviterUserUid: string }) => boolean
  /** How many people are now suggested. */
  initializeFollowingSuggestions: (sent: { mobiles: string[] }) => { size: number }
}
