/**
 * Messages that the cloud sends to this device. The local cloud keeps them in its outbox; a browser
 * tab gets one through its address (fragment.ts).
 */
import { onFragment, takeFragment } from './fragment'
import { keepOutsideCall } from './outside-services'
import type { PushMessage } from './push-types'
import { kvStorage } from './storage'
import { uuid } from './uuid'

const TOKEN_KEY = 'PUSH_TOKEN'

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

function onMessage(name: 'push' | 'received', listener: (message: PushMessage) => void) {
  return onFragment(name, text => {
    const message = parse(text)
    if (message) listener(message)
  })
}

/** A notification was tapped while the app was in the background. */
export const onPushOpened = (listener: (message: PushMessage) => void): (() => void) =>
  onMessage('push', listener)

/** Install before the app registers its root: a message can start the app without a window. */
export function handleBackgroundPush(handler: (message: PushMessage) => Promise<void>): void {
  onMessage('received', message => void handler(message))
}

/** Registers the device if need be, and answers with its address for messages. */
export async function getPushToken(): Promise<string> {
  const stored = kvStorage.getString(TOKEN_KEY)
  if (stored) return stored
  const token = `web-${uuid()}`
  kvStorage.set(TOKEN_KEY, token)
  return token
}

/** A browser keeps its first token. */
export const onPushTokenRefresh = (_listener: (token: string) => void): (() => void) => {
  return () => {}
}

export const subscribeToTopic = async (topic: string): Promise<void> =>
  keepOutsideCall('push', 'subscribe', topic)

export const unsubscribeFromTopic = async (topic: string): Promise<void> =>
  keepOutsideCall('push', 'unsubscribe', topic)
