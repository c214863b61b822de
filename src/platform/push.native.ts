import {
  deleteToken,
  getInitialNotification,
  getMessaging,
  getToken,
  isDeviceRegisteredForRemoteMessages,
  onMessage,
  onNotificationOpenedApp,
  onTokenRefresh,
  type RemoteMessage,
  registerDeviceForRemoteMessages,
  setBackgroundMessageHandler,
  subscribeToTopic as subscribe,
  unsubscribeFromTopic as unsubscribe,
} from '@react-native-firebase/messaging'
import {
  AndroidImportance,
  dismissAllNotificationsAsync,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
} from 'expo-notifications'
import { Platform } from 'react-native'
import { onAppForeground } from './app-state'
import { inBackground } from './background'
import { cloudApp } from './cloud-app.native'
import { getNotificationPermission } from './notifications'
import { PUSH_CHANNEL } from './push-channel'
import type { PushMessage } from './push-types'
import { hasRestarted } from './restart-note'

const messaging = getMessaging(cloudApp)

/** Users who have blocked messages can still allow them in the settings. */
export const mayReceivePush = (): boolean => true

const readMessage = ({ data, notification }: RemoteMessage): PushMessage => ({
  data: Object.fromEntries(
    Object.entries(data ?? {}).filter((entry): entry is [string, string] => {
      return typeof entry[1] === 'string'
    }),
  ),
  notification,
})

export async function getInitialPush(): Promise<PushMessage | null> {
  if (hasRestarted && Platform.OS === 'android') return null
  const message = await getInitialNotification(messaging)
  return message && readMessage(message)
}

/**
 * iOS keeps an opened message for the next start. That is right if the app restarts immediately, as
 * after a change of theme, but no later start may open the message again.
 */
const forgetOpened = () => setTimeout(() => void getInitialNotification(messaging), 10_000)

export const onPushOpened = (listener: (message: PushMessage) => void): (() => void) =>
  onNotificationOpenedApp(messaging, message => {
    listener(readMessage(message))
    forgetOpened()
  })

/** Among the cloud's messages, only reminders have a `ringsAt`. */
const isReminder = (data?: Record<string, unknown>): boolean =>
  typeof data?.extra === 'string' && data.extra.includes('"ringsAt"')

/** In the foreground, only reminders are shown. The app itself displays all other news. */
setNotificationHandler({
  async handleNotification({ request: { trigger, content } }) {
    const isShown = isReminder(trigger && 'payload' in trigger ? trigger.payload : content.data)
    return {
      shouldShowBanner: isShown,
      shouldShowList: isShown,
      shouldPlaySound: isShown,
      shouldSetBadge: false,
    }
  },
})

/** For Android, where the app has to show messages in the foreground itself. */
async function showReminder({ messageId, notification, data }: RemoteMessage): Promise<void> {
  if (!isReminder(data)) return
  await scheduleNotificationAsync({
    identifier: messageId,
    content: { title: notification?.title, body: notification?.body, data, sound: 'default' },
    trigger: { channelId: PUSH_CHANNEL },
  })
}

if (Platform.OS === 'android')
  onMessage(messaging, message => inBackground(showReminder(message), 'showReminder'))

export const handleBackgroundPush = (handler: (message: PushMessage) => Promise<void>): void =>
  setBackgroundMessageHandler(messaging, message => handler(readMessage(message)))

export async function getPushToken(): Promise<string> {
  // No message arrives before the cloud has the token, so the channel exists in time.
  if (Platform.OS === 'android')
    await setNotificationChannelAsync(PUSH_CHANNEL, {
      name: 'Dayvantor',
      importance: AndroidImportance.HIGH,
    })
  if (!isDeviceRegisteredForRemoteMessages(messaging))
    await registerDeviceForRemoteMessages(messaging)
  return getToken(messaging)
}

/** Removes visible messages and revokes the push token, which needs a network. */
export async function dropPushToken(): Promise<void> {
  await dismissAllNotificationsAsync()
  await deleteToken(messaging)
}

/**
 * Also reports the push token once the user allows notifications, since the device is not
 * registered before. The system's question and its settings both move the app to the background.
 */
export function onPushTokenRefresh(listener: (token: string) => void): () => void {
  let permission = getNotificationPermission()
  const follow = async () => {
    const former = permission
    const current = getNotificationPermission()
    permission = current
    if ((await former) !== 'granted' && (await current) === 'granted')
      listener(await getPushToken())
  }
  const stopRefresh = onTokenRefresh(messaging, listener)
  const stopFollowing = onAppForeground(inFront => {
    if (inFront) inBackground(follow(), 'onPushTokenRefresh')
  })
  return () => {
    stopRefresh()
    stopFollowing()
  }
}

export const subscribeToTopic = (topic: string): Promise<void> => subscribe(messaging, topic)

export const unsubscribeFromTopic = (topic: string): Promise<void> => unsubscribe(messaging, topic)
