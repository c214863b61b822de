/**
 * All screens in one download. No step then waits for the network, and what they share stays out of
 * the script that all other screens share.
 */
export { CounselOnboardingCompleteScreen } from './first-routines/complete-screen'
export { ExperimentCounselOnboardingFinalScreen } from './first-routines/final-pick-screen'
export { CounselOnboardingOngoingRoutineScreen } from './first-routines/ongoing-routine-screen'
export { IntroScreen } from './intro/intro-screen'
export { CounselOnboardingCustomScreen } from './questionnaire/analysis-screen'
export { CounselOnboardingAppealPointScreen } from './questionnaire/appeal-point-screen'
export { CounselOnboardingIntroScreen } from './questionnaire/greeting-screen'
export { CounselOnboardingQuestionScreen } from './questionnaire/question-screen'
export { RequestAlarmPermissionScreen } from './questionnaire/request-alarm-permission-screen'
export { CounselOnboardingTargetQuestionScreen } from './questionnaire/target-question-screen'
