/*
 * Holds the state of each achievement stamp as a field under the stamp's name, next to the load
 * status and the tab's alert. A load fills in many stamps at once, and a single update replaces
 * one of them.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { Answer } from '#/data/answers'
import {
  AchievementName,
  type AchievementStatus,
  type Achievements,
} from '#/domain/lights/achievements'
import { StateStatus } from '#/store/status'

type StampStates = Partial<Record<AchievementName, AchievementStatus>>

/** A stamp without a state is in progress. */
interface AchievementsState extends StampStates {
  isAchievementTabAlert: boolean
  /**
   * Tells whether the stamps have been loaded. It is not the state of a stamp.
   */
  status: StateStatus
}

const initialState: AchievementsState = {
  isAchievementTabAlert: false,
  status: StateStatus.Empty,
}

const achievements = createSlice({
  name: 'achievements',
  initialState,
  reducers: {
    achievementInitialized(state, { payload }: PayloadAction<Answer<Achievements>>) {
      // Stamps that the cloud no longer has were deleted by a reset.
      if (payload.isConfirmed) for (const name of Object.values(AchievementName)) delete state[name]
      // An unconfirmed answer replaces just the stamps it contains and leaves the others as they
      // were.
      for (const { name, status } of payload) state[name] = status
      state.status = StateStatus.Fulfilled
    },
    achievementUpdated(
      state,
      { payload }: PayloadAction<{ name: AchievementName; status: AchievementStatus }>,
    ) {
      // Leaves the load status alone, so one updated stamp does not count as a load.
      state[payload.name] = payload.status
    },
    achievementTabAlertShown(state) {
      state.isAchievementTabAlert = true
    },
    achievementTabAlertHidden(state) {
      state.isAchievementTabAlert = false
    },
  },
})

export const {
  achievementInitialized,
  achievementUpdated,
  achievementTabAlertShown,
  achievementTabAlertHidden,
} = achievements.actions
export const achievementsReducer = achievements.reducer
