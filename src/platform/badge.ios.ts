import { setBadgeCountAsync } from 'expo-notifications'

export async function setBadge(count: number): Promise<void> {
  await setBadgeCountAsync(count)
}
