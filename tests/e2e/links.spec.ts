/*
 * Brings a phone to a signed-in Home and checks which screen an address, a link or a tapped
 * message leads to. Links and messages are written into the URL fragment of the running page,
 * while addresses are opened, reloaded or walked through with the browser's history. The results
 * are read from headings, page titles and the pathname. The pathname is read once, without
 * retries, so a wait for something visible has to come before it.
 */
import type { Page } from '@playwright/test'
import { RouteName } from '#/services/routes'
import { expect, type Phone, test } from './helpers'
import { button, openLivedInHome, openRouteWith } from './steps'

/** In the browser, links and tapped messages reach the app through the fragment of its URL. */
const handOver = (page: Page, name: 'link' | 'push', value: string) =>
  page.evaluate(
    hash => {
      location.hash = hash
    },
    `${name}=${encodeURIComponent(value)}`,
  )

/** The first start also loads the app's code. */
const firstStart = { timeout: 20_000 }

async function openHome(phone: Phone, path = '/'): Promise<void> {
  // Playwright gives each test its own id, so accounts of different tests do not mix, and a second
  // call within a test would reach the same account.
  const email = `${test.info().testId}@example.com`
  await phone.giveLivedInDay(email)
  await phone.signIn(email)
  await phone.open(path)
  // The path can lead to a screen that covers Home, so the tab only has to be attached, not
  // visible.
  await expect(phone.page.getByRole('tab', { name: 'Home', includeHidden: true })).toBeAttached(
    firstStart,
  )
}

const title = (page: Page, text: string) => page.getByRole('heading', { name: text }).first()

test('a link opens its screen when it starts the app and while the app runs', async ({ phone }) => {
  const { page } = phone
  const link = 'dayvantor://navigation?route=inviteFriend'
  // Here the link is part of the first address, so it is there before the app starts. The second
  // link below arrives while the app runs.
  await openHome(phone, `/#link=${encodeURIComponent(link)}`)
  await expect(title(page, 'Invite Friends')).toBeVisible()

  await handOver(page, 'link', 'dayvantor://navigation?route=home')
  await expect(page.getByText('💧 Drink water')).toBeVisible()
  await expect(title(page, 'Invite Friends')).toBeHidden()
})

test('a tapped message opens its screen', async ({ phone }) => {
  const { page } = phone
  await openHome(phone)
  await expect(page.getByText('💧 Drink water')).toBeVisible()
  // The message holds its extra as JSON text within JSON, so it is serialized twice. Passing the
  // plain object would give the app another type in `extra`.
  const extra = JSON.stringify({ navigationRoute: '알림' })
  await handOver(page, 'push', JSON.stringify({ data: { extra } }))
  await expect(title(page, 'Notifications')).toBeVisible()
})

const pathOf = (page: Page) => new URL(page.url()).pathname

test('screens have addresses that survive a reload', async ({ phone }) => {
  const { page } = phone
  const expectHabit = async (path: string) => {
    await expect(page.getByRole('heading', { name: '⚖️ Weight' })).toBeVisible(firstStart)
    expect(pathOf(page)).toBe(path)
  }
  await openLivedInHome(phone)
  await button(page, /⚖️ Weight, menu/).click()
  await button(page, 'Monthly Stats').click()
  await expect(page).toHaveTitle('Monthly Stats · Dayvantor')
  const habit = pathOf(page)
  // The id of the habit is not known here. The pattern only demands at least one character after
  // `/habits/`, and the later checks compare with this same path.
  expect(habit).toMatch(/^\/habits\/./)
  await page.reload()
  await expectHabit(habit)
  await page.goBack()
  await expect(page).toHaveTitle('Home · Dayvantor')
  await page.goForward()
  await expectHabit(habit)

  await phone.open('/profile/theme')
  await expect(page).toHaveTitle('Theme · Dayvantor')
  await button(page, 'Back').last().click()
  await expect(page).toHaveTitle('MY · Dayvantor')
  await button(page, 'Notifications').click()
  // Two steps back from Notifications pass MY and end on Home, although the test opened Theme
  // directly and a habit was open before that.
  for (const title of ['MY', 'Home']) {
    await page.goBack()
    await expect(page).toHaveTitle(`${title} · Dayvantor`)
  }
  for (const title of ['MY', 'Notifications']) {
    await page.goForward()
    await expect(page).toHaveTitle(`${title} · Dayvantor`)
  }
  // A habit that does not exist, and an address that tries to reach another document.
  for (const path of ['/habits/none', '/users/a%2Fprivates%2Fb/routine']) {
    // `%2F` is an encoded slash. Decoded, the user id would be `a/privates/b` and add segments to
    // a path. Both addresses have to end on Home.
    await phone.open(path)
    await expect(page.getByText('💧 Drink water')).toBeVisible(firstStart)
  }
})

test('a shared link opens after the other person has signed in', async ({ phone, newPhone }) => {
  const address = `/users/${(await openLivedInHome(phone)).userUid}/routine`
  const stranger = await newPhone()
  await stranger.open(address)
  await expect(button(stranger.page, 'Next')).toBeVisible(firstStart)
  // Reopens the path that the intro still shows, not `address`, so the test fails if the intro has
  // lost the requested page.
  await openHome(stranger, pathOf(stranger.page))
  await expect(button(stranger.page, /^Follow/)).toBeVisible(firstStart)
  expect(pathOf(stranger.page)).toBe(address)
})

test('the browser asks before it leaves a half-written habit', async ({ phone }) => {
  const { page } = phone
  await openLivedInHome(phone)
  await openRouteWith(page, RouteName.RoutineForm, { routedRoutineFormMode: 'Create' })
  const name = page.getByRole('textbox', { name: 'Habit name' })
  // A real click and real keys are needed, because browsers ask before leaving only after the
  // person has interacted with the page.
  await name.click()
  await page.keyboard.type('Play the cello')
  // The wait for the dialog starts before the reload. The timeout lets `evaluate` return first, as
  // an open dialog would otherwise block its answer.
  const [question] = await Promise.all([
    page.waitForEvent('dialog'),
    page.evaluate(() => setTimeout(() => location.reload())),
  ])
  expect(question.type()).toBe('beforeunload')
  await question.dismiss()
  await expect(name).toHaveValue(/Play the cello/)
})

test('other pages cannot complete a to-do through the link of a widget', async ({ phone }) => {
  const { page } = phone
  await openHome(phone)
  await expect(page.getByText('💧 Drink water')).toBeVisible()
  const readTodo = async (): Promise<{ status: string }> => {
    // The stored text has one character in front of a JSON array, whose items are to-dos as JSON
    // text. Without a stored value the list is empty, and parsing the to-do that was not found
    // throws, so the test cannot pass by comparing nothing.
    const cache = await page.evaluate(() => localStorage.getItem('dayvantor.todos'))
    const todos: string[] = JSON.parse(cache?.slice(1) ?? '[]')
    return JSON.parse(todos.find(text => text.includes('Wrap the present'))!)
  }
  const before = await readTodo()
  // If the to-do were already done, finding it unchanged at the end would prove nothing.
  expect(before.status).not.toBe('success')
  const base64Todo = Buffer.from(JSON.stringify(before)).toString('base64url')
  await handOver(page, 'link', `dayvantor://widgetaction?variant=todo&base64Todo=${base64Todo}`)
  // On a phone, the widget takes a third of this time.
  await page.waitForTimeout(1_000)
  expect(await readTodo()).toEqual(before)
})
