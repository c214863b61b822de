/*
 * Checks the Discover screen as a newcomer meets it: adding routines from sets and themes,
 * reloading pictures and following links to its tabs. Tests begin with `openDiscover`, which
 * starts a new person and opens the tab, except the picture test, which must block the pictures
 * before Discover opens. Locators look elements up at each use, so the returned ones stay valid
 * after the app is reopened.
 */
import { expect, type Phone, test } from './helpers'

async function openDiscover(phone: Phone) {
  const { page } = phone
  const button = (name: string | RegExp) => page.getByRole('button', { name })
  const tab = (name: string) => page.getByRole('tab', { name })
  await phone.startAsNewcomer()
  await tab('Discover').click()
  return { page, button, tab }
}

test('part of a routine set can be added offline and appears on Home in order', async ({
  phone,
}) => {
  const { page, button, tab } = await openDiscover(phone)
  const choice = (name: string) => page.getByRole('checkbox', { name })
  // Names all six habits of the set, so that a habit added by mistake would appear among the rows
  // and break the comparison.
  const titles =
    /Go for a walk|healthy meal|Clean their space|Play together|they're doing|Rest together/
  const rows = page.getByText(titles).filter({ visible: true })
  const added = [/Go for a walk/, /Clean their space/, /they're doing/, /Rest together/]

  await expect(button('Marit Olsande')).toBeVisible()
  await button(/^Life$/).click()
  await expect(button('Marit Olsande')).toBeHidden()
  await button('A routine with my pet').click()
  await button('Add this routine').click()
  const reconnect = await phone.cutOffCloud()

  // All habits are selected at first, so this press clears the selection and the button to add
  // must be disabled.
  await choice('Select all').click()
  await expect(button('Add selected habits')).toBeDisabled()
  await choice('Select all').click()
  await choice('Serve a healthy meal').click()
  await choice('Play together').click()
  await expect(choice('Select all')).not.toBeChecked()
  // The second click must not add the habits twice. `toHaveText` with an array demands exactly
  // these four rows in this order.
  await button('Add selected habits').dblclick()
  await page.getByRole('link', { name: 'My routines' }).click()

  await expect(tab('Home')).toHaveAttribute('aria-selected', 'true')
  await expect(rows).toHaveText(added)
  await reconnect()
  // Opens the app again once the cloud is back, to show that syncing neither loses nor repeats a
  // row.
  await phone.open()
  await expect(rows).toHaveText(added)
})

test('a suggestion from a theme opens in the form, and the tabs keep their state', async ({
  phone,
}) => {
  const { page, button, tab } = await openDiscover(phone)
  const dot = page.getByTestId('sets-dot')

  await expect(dot).toBeVisible()
  await tab('Themes').click()
  await expect(dot).toBeHidden()
  await button('Finance').click()
  await button('List what I bought today').click()
  await expect(page.getByRole('textbox', { name: /name/ })).toHaveValue(
    '🧾 List what I bought today',
  )
  await button(/^Save$/).click()

  await tab('Home').click()
  await tab('Discover').click()
  // Finance is still pressed after the visit to Home, so both the inner tab and the chosen theme
  // were kept.
  await expect(button('Finance')).toHaveAttribute('aria-pressed', 'true')

  await phone.open()
  await expect(page.getByText('List what I bought today')).toBeVisible()
  await tab('Discover').click()
  // After a reload Discover starts with the sets again, but the dot stays away because the sets
  // were already seen.
  await expect(button('Marit Olsande')).toBeVisible()
  await expect(dot).toBeHidden()
})

test('pictures that failed to load are loaded again', async ({ phone }) => {
  const { page } = phone
  await phone.startAsNewcomer()
  await page.route(/\.png/, route => route.abort())
  await page.getByRole('tab', { name: 'Discover' }).click()
  const card = page.getByRole('button', { name: 'Marit Olsande' })
  const picture = card.locator('img')
  await expect(card).toBeVisible()
  // A picture that fails is taken out of its card, so the count is zero rather than one broken
  // image.
  await expect(picture).toHaveCount(0)
  await page.unroute(/\.png/)
  // The width is 0 until an image has loaded. Nothing is pressed in between, so the app has to try
  // again by itself.
  await expect(picture).not.toHaveJSProperty('naturalWidth', 0)
})

test('a link switches the tab of the open screen, even repeatedly', async ({ phone }) => {
  const { page, tab } = await openDiscover(phone)
  // Encoded, because the link has its own `?` and `=` and must stay a single value within the
  // fragment.
  const link = encodeURIComponent('dayvantor://navigation?route=recommendRoutineTheme')
  for (const before of ['Tracker', 'Routine sets']) {
    await tab(before).click()
    // Makes sure that another tab is selected, or the check after the link could pass without the
    // link doing anything.
    await expect(tab(before)).toHaveAttribute('aria-selected', 'true')
    // Both rounds assign the same fragment. Browsers report no hash change when the address stays
    // equal, so the second round fails if the app reacts to the first link only.
    await page.evaluate(fragment => location.assign(fragment), `#link=${link}`)
    await expect(tab('Themes')).toHaveAttribute('aria-selected', 'true')
  }
})
