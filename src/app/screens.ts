/*
 * Maps route names to functions that load their screens, and to the screens worth loading in
 * advance. `RouteScreen` calls the loader when a route opens and keeps the component in a map, so
 * later visits render at once. One second after a screen is ready, it goes through that route's
 * list in `nextScreens`, one screen at a time and in the order given. Loading in advance does not
 * continue from the loaded screens: their own lists wait until they are opened themselves. A
 * failure in advance is ignored, and the loader runs again on opening.
 */
import type { ComponentType } from 'react'
import type { ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'

/**
 * Ties each loader to the parameters of its own route, so a screen that expects other parameters
 * does not compile. Entries are optional because some routes have no screen. For those, loading
 * ends without a component and without an error.
 */
type Screens = {
  [Name in RouteName]?: () => Promise<{ default: ComponentType<ScreenProps<Name>> }>
}

/**
 * Only a type, which is erased, so it does not pull the onboarding code into the initial bundle.
 * It limits `onboarding` to names that the module really exports.
 */
type Onboarding = typeof import('#/features/onboarding/screens')

/** All onboarding screens are in one bundle. */
const onboarding =
  <Name extends keyof Onboarding>(name: Name) =>
  async () => ({ default: (await import('#/features/onboarding/screens'))[name] })

/** The screens that people usually open next. They load after the current screen. */
export const nextScreens: { [Name in RouteName]?: RouteName[] } = {
  [RouteName.Intro]: [RouteName.IntroSignIn, RouteName.SignIn, RouteName.Home],
  [RouteName.IntroSignIn]: [RouteName.Home],
  [RouteName.SignIn]: [RouteName.SignInWithEmail, RouteName.SignUpAddingInfo],
  [RouteName.SignInWithEmail]: [RouteName.SignUp, RouteName.FindPassword],
  [RouteName.CounselOnboardingQuestion]: [
    RouteName.CounselOnboardingOngoingRoutine,
    RouteName.CounselOnboardingAppealPoint,
    RouteName.CounselOnboardingTargetQuestion,
    RouteName.RequestAlarmPermission,
    RouteName.CounselOnboardingCustom,
    RouteName.ExperimentCounselOnboardingFinal,
    RouteName.CounselOnboardingComplete,
  ],
  [RouteName.RecommendRoutines]: [RouteName.RecommendRoutineInfo],
  [RouteName.Retrospect]: [RouteName.CustomRetrospect, RouteName.DailyRetrospectList],
  [RouteName.PeerCuration]: [RouteName.PeerHomeScreen, RouteName.PeerSearch],
  [RouteName.RoutineGroupForm]: [
    RouteName.AddNewRoutineBottomModal,
    RouteName.SelectRoutineInfoScreen,
  ],
  [RouteName.RoutineGroupRunner]: [RouteName.ConditionCheck],
  [RouteName.TodoQuickFormModal]: [RouteName.TodoForm],
  [RouteName.Home]: [
    RouteName.RoutineForm,
    RouteName.TodoQuickFormModal,
    RouteName.RoutineGroupRunner,
    RouteName.FromCellGreenLightStreak,
    RouteName.StreakShieldInfo,
    RouteName.Retrospect,
    RouteName.Statistics,
    RouteName.RecommendRoutines,
  ],
}

/**
 * The file of each route's screen, which is its default export. It is loaded when the route is
 * first opened.
 */
export const screens: Screens = {
  [RouteName.Intro]: onboarding('IntroScreen'),
  [RouteName.CounselOnboardingIntro]: onboarding('CounselOnboardingIntroScreen'),
  [RouteName.CounselOnboardingQuestion]: onboarding('CounselOnboardingQuestionScreen'),
  [RouteName.CounselOnboardingOngoingRoutine]: onboarding('CounselOnboardingOngoingRoutineScreen'),
  [RouteName.CounselOnboardingAppealPoint]: onboarding('CounselOnboardingAppealPointScreen'),
  [RouteName.CounselOnboardingTargetQuestion]: onboarding('CounselOnboardingTargetQuestionScreen'),
  [RouteName.RequestAlarmPermission]: onboarding('RequestAlarmPermissionScreen'),
  [RouteName.CounselOnboardingCustom]: onboarding('CounselOnboardingCustomScreen'),
  [RouteName.ExperimentCounselOnboardingFinal]: onboarding(
    'ExperimentCounselOnboardingFinalScreen',
  ),
  [RouteName.CounselOnboardingComplete]: onboarding('CounselOnboardingCompleteScreen'),
  // Each import sits in a function, since it would otherwise start as soon as this module is
  // evaluated. The paths have to be literals, because the bundler finds the separate pieces of
  // code by reading them.
  [RouteName.IntroSignIn]: () => import('#/features/account/intro-sign-in-screen'),
  // Second in the list of Intro, after IntroSignIn, so a slow download of that one delays this one
  // too.
  [RouteName.SignIn]: () => import('#/features/account/sign-in/sign-in-screen'),
  // Loaded in advance from SignIn. SignUp and FindPassword follow once this screen has been
  // opened, not when it has merely been loaded.
  [RouteName.SignInWithEmail]: () => import('#/features/account/email/sign-in-with-email-screen'),
  [RouteName.SignUp]: () => import('#/features/account/email/sign-up-with-email-screen'),
  [RouteName.FindPassword]: () => import('#/features/account/email/find-password-screen'),
  // Follows SignIn directly, after SignInWithEmail. The list of SignInWithEmail does not repeat
  // it.
  [RouteName.SignUpAddingInfo]: () =>
    import('#/features/account/sign-up/sign-up-adding-info-screen'),
  // In no list of `nextScreens`, so a first visit usually has to wait for the download.
  [RouteName.MinorUserCertification]: () =>
    import('#/features/account/sign-up/minor-user-certification-screen'),
  // This route and the next three are in no list either. The wait stays blank for half a second: a
  // screen that arrives after 300 ms shows no loading indicator, one that takes 800 ms shows it
  // for the last 300.
  [RouteName.PasswordReset]: () => import('#/features/account/change/password-reset-screen'),
  [RouteName.PhoneNumberReset]: () => import('#/features/account/change/phone-number-reset-screen'),
  [RouteName.RequestInfo]: () => import('#/features/account/survey/request-user-info-screen'),
  [RouteName.SelectJob]: () => import('#/features/account/survey/select-user-job-screen'),
  // Home is part of the initial bundle. Lazy screens have to wait for the code that they share.
  [RouteName.Home]: async () => require('#/features/home/home-screen'),
  [RouteName.SaveRoutineFeed]: () =>
    import('#/features/home/images/save-home-table-item-feed-screen'),
  // First in Home's list, so its download starts one second after Home is ready, before the other
  // seven.
  [RouteName.RoutineForm]: () => import('#/features/routine-editing/form/routine-form-screen'),
  [RouteName.SettingChallengeCount]: () =>
    import('#/features/routine-editing/challenge-count/setting-challenge-count-screen'),
  [RouteName.ChangeRoutineRecurrence]: () =>
    import('#/features/routine-editing/recurrence/change-routine-recurrence-screen'),
  [RouteName.AlarmSetting]: () => import('#/features/routine-editing/alarm/alarm-setting-screen'),
  [RouteName.ChangeTimeFilter]: () =>
    import('#/features/routine-editing/time-of-day/change-time-filter-screen'),
  [RouteName.ChangeOccasion]: () =>
    import('#/features/routine-editing/occasion/change-occasion-screen'),
  [RouteName.BookTrackPreview]: () =>
    import('#/features/routine-editing/trackers/book-track-preview-screen'),
  [RouteName.VocaTrackPreview]: () =>
    import('#/features/routine-editing/trackers/voca-track-preview-screen'),
  [RouteName.TimeStampTrackPreview]: () =>
    import('#/features/routine-editing/trackers/time-stamp-track-preview-screen'),
  // The key is spelled with a capital V, unlike the other previews. It is a different route from
  // ConditionCheck, which is the one that RoutineGroupRunner loads in advance.
  [RouteName.ConditionCheckPreView]: () =>
    import('#/features/routine-editing/trackers/condition-check-preview-screen'),
  [RouteName.ConditionCheck]: () =>
    import('#/features/routine-editing/trackers/condition-check-screen'),
  // Home loads this one in advance, but not the similar screen for the home badge below.
  [RouteName.FromCellGreenLightStreak]: () =>
    import('#/features/traffic-lights/streak/from-cell-green-light-streak-screen'),
  [RouteName.HomeBadgeGreenLightStreak]: () =>
    import('#/features/traffic-lights/streak/home-badge-green-light-streak-screen'),
  [RouteName.StreakShieldInfo]: () =>
    import('#/features/traffic-lights/streak/streak-shield-info-screen'),
  [RouteName.BadgeAwardStandard]: () =>
    import('#/features/traffic-lights/badges/badge-award-standard-screen'),
  // Also a tab. Opening it loads PeerHomeScreen and then PeerSearch, while the list of curations
  // below waits for its first visit.
  [RouteName.PeerCuration]: () => import('#/features/social/tab/peer-curation-screen'),
  [RouteName.PeerCurationList]: () => import('#/features/social/find/peer-curation-list-screen'),
  [RouteName.PeerSearch]: () => import('#/features/social/find/peer-search-screen'),
  [RouteName.PeerHomeScreen]: () => import('#/features/social/peer-home/peer-home-screen'),
  [RouteName.PeerRetrospectScreen]: () =>
    import('#/features/social/peer-home/peer-retrospect-screen'),
  [RouteName.InviteFriendsScreen]: () => import('#/features/social/invite/invite-friends-screen'),
  [RouteName.ReferralCodeForm]: () => import('#/features/social/invite/referral-code-form-screen'),
  [RouteName.Profile]: () => import('#/features/social/profile/profile-screen'),
  [RouteName.EditProfile]: () => import('#/features/social/profile/edit-profile-screen'),
  // Also a tab, and seventh in Home's list, so it is requested only after six other screens have
  // loaded or failed.
  [RouteName.Statistics]: () => import('#/features/statistics-diary/tab/statistics-screen'),
  [RouteName.RoutineStatistics]: () =>
    import('#/features/statistics-diary/routine/routine-statistics-screen'),
  // Loaded in advance from Home. Its own list brings in CustomRetrospect before
  // DailyRetrospectList.
  [RouteName.Retrospect]: () => import('#/features/statistics-diary/diary/retrospect-screen'),
  [RouteName.DailyRetrospectList]: () =>
    import('#/features/statistics-diary/diary/daily-retrospect-list-screen'),
  // The route and the file have different names: this is the form for a diary template.
  [RouteName.CustomRetrospect]: () =>
    import('#/features/statistics-diary/template/retrospect-template-form-screen'),
  // Not loaded in advance itself, but once it is open, the next two screens are.
  [RouteName.RoutineGroupForm]: () =>
    import('#/features/routine-groups/form/routine-group-form-screen'),
  // Despite the route's name, the screen is the form for a habit in a routine group.
  [RouteName.AddNewRoutineBottomModal]: () =>
    import('#/features/routine-groups/habit/routine-group-habit-form-screen'),
  [RouteName.SelectRoutineInfoScreen]: () =>
    import('#/features/routine-groups/habit/select-routine-info-screen'),
  [RouteName.RoutineGroupGuide]: () =>
    import('#/features/routine-groups/guide/routine-group-guide-screen'),
  // Third in Home's list. ConditionCheck follows when a run is opened.
  [RouteName.RoutineGroupRunner]: () =>
    import('#/features/routine-groups/runner/routine-group-runner-screen'),
  // Also a tab, under the name "discover" in the folders. It comes last in Home's list, and
  // opening it loads RecommendRoutineInfo.
  [RouteName.RecommendRoutines]: () => import('#/features/discover/discover-screen'),
  [RouteName.RecommendRoutineInfo]: () =>
    import('#/features/discover/info/recommend-routine-info-screen'),
  // Two steps from Home: Home loads only the quick form, and this form follows when the quick form
  // is opened.
  [RouteName.TodoForm]: () => import('#/features/todos-goals/todos/todo-form-screen'),
  [RouteName.TodoQuickFormModal]: () =>
    import('#/features/todos-goals/todos/todo-quick-form-screen'),
  [RouteName.OrganizeItem]: () => import('#/features/todos-goals/organize/organize-item-screen'),
  [RouteName.RoutineReorganization]: () =>
    import('#/features/todos-goals/organize/routine-reorganization-screen'),
  [RouteName.ManageGoal]: () => import('#/features/todos-goals/goals/manage-goal-screen'),
  [RouteName.EditGoal]: () => import('#/features/todos-goals/goals/edit-goal-screen'),
  [RouteName.GetRoutineForGoal]: () =>
    import('#/features/todos-goals/goals/get-routine-for-goal-screen'),
  [RouteName.GoalRoutineForm]: () =>
    import('#/features/todos-goals/goals/goal-routine-form-screen'),
  // From here to the end, no route is in `nextScreens`, so each settings screen is fetched when
  // somebody first opens it.
  [RouteName.Settings]: () => import('#/features/settings/routines/settings-screen'),
  [RouteName.VacationRoutine]: () => import('#/features/settings/rest/vacation-routine-screen'),
  [RouteName.Rest]: () => import('#/features/settings/rest/user-rest-screen'),
  [RouteName.HomeItemRegroupSelector]: () =>
    import('#/features/settings/reset/home-item-regroup-selector-screen'),
  [RouteName.RecordsReset]: () => import('#/features/settings/reset/records-reset-screen'),
  [RouteName.AccountManagement]: () =>
    import('#/features/settings/account/account-management-screen'),
  [RouteName.ChangeLanguage]: () => import('#/features/settings/appearance/change-language-screen'),
  [RouteName.ChangeTheme]: () => import('#/features/settings/appearance/change-theme-screen'),
  [RouteName.Alarm]: () => import('#/features/settings/notifications/alarm-screen'),
  [RouteName.Notification]: () => import('#/features/settings/notifications/notification-screen'),
  [RouteName.UserComments]: () => import('#/features/settings/feedback/user-comments-screen'),
}
