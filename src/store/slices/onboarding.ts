/*
 * Keeps the state of the onboarding: a popup, the rating prompt, the tutorials with the measured
 * positions they need, and the answers about the person's target. Flags that open and close
 * something have a pair of actions without payload, and whole fields are replaced through `set`.
 * Two reducers do more: one collects row positions by index, the other builds the tutorial's
 * sample routine from the default template.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import {
  defaultRoutineTemplate,
  type RoutineRecordTemplate,
} from '#/domain/routines/routine-record-template'
import { fieldSetter } from '#/store/request'

/** "true" in the key-value store once the person has been asked for a rating. */
export const IN_APP_REVIEW_MODAL_SHOWN_KEY = 'IN_APP_REVIEW_MODAL_SHOWN_KEY'

/** An element's position, in its parent and in the window. */
export interface Measures {
  x: number
  y: number
  width: number
  height: number
  /**
   * Relative to the window, whereas `x` and `y` are relative to the parent.
   */
  pageX: number
  pageY: number
}

/** A reason why somebody wants routines. It counts for one of three target groups. */
export interface UserTargetAnswer {
  id: string
  target: 'A' | 'B' | 'C'
}

/** No stored routine has this id. */
const TUTORIAL_ROUTINE_ID = 'tutorial'

interface OnboardingState {
  isRecommendRoutineOnboardingPopupOpen: boolean
  isInAppReviewAvailable: boolean
  isInAppReviewShown: boolean
  isInAppReviewModalOpen: boolean
  routineSuccessTutorialMeasures: Measures | null
  routineEditTutorialMeasures: Measures | null
  /** The tutorial is running or comes next, so the table reports the positions of its rows. */
  isHowToUseTutorialAvailable: boolean
  /** The tutorial's sample routine. */
  tutorialRoutineRecordTemplate: RoutineRecordTemplate
  /** Indexed by the row's position in Home's table. */
  routineSuccessMeasures: Measures[]
  routineSuccessTutorialRoutineRecordTemplate: { info: HomeTableItemInfo; index: number }[]
  /** The routines that the first-success tutorial guides through. Nothing sets them yet. */
  onboardingRoutineSuccessTitleList: string[]
  userTargetAnswers: UserTargetAnswer[]
}

/**
 * `isInAppReviewShown` is the one flag that starts as true. Until something sets it to false, the
 * state reads as if the person had already been asked.
 */
const initialState: OnboardingState = {
  isRecommendRoutineOnboardingPopupOpen: false,
  isInAppReviewAvailable: false,
  isInAppReviewShown: true,
  isInAppReviewModalOpen: false,
  routineSuccessTutorialMeasures: null,
  routineEditTutorialMeasures: null,
  isHowToUseTutorialAvailable: false,
  tutorialRoutineRecordTemplate: defaultRoutineTemplate,
  routineSuccessMeasures: [],
  routineSuccessTutorialRoutineRecordTemplate: [],
  onboardingRoutineSuccessTitleList: [],
  userTargetAnswers: [],
}

const set = fieldSetter<OnboardingState>()

const onboarding = createSlice({
  name: 'onboarding',
  initialState,
  reducers: {
    recommendRoutineOnboardingPopupOpened(state) {
      state.isRecommendRoutineOnboardingPopupOpen = true
    },
    recommendRoutineOnboardingPopupDismissed(state) {
      state.isRecommendRoutineOnboardingPopupOpen = false
    },
    isInAppReviewAvailableUpdated: set('isInAppReviewAvailable'),
    isInAppReviewShown: set('isInAppReviewShown'),
    inAppReviewModalOpened(state) {
      state.isInAppReviewModalOpen = true
    },
    inAppReviewModalDismissed(state) {
      state.isInAppReviewModalOpen = false
    },
    routineSuccessTutorialMeasuresUpdated: set('routineSuccessTutorialMeasures'),
    routineEditTutorialMeasuresUpdated: set('routineEditTutorialMeasures'),
    // Writes one slot and leaves the others alone, so rows can report in any order. If index 2
    // comes first, the list has length 3 and slots 0 and 1 are still unset, so a reader must
    // expect undefined there although the type does not say so. Nothing here shortens the list:
    // positions of rows that are gone stay in it.
    routineSuccessMeasuresUpdated(
      state,
      { payload }: PayloadAction<{ index: number; measures: Measures }>,
    ) {
      state.routineSuccessMeasures[payload.index] = payload.measures
    },
    routineSuccessTutorialRoutineRecordTemplateUpdated: set(
      'routineSuccessTutorialRoutineRecordTemplate',
    ),
    onboardingRoutineSuccessTitleListUpdated: set('onboardingRoutineSuccessTitleList'),
    howToUseTutorialAvailable(state) {
      state.isHowToUseTutorialAvailable = true
    },
    // Starts from the default template and not from the held one, so a second call keeps nothing
    // of the first. The id comes after the spread, so that the payload cannot replace it.
    howToUseTutorialTemplateUpdated(
      state,
      { payload }: PayloadAction<{ title: string; occasion: string }>,
    ) {
      state.tutorialRoutineRecordTemplate = defaultRoutineTemplate.copyWith({
        ...payload,
        routineId: TUTORIAL_ROUTINE_ID,
      })
    },
    // Clears only the flag. The sample routine and the measured rows stay in the state.
    howToUseTutorialCompleted(state) {
      state.isHowToUseTutorialAvailable = false
    },
    userTargetAnswersUpdated: set('userTargetAnswers'),
  },
})

/**
 * Three actions are exported under another name, but their types keep the reducer's key:
 * `routineSuccessMeasuresPushed` has the type `onboarding/routineSuccessMeasuresUpdated`. Despite
 * that name it writes at the given index and does not append.
 */
export const {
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
  howToUseTutorialAvailable,
  howToUseTutorialTemplateUpdated,
  howToUseTutorialCompleted,
  userTargetAnswersUpdated,
} = onboarding.actions
export const onboardingReducer = onboarding.reducer
