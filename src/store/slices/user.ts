/*
 * Holds the signed-in user's profile, the people they follow, the day count, and the state of a
 * vacation. The day count is derived from the start date of the profile, so it is worked out again
 * both when a changed profile arrives and when the current date moves on. Starting or finishing a
 * vacation takes two steps: a request raises `restProgress`, and the matching completion lowers
 * it.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import equal from 'fast-deep-equal'
import { getDayCountWithStartedAt } from '#/domain/dates'
import type { UserProfile } from '#/domain/people/user-profile'
import { fieldSetter, request } from '#/store/request'
import { currentDateUpdate } from './home'

export type Rest = Record<'restStartDate' | 'restFinishDate', Date>

interface UserState {
  profile: UserProfile | null
  followings: UserProfile[]
  /** 1 on the user's first day, 2 on the next, and 0 before the first day. */
  dayCount: number
  restProgress: boolean
  /**
   * The vacation that has just ended on this device, for the message that welcomes the user back.
   */
  endedRest: Rest | null
  inviterInfo: { userUid: string; nickname: string; via: string }
  selectedJob: { job: string; occupation: string }
}

const initialState: UserState = {
  profile: null,
  followings: [],
  dayCount: 0,
  restProgress: false,
  endedRest: null,
  inviterInfo: { userUid: '', nickname: '', via: '' },
  selectedJob: { job: '', occupation: '' },
}

const set = fieldSetter<UserState>()

const user = createSlice({
  name: 'user',
  initialState,
  reducers: {
    userProfileFetched(state, { payload }: PayloadAction<UserProfile>) {
      // An equal profile leaves the state untouched, so listeners that deliver the same profile
      // repeatedly cause no renders. The day count is then left to `currentDateUpdate`.
      if (equal(state.profile, payload)) return
      state.profile = payload
      state.dayCount = getDayCountWithStartedAt(payload.startedAt)
    },
    profileCleared(state) {
      state.profile = null
    },
    followingsFetched: set('followings'),
    serializedFollowingsFetched: request<string>(),
    followingsAdded(state, { payload }: PayloadAction<UserProfile>) {
      // A user who is already in the list is not added twice; the held profile stays, even if the
      // payload has newer fields.
      if (!state.followings.some(({ userUid }) => userUid === payload.userUid))
        state.followings.push(payload)
    },
    followingsRemoved(state, { payload }: PayloadAction<string>) {
      state.followings = state.followings.filter(({ userUid }) => userUid !== payload)
    },
    // The dates are not stored here. The unused parameter is declared so that the action creator
    // demands them and the action carries them.
    userRestStartRequested(state, _: PayloadAction<Rest>) {
      state.restProgress = true
    },
    userRestStarted(state) {
      state.restProgress = false
    },
    userRestFinishRequested(state) {
      // Stays true until `userRestFinished` arrives, so whatever handles the request has to
      // dispatch that in the end.
      state.restProgress = true
    },
    userRestFinished(state, { payload }: PayloadAction<Rest | null>) {
      state.restProgress = false
      // Null overwrites the vacation that ended earlier, so no old one is left for the message.
      state.endedRest = payload
    },
    inviterInfoUpdated: set('inviterInfo'),
    selectedJobUpdated: set('selectedJob'),
  },
  extraReducers: builder => {
    builder.addCase(currentDateUpdate, (state, { payload }) => {
      // Uses the date from the action, so that the count follows the app's current date. Without a
      // profile the start is undefined.
      state.dayCount = getDayCountWithStartedAt(state.profile?.startedAt, payload)
    })
  },
})

export const {
  userProfileFetched,
  profileCleared: userProfileCleared,
  followingsFetched,
  serializedFollowingsFetched,
  followingsAdded: followingAdded,
  followingsRemoved: followingRemoved,
  userRestStartRequested,
  userRestStarted,
  userRestFinishRequested,
  userRestFinished,
  inviterInfoUpdated,
  selectedJobUpdated,
} = user.actions
export const userReducer = user.reducer
