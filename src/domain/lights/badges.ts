import { formatDateId } from '#/domain/dates'
import { day, instant, plain, recordClass, withDefault } from '#/domain/record'

/** A green day, from which the server counts streaks and badges. */
export class RoutineBadgeCounter extends recordClass({
  readError: 'no_data',
  id: (given, { date }) => given || formatDateId(date),
  fields: {
    userUid: plain<string>(),
    date: day(),
    createdAt: instant(),
    updatedAt: instant(),
    isTrafficLightGreenCountUpdateToServer: withDefault<true>(true),
  },
}) {
  static generateId(date: Date): string {
    return formatDateId(date)
  }
}

/** A day on which a streak shield kept the green streak alive. */
export class UsedStreakShieldInfo extends recordClass({
  readError: 'no_data',
  id: (given, { date }) => given || formatDateId(date),
  fields: { userUid: plain<string>(), date: day(), createdAt: instant(), updatedAt: instant() },
}) {}

/** Tells the user that one of their badges was lowered. */
export class DemotionBadge extends recordClass({
  readError: 'no_data',
  fields: {
    userUid: plain<string>(),
    /** The user has already been invited to win the badge back. */
    isReacquisitionPopupShown: plain<boolean>(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {}
