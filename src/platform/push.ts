/**
 * Messages that the cloud sends to this browser: a hosted project's through the vendor's push service,
 * the local cloud's out of its outbox. Both are shown by `public/service-worker.js`, with the page open or
 * closed. A press on one reaches a new page through its address (fragment.ts).
 */
import { inBackground } from './background'
import { cloudApp } from './cloud-app'
import { onFragment, takeFragment } from './fragment'
import { keepOutsideCall } from './outside-services'
import { PUSH_TOKEN_KEY, type PushMessage } from './push-types'
import { startServiceWorker } from './service-worker'
import { type LocalCloud, settings } from './settings'
import { kvStorage } from './storage'
import { uuid } from './uuid'

const isSupported =
  'serviceWorker' in (globalThis.navigator ?? {}) &&
  'Notification' in globalThis &&
  (settings.localCloud !== undefined || ('PushManager' in globalThis && !!settings.keys.webPush))

/** Who has blocked messages can still allow them in the browser's settings. */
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

/** The message whose notification launched the app, if one did. */
export const getInitialPush = async (): Promise<PushMessage | null> =>
  launchText === null ? null : parse(launchText)

/** A notification was tapped while the app was open. */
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

/** The service worker shows messages by itself. */
export const handleBackgroundPush = (_handler: (message: PushMessage) => Promise<void>): void => {}

let outbox: EventSource | undefined

function listenToOutbox({ host, services }: LocalCloud, worker: ServiceWorkerRegistration): string {
  const token = kvStorage.getString(PUSH_TOKEN_KEY) ?? `web-${uuid()}`
  kvStorage.set(PUSH_TOKEN_KEY, token)
  outbox ??= new EventSource(`http://${host}:${services}/outbox/${token}`)
  outbox.onmessage = ({ data }) => worker.active?.postMessage(JSON.parse(data))
  return token
}

/** Registers the browser if need be, and answers with its address for messages; null without any. */
export async function getPushToken(): Promise<string | null> {
  if (!isSupported || Notification.permission !== 'granted') return null
  const serviceWorkerRegistration = await startServiceWorker()
  if (settings.localCloud) return listenToOutbox(settings.localCloud, serviceWorkerRegistration)
  const { getMessaging, getToken } = await import('firebase/messaging')
  const vapidKey = settings.keys.webPush
  return getToken(getMessaging(cloudApp), { vapidKey, serviceWorkerRegistration })
}

/**
 * Ends the browser's address for messages, for which no network is needed, and takes back those that
 * show. The next address is another.
 */
export async function dropPushToken(): Promise<void> {
  if (!isSupported) return
  kvStorage.delete(PUSH_TOKEN_KEY)
  outbox?.close()
  outbox = undefined
  const registration = await navigator.serviceWorker.getRegistration()
  for (const notification of (await registration?.getNotifications()) ?? []) notification.close()
  await (await registration?.pushManager?.getSubscription())?.unsubscribe()
}

/** A browser gets its token once the person allows messages. */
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
