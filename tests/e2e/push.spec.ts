/** Push messages in a browser. The local cloud and developer tools simulate the push service. */
import type { Page, Worker } from '@playwright/test'
import { RouteName } from '#/services/routes'
import { openDatabase } from '#cloud/local/database'
import { button, heldProfile, logOut } from './account-steps'
import { expect, test } from './helpers'
import { openLivedInHome } from './steps'

test.use({ permissions: ['notifications'] })

/**
 * Records the titles of shown notifications. Chromium can lose a notification if the page asks for
 * it while it is being shown.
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

/** Delivers messages like the vendor's push service. */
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

/** Clicks the notification. Returns the address that it opens, or null if it focuses a page. */
const press = (worker: Worker): Promise<string | null> =>
  worker.evaluate(`new Promise(async resolve => {
    // Only real clicks can open or focus windows.
    clients.openWindow = async address => resolve(address)
    WindowClient.prototype.focus = async () => resolve(null)
    const [notification] = await registration.getNotifications()
    dispatchEvent(new NotificationEvent('notificationclick', { notification }))
  })`)

test('a browser shows messages with the page open, in the background or closed, and a click opens their screen', async ({
  phone,
}) => {
  const { page } = phone
  const inbox = (on: Page) => on.getByRole('heading', { name: 'Notifications' }).last()
  await openLivedInHome(phone)
  const worker =
    page.context().serviceWorkers()[0] ?? (await page.context().waitForEvent('serviceworker'))
  const listShown = await watchShown(worker)

  await test.step('a reminder at its time', async () => {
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
  await test.step('with the page in the background', async () => {
    await deliver('Behind', RouteName.Notification)
    await expect.poll(listShown).toContain('Behind')
    expect(await press(worker)).toBeNull()
    await expect(inbox(page)).toBeVisible()
  })

  await test.step('with the page closed', async () => {
    await page.close()
    await deliver('Closed', RouteName.Notification)
    await expect.poll(listShown).toContain('Closed')
    const address = await press(worker)
    // The address stays in the browser's history.
    expect(decodeURIComponent(address!)).not.toContain('Closed')
    await other.goto(new URL(address!, worker.url()).href)
    await expect(inbox(other)).toBeVisible({ timeout: 30_000 })
    // The page also sends the worker other messages, which must not show.
    expect(await listShown()).not.toContain('')
  })

  await test.step('logging out removes all notifications', async () => {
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

test('reminders keep the clock at home after a visit to another time zone', async ({
  phone: home,
  newPhone,
  installation,
}) => {
  test.setTimeout(120_000)
  const { email, userUid } = await openLivedInHome(home)
  const database = openDatabase(installation)
  const devices = database.collection('push_tokens').where('userUid', '==', userUid)
  /** The app registers with the push service after more urgent tasks. */
  const waitForDevices = (count: number) =>
    expect.poll(async () => (await devices.get()).size, { timeout: 30_000 }).toBe(count)
  await waitForDevices(1)

  const abroad = await newPhone({ timezoneId: 'America/New_York' })
  await abroad.signIn(email)
  await abroad.open()
  await waitForDevices(2)
  // The other computer stays signed in, with the app in the background.
  await abroad.page.evaluate(() => {
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' })
    document.dispatchEvent(new Event('visibilitychange'))
  })

  await home.page.reload()
  const user = database.doc(`users/${userUid}`)
  const readOffset = async () => (await user.get()).get('timezoneOffset')
  await expect.poll(readOffset).toBe(-540)
  await user.update({ accRoutineSuccessCount: 40 })
  await expect.poll(async () => (await heldProfile(abroad)).accRoutineSuccessCount).toBe(40)
  await abroad.page.waitForTimeout(2_000)
  expect(await readOffset()).toBe(-540)

  const worker = home.page.context().serviceWorkers()[0]!
  const listShown = await watchShown(worker)
  await home.setClock('2030-01-07T07:30+09:00')
  await expect(async () => {
    await home.runSchedule('sendReminders')
    expect(await listShown()).toContain('🧘 Stretch')
  }).toPass({ timeout: 20_000 })
  await database.terminate()
})

test('logging out works after hours offline', async ({ phone }) => {
  const { page } = phone
  await openLivedInHome(phone)
  const isRegistered = () =>
    page.evaluate(() => Object.keys(localStorage).some(key => key.endsWith('pushRegistration')))
  await expect.poll(isRegistered).toBe(true)
  await page.getByRole('tab', { name: 'MY' }).click()
  const reconnect = await phone.cutOffCloud()
  // The session's token is valid for one hour.
  await page.clock.fastForward('02:00:00')
  await Promise.all([page.waitForEvent('load'), button(phone, 'Log out').click()])
  await reconnect()
  await expect(button(phone, 'Next')).toBeVisible()
})
