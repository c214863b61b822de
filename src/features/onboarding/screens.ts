/**
 * Bundles all screens into one download, so that no step waits for the network. This also keeps the
 * code they share out of the app's common bundle.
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
