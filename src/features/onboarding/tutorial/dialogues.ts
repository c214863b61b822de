/*
 * Defines the steps of the tutorial, the kinds of user who take it and the translation keys of the
 * mascot's lines. Lines are arrays in speaking order, looked up by step. RoutineEdit alone needs a
 * second lookup by user type, as new users get three lines there and current users one.
 */
import type { TranslationKey } from '#/localization/translation'

export enum TutorialUserType {
  /** Has just finished the questionnaire. */
  New = 'new',
  /** Already knows the app and gets only one lesson. */
  Current = 'current',
}

/**
 * The values serve as keys of TUTORIAL_DIALOGUE_DATA. Its type is inferred, so a new step without
 * texts causes no error in the table itself.
 */
export enum TutorialStep {
  RoutineRecordSuccess = 'routineRecordSuccess',
  SuccessComplete = 'successComplete',
  RoutineEdit = 'routineEdit',
  EditComplete = 'editComplete',
}

/**
 * The labels are only names for the reader. All three entries have the same type, so the compiler
 * accepts them in the wrong order.
 */
export type CompleteTexts = readonly [
  title: TranslationKey,
  description: TranslationKey,
  buttonLabel: TranslationKey,
]

/** The mascot's texts. The keys of the edit lesson have the two user types swapped. */
export const TUTORIAL_DIALOGUE_DATA = {
  [TutorialStep.RoutineRecordSuccess]: [
    'TUTORIAL_STEP_ROUTINE_RECORD_SUCCESS_DIALOGUE_1',
    'TUTORIAL_STEP_ROUTINE_RECORD_SUCCESS_DIALOGUE_2',
    'TUTORIAL_STEP_ROUTINE_RECORD_SUCCESS_DIALOGUE_3',
    'TUTORIAL_STEP_ROUTINE_RECORD_SUCCESS_DIALOGUE_4',
  ],
  [TutorialStep.SuccessComplete]: [
    'TUTORIAL_STEP_COMPLETE_CURRENT_USER_DIALOGUE_1',
    'TUTORIAL_STEP_COMPLETE_CURRENT_USER_DIALOGUE_2',
    'TUTORIAL_STEP_COMPLETE_CURRENT_USER_DIALOGUE_3',
  ],
  [TutorialStep.RoutineEdit]: {
    [TutorialUserType.New]: [
      'TUTORIAL_STEP_ROUTINE_EDIT_CURRENT_USER_DIALOGUE_1',
      'TUTORIAL_STEP_ROUTINE_EDIT_CURRENT_USER_DIALOGUE_2',
      'TUTORIAL_STEP_ROUTINE_EDIT_CURRENT_USER_DIALOGUE_3',
    ],
    [TutorialUserType.Current]: ['TUTORIAL_STEP_ROUTINE_EDIT_NEW_USER_DIALOGUE_1'],
  },
  [TutorialStep.EditComplete]: [
    'TUTORIAL_STEP_EDIT_COMPLETE_CURRENT_USER_DIALOGUE_1',
    'TUTORIAL_STEP_EDIT_COMPLETE_CURRENT_USER_DIALOGUE_2',
    'TUTORIAL_STEP_EDIT_COMPLETE_CURRENT_USER_DIALOGUE_3',
  ],
} as const
