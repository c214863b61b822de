/** Push messages in a browser: the local cloud plays the push service, the browser's tools the rest. */
import type { Page, Worker } from '@playwright/test'
import { RouteName } from '#/services/routes'
import { button, logOut } from './account-steps'
import { expect, test } from './helpers'
import { openLivedInHome } from './steps'

test.use({ permissions: ['notifications'] })

/**
 * Answers with the titles of what has been shown. Chromium loses a notification for which it is asked
 * while it shows it, so they are noted.
 */
async function watchShown(worker: Worker): Promise<() => Promise<string[]>> {
  await worker.evaluate(`
    const { prototype } = ServiceWorkerRegistration
    const { showNotification } = prototype
    self.shown = []
    prototype.showNotification = async function (title, options) {
      await showNotification.call(this, title, options)
      shown.push(title)
    }`)
  return () => worker.evaluate('shown')
}

/** Brings a message as the vendor's push service does for a hosted project. */
async function openPushService(page: Page) {
  const tools = await page.context().newCDPSession(page)
  const found = new Promise<{ registrationId: string; scopeURL: string }>(resolve =>
    tools.on('ServiceWorker.workerRegistrationUpdated', ({ registrations: [first] }) => {
      if (first) resolve(first)
    }),
  )
  await tools.send('ServiceWorker.enable')
  const { registrationId, scopeURL: origin } = await found
  return (title: string, navigationRoute: RouteName) => {
    const data = { extra: JSON.stringify({ navigationRoute, title }) }
    const message = JSON.stringify({ notification: { title, tag: title }, data })
    const parameters = { origin, registrationId, data: message }
    return tools.send('ServiceWorker.deliverPushMessage', parameters)
  }
}

/** Presses the notification, and answers with the address that opens when there is no page. */
const press = (worker: Worker): Promise<string | null> =>
  worker.evaluate(`new Promise(async resolve => {
    // Only a hand may open windows, or focus them.
    clients.openWindow = async address => resolve(address)
    WindowClient.prototype.focus = async () => resolve(null)
    const [notification] = await registration.getNotifications()
    dispatchEvent(new NotificationEvent('notificationclick', { notification }))
  })`)

test('a browser shows messages with the page in front, behind and closed, and a press opens their place', async ({
  phone,
}) => {
  const { page } = phone
  const inbox = (on: Page) => on.getByRole('heading', { name: 'Notifications' }).last()
  await openLivedInHome(phone)
  const worker =
    page.context().serviceWorkers()[0] ?? (await page.context().waitForEvent('serviceworker'))
  const listShown = await watchShown(worker)

  await test.step('a reminder, by the clock of the cloud', async () => {
    await phone.setClock('2030-01-07T07:30+09:00')
    await expect(async () => {
      await phone.runSchedule('sendReminders')
      expect(await listShown()).toContain('🧘 Stretch')
    }).toPass()
    expect(await press(worker)).toBeNull()
  })

  const other = await page.context().newPage()
  await other.bringToFront()
  const deliver = await openPushService(other)
  await test.step('behind', async () => {
    await deliver('Behind', RouteName.Notification)
    await expect.poll(listShown).toContain('Behind')
    expect(await press(worker)).toBeNull()
    await expect(inbox(page)).toBeVisible()
  })

  await test.step('closed', async () => {
    await page.close()
    await deliver('Closed', RouteName.Notification)
    await expect.poll(listShown).toContain('Closed')
    const address = await press(worker)
    // The browser's history keeps it.
    expect(decodeURIComponent(address!)).not.toContain('Closed')
    await other.goto(new URL(address!, worker.url()).href)
    await expect(inbox(other)).toBeVisible({ timeout: 30_000 })
    // The accounts' client greets the worker at each start.
    expect(await listShown()).not.toContain('')
  })

  await test.step('logging out takes back what shows', async () => {
    await deliver('Private', RouteName.Notification)
    await expect.poll(listShown).toContain('Private')
    const countShowing = () =>
      worker.evaluate('registration.getNotifications().then(all => all.length)')
    expect(await countShowing()).toBe(1)
    await other.goto(new URL('/', worker.url()).href)
    await logOut({ page: other })
    expect(await countShowing()).toBe(0)
  })
})

test('who logs out after hours without a network is logged out', async ({ phone }) => {
  const { page } = phone
  await openLivedInHome(phone)
  const isRegistered = () =>
    page.evaluate(() => Object.keys(localStorage).some(key => key.endsWith('pushRegistration')))
  await expect.poll(isRegistered).toBe(true)
  await page.getByRole('tab', { name: 'MY' }).click()
  const reconnect = await phone.cutOffCloud()
  // The session's token is good for one.
  await page.clock.fastForward('02:00:00')
  await Promise.all([page.waitForEvent('load'), button(phone, 'Log out').click()])
  await reconnect()
  await expect(button(phone, 'Next')).toBeVisible()
})
