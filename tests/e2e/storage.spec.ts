import type { Page } from '@playwright/test'
import { expect, type Phone, test } from './helpers'

const cellOf = (page: Page, name: string) => page.getByRole('button', { name }).last()

async function openDay(phone: Phone, email: string): Promise<Page> {
  await phone.setClock('2026-11-09T10:00+09:00')
  await phone.giveLivedInDay(email)
  await phone.signIn(email)
  await phone.open()
  await expect(cellOf(phone.page, '🏃 Run')).toBeVisible({ timeout: 20_000 })
  return phone.page
}

const fillStorage = (page: Page) =>
  page.evaluate(() => {
    let count = 0
    for (let size = 2 ** 22; size >= 1; ) {
      try {
        localStorage.setItem(`filler${count++}`, 'x'.repeat(size))
      } catch {
        size /= 2
      }
    }
  })

test('a tap left over from a closed tab does not undo later taps, and invalid data does not stop the app', async ({
  phone,
}) => {
  const page = await openDay(phone, 'two-tabs@example.com')
  const run = cellOf(page, '🏃 Run')
  const press = async (isPressed: boolean) => {
    await run.click()
    await expect(run).toHaveAttribute('aria-pressed', String(isPressed))
  }

  // A tab leaves this entry behind if it closes before the tap is confirmed.
  const [key, text] = await run.evaluate((cell: HTMLElement) => {
    cell.click()
    return Object.entries(localStorage).find(([, kept]) =>
      kept.includes('/private_routine_records/'),
    )!
  })
  await expect(run).toHaveAttribute('aria-pressed', 'true')
  await press(false)
  await page.waitForFunction(name => !localStorage.getItem(name), key)
  await page.evaluate(
    leftOver => {
      localStorage.setItem(leftOver.key, leftOver.text)
      localStorage.setItem('kept-write/0', '{broken')
      localStorage.setItem('dayvantor.timeZones', 's{}')
    },
    { key, text },
  )

  await page.reload()
  await cellOf(page, '📚 Read').click()
  await expect(cellOf(page, '📚 Read')).toHaveAttribute('aria-pressed', 'true')
  await page.evaluate(() => localStorage.removeItem('dayvantor.routineRecords'))
  await page.reload()
  await expect(cellOf(page, '📚 Read')).toHaveAttribute('aria-pressed', 'true')
  await expect(run).toHaveAttribute('aria-pressed', 'false')
})

test('if the storage is full, caches are deleted, and if that is not enough the app says so', async ({
  phone,
}) => {
  const page = await openDay(phone, 'full@example.com')
  await page.waitForFunction(() => localStorage.getItem('dayvantor.routineRecords'))
  await fillStorage(page)
  await cellOf(page, '🏃 Run').click()
  await page.waitForFunction(() => !Object.keys(localStorage).some(key => key.startsWith('kept')))
  await page.reload()
  await expect(cellOf(page, '🏃 Run')).toHaveAttribute('aria-pressed', 'true', { timeout: 20_000 })

  await page.evaluate(() => {
    for (const name of ['routineRecords', 'routineRecordTemplates', 'routines', 'todos'])
      localStorage.removeItem(`dayvantor.${name}`)
  })
  await expect(async () => {
    await fillStorage(page)
    await cellOf(page, '📚 Read').click()
    await expect(page.getByText('Storage is full')).toBeVisible({ timeout: 3_000 })
  }).toPass()
})
