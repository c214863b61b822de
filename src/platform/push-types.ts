/** Storage key of a browser's push token. */
export const PUSH_TOKEN_KEY = 'PUSH_TOKEN'

export interface PushMessage {
  data?: Record<string, string>
  notification?: { title?: string; body?: string }
}
