import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { CounselOnboardingRoutine } from '#/assets/suggestions/counsel'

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
type State = typeof initialState

const replace =
  <Field extends keyof State>(field: Field) =>
  (state: State, { payload }: PayloadAction<State[Field]>): void => {
    state[field] = payload
  }

/** A newcomer's answers in the questionnaire, for as long as the app runs. */
const counselOnboarding = createSlice({
  name: 'counselOnboarding',
  initialState,
  reducers: {
    routineLevelUpdated: replace('routineLevel'),
    abilityUpdated: replace('ability'),
    morningEnergyUpdated: replace('morningEnergy'),
    eveningEnergyUpdated: replace('eveningEnergy'),
    wakeUpTimeUpdated: replace('wakeUpTime'),
    sleepTimeUpdated: replace('sleepTime'),
    onboardingOngoingRoutineListUpdated: replace('onboardingOngoingRoutineList'),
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
