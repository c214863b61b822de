export interface PushMessage {
  data?: Record<string, string>
  notification?: { title?: string; body?: string }
}
