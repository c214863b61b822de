import {
  AndroidImportance,
  cancelAllScheduledNotificationsAsync,
  cancelScheduledNotificationAsync,
  dismissNotificationAsync,
  getPermissionsAsync,
  IosAuthorizationStatus,
  type NotificationPermissionsStatus,
  requestPermissionsAsync,
  SchedulableTriggerInputTypes,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
} from 'expo-notifications'
import { Platform } from 'react-native'
import { canScheduleExactAlarms, openSettings } from 'react-native-permissions'
import { createCallOrder } from './call-order'
import type { LocalNotification, NotificationPermission } from './notifications-types'

const CHANNEL = 'routine-timer'

function permissionOf(status: NotificationPermissionsStatus): NotificationPermission {
  if (status.ios?.status === IosAuthorizationStatus.PROVISIONAL) return 'limited'
  if (status.granted) return 'granted'
  return status.canAskAgain ? 'denied' : 'blocked'
}

export const getNotificationPermission = async (): Promise<NotificationPermission> =>
  permissionOf(await getPermissionsAsync())

export const requestNotificationPermission = async (): Promise<NotificationPermission> =>
  permissionOf(
    await requestPermissionsAsync({
      ios: { allowAlert: true, allowBadge: true, allowSound: true },
    }),
  )

/** Does nothing if the channel already exists. */
const createChannel = () =>
  setNotificationChannelAsync(CHANNEL, {
    name: 'Routine timer',
    importance: AndroidImportance.HIGH,
    sound: 'default',
  })

const inOrder = createCallOrder()

/** Not shown while the app is in the foreground (push.native.ts). */
export const scheduleNotification = ({ id, title, body, at }: LocalNotification): Promise<void> =>
  inOrder(async () => {
    await createChannel()
    await scheduleNotificationAsync({
      identifier: id,
      content: { title, body, sound: 'default' },
      trigger: { type: SchedulableTriggerInputTypes.DATE, date: at, channelId: CHANNEL },
    })
  })

export const cancelScheduledNotification = (id: string): Promise<void> =>
  inOrder(() => cancelScheduledNotificationAsync(id))

export const cancelNotification = (id: string): Promise<void> =>
  inOrder(async () => {
    await cancelScheduledNotificationAsync(id)
    await dismissNotificationAsync(id)
  })

/** Visible notifications stay, since they may be reminders that nobody has seen yet. */
export const cancelAllNotifications = (): Promise<void> =>
  inOrder(cancelAllScheduledNotificationsAsync)

export const shouldRequestAndroidTimerAlarmPermission = async (): Promise<boolean> =>
  Platform.OS === 'android' && !(await canScheduleExactAlarms())

export async function requestTimerAlarmPermission(): Promise<void> {
  await requestNotificationPermission()
  await createChannel()
  await openSettings('alarms')
}
