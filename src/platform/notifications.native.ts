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
  setNotificationHandler,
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

/** Creating a channel that exists changes nothing. */
const createChannel = () =>
  setNotificationChannelAsync(CHANNEL, {
    name: 'Routine timer',
    importance: AndroidImportance.HIGH,
    sound: 'default',
  })

const inOrder = createCallOrder()

/** While the app is in front, it shows by itself what these would say; the cloud's messages still come. */
const isHidden = { isHiddenInFront: true }

setNotificationHandler({
  async handleNotification({ request }) {
    const isShown = !request.content.data?.isHiddenInFront
    return {
      shouldShowBanner: isShown,
      shouldShowList: isShown,
      shouldPlaySound: isShown,
      shouldSetBadge: false,
    }
  },
})

export const scheduleNotification = ({ id, title, body, at }: LocalNotification): Promise<void> =>
  inOrder(async () => {
    await createChannel()
    await scheduleNotificationAsync({
      identifier: id,
      content: { title, body, sound: 'default', data: isHidden },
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

/** What shows may be a reminder that nobody has seen yet. */
export const cancelAllNotifications = (): Promise<void> =>
  inOrder(cancelAllScheduledNotificationsAsync)

export const shouldRequestAndroidTimerAlarmPermission = async (): Promise<boolean> =>
  Platform.OS === 'android' && !(await canScheduleExactAlarms())

export async function requestTimerAlarmPermission(): Promise<void> {
  await requestNotificationPermission()
  await createChannel()
  await openSettings('alarms')
}
