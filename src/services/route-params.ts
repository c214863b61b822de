/**
 * The parameters of each route. A route that is missing here takes none. If a feature has its own
 * type for a parameter, it declares the parameters next to that type:
 *
 *   declare module '#/services/route-params' {
 *     interface RouteParams { [RouteName.EditGoal]: { goal: GoalWithRoutines } }
 *   }
 */
import type { CounselOnboardingRoutine, CounselTheme } from '#/assets/suggestions/counsel'
import type { DailyRetrospect } from '#/domain/diary/daily-retrospect'
import type {
  Gender,
  OrganizeTabValue,
  RecommendRoutineTabValue,
  RoutineTime,
} from '#/domain/enums'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import type { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import type { Todo } from '#/domain/home-table/todo'
import type { DayOfTheWeek } from '#/domain/language'
import type { SignInProvider } from '#/domain/people/sign-in'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import type { RoutineVariant } from '#/domain/routines/routine-variant'
import { RouteName } from './routes'

/**
 * The compiler does not accept a plain text such as 'Create' for a string enum, so callers have to
 * import the enum.
 */
export enum RoutineFormMode {
  Create = 'Create',
  Update = 'Update',
  Copy = 'Copy',
  RecommendRoutine = 'RecommendRoutine',
  CreateChallenge = 'CreateChallenge',
}

export enum TodoFormMode {
  Create = 'Create',
  Update = 'Update',
  Copy = 'Copy',
}

export enum RoutineGroupFormMode {
  Create = 'Create',
  Update = 'Update',
}

export enum RoutineGroupHabitFormMode {
  Create = 'Create',
  Update = 'Update',
}

/**
 * Both green light streak routes take this enum, and either value is accepted by each of them.
 */
export enum GreenLightStreakEnterRoute {
  badge = 'badge',
  cell = 'cell',
}

export enum ManageGoalEnterRoute {
  goalWidget = 'goalWidget',
  home = 'home',
  pinnedHome = 'pinnedHome',
  editGoal = 'editGoal',
}

export enum PeerCurationListVariant {
  Job = 'Job',
  Age = 'Age',
  Followers = 'Followers',
  Friend = 'Friend',
}

/**
 * The values are in lower case, unlike the member names: `Morning` is 'morning'. Compare with the
 * member, not with its name.
 */
export enum CounselOnboardingOngoingRoutine {
  Morning = 'morning',
  Night = 'night',
}

/**
 * Shared by the three track previews that have a category and times. All fields are required, so
 * these routes cannot be opened without parameters.
 */
interface TrackPreviewParams {
  title: string
  icon: string
  category: string[]
  time: RoutineTime[]
}

/**
 * This has to remain an interface, because features add their own routes to it by declaration
 * merging, which a type alias does not allow. An entry with `| undefined` can be opened without
 * parameters. An entry without it also has to be listed in `demandingRoutes`, or the code does not
 * compile.
 */
export interface RouteParams {
  [RouteName.RecommendRoutines]:
    | {
        initialTabValue?: RecommendRoutineTabValue
        /** The recommended set to open, if an address names one. */
        setId?: string
      }
    | undefined
  /** A group of the stamp catalogue to scroll to once. */
  [RouteName.Profile]: { scrollToIndex?: number } | undefined
  /**
   * Only the mode is required. The type does not tie the other fields to a mode, so the caller and
   * the screen have to agree on which of them are passed.
   */
  [RouteName.RoutineForm]: {
    routedRoutineFormMode: RoutineFormMode
    routedRoutineVariant?: RoutineVariant
    routine?: Routine
    routineRecordTemplate?: RoutineRecordTemplate
    routedAlarmEnabled?: boolean
  }
  [RouteName.TodoForm]: { todoFormMode: TodoFormMode; todo?: Todo }
  /**
   * The choice goes back through a function of the caller. A function cannot be written into an
   * address or into saved navigation state, so this route only works from running code.
   */
  [RouteName.AlarmSetting]: {
    isSoundAlarm: boolean
    setIsSoundAlarm: (isSoundAlarm: boolean) => void
  }
  /** The counselling question to continue with. */
  [RouteName.RequestAlarmPermission]: { questionId?: number } | undefined
  [RouteName.OrganizeItem]: { initialTabValue: OrganizeTabValue } | undefined
  [RouteName.FromCellGreenLightStreak]: { from: GreenLightStreakEnterRoute } | undefined
  [RouteName.HomeBadgeGreenLightStreak]: { from: GreenLightStreakEnterRoute } | undefined
  /**
   * The dates here are `Date` objects. They would become plain texts if the parameters went
   * through JSON, and would have to be converted again.
   */
  [RouteName.ChangeRoutineRecurrence]: {
    routineId?: string
    weekStartsOn: DayOfTheWeek
    routineVariant: RoutineVariant
    selectedDate: Date
  }
  [RouteName.RoutineGroupRunner]: { ownerId: string }
  [RouteName.RequestInfo]: { selectedJob?: { job: string; occupation: string } } | undefined
  /** `prevRoute` receives the choice. `selectedJob` is the previous choice. */
  [RouteName.SelectJob]:
    | { prevRoute?: RouteName; selectedJob?: { job: string; occupation: string } }
    | undefined
  [RouteName.PeerCurationList]: { title: string; variant: PeerCurationListVariant }
  [RouteName.Settings]: { from?: string } | undefined
  [RouteName.ConditionCheckPreView]: { title: string; icon: string }
  [RouteName.BookTrackPreview]: TrackPreviewParams
  [RouteName.TimeStampTrackPreview]: TrackPreviewParams
  [RouteName.VocaTrackPreview]: TrackPreviewParams
  [RouteName.ConditionCheck]: { info: HomeTableItemInfo }
  /** The default is the current month. */
  [RouteName.RoutineStatistics]: { routineId: string; date?: Date }
  /** `fromWhere` tells analytics where the user came from. */
  [RouteName.PeerHomeScreen]: { userUid: string; fromWhere?: string }
  /**
   * The three dates are required, but the retrospects are not, so the screen has to cope without
   * them.
   */
  [RouteName.PeerRetrospectScreen]: {
    selectedDate: Date
    startDate: Date
    finishDate: Date
    dailyRetrospects?: DailyRetrospect[]
  }
  [RouteName.ManageGoal]: { from: ManageGoalEnterRoute } | undefined
  [RouteName.SignIn]: { from?: string } | undefined
  [RouteName.CounselOnboardingQuestion]: { questionId?: number } | undefined
  /**
   * The object and both of its numbers are optional, so even an empty object is valid here.
   */
  [RouteName.CounselOnboardingTargetQuestion]:
    | { questionId?: number; targetQuestionId?: number }
    | undefined
  /**
   * The theme is required here but optional in the experiment's final screen below, so only this
   * route counts as demanding.
   */
  [RouteName.CounselOnboardingCustom]: { theme: CounselTheme }
  [RouteName.ExperimentCounselOnboardingFinal]: { theme?: CounselTheme } | undefined
  [RouteName.CounselOnboardingAppealPoint]: { questionId: number }
  /**
   * All three fields are required, even if the list of routines is empty.
   */
  [RouteName.CounselOnboardingOngoingRoutine]: {
    /** The next question. */
    questionId: number
    option: CounselOnboardingOngoingRoutine
    selectedOngoingRoutineListParams: CounselOnboardingRoutine[]
  }
  [RouteName.RoutineGroupForm]: {
    mode: RoutineGroupFormMode
    owner?: RoutineGroupOwner
    ownerTemplate?: RoutineGroupOwnerTemplate
  }
  [RouteName.AddNewRoutineBottomModal]: {
    mode: RoutineGroupHabitFormMode
    isTimerEnabled: boolean
    item?: OrganizeItemInfo
  }
  [RouteName.SelectRoutineInfoScreen]: { itemInfos: OrganizeItemInfo[] }
  [RouteName.DailyRetrospectList]: { label: string; title: string }
  /**
   * `uid`, `email`, `nickname` and `provider` are always present. The optional personal details
   * can be null as well as absent, so treat both as unknown.
   */
  [RouteName.SignUpAddingInfo]: {
    uid: string
    profileImage?: string | null
    email: string
    nickname: string
    gender?: Gender | null
    mobile?: string | null
    year?: string | null
    month?: string | null
    day?: string | null
    provider: SignInProvider
    /** Kakao's own token. The user is only signed in once the form is complete. */
    accessToken?: string
  }
}

/** All routes with their parameters, as the navigators expect them. */
export type RouteParamList = {
  /**
   * Goes through every route name, so a new route is included at once. Without an entry in
   * `RouteParams` its type is `undefined`, which means that it takes no parameters.
   */
  [Name in RouteName]: Name extends keyof RouteParams ? RouteParams[Name] : undefined
}

/**
 * The names of all routes whose parameters cannot be `undefined`. The mapped type gives each route
 * either its own name or `never`, and the index at the end joins them into a union, from which
 * `never` disappears. `Settings` allows `undefined` and drops out, while `PeerHomeScreen` needs a
 * `userUid` and stays. Since the record below is keyed by this union, a missing or superfluous
 * route there is a compile error. Entries that other modules merge into `RouteParams` count too.
 */
type Demanding = {
  [Name in RouteName]: undefined extends RouteParamList[Name] ? never : Name
}[RouteName]

/** Messages must not open these screens, which cannot be rendered without their parameters. */
export const demandingRoutes: Record<Demanding, true> = {
  [RouteName.RoutineForm]: true,
  [RouteName.TodoForm]: true,
  [RouteName.AlarmSetting]: true,
  [RouteName.ChangeRoutineRecurrence]: true,
  [RouteName.RoutineGroupRunner]: true,
  [RouteName.PeerCurationList]: true,
  [RouteName.ConditionCheckPreView]: true,
  [RouteName.BookTrackPreview]: true,
  [RouteName.TimeStampTrackPreview]: true,
  [RouteName.VocaTrackPreview]: true,
  [RouteName.ConditionCheck]: true,
  [RouteName.RoutineStatistics]: true,
  [RouteName.PeerHomeScreen]: true,
  [RouteName.PeerRetrospectScreen]: true,
  [RouteName.EditGoal]: true,
  [RouteName.GetRoutineForGoal]: true,
  [RouteName.GoalRoutineForm]: true,
  [RouteName.CounselOnboardingCustom]: true,
  [RouteName.CounselOnboardingAppealPoint]: true,
  [RouteName.CounselOnboardingOngoingRoutine]: true,
  [RouteName.RoutineGroupForm]: true,
  [RouteName.AddNewRoutineBottomModal]: true,
  [RouteName.SelectRoutineInfoScreen]: true,
  [RouteName.DailyRetrospectList]: true,
  [RouteName.SignUpAddingInfo]: true,
  [RouteName.RecommendRoutineInfo]: true,
}
