import { openDatabase } from '#cloud/local/database'
import type { Installation } from '#cloud/local/serve-app'
import { expect, type Phone } from './helpers'

export async function openHome(phone: Phone, page = phone.page) {
  const button = (name: string | RegExp) => page.getByRole('button', { name }).last()
  // These can appear at any time and are not tested here.
  for (const text of ['Leave a review', 'Welcome back']) {
    const aside = page.getByRole('dialog').filter({ hasText: text })
    await page.addLocatorHandler(aside, () => aside.getByLabel('Close').click())
  }
  if (page === phone.page) await phone.open()
  await expect(button('💧 Drink water')).toBeVisible({ timeout: 20_000 })
  return { page, button, tab: (name: string) => page.getByRole('tab', { name, exact: true }) }
}

/** Signs in on Wednesday the 18th, with weeks of history and diaries of the 13th, 15th and 17th. */
export async function arrive(
  phone: Phone,
  installation: Installation,
  email: string,
  time = '2026-11-18T10:00+09:00',
) {
  await phone.setClock(time)
  await phone.giveLivedInDay(email)
  const userUid = await phone.signIn(email)
  return { userUid, user: openDatabase(installation).doc(`users/${userUid}`) }
}
