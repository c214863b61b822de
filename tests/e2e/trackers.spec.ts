import { expect, test } from './helpers'

test('a mood tracker can be added from Discover, and keeps its record after a restart', async ({
  phone,
}) => {
  const { page } = phone
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  const record = () => page.getByRole('button', { name: 'Mood Tracker' }).last()

  await phone.startAsNewcomer()
  await page.getByRole('tab', { name: 'Discover' }).click()
  await page.getByRole('tab', { name: 'Tracker' }).click()
  await button('✅ Mood Tracker').click()
  await button('Add Habit').click()
  await button('Save').click()
  await expect(page.getByRole('heading', { name: 'Home' })).toBeFocused()

  await record().click()
  await expect(button('Check how you feel today')).toBeDisabled()
  await page.getByRole('radio', { name: '5' }).click()
  await page.getByRole('checkbox', { name: 'Proud' }).click()
  await button('Back').click()
  await button('Back to save').click()
  await button('Save').click()
  await expect(page.getByRole('dialog')).toBeHidden()

  await expect(record()).toContainText('5')
  await phone.open()
  await expect(record()).toContainText('5')
})
