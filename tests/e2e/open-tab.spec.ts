/*
 * Breaks the browser storage or the document client under a running page, and checks that the page
 * reloads by itself and keeps what was entered meanwhile. The faults are put in by
 * `page.evaluate`, so they vanish with the reload and the restarted page works normally. Both
 * tests start waiting for the load event before the action that leads to it.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './helpers'
import { button, openLivedInHome } from './steps'

const record = (page: Page) => page.getByRole('button', { name: '💧 Drink water' }).last()

test('a to-do outlasts the loss of the browser storage, after which the page restarts', async ({
  phone,
}) => {
  const { page } = phone
  await openLivedInHome(phone)
  await page.getByRole('tab', { name: /^To-dos/ }).click()
  await button(page, /^Add to-?do/i).click()
  await page.getByPlaceholder('What do you need to do?').fill('Call the bank')
  // Simulates WebKit, which can end its storage process while a page is in the background.
  await page.evaluate(() => {
    IDBDatabase.prototype.transaction = () => {
      throw new DOMException('The database connection is closing.', 'InvalidStateError')
    }
    IDBFactory.prototype.open = () => {
      const error = new DOMException('Connection to Indexed Database server lost.', 'UnknownError')
      const request = Object.assign(new EventTarget(), { error }) as IDBOpenDBRequest
      const fail = new Event('error')
      // A plain `EventTarget` does not call `onerror` by itself, so a listener passes the event
      // on. The timeout gives the caller time to attach its handlers, as with a real request.
      request.addEventListener('error', () => request.onerror?.(fail))
      setTimeout(() => request.dispatchEvent(fail))
      return request
    }
  })
  await page.keyboard.press('Enter')
  await expect(page.getByRole('status').filter({ hasText: 'Added!' })).toBeAttached()
  await Promise.all([page.waitForEvent('load'), page.keyboard.press('Escape')])
  await page.getByRole('tab', { name: /^To-dos/ }).click()
  await expect(page.getByText('Call the bank')).toBeVisible()
})

test('after a crash of the document client, the page restarts, and sends what was ticked meanwhile', async ({
  phone,
  newPhone,
}) => {
  const { page } = phone
  interface Queue {
    enqueueAndForget(task: () => Promise<void>): void
  }
  await page.addInitScript(() => {
    // Catches the moment when an object first gets a `_queue`. The setter stores the value on that
    // object, so its code goes on as usual, and keeps it on `window` for the test. It has to be in
    // place before the app loads.
    Object.defineProperty(Object.prototype, '_queue', {
      set(value: Queue) {
        Object.defineProperty(this, '_queue', { value })
        Object.assign(window, { queue: value })
      },
    })
  })
  const { email } = await openLivedInHome(phone)
  await expect(record(page)).toHaveAttribute('aria-pressed', 'true')

  const restart = page.waitForEvent('load')
  // The failing task and the click share one call, so the habit is unticked before the page can
  // restart.
  await record(page).evaluate((cell: HTMLElement) => {
    const { queue } = window as unknown as { queue: Queue }
    queue.enqueueAndForget(() => Promise.reject(new Error('Any error')))
    cell.click()
  })
  await restart
  await expect(record(page)).toHaveAttribute('aria-pressed', 'false')
  const other = await newPhone()
  await other.signIn(email)
  await other.open()
  // The habit was ticked at first, so `false` on a second device shows that the change has reached
  // the cloud.
  await expect(record(other.page)).toHaveAttribute('aria-pressed', 'false', { timeout: 30_000 })
})
