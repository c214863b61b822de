/** What `routes.phones.tsx` opens each route with. A route that needs parameters must stand here. */
import { addDays, startOfDay } from '#/domain/dates'
import { RoutineTime } from '#/domain/enums'
import { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import { DayOfTheWeek } from '#/domain/language'
import { SignInProvider } from '#/domain/people/sign-in'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { getCatalogue } from '#/features/discover/content/catalogue'
import {
  CounselOnboardingOngoingRoutine,
  GreenLightStreakEnterRoute,
  ManageGoalEnterRoute,
  PeerCurationListVariant,
  type RouteParamList,
  RoutineFormMode,
  RoutineGroupFormMode,
  RoutineGroupHabitFormMode,
  TodoFormMode,
} from '#/services/route-params'
import { RouteName } from '#/services/routes'
import type { RootState } from '#/store/reducers'

/** The signed-in account's own data (cloud/local/lived-in-day.ts), read when a sample asks for it. */
export function readDay(state: RootState) {
  const row = (title: string) =>
    Object.values(state.home.homeTableData.dataById).find(info => info.title === title)!
  return {
    state,
    today: startOfDay(new Date()),
    profile: state.user.profile!,
    row,
    routine: (title: string) => state.routine.routines.find(({ id }) => id === row(title).id)!,
    version: (title: string) =>
      state.routineRecordTemplate.rawRoutineRecordTemplates.find(
        ({ routineId }) => routineId === row(title).id,
      )!,
  }
}

const sampleGoal = ({ profile, today, row }: ReturnType<typeof readDay>) => ({
  id: 'goal',
  userUid: profile.userUid,
  title: 'A marathon',
  routines: [{ id: row('Run').id, title: 'Run', isCompleted: false }],
  startDate: today,
  finishDate: addDays(today, 7),
  createdAt: today,
  updatedAt: today,
  completedAt: null,
  isSelected: false,
})

type Sample<Name extends RouteName> = (day: ReturnType<typeof readDay>) => RouteParamList[Name]
type Samples = { [Name in RouteName]?: Sample<Name> } & {
  [Name in RouteName as undefined extends RouteParamList[Name] ? never : Name]: Sample<Name>
}

/** These are opened before anybody signs in, so their samples have no day. */
export const signedOutRoutes = [
  RouteName.Intro,
  RouteName.IntroSignIn,
  RouteName.SignIn,
  RouteName.SignUpAddingInfo,
]

const tracker = () => ({ title: 'Read', icon: '📚', category: [], time: [RoutineTime.Day] })

export const samples: Samples = {
  [RouteName.RoutineForm]: () => ({ routedRoutineFormMode: RoutineFormMode.Create }),
  [RouteName.TodoForm]: () => ({ todoFormMode: TodoFormMode.Create }),
  [RouteName.AlarmSetting]: () => ({ isSoundAlarm: false, setIsSoundAlarm() {} }),
  [RouteName.OrganizeItem]: ({ profile }) => ({ userUid: profile.userUid }),
  [RouteName.Retrospect]: ({ profile }) => ({ nickname: profile.nickname }),
  [RouteName.FromCellGreenLightStreak]: () => ({ from: GreenLightStreakEnterRoute.cell }),
  [RouteName.HomeBadgeGreenLightStreak]: () => ({ from: GreenLightStreakEnterRoute.badge }),
  [RouteName.ChangeRoutineRecurrence]: ({ today }) => ({
    weekStartsOn: DayOfTheWeek.Monday,
    routineVariant: RoutineVariant.Basic,
    selectedDate: today,
  }),
  [RouteName.RoutineGroupRunner]: ({ row }) => ({ ownerId: row('Good morning').id }),
  [RouteName.PeerCurationList]: () => ({
    title: 'Popular',
    variant: PeerCurationListVariant.Followers,
  }),
  [RouteName.RecommendRoutineInfo]: () =>
    getCatalogue().RECOMMEND_ROUTINE_SETS.find(set => 'contents' in set)!,
  [RouteName.ConditionCheckPreView]: tracker,
  [RouteName.BookTrackPreview]: tracker,
  [RouteName.TimeStampTrackPreview]: tracker,
  [RouteName.VocaTrackPreview]: tracker,
  [RouteName.ConditionCheck]: ({ row }) => ({ info: row('Vitamins') }),
  [RouteName.RoutineStatistics]: ({ routine, version, today }) => ({
    routine: routine('Weight'),
    routineRecordTemplate: version('Weight'),
    initSelectedDate: today,
  }),
  [RouteName.PeerHomeScreen]: ({ profile }) => ({ userUid: profile.userUid }),
  [RouteName.PeerRetrospectScreen]: ({ today }) => ({
    selectedDate: today,
    startDate: addDays(today, -6),
    finishDate: today,
  }),
  [RouteName.ManageGoal]: () => ({ from: ManageGoalEnterRoute.home }),
  [RouteName.EditGoal]: day => ({ goal: sampleGoal(day) }),
  [RouteName.GetRoutineForGoal]: day => ({
    goal: sampleGoal(day),
    nullFinishDateGoalRoutinesInfo: sampleGoal(day).routines,
  }),
  [RouteName.GoalRoutineForm]: day => ({ goal: sampleGoal(day) }),
  [RouteName.CounselOnboardingCustom]: () => ({ theme: 'morning' }),
  [RouteName.CounselOnboardingAppealPoint]: () => ({ questionId: 1 }),
  [RouteName.CounselOnboardingOngoingRoutine]: () => ({
    questionId: 3,
    option: CounselOnboardingOngoingRoutine.Morning,
    selectedOngoingRoutineListParams: [],
  }),
  [RouteName.RoutineGroupForm]: () => ({ mode: RoutineGroupFormMode.Create }),
  [RouteName.AddNewRoutineBottomModal]: () => ({
    mode: RoutineGroupHabitFormMode.Create,
    isTimerEnabled: true,
  }),
  [RouteName.SelectRoutineInfoScreen]: ({ routine, version, today }) => ({
    itemInfos: [
      OrganizeItemInfo.fromRoutine({
        routine: routine('Weight'),
        routineRecordTemplate: version('Weight'),
        targetDate: today,
      }),
    ],
  }),
  [RouteName.DailyRetrospectList]: () => ({ label: '루틴회고', title: 'Looking back' }),
  [RouteName.SignUpAddingInfo]: () => ({
    uid: 'newcomer',
    email: 'mia@example.com',
    nickname: 'Mia',
    provider: SignInProvider.google,
  }),
}
