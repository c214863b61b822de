import { instant, plain, recordClass, withDefault } from '#/domain/record'
import { asMap, asTextOrNull, isText, text, yesOrNo } from '#/domain/typed-fields'
import type { UserProfile } from './user-profile'

/** What can be sent to somebody with one tap. */
export const REACTION_EMOJI = ['👋', '👏', '👍', '💯', '🔥', '💪', '💚', '🎉']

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

/**
 * What "All notifications" switches. With all of them off nothing is sent, to-dos' reminders included,
 * which have no switch of their own. Nor has the weekly message.
 */
export const alarmSwitches = [
  'morningAlarmEnabled',
  'eveningAlarmEnabled',
  'routineAlarmEnabled',
  'badgeDowngradeImminentAlarmEnabled',
  'retentionAlarmEnabled',
  'reactionAlarmEnabled',
  'weeklyRetrospectAlarmEnabled',
] as const

type Switches = Pick<UserProfile, Extract<keyof UserProfile, `${string}AlarmEnabled`>>

const WEEKEND = [6, 0]

/** Whether the notification settings hold back what has this switch, or none, on a day, or on all. */
export const isMuted = (
  settings: Partial<Switches>,
  alarmSwitch: keyof Switches | undefined,
  day?: Date,
): boolean =>
  (alarmSwitch && settings[alarmSwitch] === false) ||
  alarmSwitches.every(name => settings[name] === false) ||
  (day !== undefined && WEEKEND.includes(day.getDay()) && settings.weekendAlarmEnabled === false)

/** What opening an entry of the inbox leads to. */
export interface NotificationExtra {
  userUid?: string
  navigationRoute?: string
  link?: string
  /** The light that a nudge is about. */
  light?: string
}

/** A push message carries further values along; only those that the app opens must be texts. */
function parseExtra(stored: unknown): NotificationExtra {
  const extra = { ...asMap(stored) }
  for (const name of ['userUid', 'navigationRoute', 'link', 'light'])
    if (!isText(extra[name])) delete extra[name]
  return extra
}

/** One entry of a user's inbox. */
export class Notification extends recordClass({
  readError: 'no_data',
  fields: {
    /** The recipient's account. */
    to: text(),
    /** The sender's account, if there is one. */
    from: plain(asTextOrNull),
    title: withDefault<string | null>(null, asTextOrNull),
    content: text(),
    extra: plain(parseExtra),
    isRead: yesOrNo(),
    silent: yesOrNo(),
    /** Hidden entries only cause a push message. */
    visible: yesOrNo(),
    type: plain<NotificationType>(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {}
