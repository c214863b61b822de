import type { Locator, Page } from '@playwright/test'
import { RouteName } from '#/services/routes'
import { openDatabase } from '#cloud/local/database'
import type { Installation } from '#cloud/local/serve-app'
import { expect, type Phone, test } from './helpers'
import { button, openRoute } from './steps'

const EARLIER_DAYS = ['Mon 9', 'Tue 10', 'Wed 11']

/** Signs in on a Thursday, with a morning group, three habits and an evening group. */
async function arrive(phone: Phone, installation: Installation) {
  await phone.setClock('2026-11-12T10:00+09:00')
  const email = `${test.info().testId}@example.com`
  await phone.giveLivedInDay(email)
  const user = openDatabase(installation).doc(`users/${await phone.signIn(email)}`)
  const groups = user.collection('routine_group_owners')
  const [morning] = (await groups.get()).docs
  const evening = groups.doc('evening')
  await evening.set(morning!.data())
  for (const name of ['routine_group_owner_templates', 'private_routine_group_owner_templates']) {
    const [version] = (await morning!.ref.collection(name).get()).docs
    const settings = { ...version!.data(), routineGroupOwnerId: evening.id, title: 'Good evening' }
    await evening.collection(name).doc(version!.id).set(settings)
  }
  const [order] = (await user.collection('order_templates').get()).docs
  const entries: string[] = order!.get('orderedIds')
  const last = JSON.stringify([evening.id, ...entries.slice(-2)])
  await order!.ref.update({ orderedIds: [...entries.slice(0, -2), last] })
  return { email, user }
}

test('finishing, pausing and ungrouping on Thursday leaves Monday to Wednesday unchanged', async ({
  phone,
  newPhone,
  installation,
}) => {
  test.setTimeout(120_000)
  const { email, user } = await arrive(phone, installation)

  /** The day's light, its groups and habits, and what is done. */
  const see = async (page: Page, day: Locator) => [
    await day.getAttribute('aria-label'),
    ...(await page.locator('body').ariaSnapshot())
      .split('\n')
      .filter(line => /menu"|\[pressed\]|\d\/\d/.test(line)),
  ]
  const days = new Map<string, unknown[]>()
  const lookBack = async ({ page }: Phone) => {
    for (const name of EARLIER_DAYS) {
      const day = page.getByRole('tab', { name })
      await day.click()
      await expect(day).toHaveAttribute('aria-selected', 'true')
      if (days.has(name)) await expect.poll(() => see(page, day)).toEqual(days.get(name))
      else days.set(name, await see(page, day))
    }
    await page.getByRole('tab', { name: 'Thu 12' }).click()
  }
  const readLights = async () => {
    const lights = user.collection('traffic_lights').where('date', '<', new Date('2026-11-12'))
    return (await lights.get()).docs.map(light => light.data())
  }

  const { page } = phone
  const choose = async (row: string, entry: string) => {
    await page.getByRole('button', { name: `${row}, menu` }).click()
    const dialog = page.getByRole('dialog')
    await dialog.getByRole('button', { name: entry }).click()
    await dialog.getByRole('button', { name: entry, exact: true }).last().click()
    await expect(dialog).toBeHidden()
  }
  const expectPaused = async (...titles: string[]) => {
    await openRoute(page, RouteName.VacationRoutine)
    for (const title of titles)
      await expect(page.getByRole('button', { name: title })).toBeVisible()
    await button(page, 'Back').click()
  }

  await phone.open()
  await expect(button(page, 'Good evening, menu')).toBeVisible({ timeout: 30_000 })
  const lights = await readLights()
  await lookBack(phone)

  await choose('Good morning', 'Finish all')
  await lookBack(phone)
  await choose('🏃 Run', 'Pause')
  await choose('📚 Read', 'Copy')
  await expectPaused('🏃 Run')
  await lookBack(phone)

  const reconnect = await phone.cutOffCloud()
  await choose('Good evening', 'Ungroup')
  await lookBack(phone)
  await choose('⚖️ Weight', 'Pause')
  await choose('💊 Vitamins', 'Copy')
  await expectPaused('🏃 Run', '⚖️ Weight')
  await lookBack(phone)
  await reconnect()
  await lookBack(phone)

  const other = await newPhone()
  await other.setClock('2026-11-12T10:10+09:00')
  await other.signIn(email)
  await other.open()
  await expect(other.page.getByRole('button', { name: '💊 Vitamins ⭐️, menu' })).toBeVisible({
    timeout: 30_000,
  })
  await lookBack(other)
  expect(await readLights()).toEqual(lights)

  // A habit that is finished on Tuesday's table ends on Tuesday.
  await page.getByRole('tab', { name: 'Tue 10' }).click()
  await choose('🌙 Screens off', 'Finish')
  await expect(button(page, '🌙 Screens off, menu')).toBeHidden()
})
