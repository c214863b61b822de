import { expect, test } from './helpers'

test('an app that wakes up in another time zone starts again there', async ({ phone }) => {
  const { page } = phone
  await phone.startAsNewcomer()
  const home = page.getByRole('tab', { name: 'Home' })
  await expect(home).toBeVisible()

  const restart = page.waitForEvent('load')
  await page.evaluate(() => {
    const { prototype } = Intl.DateTimeFormat
    const { resolvedOptions } = prototype
    prototype.resolvedOptions = function () {
      return { ...resolvedOptions.call(this), timeZone: 'America/New_York' }
    }
    setTimeout(() => document.dispatchEvent(new Event('visibilitychange')))
  })
  await restart
  await expect(home).toBeVisible()
})
