import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'

/** "true" in the key-value store once the person has been asked for a rating. */
export const IN_APP_REVIEW_MODAL_SHOWN_KEY = 'IN_APP_REVIEW_MODAL_SHOWN_KEY'

/** Where a drawn element lies, in its parent and in the window. */
export interface Measures {
  x: number
  y: number
  width: number
  height: number
  pageX: number
  pageY: number
}

interface OnboardingState {
  isRestOnboardingModalOpen: boolean
  isRecommendRoutineOnboardingPopupOpen: boolean
  isInAppReviewAvailable: boolean
  isInAppReviewShown: boolean
  isInAppReviewModalOpen: boolean
  routineSuccessTutorialMeasures: Measures | null
  routineEditTutorialMeasures: Measures | null
  isHowToUseTutorialAvailable: boolean
  /** By a row's position in the home table. */
  routineSuccessMeasures: Measures[]
  routineSuccessTutorialRoutineRecordTemplate: { info: HomeTableItemInfo; index: number }[]
  /** The routines that the first-success tutorial guides through. */
  onboardingRoutineSuccessTitleList: string[]
}

const initialState: OnboardingState = {
  isRestOnboardingModalOpen: false,
  isRecommendRoutineOnboardingPopupOpen: false,
  isInAppReviewAvailable: false,
  isInAppReviewShown: true,
  isInAppReviewModalOpen: false,
  routineSuccessTutorialMeasures: null,
  routineEditTutorialMeasures: null,
  isHowToUseTutorialAvailable: false,
  routineSuccessMeasures: [],
  routineSuccessTutorialRoutineRecordTemplate: [],
  onboardingRoutineSuccessTitleList: [],
}

const onboarding = createSlice({
  name: 'onboarding',
  initialState,
  reducers: {
    restOnboardingModalOpened(state) {
      state.isRestOnboardingModalOpen = true
    },
    recommendRoutineOnboardingPopupOpened(state) {
      state.isRecommendRoutineOnboardingPopupOpen = true
    },
    recommendRoutineOnboardingPopupDismissed(state) {
      state.isRecommendRoutineOnboardingPopupOpen = false
    },
    isInAppReviewAvailableUpdated(state, { payload }: PayloadAction<boolean>) {
      state.isInAppReviewAvailable = payload
    },
    isInAppReviewShown(state, { payload }: PayloadAction<boolean>) {
      state.isInAppReviewShown = payload
    },
    inAppReviewModalOpened(state) {
      state.isInAppReviewModalOpen = true
    },
    inAppReviewModalDismissed(state) {
      state.isInAppReviewModalOpen = false
    },
    routineSuccessTutorialMeasuresUpdated(state, { payload }: PayloadAction<Measures | null>) {
      state.routineSuccessTutorialMeasures = payload
    },
    routineEditTutorialMeasuresUpdated(state, { payload }: PayloadAction<Measures | null>) {
      state.routineEditTutorialMeasures = payload
    },
    routineSuccessMeasuresUpdated(
      state,
      { payload }: PayloadAction<{ index: number; measures: Measures }>,
    ) {
      state.routineSuccessMeasures[payload.index] = payload.measures
    },
    routineSuccessTutorialRoutineRecordTemplateUpdated(
      state,
      { payload }: PayloadAction<OnboardingState['routineSuccessTutorialRoutineRecordTemplate']>,
    ) {
      state.routineSuccessTutorialRoutineRecordTemplate = payload
    },
  },
})

export const {
  restOnboardingModalOpened,
  recommendRoutineOnboardingPopupOpened,
  recommendRoutineOnboardingPopupDismissed,
  isInAppReviewAvailableUpdated,
  isInAppReviewShown: isInAppReviewShownUpdated,
  inAppReviewModalOpened,
  inAppReviewModalDismissed,
  routineSuccessTutorialMeasuresUpdated,
  routineEditTutorialMeasuresUpdated,
  routineSuccessMeasuresUpdated: routineSuccessMeasuresPushed,
  routineSuccessTutorialRoutineRecordTemplateUpdated: routineSuccessTutorialIndexListUpdated,
} = onboarding.actions
export const onboardingReducer = onboarding.reducer
