import {
  AndroidImportance,
  cancelAllScheduledNotificationsAsync,
  cancelScheduledNotificationAsync,
  dismissAllNotificationsAsync,
  dismissNotificationAsync,
  getPermissionsAsync,
  IosAuthorizationStatus,
  type NotificationPermissionsStatus,
  requestPermissionsAsync,
  SchedulableTriggerInputTypes,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
} from 'expo-notifications'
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

export async function scheduleNotification(notification: LocalNotification): Promise<void> {
  const { id, title, body, at } = notification
  // Creating a channel that exists changes nothing.
  await setNotificationChannelAsync(CHANNEL, {
    name: 'Routine timer',
    importance: AndroidImportance.HIGH,
    sound: 'default',
  })
  await scheduleNotificationAsync({
    identifier: id,
    content: { title, body, sound: 'default' },
    trigger: { type: SchedulableTriggerInputTypes.DATE, date: at, channelId: CHANNEL },
  })
}

export async function cancelNotification(id: string): Promise<void> {
  await cancelScheduledNotificationAsync(id)
  await dismissNotificationAsync(id)
}

export async function cancelAllNotifications(): Promise<void> {
  await cancelAllScheduledNotificationsAsync()
  await dismissAllNotificationsAsync()
}
