/*
 * Defines the stamps, their goals and the record that stores a user's status for each.
 * `findReachedAchievements` goes through the names, skips those already completed or received, and
 * compares the remaining goals with counters that the caller supplies. It only returns names and
 * changes no status, so until the caller stores the new status, the same stamps are found again.
 */
import { instant, instantOrNow, plain, recordClass, withDefault } from '#/domain/record'
import { StatisticsName } from './statistics'

export enum AchievementStatus {
  /**
   * Also assumed for a stamp that has no status yet.
   */
  progress = 'progress',
  /** Earned, but not yet collected by the user. */
  completed = 'completed',
  /**
   * Like `completed`, this keeps a stamp from being reported as reached again.
   */
  received = 'received',
}

/** The stamps that a user can earn, and the ids of their documents. */
export enum AchievementName {
  /**
   * The stamps for routines done share one counter of successes and rests. A jump from 0 to 120
   * therefore reaches 10, 30 and 100 in the same call.
   */
  routine10Complete = 'routine10Complete',
  routine30Complete = 'routine30Complete',
  routine100Complete = 'routine100Complete',
  routine300Complete = 'routine300Complete',
  routine350Complete = 'routine350Complete',
  routine500Complete = 'routine500Complete',
  routine700Complete = 'routine700Complete',
  routine1000Complete = 'routine1000Complete',
  /**
   * Short and long memos have separate counters, so three short memos do nothing for
   * `longMemo3Complete`.
   */
  shortMemo3Complete = 'shortMemo3Complete',
  shortMemo20Complete = 'shortMemo20Complete',
  shortMemo50Complete = 'shortMemo50Complete',
  longMemo3Complete = 'longMemo3Complete',
  longMemo20Complete = 'longMemo20Complete',
  longMemo50Complete = 'longMemo50Complete',
  /**
   * Measured by `routineCount`, not by the successes that the stamps above use.
   */
  routine8Have = 'routine8Have',
  routine15Have = 'routine15Have',
  /**
   * Has its own counter of deleted routines. It is compared with 2 directly, not derived from a
   * drop in `routineCount`.
   */
  routine2Delete = 'routine2Delete',
  secretRoutineHave = 'secretRoutineHave',
  customDailyRetrospectHave = 'customDailyRetrospectHave',
  secretDailyRetrospectUse = 'secretDailyRetrospectUse',
  dailyRetrospect3Write = 'dailyRetrospect3Write',
  dailyRetrospect10Write = 'dailyRetrospect10Write',
  /**
   * The only name without an entry in `achievementGoals`, so `findReachedAchievements` never
   * returns it.
   */
  mysteryModalSee = 'mysteryModalSee',
  /**
   * The only stamp with two counters.
   */
  recurrenceByTimesOrDaysUse = 'recurrenceByTimesOrDaysUse',
  userRestComplete = 'userRestComplete',
  /**
   * The numbers in these names match the `count` of their goals, but the code reads only
   * `achievementGoals`. A changed goal has no effect on the name, which is also a document id.
   */
  trafficLightGreen1Complete = 'trafficLightGreen1Complete',
  trafficLightGreen3Complete = 'trafficLightGreen3Complete',
  trafficLightGreen10Complete = 'trafficLightGreen10Complete',
  trafficLightGreen50Complete = 'trafficLightGreen50Complete',
  trafficLightGreen70Complete = 'trafficLightGreen70Complete',
  trafficLightGreen100Complete = 'trafficLightGreen100Complete',
  trafficLightGreen200Complete = 'trafficLightGreen200Complete',
  trafficLightGreen500Complete = 'trafficLightGreen500Complete',
  /**
   * The four invitation stamps share `inviteeCount`, so the fifth invitee also meets the goals for
   * one and three.
   */
  inviteFriends1Complete = 'inviteFriends1Complete',
  inviteFriends3Complete = 'inviteFriends3Complete',
  inviteFriends5Complete = 'inviteFriends5Complete',
  inviteFriends10Complete = 'inviteFriends10Complete',
}

/**
 * Counters are compared one at a time and never added up. With a goal of 2, two counters at 1 each
 * would not reach it.
 */
interface AchievementGoal {
  /** Any one of these counters is enough. */
  counters: StatisticsName[]
  /**
   * The lowest value that is enough: 10 reaches a goal of 10, and 9 does not. It must stay above
   * 0, because a missing counter is read as 0 and would reach a goal of 0.
   */
  count: number
}

/** What completes each stamp. Every new account already has `mysteryModalSee`. */
export const achievementGoals: Partial<Record<AchievementName, AchievementGoal>> = {
  routine10Complete: { counters: [StatisticsName.routineSuccessOrRestCount], count: 10 },
  routine30Complete: { counters: [StatisticsName.routineSuccessOrRestCount], count: 30 },
  routine100Complete: { counters: [StatisticsName.routineSuccessOrRestCount], count: 100 },
  routine300Complete: { counters: [StatisticsName.routineSuccessOrRestCount], count: 300 },
  routine350Complete: { counters: [StatisticsName.routineSuccessOrRestCount], count: 350 },
  routine500Complete: { counters: [StatisticsName.routineSuccessOrRestCount], count: 500 },
  routine700Complete: { counters: [StatisticsName.routineSuccessOrRestCount], count: 700 },
  routine1000Complete: { counters: [StatisticsName.routineSuccessOrRestCount], count: 1000 },
  shortMemo3Complete: { counters: [StatisticsName.shortMemoCount], count: 3 },
  shortMemo20Complete: { counters: [StatisticsName.shortMemoCount], count: 20 },
  shortMemo50Complete: { counters: [StatisticsName.shortMemoCount], count: 50 },
  longMemo3Complete: { counters: [StatisticsName.longMemoCount], count: 3 },
  longMemo20Complete: { counters: [StatisticsName.longMemoCount], count: 20 },
  longMemo50Complete: { counters: [StatisticsName.longMemoCount], count: 50 },
  routine8Have: { counters: [StatisticsName.routineCount], count: 8 },
  routine15Have: { counters: [StatisticsName.routineCount], count: 15 },
  routine2Delete: { counters: [StatisticsName.deletedRoutineCount], count: 2 },
  secretRoutineHave: { counters: [StatisticsName.secretRoutineCount], count: 1 },
  customDailyRetrospectHave: { counters: [StatisticsName.customDailyRetrospectCount], count: 1 },
  secretDailyRetrospectUse: { counters: [StatisticsName.secretDailyRetrospectCount], count: 1 },
  dailyRetrospect3Write: { counters: [StatisticsName.dailyRetrospectCount], count: 3 },
  dailyRetrospect10Write: { counters: [StatisticsName.dailyRetrospectCount], count: 10 },
  recurrenceByTimesOrDaysUse: {
    counters: [
      StatisticsName.recurrenceByDaysRoutineCount,
      StatisticsName.recurrenceByTimesRoutineCount,
    ],
    count: 1,
  },
  userRestComplete: { counters: [StatisticsName.userRestUseCount], count: 1 },
  trafficLightGreen1Complete: { counters: [StatisticsName.trafficLightGreenCount], count: 1 },
  trafficLightGreen3Complete: { counters: [StatisticsName.trafficLightGreenCount], count: 3 },
  trafficLightGreen10Complete: { counters: [StatisticsName.trafficLightGreenCount], count: 10 },
  trafficLightGreen50Complete: { counters: [StatisticsName.trafficLightGreenCount], count: 50 },
  trafficLightGreen70Complete: { counters: [StatisticsName.trafficLightGreenCount], count: 70 },
  trafficLightGreen100Complete: { counters: [StatisticsName.trafficLightGreenCount], count: 100 },
  trafficLightGreen200Complete: { counters: [StatisticsName.trafficLightGreenCount], count: 200 },
  trafficLightGreen500Complete: { counters: [StatisticsName.trafficLightGreenCount], count: 500 },
  inviteFriends1Complete: { counters: [StatisticsName.inviteeCount], count: 1 },
  inviteFriends3Complete: { counters: [StatisticsName.inviteeCount], count: 3 },
  inviteFriends5Complete: { counters: [StatisticsName.inviteeCount], count: 5 },
  inviteFriends10Complete: { counters: [StatisticsName.inviteeCount], count: 10 },
}

/** The stamps in progress whose goals have been reached. */
export const findReachedAchievements = (
  countOf: (counter: StatisticsName) => number | null,
  statusOf: (name: AchievementName) => AchievementStatus | undefined,
): AchievementName[] =>
  Object.values(AchievementName).filter(name => {
    // Undefined for a name without a goal. The optional chain below then gives undefined, and the
    // filter drops the name.
    const goal = achievementGoals[name]
    // A stamp without a status has to count as in progress, or a first stamp could never be
    // reached.
    const isInProgress =
      (statusOf(name) ?? AchievementStatus.progress) === AchievementStatus.progress
    // The status is checked first, so `countOf` is not called for stamps already earned. `some`
    // also stops at the first counter that is high enough.
    return isInProgress && goal?.counters.some(counter => (countOf(counter) ?? 0) >= goal.count)
  })

/**
 * One user's progress on one stamp. A missing or empty stored status is read as `progress`, while
 * any other stored value is kept without a check against the enum. A new status therefore needs no
 * change to the reader, but `findReachedAchievements` will treat it as no longer in progress.
 */
export class Achievements extends recordClass({
  readError: 'no data',
  fields: {
    name: plain<AchievementName>(),
    status: withDefault<AchievementStatus>(
      AchievementStatus.progress,
      stored => (stored as AchievementStatus) || AchievementStatus.progress,
    ),
    userUid: plain<string>(),
    createdAt: instantOrNow(),
    updatedAt: instant(),
  },
}) {}
