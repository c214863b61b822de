/*
 * Builds and edits routine groups through the form and compares the result with the order of
 * Home's rows. Before each test `giveMorning` prepares the account, and only then does the test
 * open the app. One test creates a group while the cloud is cut off, the other edits the existing
 * morning group. Both open the app again afterwards, to tell what was stored from what was merely
 * on the screen.
 */
import type { Page } from '@playwright/test'
import { addDays, formatDateId } from '#/domain/dates'
import { giveMorning } from './group-steps'
import { expect, test } from './helpers'

/**
 * The locators are looked up on use, but `rows` reads the page once per call, so it has to be
 * polled.
 */
const stepsOn = (page: Page) => ({
  // Strings must equal the whole name. Regular expressions ignore `exact` and need their own
  // anchors.
  button: (name: string | RegExp) => page.getByRole('button', { name, exact: true }),
  /** Home's rows from top to bottom. */
  rows: () =>
    page
      .getByRole('button', { name: /, menu$/ })
      .evaluateAll(titles =>
        titles
          .sort((one, other) => one.getBoundingClientRect().top - other.getBoundingClientRect().top)
          .map(({ textContent }) => textContent),
      ),
})

test.beforeEach(({ phone, installation }) => giveMorning(phone, installation))

test('a first visit shows the coach marks, and the new group is saved offline', async ({
  phone,
}) => {
  const { page } = phone
  const { button, rows } = stepsOn(page)
  const sheet = page.getByRole('dialog', { name: 'Habit name' })
  await phone.open()
  await button('🏃 Run, menu').waitFor({ timeout: 30_000 })
  // Cuts the connection after Home has loaded. Everything until `reconnect` has to work from the
  // device alone.
  const reconnect = await phone.cutOffCloud()

  await button('Add habits and To-dos here :)').click()
  await page.getByRole('menuitem', { name: 'Find out' }).click()
  await button('Got it').click()
  await page.getByRole('menuitem', { name: /Add Routine/ }).click()
  await button('Next').click()
  await button('Take a look').click()
  for (const step of [1, 2, 3]) {
    await expect(page.getByText(`${step}/3 `)).toBeVisible()
    await page.mouse.click(10, 300)
  }

  await page.getByRole('textbox', { name: 'Routine name' }).fill('Evening')
  // A name alone is not enough to save; the group still has no habits.
  await expect(button('Save')).toBeDisabled()
  await button('Add habits to build a routine').click()
  await button('Add Existing Habit').click()
  await expect(page.getByRole('checkbox')).toHaveText(['📚 Read', '🏃 Run'])
  // Chosen in the reverse of the listed order. The group keeps the order of choosing, with Run
  // before Read.
  for (const name of ['🏃 Run', '📚 Read']) await page.getByRole('checkbox', { name }).click()
  await button('Add').click()

  for (const title of ['Floss', 'Second thoughts']) {
    await button('Add Habit').click()
    await button('Add New Habit').click()
    await expect(sheet.getByRole('button', { name: 'Save' })).toBeDisabled()
    // Without a name, Enter does nothing.
    await page.keyboard.press('Enter')
    // Selects whatever the name field contains, so that typing replaces it.
    await page.keyboard.press('ControlOrMeta+a')
    await page.keyboard.type(title)
    await button('Timer settings: 1m').click()
    await page.getByRole('slider', { name: 'Minutes' }).press('2')
    // Waits until the timer's label has followed the slider before the value is confirmed.
    await button('Timer settings: 2m').waitFor()
    await button('Set').click()
    await page.keyboard.press('Enter')
    await expect(button(`${title}, 2m`)).toBeVisible()
  }
  await button('Remove Second thoughts').click()
  // Removing the other new habit leaves Run, Read and Floss. One step up gives Run, Floss, Read,
  // the order expected on Home.
  await page.getByLabel('Floss, 3 of 3').press('ArrowUp')
  // The total of the group: 2 minutes for Floss and 2 for the other two habits together.
  await expect(page.getByText('4m', { exact: true })).toBeVisible()
  await button('Save').click()
  await expect(page.getByText(/Added to your|Added!|Routine added|Great daily/)).toBeVisible()

  const day = ['Good morning', '💧 Water', '🧘 Stretch', '⚖️ Weight', '🙂 Mood', '🚿 Shower']
  const expected = [...day, 'Evening', '🏃 Run', 'Floss', '📚 Read']
  await expect.poll(rows, { timeout: 3_000 }).toEqual(expected)
  // Still cut off, so the new group must come from the device's own storage.
  await phone.open()
  await expect.poll(rows).toEqual(expected)
  await reconnect()
  await phone.open()
  await button('Evening, 0/3').click()
  // Skips Run, the first member. Floss comes next with the 2 minutes set in the form.
  await button('Skip').click()
  await expect(page.getByRole('heading', { name: 'Floss' })).toBeVisible()
  await expect(page.getByText('2m', { exact: true })).toBeVisible()
})

test('an edit renames one member and removes another, and changes nothing else', async ({
  phone,
}) => {
  const { page } = phone
  const { button, rows } = stepsOn(page)
  // Runs before the page's own scripts on each load, so it has to be registered before the app
  // opens.
  await page.addInitScript(() =>
    localStorage.setItem('dayvantor.alreadyShownHabitGroupOnboardingModal', 'btrue'),
  )
  await phone.open()
  // People who used groups before there was a timer see a notice on Home and only the last mark.
  await page.getByRole('dialog').getByRole('button').click({ timeout: 30_000 })
  await page.getByText('Let the timer guide you', { exact: true }).waitFor()
  await page.keyboard.press('Escape')
  await button('Back').click()
  await button('Exit').click()

  await button('🚿 Shower, menu').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Edit' }).click()
  await page.getByRole('textbox', { name: /name/ }).fill('🚿 Long shower')
  await button('Save').click()
  // Limits the new name to one day. The last check of this test depends on it, as the old name
  // must return tomorrow.
  await button(/^Apply only to/).click()

  await button('Good morning, menu').click()
  await page.getByText('Edit', { exact: true }).click()
  await page.getByRole('switch', { name: /Timer/ }).click()
  await button('Back').click()
  // Going back with a changed switch asks first, and cancelling stays in the form. The next press
  // puts the switch back, so the timer ends up unchanged.
  await button('Cancel').click()
  await page.getByRole('switch', { name: /Timer/ }).click()
  await button('Remove 🧘 Stretch').click()
  await button('Add Habit').click()
  await button('Add Existing Habit').click()
  // The habit just removed can be chosen again at once, before the group is saved.
  await expect(page.getByRole('checkbox')).toHaveText(['🧘 Stretch', '📚 Read', '🏃 Run'])
  await page.getByRole('checkbox', { name: '🏃 Run' }).click()
  await button('Add').click()

  await button('🏃 Run, 1m').click()
  // Read before the renaming and again after saving, to show that a new name leaves the repetition
  // alone.
  await expect(button(/Repeat: 3/)).toBeVisible()
  await page.getByRole('textbox', { name: 'Habit name' }).fill('Jog')
  await page.keyboard.press('Enter')
  await expect(button('Jog, 1m')).toBeVisible()
  await expect(button(/After getting up$/)).toBeVisible()

  // Only the time changes, so tomorrow's name stays.
  await button('🚿 Long shower, 5m').click()
  await button('Timer settings: 5m').click()
  await page.getByRole('slider', { name: 'Minutes' }).press('8')
  await button('Set').click()
  await page.keyboard.press('Enter')
  await expect(button('🚿 Long shower, 8m')).toBeVisible()
  await button('Save').click()

  // Run joined the group last and appears as Jog at its end. Stretch left the group, so it now
  // follows the group's members.
  const expected = [
    'Good morning',
    '💧 Water',
    '⚖️ Weight',
    '🙂 Mood',
    '🚿 Long shower',
    'Jog',
    '🧘 Stretch',
    '📚 Read',
  ]
  await expect.poll(rows).toEqual(expected)
  // Opens the app again, so that the same order has to come from what was saved.
  await phone.open()
  await expect.poll(rows).toEqual(expected)
  await button('Good morning, menu').click()
  await page.getByText('Edit', { exact: true }).click()
  await expect(button('🚿 Long shower, 8m')).toBeVisible()
  await button('Jog, 1m').click()
  await expect(button(/Repeat: 3/)).toBeVisible()
  await expect(button(/: Morning$/)).toBeVisible()

  // Moves to the next morning. Both the name for one day and the later change of the timer must
  // have left tomorrow's name as it was.
  await phone.setClock(`${formatDateId(addDays(new Date(), 1))}T08:00+09:00`)
  await phone.open()
  await expect(button('🚿 Shower, menu')).toBeVisible()
})
