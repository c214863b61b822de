/** `denied` may still be asked for, `blocked` may not. */
export type NotificationPermission = 'granted' | 'limited' | 'denied' | 'blocked' | 'unavailable'

export interface LocalNotification {
  /** A notification with the same id is replaced. */
  id: string
  title: string
  body: string
  at: Date
}
