import { moveToDay } from '#/domain/dates'
import { Gender } from '#/domain/enums'
import { type DayOfTheWeek, findLanguage, Language, parseDayOfTheWeek } from '#/domain/language'
import { lastEdits } from '#/domain/last-edits'
import { DEFAULT_GREEN_LIGHT_SUCCESS_RATIO } from '#/domain/lights/traffic-light'
import {
  asDate,
  type Field,
  instantOrNow,
  optionalDay,
  optionalInstant,
  plain,
  recordClass,
  type StoredValues,
  withDefault,
} from '#/domain/record'
import {
  asMap,
  asNumber,
  asNumberOrNull,
  asText,
  asTextOrNull,
  asTexts,
  isNumber,
  numeric,
  text,
  yesOrNo,
} from '#/domain/typed-fields'
import { type Country, parseCountry } from './country'

/** What the user has seen or done at least once. Used by onboarding, tutorials and nudges. */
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
  /** The hint that Home's tabs can be swiped. */
  swipeHintComplete: false,
  /** A database timestamp. */
  habitTableOnboardingCompletedTime: null as unknown,
}

export type InteractionFlag = typeof defaultInteractionFlag

export interface ProfileUrls {
  /** The account's name, not its URL. */
  instagram?: string | null
  externalUrl?: string | null
}

const defaultUrls: ProfileUrls = { instagram: null, externalUrl: null }

/** A stored null stays null. Only a missing field gets the default. */
const whenAbsent = (initial: number) => ({
  ...plain<number | null>(stored => (stored === null || isNumber(stored) ? stored : initial)),
  initial: initial as number | null,
})

const SEOUL_OFFSET = -540
const LARGEST_OFFSET = 14 * 60

const parseOffset = (stored: unknown): number =>
  isNumber(stored) && Math.abs(stored) <= LARGEST_OFFSET ? stored : SEOUL_OFFSET

function parseUrls(stored: unknown): ProfileUrls {
  const { instagram, externalUrl } = asMap(stored)
  return { instagram: asTextOrNull(instagram), externalUrl: asTextOrNull(externalUrl) }
}

const interactionFlag: Field<InteractionFlag> = {
  ...plain<InteractionFlag>(),
  read: stored => ({ ...defaultInteractionFlag, ...asMap(stored) }),
  write: flags => ({ ...defaultInteractionFlag, ...flags }),
}

/**
 * When the user first recorded a result. After a flight it still falls on the day of `startedOn`,
 * which older profiles lack.
 */
const startedAt: Field<Date | null> = {
  ...optionalInstant(),
  read: (stored, whole) => onStartDay(asDate(stored), whole),
  fromCache: (cached, whole) => onStartDay(isNumber(cached) ? new Date(cached) : null, whole),
}

const onStartDay = (moment: Date | null, { startedOn }: StoredValues): Date | null =>
  moment && typeof startedOn === 'string' && /^\d{4}-\d\d-\d\d$/.test(startedOn)
    ? moveToDay(moment, startedOn)
    : moment

/** The app was only in Korean before this field existed. Later versions can add languages. */
const parseLanguage = (stored: unknown): Language =>
  findLanguage(stored ?? Language.KO) ?? Language.EN

export const userProfileFields = {
  userUid: text(),
  email: text(),
  // The search for people needs one spelling (src/data/users.ts).
  nickname: { ...text(), write: (name: string) => name.normalize() },
  searchname: withDefault<string>(''),
  language: withDefault<Language>(Language.KO, parseLanguage),
  country: plain<Country>(parseCountry),
  /** Minutes from local time to UTC, such as −540 in Seoul. */
  timezoneOffset: withDefault<number>(SEOUL_OFFSET, parseOffset),
  job: plain<string | undefined>(asText),
  profileImage: text(),
  gender: plain<Gender>(stored => (isNumber(stored) ? stored : Gender.Others)),
  birthdate: text(),
  mobile: text(),
  smsEnabled: plain<boolean>(),
  emailEnabled: plain<boolean>(),
  appPushEnabled: withDefault<boolean>(false),
  createdAt: instantOrNow(),
  updatedAt: instantOrNow(),
  startedAt,
  /** The local calendar day of `startedAt`, as `yyyy-MM-dd`. */
  startedOn: withDefault<string | null>(null),
  restStartDate: optionalDay(),
  restFinishDate: optionalDay(),
  introduction: text(),
  isOnline: yesOrNo(),
  lastOnline: optionalInstant(),
  accRoutineSuccessCount: numeric(),
  accRoutineSuccessMaxCount: withDefault<number>(0),
  accRoutineFailCount: numeric(),
  accRetrospectSuccessCount: numeric(),
  accRetrospectSuccessMaxCount: withDefault<number>(0),
  accRetrospectFailCount: numeric(),
  /** Edits that have raised the diary counts. */
  lastEdits: lastEdits(),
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
  urls: withDefault<ProfileUrls>(defaultUrls, parseUrls),
  activeHabitCompleteCount: numeric(),
  /** Hides the user's home from others. */
  isPrivate: yesOrNo(),
  inviteeCount: plain<number>(asNumber),
  blockedUserUids: plain<string[]>(asTexts),
  weekStartsOn: plain<DayOfTheWeek>(parseDayOfTheWeek),
  isAnonymous: { ...plain<boolean>(Boolean), initial: false },
  greenLightStreakCount: whenAbsent(0),
  /** The latest green day that is included in the cloud's counts, as `yyyy-MM-dd`. */
  lastCountedGreenDay: withDefault<string | null>(null),
  /** The share of a day's routines that turns its light green. */
  greenLightSuccessRatio: whenAbsent(DEFAULT_GREEN_LIGHT_SUCCESS_RATIO),
  /** Null until the first shields are granted. */
  shieldGreenLightStreakCount: withDefault<number | null>(null, asNumberOrNull),
  /** The last green day that earned a shield, as `yyyy-MM-dd`. */
  shieldEarnedOn: withDefault<string | null>(null),
}

export class UserProfile extends recordClass({
  readError: 'no_data',
  fields: userProfileFields,
  // Only the cloud writes the copies in the feed, so their `userUid` can be trusted.
  place(path) {
    const [collection, userUid] = path.split('/')
    return collection === 'users' ? { userUid } : {}
  },
}) {}

/** Public profiles leave these fields out. They are stored where only the owner can read them. */
export const blankPrivates = {
  email: '',
  mobile: '',
  birthdate: '',
  blockedUserUids: [] as string[],
}

/** The profile's fields after each kind of reset. */
export const profileAfterReset = {
  routines: {
    // Without a first record, no past day counts as missed.
    startedAt: null,
    startedOn: null,
    accRoutineSuccessCount: 0,
    accRoutineSuccessMaxCount: 0,
    accRoutineFailCount: 0,
    greenLightStreakCount: 0,
    lastCountedGreenDay: null,
    shieldGreenLightStreakCount: null,
    shieldEarnedOn: null,
  },
  retrospects: {
    accRetrospectSuccessCount: 0,
    accRetrospectSuccessMaxCount: 0,
    accRetrospectFailCount: 0,
  },
  todo: {},
}

export type ResetTarget = keyof typeof profileAfterReset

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
