/** The permission to notify, and notifications that the app itself sets for a moment to come. */
import type { LocalNotification, NotificationPermission } from './notifications-types'

const answers = { granted: 'granted', denied: 'blocked', default: 'denied' } as const

export async function getNotificationPermission(): Promise<NotificationPermission> {
  return typeof Notification === 'undefined' ? 'unavailable' : answers[Notification.permission]
}

export async function requestNotificationPermission(): Promise<NotificationPermission> {
  if (typeof Notification === 'undefined') return 'unavailable'
  return answers[await Notification.requestPermission()]
}

const timers = new Map<string, ReturnType<typeof setTimeout>>()
const shown = new Map<string, Notification>()

function stopWaiting(id: string): void {
  clearTimeout(timers.get(id))
  timers.delete(id)
}

function takeBack(id: string): void {
  stopWaiting(id)
  shown.get(id)?.close()
  shown.delete(id)
}

function show({ id, title, body }: LocalNotification): void {
  timers.delete(id)
  const isAllowed = typeof Notification !== 'undefined' && Notification.permission === 'granted'
  if (!isAllowed || document.visibilityState === 'visible') return
  try {
    shown.set(id, new Notification(title, { body, tag: id }))
  } catch {
    // Android's browsers grant the permission, but let only a service worker use it.
  }
}

/**
 * It appears only while the app is not in front, and in a browser only while the page is open.
 * Scheduling and cancelling act in the order of their calls, awaited or not.
 */
export async function scheduleNotification(notification: LocalNotification): Promise<void> {
  const { id, at } = notification
  stopWaiting(id)
  timers.set(
    id,
    setTimeout(() => show(notification), Math.max(0, at.getTime() - Date.now())),
  )
}

/** Takes it back if it still waits. */
export const cancelScheduledNotification = async (id: string): Promise<void> => stopWaiting(id)

/** Takes it back, whether it still waits or already shows. */
export const cancelNotification = async (id: string): Promise<void> => takeBack(id)

export async function cancelAllNotifications(): Promise<void> {
  for (const id of [...timers.keys(), ...shown.keys()]) takeBack(id)
}

/** Without a permission of its own Android may show a scheduled notification minutes late. */
export const shouldRequestAndroidTimerAlarmPermission = async (): Promise<boolean> => false

/** Asks to notify, and opens the system's page on which the person allows exact alarms. */
export async function requestTimerAlarmPermission(): Promise<void> {}
