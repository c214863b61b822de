import { setBadgeCountAsync } from 'expo-notifications'

/** Not for Android, where this package would remove all visible messages, even unread reminders. */
export async function setBadge(count: number): Promise<void> {
  await setBadgeCountAsync(count)
}
