import { expect, test } from './helpers'

test('a tap right before the tab closes is there the next time, on every phone', async ({
  phone,
  newPhone,
}) => {
  await phone.setClock('2026-11-09T10:00+09:00')
  await phone.giveLivedInDay('hasty@example.com')
  await phone.signIn('hasty@example.com')
  await phone.open()
  const { page } = phone
  await expect(page.getByRole('button', { name: 'Run' }).last()).toBeVisible({ timeout: 20_000 })

  // In the same turn, so that the cloud's client has no moment to store anything.
  await page.evaluate(() => {
    for (const label of ['Run', 'Read', 'Up early'])
      [...document.querySelectorAll<HTMLElement>('[role="button"]')]
        .findLast(button => button.getAttribute('aria-label')?.startsWith(label))
        ?.click()
    location.replace('about:blank')
  })

  await page.waitForURL('about:blank')

  const other = await newPhone()
  await other.setClock('2026-11-09T10:05+09:00')
  await other.signIn('hasty@example.com')
  for (const someone of [phone, other]) {
    await someone.open()
    for (const name of ['Run', 'Read', 'Up early']) {
      const record = someone.page.getByRole('button', { name }).last()
      await expect(record).toHaveAttribute('aria-pressed', 'true')
    }
  }
})
