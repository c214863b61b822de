import { setTimeout as wait } from 'node:timers/promises'
import { expect, test, vi } from 'vitest'
import { database, forgetDocuments, runTransaction } from './documents.native'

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
  // After a while, it starts another attempt beside the one that is still running.
  async runTransaction(_: unknown, change: () => Promise<unknown>, { maxAttempts = 5 } = {}) {
    for (let attempt = 0; attempt < maxAttempts; attempt += 1)
      await Promise.race([change(), wait(5)])
    throw new Error('deadline-exceeded')
  },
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

test('on an iPhone, a slow transaction fails before it is repeated', async () => {
  const slow = vi.fn(() => wait(20))
  await expect(runTransaction(database, slow)).rejects.toThrow('deadline-exceeded')
  expect(slow).toHaveBeenCalledOnce()
})
