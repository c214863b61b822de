import { expect, it, vi } from 'vitest'
import { cancelNotification, scheduleNotification } from './notifications.native'

const waiting = vi.hoisted(() => new Map<string, string>())

vi.mock('react-native', () => ({}))
vi.mock('react-native-permissions', () => ({}))
vi.mock('expo-notifications', () => ({
  AndroidImportance: {},
  SchedulableTriggerInputTypes: {},
  setNotificationChannelAsync: () => new Promise(resolve => setTimeout(resolve, 5)),
  async scheduleNotificationAsync(request: { identifier: string; content: { title: string } }) {
    if (request.content.title === 'refused') throw new Error('Not allowed')
    waiting.set(request.identifier, request.content.title)
  },
  cancelScheduledNotificationAsync: async (id: string) => waiting.delete(id),
  dismissNotificationAsync: async () => {},
}))

it('simultaneous calls take effect in order, even after one has failed', async () => {
  const schedule = (id: string, title: string) =>
    scheduleNotification({ id, title, body: '', at: new Date() })
  await Promise.allSettled([
    schedule('water', 'refused'),
    schedule('water', 'cancelled'),
    cancelNotification('water'),
    cancelNotification('stretch'),
    schedule('stretch', 'kept'),
  ])
  expect([...waiting]).toEqual([['stretch', 'kept']])
})
