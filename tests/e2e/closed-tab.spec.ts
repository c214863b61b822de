import type { Page } from '@playwright/test'
import { expect, test } from './helpers'
import { openLivedInHome, pressAndClose } from './steps'

test('a tap right before the tab closes is saved on every device', async ({ phone, newPhone }) => {
  await phone.setClock('2026-11-09T10:00+09:00')
  await phone.giveLivedInDay('hasty@example.com')
  await phone.signIn('hasty@example.com')
  await phone.open()
  const { page } = phone
  await expect(page.getByRole('button', { name: '🏃 Run' }).last()).toBeVisible({ timeout: 20_000 })

  await pressAndClose(page, ['🏃 Run', '📚 Read', '⏰ Up early'])

  const other = await newPhone()
  await other.setClock('2026-11-09T10:05+09:00')
  await other.signIn('hasty@example.com')
  for (const someone of [phone, other]) {
    await someone.open()
    for (const name of ['🏃 Run', '📚 Read', '⏰ Up early']) {
      const record = someone.page.getByRole('button', { name }).last()
      await expect(record).toHaveAttribute('aria-pressed', 'true')
    }
  }
})

test('a page in the back/forward cache does not lock the storage or lose a tap', async ({
  phone,
  newPhone,
}) => {
  const { email } = await openLivedInHome(phone)
  const { page } = phone
  const record = (of: Page) => of.getByRole('button', { name: '💧 Drink water' }).last()
  await expect(record(page)).toHaveAttribute('aria-pressed', 'true')
  // Simulates WebKit, which can freeze a page in the middle of a transaction and resume it later.
  await record(page).evaluate(async (cell: HTMLElement) => {
    const tell = (type: string) => dispatchEvent(new PageTransitionEvent(type, { persisted: true }))
    const opened = indexedDB.open('endless')
    opened.onupgradeneeded = () => opened.result.createObjectStore('store')
    await new Promise(resolve => {
      opened.onsuccess = resolve
    })
    const transaction = opened.result.transaction('store', 'readwrite')
    const goOn = () => {
      transaction.objectStore('store').count().onsuccess = goOn
    }
    goOn()
    const ended = new Promise(resolve => {
      transaction.onabort = resolve
    })
    cell.click()
    tell('pagehide')
    await ended
    setTimeout(tell, 500, 'pageshow')
  })
  await page.waitForEvent('load')
  await expect(record(page)).toHaveAttribute('aria-pressed', 'false')

  const other = await newPhone()
  await other.signIn(email)
  await other.open()
  await expect(record(other.page)).toHaveAttribute('aria-pressed', 'false', { timeout: 30_000 })
})

/** The tab's stored data stays, but the tab gets no event before it ends. */
async function crash(page: Page): Promise<void> {
  await page.goto('chrome://crash').catch(() => {})
  await page.close()
}

test('after a crash the app shows data from the cloud, not the stale cache of the lost tab', async ({
  phone,
  newPhone,
}) => {
  // The client takes some seconds to notice that a tab is gone.
  test.slow()
  const other = await newPhone()
  await phone.giveLivedInDay('crashed@example.com')
  for (const someone of [phone, other]) await someone.signIn('crashed@example.com')
  const record = (page: Page) => page.getByRole('button', { name: '💧 Drink water' }).last()
  const isDone = (page: Page, done: boolean) =>
    expect(record(page)).toHaveAttribute('aria-pressed', String(done), { timeout: 30_000 })

  for (const someone of [phone, other]) {
    await someone.open()
    await isDone(someone.page, true)
  }
  const address = phone.page.url()
  const { page } = phone
  const context = page.context()

  // One tab crashes while it loads the week, and the next one after it has loaded it.
  const restore = await phone.cutOffCloud()
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await page.waitForTimeout(1_000)
  await crash(page)
  await restore()
  const second = await context.newPage()
  await second.goto(address)
  await isDone(second, true)
  await second.waitForTimeout(10_000)

  // The next tab starts before the client notices the crash.
  await context.clock.setFixedTime(new Date())
  await second.waitForTimeout(5_000)
  await crash(second)
  await record(other.page).click()
  await isDone(other.page, false)
  const third = await context.newPage()
  await third.goto(address)
  await isDone(third, true)
  await third.waitForTimeout(3_000)
  await context.clock.setSystemTime(new Date())
  await isDone(third, false)
})
