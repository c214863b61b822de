/**
 * The parameters with which the tests open each route, in a browser and on phones. Every route that
 * needs parameters must be here, or in `MadeByTheApp` if only the running app can create them.
 */
import { addDays } from '#/domain/dates'
import { RoutineTime } from '#/domain/enums'
import type { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import { DayOfTheWeek } from '#/domain/language'
import { SignInProvider } from '#/domain/people/sign-in'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import {
  CounselOnboardingOngoingRoutine,
  type demandingRoutes,
  PeerCurationListVariant,
  type RouteParamList,
  RoutineFormMode,
  RoutineGroupFormMode,
  RoutineGroupHabitFormMode,
  TodoFormMode,
} from '#/services/route-params'
import { RouteName } from '#/services/routes'

/**
 * The `samples` of tests/phones/samples.ts must have an entry for each of these, built from the
 * signed-in account's records. Adding a name here moves that duty there.
 */
export type MadeByTheApp =
  | RouteName.RecommendRoutineInfo
  | RouteName.ConditionCheck
  | RouteName.RoutineStatistics
  | RouteName.RoutineGroupRunner

/**
 * The first part allows parameters for any route. The second makes them compulsory for the keys of
 * `demandingRoutes`, except those in `MadeByTheApp`. A new demanding route therefore fails the
 * type check until it has a sample in one of the two places.
 */
type Samples = { [Name in RouteName]?: RouteParamList[Name] } & {
  [Name in Exclude<keyof typeof demandingRoutes, MadeByTheApp>]: RouteParamList[Name]
}

/** Routes that the tests open without signing in. */
export const signedOutRoutes = [
  RouteName.Intro,
  RouteName.IntroSignIn,
  RouteName.SignIn,
  RouteName.SignInWithEmail,
  RouteName.FindPassword,
  RouteName.SignUp,
  RouteName.SignUpAddingInfo,
  RouteName.MinorUserCertification,
]

/**
 * Builds the parameters for all routes at once, and the caller picks one by name. A route without
 * an entry gives undefined and is opened without parameters. `today` comes from the caller, so all
 * dates here are relative to the same day.
 */
export function inventParams(userUid: string, today: Date): Samples {
  const tracker = { title: 'Read', icon: '📚', category: [], time: [RoutineTime.Day] }
  // The goal and the route that picks routines for it share this list, so their ids agree.
  const routines = [{ id: 'run', title: 'Run', isCompleted: false }]
  // An unfinished goal: it starts today, ends a week later and has no completion date. If today is
  // 1 March, it ends on 8 March.
  const goal = {
    id: 'goal',
    userUid,
    title: 'A marathon',
    routines,
    startDate: today,
    finishDate: addDays(today, 7),
    createdAt: today,
    updatedAt: today,
    completedAt: null,
    isSelected: false,
  }
  // The computed keys let the type check tie each value to its route's own parameters. Where a
  // route takes a range of days, both ends count: from `addDays(today, -6)` to `today` is seven
  // days, such as 1 to 7 March.
  return {
    [RouteName.RoutineForm]: { routedRoutineFormMode: RoutineFormMode.Create },
    [RouteName.TodoForm]: { todoFormMode: TodoFormMode.Create },
    [RouteName.AlarmSetting]: { isSoundAlarm: false, setIsSoundAlarm() {} },
    [RouteName.ChangeRoutineRecurrence]: {
      weekStartsOn: DayOfTheWeek.Monday,
      routineVariant: RoutineVariant.Basic,
      selectedDate: today,
    },
    [RouteName.PeerCurationList]: { title: 'Popular', variant: PeerCurationListVariant.Followers },
    [RouteName.ConditionCheckPreView]: tracker,
    [RouteName.BookTrackPreview]: tracker,
    [RouteName.TimeStampTrackPreview]: tracker,
    [RouteName.VocaTrackPreview]: tracker,
    [RouteName.PeerHomeScreen]: { userUid },
    [RouteName.PeerRetrospectScreen]: {
      selectedDate: today,
      startDate: addDays(today, -6),
      finishDate: today,
    },
    [RouteName.EditGoal]: { goal },
    [RouteName.GetRoutineForGoal]: { goal, nullFinishDateGoalRoutinesInfo: routines },
    [RouteName.GoalRoutineForm]: { goal },
    [RouteName.CounselOnboardingCustom]: { theme: 'morning' },
    [RouteName.CounselOnboardingAppealPoint]: { questionId: 9 },
    [RouteName.CounselOnboardingOngoingRoutine]: {
      questionId: 3,
      option: CounselOnboardingOngoingRoutine.Morning,
      selectedOngoingRoutineListParams: [],
    },
    [RouteName.RoutineGroupForm]: { mode: RoutineGroupFormMode.Create },
    [RouteName.AddNewRoutineBottomModal]: {
      mode: RoutineGroupHabitFormMode.Create,
      isTimerEnabled: true,
    },
    [RouteName.SelectRoutineInfoScreen]: {
      itemInfos: [{ id: 'run', title: 'Run' } as OrganizeItemInfo],
    },
    [RouteName.DailyRetrospectList]: { label: '루틴회고', title: 'Looking back' },
    [RouteName.SignUpAddingInfo]: {
      uid: 'newcomer',
      email: 'mia@example.com',
      nickname: 'Mia',
      provider: SignInProvider.kakao,
    },
  }
}
