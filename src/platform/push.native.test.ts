import { afterEach, beforeEach, expect, test, vi } from 'vitest'

/** What the phone's system and the native message client remember about opened messages. */
const phone = vi.hoisted(() => ({
  OS: 'ios',
  launchedBy: null as object | null,
  tell: (_message: object) => {},
  storage: new Map<string, boolean>(),
  permission: 'granted',
  shown: ['💊 Pills'],
  comeBack: (_inFront: boolean) => {},
}))

vi.mock('react-native', () => ({
  Platform: phone,
  Linking: { getInitialURL: async () => 'dayvantor://navigation?route=inviteFriend' },
}))
vi.mock('./cloud-app.native', () => ({ cloudApp: {} }))
vi.mock('./storage', () => ({
  kvStorage: {
    getBoolean: (key: string) => phone.storage.get(key),
    set: (key: string, value: boolean) => phone.storage.set(key, value),
    delete: (key: string) => phone.storage.delete(key),
  },
}))
vi.mock('./notifications', () => ({ getNotificationPermission: async () => phone.permission }))
vi.mock('./app-state', () => ({
  onAppForeground(listener: typeof phone.comeBack) {
    phone.comeBack = listener
  },
}))
vi.mock('expo', () => ({ reloadAppAsync: async () => vi.resetModules() }))
vi.mock('expo-updates', () => ({ isEnabled: false }))
vi.mock('expo-notifications', () => ({
  setNotificationHandler() {},
  async dismissAllNotificationsAsync() {
    phone.shown = []
  },
}))
vi.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  deleteToken: () => Promise.reject(new Error('offline')),
  getToken: async () => 'address',
  isDeviceRegisteredForRemoteMessages: () => true,
  onMessage() {},
  onTokenRefresh() {},
  async getInitialNotification() {
    const message = phone.launchedBy
    if (phone.OS === 'ios') phone.launchedBy = null
    return message
  },
  onNotificationOpenedApp(_: object, listener: typeof phone.tell) {
    phone.tell = listener
    return () => {}
  },
}))

const restart = async () => (await import('./updates.native')).restartApp()
const initialPush = async () => (await import('./push.native')).getInitialPush()
const initialUrl = async () => (await import('./links.native')).getInitialUrl()

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test.each(['ios', 'android'])('%s: a launch link or message opens only once', async system => {
  phone.OS = system
  phone.launchedBy = { data: { extra: '{}' } }
  expect(await initialPush()).toMatchObject({ data: { extra: '{}' } })
  expect(await initialUrl()).toContain('inviteFriend')
  await restart()
  expect(await initialPush()).toBeNull()
  expect(await initialUrl()).toBeNull()

  // The next real launch.
  vi.resetModules()
  expect(await initialUrl()).toContain('inviteFriend')
})

test('an iPhone opens a message again only after an immediate restart', async () => {
  phone.OS = 'ios'
  const opened = vi.fn()
  const openMessage = async () => {
    ;(await import('./push.native')).onPushOpened(opened)
    phone.launchedBy = { data: {} }
    phone.tell(phone.launchedBy)
  }
  await openMessage()
  await restart()
  expect(await initialPush()).not.toBeNull()

  await openMessage()
  await vi.advanceTimersByTimeAsync(60_000)
  await restart()
  expect(await initialPush()).toBeNull()
  expect(opened).toHaveBeenCalledTimes(2)
})

test('allowing notifications later, even in the settings, yields a push token', async () => {
  phone.OS = 'ios'
  phone.permission = 'blocked'
  const listener = vi.fn()
  ;(await import('./push.native')).onPushTokenRefresh(listener)
  const visitSettings = async (permission: string) => {
    phone.comeBack(false)
    phone.permission = permission
    phone.comeBack(true)
    await vi.advanceTimersByTimeAsync(0)
    return listener.mock.calls
  }
  expect(await visitSettings('blocked')).toEqual([])
  expect(await visitSettings('granted')).toEqual([['address']])
  expect(await visitSettings('granted')).toHaveLength(1)
})

test('logging out without a network still removes all messages from the phone', async () => {
  await expect((await import('./push.native')).dropPushToken()).rejects.toThrow('offline')
  expect(phone.shown).toEqual([])
})
