/**
 * Push messages in a browser, sent by the vendor's push service in a hosted project and by the
 * outbox of the local cloud. `public/push-messages.js` shows both, even while the page is closed.
 * A press on a message reaches a new page through its address (fragment.ts).
 */
import { inBackground } from './background'
import { cloudApp } from './cloud-app'
import { onFragment, takeFragment } from './fragment'
import { keepOutsideCall } from './outside-services'
import { PUSH_TOKEN_KEY, type PushMessage } from './push-types'
import { type LocalCloud, settings } from './settings'
import { kvStorage } from './storage'
import { uuid } from './uuid'

const isSupported =
  'serviceWorker' in (globalThis.navigator ?? {}) &&
  'Notification' in globalThis &&
  (settings.localCloud !== undefined || ('PushManager' in globalThis && !!settings.keys.webPush))

/** Users who have blocked messages can still allow them in the browser's settings. */
export const mayReceivePush = (): boolean => isSupported

function parse(text: string): PushMessage | null {
  try {
    const message: unknown = JSON.parse(text)
    return typeof message === 'object' ? message : null
  } catch {
    return null
  }
}

const launchText = takeFragment('push')

/** The message whose notification launched the app, if there was one. */
export const getInitialPush = async (): Promise<PushMessage | null> =>
  launchText === null ? null : parse(launchText)

/** Calls back when a notification is tapped while the app is open. */
export function onPushOpened(listener: (message: PushMessage) => void): () => void {
  const stop = onFragment('push', text => {
    const message = parse(text)
    if (message) listener(message)
  })
  if (!isSupported) return stop
  const read = ({ data }: MessageEvent) => {
    if (data?.openedPush) listener(data.openedPush)
  }
  navigator.serviceWorker.addEventListener('message', read)
  return () => {
    stop()
    navigator.serviceWorker.removeEventListener('message', read)
  }
}

/** The service worker shows messages itself. */
export const handleBackgroundPush = (_handler: (message: PushMessage) => Promise<void>): void => {}

let outbox: EventSource | undefined

function listenToOutbox({ host, services }: LocalCloud, worker: ServiceWorkerRegistration): string {
  const token = kvStorage.getString(PUSH_TOKEN_KEY) ?? `web-${uuid()}`
  kvStorage.set(PUSH_TOKEN_KEY, token)
  outbox ??= new EventSource(`http://${host}:${services}/outbox/${token}`)
  outbox.onmessage = ({ data }) => worker.active?.postMessage(JSON.parse(data))
  return token
}

/** Registers the browser if necessary and returns its push token, or null without permission. */
export async function getPushToken(): Promise<string | null> {
  if (!isSupported || Notification.permission !== 'granted') return null
  // Home registers it (use-offline-stock.ts).
  const serviceWorkerRegistration = await navigator.serviceWorker.ready
  if (settings.localCloud) return listenToOutbox(settings.localCloud, serviceWorkerRegistration)
  const { getMessaging, getToken } = await import('firebase/messaging')
  const vapidKey = settings.keys.webPush
  return getToken(getMessaging(cloudApp), { vapidKey, serviceWorkerRegistration })
}

/** Revokes the push token, which works offline, and removes visible messages. */
export async function dropPushToken(): Promise<void> {
  if (!isSupported) return
  kvStorage.delete(PUSH_TOKEN_KEY)
  outbox?.close()
  outbox = undefined
  const registration = await navigator.serviceWorker.getRegistration()
  for (const notification of (await registration?.getNotifications()) ?? []) notification.close()
  await (await registration?.pushManager?.getSubscription())?.unsubscribe()
}

/** A browser gets its token once the user allows messages. */
export function onPushTokenRefresh(listener: (token: string) => void): () => void {
  if (!isSupported) return () => {}
  const refresh = async () => {
    const token = await getPushToken()
    if (token) listener(token)
  }
  const asked = navigator.permissions.query({ name: 'notifications' })
  const follow = () => inBackground(refresh(), 'onPushTokenRefresh')
  asked.then(permission => permission.addEventListener('change', follow))
  return () => void asked.then(permission => permission.removeEventListener('change', follow))
}

export const subscribeToTopic = async (topic: string): Promise<void> =>
  keepOutsideCall('push', 'subscribe', topic)

export const unsubscribeFromTopic = async (topic: string): Promise<void> =>
  keepOutsideCall('push', 'unsubscribe', topic)
