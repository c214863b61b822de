/*
 * Rearranges and finishes habits and to-dos by mouse, finger, keyboard and checkbox, and checks
 * what Home shows afterwards. While a list is being reordered, the label of a row tells its
 * position, such as `2 of 3`, and the tests wait for it before the next step. Changes take effect
 * through Save, and reloads or a second device then show whether they were kept.
 */
import type { Page } from '@playwright/test'
import { wait } from '#/domain/wait'
import { RouteName } from '#/services/routes'
import { hands } from './hand'
import { expect, test } from './helpers'
import { button, openLivedInHome, openRoute } from './steps'

const shown = (page: Page, text: string | RegExp) =>
  page.getByText(text, { exact: true }).filter({ visible: true })

/** Holds a row until it lifts, and drops it just below another one. */
async function drag(page: Page, title: string, below: string): Promise<void> {
  // The trial click presses nothing. The point lies 20 pixels into the text at half its height: a
  // text at y 300 with a height of 24 gives y 312.
  const middleOf = async (text: string) => {
    await shown(page, text).click({ trial: true, force: true })
    const { x, y, height } = (await shown(page, text).boundingBox())!
    return [x + 20, y + height / 2] as const
  }
  // A new list lifts no row until it has measured and placed its rows.
  const placedRow = page
    .locator('[style*="position: absolute"]', { has: shown(page, title) })
    .last()
  await expect(placedRow).toBeVisible()
  // Both points are measured before the drag starts, because the rows shift once one of them is
  // lifted.
  const [from, [x, y]] = [await middleOf(title), await middleOf(below)]
  const widthOfRow = async () => (await placedRow.boundingBox())!.width
  const lying = await widthOfRow()
  await page.mouse.move(...from)
  await page.mouse.down()
  // Moving before the row has lifted would not drag it. Its growing width is the sign that it has.
  await expect.poll(widthOfRow, 'a lifted row grows').toBeGreaterThan(lying + 2)
  await page.mouse.move(x, y + 10, { steps: 20 })
  // The drop has to wait until the other row has made room. If its middle was at 312, the pointer
  // goes to 322, and the row must have moved up beyond 272.
  await expect.poll(async () => (await middleOf(below))[1]).toBeLessThan(y - 40)
  await page.mouse.up()
}

async function save(page: Page): Promise<void> {
  await button(page, 'Save').click()
  // The first Save only opens a dialog, and the second one confirms.
  await page.getByRole('dialog').getByRole('button', { name: 'Save' }).click()
}

test('a dragged group and member keep their places on Home, after a restart and on a second device', async ({
  phone,
  newPhone,
}) => {
  const { page } = phone
  const { email } = await openLivedInHome(phone)
  await button(page, 'Reorder').click()
  await expect(page.getByLabel(/^Good morning, 1 of/)).toBeVisible()
  await drag(page, 'Good morning', '⚖️ Weight')
  await expect(page.getByLabel(/^Good morning, 2 of/)).toBeVisible()
  await button(page, 'Good morning').click()
  await expect(page.getByLabel('💧 Drink water, 1 of 3')).toBeVisible()
  await drag(page, '💧 Drink water', '🧘 Stretch')
  await expect(page.getByLabel('💧 Drink water, 2 of 3')).toBeVisible()
  await save(page)

  const order = ['⚖️ Weight', 'Good morning', '🧘 Stretch', '💧 Drink water', '⏰ Up early']
  // The pattern picks just these five titles from the page, and the array then checks their order.
  // The long timeout leaves room for the second device to receive the data.
  const expectOrder = (on: Page) =>
    expect(shown(on, new RegExp(`^(${order.join('|')})$`))).toHaveText(order, { timeout: 30_000 })
  // Reloading before this message could interrupt the saving.
  await expect(page.getByText('Saved✅')).toBeVisible()
  await expectOrder(page)
  await page.reload()
  await expectOrder(page)
  const second = await newPhone()
  await second.signIn(email)
  await second.open()
  await expectOrder(second.page)
})

test('a finger only lifts a row if it holds still, or by the handle', async ({ phone }) => {
  const { page } = phone
  await openLivedInHome(phone)
  await button(page, 'Reorder').click()
  const weight = page.getByLabel(/^⚖️ Weight, \d/)
  const browser = await page.context().newCDPSession(page)
  // Touches the row, shifts the finger by `drift`, holds it for 400 ms and then pulls down to 100
  // pixels. `besideHandle` is the distance to the left of the handle's middle, so 0 touches the
  // handle itself. Returns the label, which tells the new position.
  async function pull(drift: number, besideHandle = 100) {
    await weight.click({ trial: true })
    const handle = (await weight.boundingBox())!
    const x = handle.x + handle.width / 2 - besideHandle
    const move = (type: 'down' | 'move' | 'up', moved: number) =>
      hands.finger(browser, type, { x, y: handle.y + 20 + moved }, Date.now() / 1_000)
    await move('down', 0)
    await move('move', drift)
    await wait(400)
    for (let moved = 20; moved <= 100; moved += 5) await move('move', moved)
    await move('up', 100)
    return weight.getAttribute('aria-label')
  }
  // A new list lifts no row until it has placed its rows.
  await expect.poll(() => pull(0)).toContain('4 of 6')
  // A shift of 10 pixels before the hold keeps the row at 4. The same movement on the handle takes
  // it two places down, from 4 to 6.
  expect(await pull(10)).toContain('4 of 6')
  expect(await pull(10, 0)).toContain('6 of 6')
})

test.describe('in America', () => {
  test.use({ timezoneId: 'America/Los_Angeles' })

  test('to-dos can be reordered by keyboard, and changes are not discarded without asking', async ({
    phone,
  }) => {
    const { page } = phone
    // The cloud is in Seoul, where it is the same day at this time.
    await phone.setClock('2026-11-12T10:00Z')
    // 10:00 UTC is 2:00 in Los Angeles and 19:00 in Seoul.
    await openLivedInHome(phone)
    await button(page, 'Reorder').click()
    await page.getByRole('tab', { name: 'To-dos', exact: true }).click()
    // The second press addresses the row by its new position, so it waits until the first one has
    // taken effect. Together they move the row from 1 to 3.
    await page.getByLabel('Buy oat milk, 1 of 3').press('ArrowDown')
    await page.getByLabel('Buy oat milk, 2 of 3').press('ArrowDown')
    await page.getByRole('tab', { name: 'Routines' }).last().click()
    // Cancel has to keep the changed order, which is saved next and checked on Home.
    await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click()
    await save(page)

    await page.getByRole('tab', { name: /^To-dos \(/ }).click()
    await expect(shown(page, /oat milk$|parcel$/)).toHaveText([/parcel/, /oat milk/])
  })
})

test('routines are finished in bulk, and past days keep their results', async ({ phone }) => {
  const { page } = phone
  // The fixed clock makes `Mon 9` a day three days in the past.
  await phone.setClock('2026-11-12T10:00+09:00')
  await openLivedInHome(phone)
  await openRoute(page, RouteName.RoutineReorganization)
  for (const name of ['⚖️ Weight', '🌙 Screens off'])
    await page.getByRole('checkbox', { name }).click()
  await button(page, 'Save').click()

  for (const isRestarted of [false, true]) {
    if (isRestarted) await page.reload()
    // The habit that stays is awaited first, because the checks for hidden ones would also pass on
    // a page that is still empty.
    await expect(button(page, '🏃 Run, menu')).toBeVisible()
    await expect(shown(page, '🌙 Screens off')).toBeHidden()
    await expect(shown(page, '⚖️ Weight')).toBeHidden()
  }
  await page.getByRole('tab', { name: 'Mon 9' }).click()
  await expect(page.getByRole('button', { name: '🌙 Screens off' }).last()).toHaveAttribute(
    'aria-pressed',
    'true',
  )
})
