/** What a browser that several people use still knows of somebody who has left it. */
import { expectNothingOf, logOut } from './account-steps'
import { expect, test } from './helpers'
import { openLivedInHome } from './steps'

test('who logs out leaves nothing behind, whatever other tabs are open', async ({ phone }) => {
  const { page } = phone
  const { email } = await openLivedInHome(phone)
  const other = await page.context().newPage()
  await other.goto(page.url())
  await expect(other.getByText('💧 Drink water')).toBeVisible({ timeout: 20_000 })
  await logOut(phone)
  await expectNothingOf(email, page)
  await expectNothingOf(email, other)
})
