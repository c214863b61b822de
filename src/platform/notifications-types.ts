/** `denied` can be requested again, `blocked` cannot. */
export type NotificationPermission = 'granted' | 'limited' | 'denied' | 'blocked' | 'unavailable'

export interface LocalNotification {
  /** Replaces a notification with the same id. */
  id: string
  title: string
  body: string
  at: Date
}
