import { instant, plain, recordClass, withDefault } from '#/domain/record'

export enum NotificationType {
  Morning = 'morning',
  Evening = 'evening',
  WeeklyRetrospect = 'weeklyRetrospect',
  BadgeUpgrade = 'badgeUpgrade',
  BadgeUpgradeImminent = 'badgeUpgradeImminent',
  BadgeDowngradeImminent = 'badgeDowngradeImminent',
  Retention = 'retention',
  Event = 'event',
  Weekend = 'weekend',
  HabitAlarm = 'habitAlarm',
  Reaction = 'reaction',
  Alert = 'alert',
  Survey = 'survey',
  Todo = 'todo',
  InviteFriend = 'inviteFriend',
  Tip = 'tip',
  Activity = 'activity',
  Challenge = 'challenge',
  RoutineAlarm = 'routineAlarm',
}

/** What opening an entry of the inbox leads to. */
export interface NotificationExtra {
  userUid?: string
  navigationRoute?: string
  link?: string
}

/** One entry of a user's inbox. */
export class Notification extends recordClass({
  readError: 'no_data',
  fields: {
    /** The recipient's account. */
    to: plain<string>(),
    /** The sender's account, if there is one. */
    from: plain<string | null>(),
    title: withDefault<string | null>(null),
    content: plain<string>(),
    extra: plain<NotificationExtra>(),
    isRead: plain<boolean>(),
    silent: plain<boolean>(),
    /** Hidden entries only cause a push message. */
    visible: plain<boolean>(),
    type: plain<NotificationType>(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {}
