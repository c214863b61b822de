/*
 * Collects the answers to the onboarding questionnaire, one field per question. Each action
 * replaces its field with the payload, so the list of habits must be sent as a whole and not item
 * by item.
 */
import { createSlice } from '@reduxjs/toolkit'
import type { CounselOnboardingRoutine } from '#/assets/suggestions/counsel'
import { fieldSetter } from '#/store/request'

export enum CounselOnboardingLevel {
  UPPER = 'UPPER',
  MIDDLE = 'MIDDLE',
  LOWER = 'LOWER',
}

/**
 * The levels start at LOWER, so the state alone cannot tell an unanswered question from one
 * answered with LOWER.
 */
const initialState = {
  routineLevel: CounselOnboardingLevel.LOWER,
  ability: CounselOnboardingLevel.LOWER,
  morningEnergy: CounselOnboardingLevel.LOWER,
  eveningEnergy: CounselOnboardingLevel.LOWER,
  wakeUpTime: '',
  sleepTime: '',
  /** Habits that the person already has: first those of the morning, then those of the evening. */
  onboardingOngoingRoutineList: [] as CounselOnboardingRoutine[],
}
/**
 * Fixing the state type first lets TypeScript check the field names and infer the payloads:
 * `set('ability')` accepts a level and `set('sleepTime')` a string.
 */
const set = fieldSetter<typeof initialState>()

/** A newcomer's answers in the questionnaire. */
const counselOnboarding = createSlice({
  name: 'counselOnboarding',
  initialState,
  reducers: {
    routineLevelUpdated: set('routineLevel'),
    abilityUpdated: set('ability'),
    morningEnergyUpdated: set('morningEnergy'),
    eveningEnergyUpdated: set('eveningEnergy'),
    wakeUpTimeUpdated: set('wakeUpTime'),
    sleepTimeUpdated: set('sleepTime'),
    onboardingOngoingRoutineListUpdated: set('onboardingOngoingRoutineList'),
  },
})

export const {
  routineLevelUpdated,
  abilityUpdated,
  morningEnergyUpdated,
  eveningEnergyUpdated,
  wakeUpTimeUpdated,
  sleepTimeUpdated,
  onboardingOngoingRoutineListUpdated,
} = counselOnboarding.actions
export const counselOnboardingReducer = counselOnboarding.reducer
