import { setTimeout as wait } from 'node:timers/promises'
import { expect, test, vi } from 'vitest'
import { forgetDocuments } from './documents.native'

const phone = vi.hoisted(() => ({
  leave: () => {},
  isShuttingDown: false,
  isOnline: true,
}))

vi.mock('react-native', () => ({ Platform: { OS: 'ios' } }))
vi.mock('./cloud-app.native', () => ({ cloudApp: {} }))
vi.mock('./app-state', () => ({
  onAppForeground(listener: (inFront: boolean) => void) {
    phone.leave = () => listener(false)
  },
}))
vi.mock('@react-native-firebase/firestore', () => ({
  initializeFirestore: () => ({}),
  connectFirestoreEmulator() {},
  async terminate() {
    phone.isShuttingDown = true
    await wait(5)
    phone.isShuttingDown = false
  },
  // Only works before the new client is used.
  clearIndexedDbPersistence: () => wait(5).then(() => expect(phone.isOnline).toBe(true)),
  async disableNetwork() {
    expect(phone.isShuttingDown).toBe(false)
    phone.isOnline = false
  },
}))

test('on an iPhone, leaving the app during a sign-out only switches off the new client', async () => {
  const forgetting = forgetDocuments(true)
  phone.leave()
  await forgetting
  await vi.waitFor(() => expect(phone.isOnline).toBe(false))
})
