import { openDatabase } from '#cloud/local/database'
import { expect, test } from './helpers'
import { openLivedInHome } from './steps'

test('the app restarts when it wakes up in another time zone, but not while somebody is typing', async ({
  phone,
}) => {
  const { page } = phone
  await phone.startAsNewcomer()
  const home = page.getByRole('tab', { name: 'Home' })
  await expect(home).toBeVisible()

  await page.evaluate(() => {
    const { prototype } = Intl.DateTimeFormat
    const { resolvedOptions } = prototype
    prototype.resolvedOptions = function () {
      return { ...resolvedOptions.call(this), timeZone: 'America/New_York' }
    }
    document.body.append(document.createElement('input'))
  })
  const wakeUp = () =>
    page.evaluate(
      () => void setTimeout(() => document.dispatchEvent(new Event('visibilitychange'))),
    )
  const input = page.locator('body > input')
  await input.focus()
  await wakeUp()
  await page.waitForTimeout(1_000)
  await expect(input).toBeFocused()

  await input.blur()
  await Promise.all([page.waitForEvent('load'), wakeUp()])
  await expect(home).toBeVisible()
})

test('a browser in another time zone does not change the days of somebody with a phone', async ({
  phone: browser,
  installation,
}) => {
  const { page } = browser
  const { userUid } = await openLivedInHome(browser)
  const database = openDatabase(installation)
  const user = database.doc(`users/${userUid}`)
  const readOffset = async () => (await user.get()).get('timezoneOffset')
  const phone = database.doc(`push_tokens/${userUid}-phone`)
  const now = new Date()
  const times = { createdAt: now, updatedAt: now }
  await phone.set({
    userUid,
    isActive: true,
    isPhone: true,
    timeZone: 'America/New_York',
    ...times,
  })
  await user.update({ timezoneOffset: 300 })
  const reopen = async () => {
    await page.reload()
    await expect(page.getByText('💧 Drink water')).toBeVisible({ timeout: 30_000 })
    await page.waitForTimeout(2_000)
  }
  await reopen()
  expect(await readOffset()).toBe(300)

  await phone.update({ isActive: false })
  await reopen()
  await expect.poll(readOffset).toBe(-540)
  await database.terminate()
})
