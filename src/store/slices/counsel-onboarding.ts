import { createSlice } from '@reduxjs/toolkit'
import type { CounselOnboardingRoutine } from '#/assets/suggestions/counsel'
import { fieldSetter } from '#/store/request'

export enum CounselOnboardingLevel {
  UPPER = 'UPPER',
  MIDDLE = 'MIDDLE',
  LOWER = 'LOWER',
}

const initialState = {
  routineLevel: CounselOnboardingLevel.LOWER,
  ability: CounselOnboardingLevel.LOWER,
  morningEnergy: CounselOnboardingLevel.LOWER,
  eveningEnergy: CounselOnboardingLevel.LOWER,
  wakeUpTime: '',
  sleepTime: '',
  /** What the person does already: the morning's picks, then the evening's. */
  onboardingOngoingRoutineList: [] as CounselOnboardingRoutine[],
}
const set = fieldSetter<typeof initialState>()

/** A newcomer's answers in the questionnaire, for as long as the app runs. */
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
