import { isMuted } from '#/domain/people/notifications'
import type { UserProfile } from '#/domain/people/user-profile'
import type { AlarmTime } from '#/domain/routines/alarm-time'
import { t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'

type Reminder = Pick<AlarmTime, 'alarmTime'> & { isAlarmEnabled: boolean }

interface Saved {
  /** The day of a to-do's reminder. Routines have none. */
  day?: Date
  before?: Reminder | null
}

/** Shows a warning if the notification settings mute a new reminder. */
export function warnIfMuted(
  profile: UserProfile | null,
  reminder: Reminder,
  { day, before }: Saved = {},
): void {
  const isNew = !before?.isAlarmEnabled || before.alarmTime !== reminder.alarmTime
  if (!profile || !reminder.isAlarmEnabled || !isNew) return
  if (!isMuted(profile, day ? undefined : 'routineAlarmEnabled', day)) return
  notify({
    icon: 'PelkoWarnIcon',
    text: t('ROUTINE_FORM_SCREEN_ALARM_MUTED_TOAST_MESSAGE'),
    delay: 4_000,
    link: { label: t(RouteName.Alarm), onPress: () => navigateTo(RouteName.Alarm) },
  })
}
