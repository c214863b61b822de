import { instant, plain, recordClass, withDefault } from '#/domain/record'
import { asMap, asTextOrNull, isText, text, yesOrNo } from '#/domain/typed-fields'
import type { UserProfile } from './user-profile'

/** What people can send each other with one tap. */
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
 * The switches that "All notifications" changes. If all of them are off, nothing is sent, not even
 * reminders of to-dos and the weekly message, which have no switch of their own.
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

/** Whether the settings suppress a message on the given day. Not every message has a switch. */
export const isMuted = (
  settings: Partial<Switches>,
  alarmSwitch: keyof Switches | undefined,
  day?: Date,
): boolean =>
  (alarmSwitch && settings[alarmSwitch] === false) ||
  alarmSwitches.every(name => settings[name] === false) ||
  (day !== undefined && WEEKEND.includes(day.getDay()) && settings.weekendAlarmEnabled === false)

/** What an inbox entry opens. */
export interface NotificationExtra {
  userUid?: string
  navigationRoute?: string
  link?: string
  /** The light that the message is about. */
  light?: string
}

/** Push messages also contain other values. Only the values that the app opens must be texts. */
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
    /** The recipient's user id. */
    to: text(),
    /** The sender's user id, if there is one. */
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
