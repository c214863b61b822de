import { expect, it, vi } from 'vitest'
import { requestNotificationPermission } from './notifications'

it('the browser is asked at the next press, once for everyone who wants to know', async () => {
  const page = new EventTarget()
  const userActivation = { isActive: false }
  vi.stubGlobal('window', page)
  vi.stubGlobal('navigator', { userActivation })
  // Like Safari.
  const requestPermission = async () => {
    const { isActive } = userActivation
    userActivation.isActive = false
    return isActive ? 'granted' : 'denied'
  }
  vi.stubGlobal('Notification', { requestPermission })
  const press = async (type: string, isActive: boolean) => {
    userActivation.isActive = isActive
    page.dispatchEvent(new Event(type))
    await new Promise(resolve => setTimeout(resolve))
  }

  const atStart = requestNotificationPermission()
  // Browsers do not count Escape.
  await press('keydown', false)
  await press('click', true)
  const bySwitch = requestNotificationPermission()
  expect(await Promise.all([atStart, bySwitch])).toEqual(['granted', 'granted'])
})
