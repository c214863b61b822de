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

/** In a browser it appears only while the page is open. */
export async function scheduleNotification(notification: LocalNotification): Promise<void> {
  const { id, title, body, at } = notification
  await cancelNotification(id)
  const show = () => {
    timers.delete(id)
    if (Notification.permission === 'granted')
      shown.set(id, new Notification(title, { body, tag: id }))
  }
  timers.set(id, setTimeout(show, Math.max(0, at.getTime() - Date.now())))
}

/** Takes it back, whether it still waits or already shows. */
export async function cancelNotification(id: string): Promise<void> {
  clearTimeout(timers.get(id))
  timers.delete(id)
  shown.get(id)?.close()
  shown.delete(id)
}

export async function cancelAllNotifications(): Promise<void> {
  for (const id of [...timers.keys(), ...shown.keys()]) await cancelNotification(id)
}
