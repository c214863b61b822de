/** The permission for notifications, and notifications that the app schedules itself. */
import type { LocalNotification, NotificationPermission } from './notifications-types'

const answers = { granted: 'granted', denied: 'blocked', default: 'denied' } as const

export async function getNotificationPermission(): Promise<NotificationPermission> {
  return typeof Notification === 'undefined' ? 'unavailable' : answers[Notification.permission]
}

const nextPress = () =>
  new Promise(resolve => {
    for (const type of ['click', 'keydown'])
      window.addEventListener(type, resolve, { capture: true, once: true })
  })

let lastAnswer: Promise<keyof typeof answers> | undefined

/** Browsers only ask in response to a press, so without a recent one, this waits for the next. */
export async function requestNotificationPermission(): Promise<NotificationPermission> {
  if (typeof Notification === 'undefined') return 'unavailable'
  while (!navigator.userActivation.isActive) {
    // In Safari, a press only counts for one question.
    if (lastAnswer) return answers[await lastAnswer]
    await nextPress()
  }
  lastAnswer = Notification.requestPermission()
  return answers[await lastAnswer]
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
    // Android's browsers grant the permission, but only let service workers use it.
  }
}

/**
 * Only shown while the app is in the background and, in a browser, while the page is open.
 * Scheduling and cancelling take effect in the order of the calls, even if they are not awaited.
 */
export async function scheduleNotification(notification: LocalNotification): Promise<void> {
  const { id, at } = notification
  stopWaiting(id)
  timers.set(
    id,
    setTimeout(() => show(notification), Math.max(0, at.getTime() - Date.now())),
  )
}

/** Cancels a notification that has not been shown yet. */
export const cancelScheduledNotification = async (id: string): Promise<void> => stopWaiting(id)

/** Cancels a notification, or removes it if it is visible. */
export const cancelNotification = async (id: string): Promise<void> => takeBack(id)

export async function cancelAllNotifications(): Promise<void> {
  for (const id of [...timers.keys(), ...shown.keys()]) takeBack(id)
}

/** Without a special permission, Android can show scheduled notifications minutes late. */
export const shouldRequestAndroidTimerAlarmPermission = async (): Promise<boolean> => false

/** Requests the permission for notifications and opens the system's settings for exact alarms. */
export async function requestTimerAlarmPermission(): Promise<void> {}
