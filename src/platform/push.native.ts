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

/** Who has blocked them can still allow them in the settings. */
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
 * An iPhone keeps an opened message for the next start as well. That is right for a start that follows
 * at once, as when the app comes back to another theme; no later one may open it again.
 */
const forgetOpened = () => setTimeout(() => void getInitialNotification(messaging), 10_000)

export const onPushOpened = (listener: (message: PushMessage) => void): (() => void) =>
  onNotificationOpenedApp(messaging, message => {
    listener(readMessage(message))
    forgetOpened()
  })

/** Of the cloud's messages only a reminder says when it rings. */
const isReminder = (data?: Record<string, unknown>): boolean =>
  typeof data?.extra === 'string' && data.extra.includes('"ringsAt"')

/** While the app is in front, reminders show all the same. Whatever else is new it tells by itself. */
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

/** An iPhone asks about the message itself. Android leaves it to the app, and asks about what that shows. */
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
  // No message comes before the cloud has the token, so the channel is there for the first one.
  if (Platform.OS === 'android')
    await setNotificationChannelAsync(PUSH_CHANNEL, {
      name: 'Dayvantor',
      importance: AndroidImportance.HIGH,
    })
  if (!isDeviceRegisteredForRemoteMessages(messaging))
    await registerDeviceForRemoteMessages(messaging)
  return getToken(messaging)
}

/**
 * Takes back the messages that show, and ends the phone's address for them, which takes a network. The
 * next one is another.
 */
export async function dropPushToken(): Promise<void> {
  await dismissAllNotificationsAsync()
  await deleteToken(messaging)
}

/**
 * Tells also of the phone's address once the person allows messages: who has blocked them is not
 * registered. The system's question takes the app from the front, as its settings do.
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
