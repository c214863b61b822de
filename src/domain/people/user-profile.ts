import type { Gender } from '#/domain/enums'
import { type DayOfTheWeek, Language, parseDayOfTheWeek } from '#/domain/language'
import { DEFAULT_GREEN_LIGHT_SUCCESS_RATIO } from '#/domain/lights/traffic-light'
import {
  type Field,
  instantOrNow,
  optionalDay,
  optionalInstant,
  plain,
  recordClass,
  withDefault,
} from '#/domain/record'
import { type Country, parseCountry } from './country'

/** What the user has seen or done once; onboarding, tutorials and nudges ask for it. */
export const defaultInteractionFlag = {
  firstHabitComplete: false,
  firstDailyRetrospectComplete: false,
  firstGreenLightComplete: false,
  firstYellowLightComplete: false,
  continuously4DaysGreenLightComplete: false,
  continuously2DaysRedLightComplete: false,
  firstRedLightAfter3Days: false,
  firstSundayComplete: false,
  firstHabitSubmit: false,
  continuously2DaysHabitComplete: false,
  firstMemoSubmit: false,
  habitAlarmWithoutPushToken: false,
  badgeAlarmWithoutPushToken: false,
  dayFilterOnboardingComplete: false,
  desktopOnboardingComplete: false,
  firstShortMemoSubmit: false,
  firstLongMemoSubmit: false,
  badgePageOnboardingComplete: false,
  interviewComplete: false,
  habitFormVisitComplete: false,
  habitShoppingOnboardingComplete: false,
  habitTableOnboardingComplete: false,
  habitRecordRestOnboardingComplete: false,
  firstHabitRecordRestSubmit: false,
  weekViewModeOnboardingComplete: false,
  routineStatisticsOnboardingComplete: false,
  routineStatisticsTabOnboardingComplete: false,
  alarmNudgeComplete: false,
  firstStartComplete: false,
  saveRoutineFeedOnboardingComplete: false,
  requestUserInfoComplete: false,
  userRestOnboardingComplete: true,
  changeNotificationPositionOnboardingComplete: true,
  /** The instant, as the database's timestamp. */
  habitTableOnboardingCompletedTime: null as unknown,
}

export type InteractionFlag = typeof defaultInteractionFlag

export interface ProfileUrls {
  /** The name of the account, not its address. */
  instagram?: string | null
  externalUrl?: string | null
}

export const defaultUrls: ProfileUrls = { instagram: null, externalUrl: null }

/** A stored null stays null; only a field that the document lacks gets its default. */
const whenAbsent = <Value>(initial: Value) => ({ ...plain<Value>(), initial })

const interactionFlag: Field<InteractionFlag> = {
  ...plain<InteractionFlag>(),
  read: stored => ({ ...defaultInteractionFlag, ...(stored as Partial<InteractionFlag>) }),
  write: flags => ({ ...defaultInteractionFlag, ...flags }),
}

/** A value that the cache holds as text is parsed there too, since older caches may lack it. */
const parsed = <Value>(parse: (stored: unknown) => Value): Field<Value> => ({
  ...plain<Value>(parse),
  fromCache: parse,
})

export const userProfileFields = {
  userUid: plain<string>(),
  email: plain<string>(),
  nickname: plain<string>(),
  searchname: withDefault<string>(''),
  language: withDefault<Language>(Language.KO),
  country: parsed<Country>(parseCountry),
  /** Minutes from local time to UTC: −540 in Seoul. */
  timezoneOffset: withDefault<number>(-540),
  job: plain<string | undefined>(),
  profileImage: plain<string>(),
  gender: plain<Gender>(),
  birthdate: plain<string>(),
  mobile: plain<string>(),
  smsEnabled: plain<boolean>(),
  emailEnabled: plain<boolean>(),
  appPushEnabled: withDefault<boolean>(false),
  createdAt: instantOrNow(),
  updatedAt: instantOrNow(),
  /** When the user first recorded a result. */
  startedAt: optionalInstant(),
  restStartDate: optionalDay(),
  restFinishDate: optionalDay(),
  introduction: plain<string>(),
  isOnline: plain<boolean>(),
  lastOnline: optionalInstant(),
  accRoutineSuccessCount: plain<number>(),
  accRoutineSuccessMaxCount: withDefault<number>(0),
  accRoutineFailCount: plain<number>(),
  accRetrospectSuccessCount: plain<number>(),
  accRetrospectSuccessMaxCount: withDefault<number>(0),
  accRetrospectFailCount: plain<number>(),
  morningAlarmEnabled: plain<boolean>(),
  eveningAlarmEnabled: plain<boolean>(),
  weeklyRetrospectAlarmEnabled: plain<boolean>(),
  badgeUpgradeAlarmEnabled: plain<boolean>(),
  badgeUpgradeImminentAlarmEnabled: plain<boolean>(),
  badgeDowngradeImminentAlarmEnabled: plain<boolean>(),
  retentionAlarmEnabled: plain<boolean>(),
  weekendAlarmEnabled: plain<boolean>(),
  reactionAlarmEnabled: plain<boolean>(),
  routineAlarmEnabled: plain<boolean>(),
  interactionFlag,
  urls: withDefault<ProfileUrls>(defaultUrls),
  activeHabitCompleteCount: plain<number>(),
  /** Hides the user's home from others. */
  isPrivate: plain<boolean>(),
  inviteeCount: parsed<number>(stored => (stored as number) ?? 0),
  blockedUserUids: parsed<string[]>(stored => (stored as string[]) ?? []),
  weekStartsOn: parsed<DayOfTheWeek>(parseDayOfTheWeek),
  isAnonymous: { ...parsed<boolean>(Boolean), initial: false },
  greenLightStreakCount: whenAbsent<number | null>(0),
  /** The share of a day's routines that turns its light green. */
  greenLightSuccessRatio: whenAbsent<number | null>(DEFAULT_GREEN_LIGHT_SUCCESS_RATIO),
  /** Streak shields held; null until the first ones are granted. */
  shieldGreenLightStreakCount: withDefault<number | null>(null),
}

export class UserProfile extends recordClass({
  readError: 'no_data',
  fields: userProfileFields,
}) {}

/** What every account begins with. */
export const startingProfile = {
  accRoutineSuccessCount: 0,
  accRoutineSuccessMaxCount: 0,
  accRoutineFailCount: 0,
  accRetrospectSuccessCount: 0,
  accRetrospectSuccessMaxCount: 0,
  accRetrospectFailCount: 0,
  activeHabitCompleteCount: 0,
  inviteeCount: 0,
  greenLightStreakCount: 0,
  greenLightSuccessRatio: DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
  morningAlarmEnabled: true,
  eveningAlarmEnabled: true,
  weeklyRetrospectAlarmEnabled: true,
  badgeUpgradeAlarmEnabled: true,
  badgeUpgradeImminentAlarmEnabled: true,
  badgeDowngradeImminentAlarmEnabled: true,
  retentionAlarmEnabled: true,
  weekendAlarmEnabled: true,
  reactionAlarmEnabled: true,
  routineAlarmEnabled: true,
  urls: defaultUrls,
  isPrivate: false,
  blockedUserUids: [] as string[],
}
