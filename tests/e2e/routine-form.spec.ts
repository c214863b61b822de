import type { Page } from '@playwright/test'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { RoutineFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { press } from './hand'
import { expect, type Phone, test } from './helpers'
import { openLivedInHome, openRoute, openRouteWith } from './steps'

const weekdays = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat']

/** Days are counted from the Monday on which the tests begin. */
const dayAfter = (count: number): Date => new Date(Date.UTC(2026, 10, 9 + count))

/** In the order in which they are created below. */
const made = [
  'Water',
  'Piano',
  'Run',
  'Plants',
  'Rent',
  '🔥 Push-ups',
  '💛 Weight Tracker',
  '🐾 Step Tracker',
  '✅ Mood Tracker',
  '📚 Reading Tracker',
  'Up',
]

class Habits {
  readonly page: Page

  constructor(readonly phone: Phone) {
    this.page = phone.page
  }

  button = (name: string | RegExp) => this.page.getByRole('button', { name, exact: true })
  tab = (name: string) => this.page.getByRole('tab', { name, exact: true })

  async startAsNewcomer(): Promise<void> {
    await this.phone.setClock('2026-11-09T10:00+09:00')
    await this.phone.startAsNewcomer()
    await expect(this.tab('Home')).toBeVisible()
  }

  day(count: number) {
    const date = dayAfter(count)
    return this.page.getByRole('tab', {
      name: new RegExp(`^${weekdays[date.getUTCDay()]} ${date.getUTCDate()}( |$)`),
    })
  }

  async showNextWeek(): Promise<void> {
    const box = (await this.page.getByRole('tablist').first().boundingBox())!
    const y = box.y + box.height / 2
    await this.page.mouse.move(300, y)
    await this.page.mouse.down()
    await this.page.mouse.move(100, y, { steps: 5 })
    await this.page.mouse.up()
  }

  /** The rows from top to bottom, with a tick after completed ones. To-dos are off screen. */
  rows = (): Promise<string[]> =>
    this.page.locator('[aria-pressed]').evaluateAll(cells =>
      cells
        .filter(cell => !cell.closest('[aria-hidden="true"]'))
        .map(cell => ({ cell, place: cell.getBoundingClientRect() }))
        .filter(({ place }) => place.left < innerWidth)
        .sort((one, other) => one.place.top - other.place.top)
        .map(({ cell }) => `${cell.ariaLabel}${cell.ariaPressed === 'true' ? ' ✓' : ''}`),
    )

  async expectRows(count: number, rows: string[], read = this.rows): Promise<void> {
    await this.day(count).click()
    await expect.poll(read, { message: dayAfter(count).toDateString() }).toEqual(rows)
  }

  async openForm(): Promise<void> {
    await this.button('Add habits and To-dos here :)').click()
    await press(this.page.getByRole('menuitem', { name: /^Add Habit/ }), 'mouse')
  }

  /** No screen leads to this form yet, so the app's navigator opens it. */
  async openChallengeForm(): Promise<void> {
    await openRouteWith(this.page, RouteName.RoutineForm, {
      routedRoutineFormMode: RoutineFormMode.CreateChallenge,
      routedRoutineVariant: RoutineVariant.CountChallenge,
    })
  }

  /** Names the habit, sets its days and checks how the form describes them. */
  async fillIn(title: string, says: string, setDays?: () => Promise<void>): Promise<void> {
    await this.page.getByRole('textbox', { name: /name/ }).fill(title)
    if (setDays) {
      await this.button(/Repeat/).click()
      await setDays()
      await this.button('Back').click()
    }
    await expect(this.button(/Repeat/)).toContainText(says)
  }

  async turnWheelTo(text: string): Promise<void> {
    await this.page.getByRole('slider').focus()
    await this.page.keyboard.type(text)
  }

  async rename(title: string, newTitle: string): Promise<void> {
    await this.page.getByText(title, { exact: true }).click()
    await this.page.getByRole('dialog').getByRole('button', { name: 'Edit' }).click()
    await this.page.getByRole('textbox', { name: /name/ }).fill(newTitle)
  }

  async save(range: string): Promise<void> {
    await this.button('Save').click()
    await this.button(range).click()
  }
}

test('each kind of habit shows on exactly its days', async ({ phone }) => {
  test.setTimeout(120_000)
  const habits = new Habits(phone)
  const { page, button, tab } = habits
  await habits.startAsNewcomer()

  await test.step('habits with different days', async () => {
    await habits.openForm()
    // A hint about the emoji covers the first form.
    await page.getByRole('dialog').press('Escape')
    await habits.fillIn('Water', 'Every day')
    await button('Save').click()

    await habits.openForm()
    await habits.fillIn('Piano', 'Tue, Thu', async () => {
      for (const day of ['Sunday', 'Monday', 'Wednesday', 'Friday', 'Saturday'])
        await press(page.getByRole('checkbox', { name: day }), 'mouse')
    })
    await button('Save').click()

    await habits.openForm()
    await habits.fillIn('Run', '3× a week', async () => {
      await press(page.getByRole('radio', { name: 'N-times-a-week' }), 'mouse')
      await habits.turnWheelTo('3')
    })
    await button('Save').click()
    await button('Got it').click()

    await habits.openForm()
    await habits.fillIn('Plants', 'Every 3 days', async () => {
      await tab('Daily').click()
      await habits.turnWheelTo('3')
    })
    await button('Save').click()

    await habits.openForm()
    await habits.fillIn('Rent', 'Day 9, 31 of every month', async () => {
      await press(tab('Monthly'), 'mouse')
      await page.getByRole('checkbox', { name: '31' }).click()
    })
    await button('Save').click()
  })

  await test.step('a challenge', async () => {
    await habits.openChallengeForm()
    await habits.fillIn('Push-ups', 'Every day')
    await button('Save').click()
    await expect(page.getByRole('status')).toContainText('count')
    await button(/Challenge count/).click()
    await page.getByRole('textbox').fill('３０')
    await expect(page.getByRole('textbox')).toHaveValue('30')
    await button('Back').click()
    await button('Save').click()
  })

  await test.step('trackers', async () => {
    for (const { name, isExplained = false, title } of [
      { name: '💛 Weight Tracker' },
      { name: '🐾 Step Tracker' },
      { name: '✅ Mood Tracker', isExplained: true },
      { name: '📚 Reading Tracker', isExplained: true },
      { name: '⏰ Time Stamp', isExplained: true, title: 'Up' },
    ]) {
      await tab('Discover').click()
      await tab('Tracker').click()
      await button(name).click()
      if (isExplained) await button('Add Habit').click()
      if (title) await page.getByRole('textbox', { name: /name/ }).fill(title)
      await button('Save').click()
    }
  })

  await test.step('the next nine weeks', async () => {
    await tab('Home').click()
    for (let count = 0; count < 63; count++) {
      const date = dayAfter(count)
      if (date.getUTCDay() === 0) await habits.showNextWeek()
      const isOn = {
        Piano: [2, 4].includes(date.getUTCDay()),
        Plants: count % 3 === 0,
        Rent: [9, 31].includes(date.getUTCDate()),
      }
      const expected = made.filter(title => isOn[title as keyof typeof isOn] ?? true)
      await habits.expectRows(count, expected)
    }
  })
})

test('an edit applies to one day or from a day on, and results stay', async ({ phone }) => {
  const email = `${test.info().testId}@example.com`
  await phone.setClock('2026-11-11T10:00+09:00')
  await phone.page.context().grantPermissions(['notifications'])
  await phone.giveLivedInDay(email)
  await phone.signIn(email)
  const habits = new Habits(phone)
  await phone.open()

  const read = async () => (await habits.rows()).slice(0, 3)
  const expectWeek = async () => {
    await habits.expectRows(0, ['💧 Drink water ✓', '🧘 Stretch ✓', '⏰ Up early, 06:55 ✓'], read)
    await habits.expectRows(1, ['💧 Drink water ✓', '🧘 Stretch', '⏰ Up early, 07:05 ✓'], read)
    await habits.expectRows(2, ['Drink tea ✓', 'Do yoga ✓', '⏰ Up early'], read)
    await habits.expectRows(3, ['💧 Drink water', 'Do yoga', '⏰ Up early'], read)
  }

  await habits.rename('💧 Drink water', 'Drink tea')
  await test.step('a reminder for one day must be in the future', async () => {
    const reminder = phone.page.getByRole('switch', { name: 'Reminder' })
    await reminder.click()
    await expect(reminder).toBeChecked()
    await habits.save('Apply only to November 11')
    await expect(phone.page.getByText('time has already passed').first()).toBeVisible()
    await reminder.click()
  })
  await habits.save('Apply only to November 11')
  await habits.rename('🧘 Stretch', 'Do yoga')
  await habits.save('Edit all from November 11')
  await expectWeek()
  await phone.open()
  await expectWeek()
  await habits.showNextWeek()
  await habits.expectRows(9, ['💧 Drink water', 'Do yoga', '⏰ Up early'], read)
})

test('a reminder takes the time under "When" when it is switched on, and the app says if it is muted', async ({
  phone,
}) => {
  const { page } = phone
  const { button } = new Habits(phone)
  await page.context().grantPermissions(['notifications'])
  await openLivedInHome(phone)
  await openRoute(page, RouteName.Alarm)
  const allowed = page.getByRole('switch', { name: /Routine reminders/ })
  await allowed.click()
  await expect(allowed).not.toBeChecked()

  await openRouteWith(page, RouteName.RoutineForm, {
    routedRoutineFormMode: RoutineFormMode.Create,
    routedRoutineVariant: RoutineVariant.Basic,
  })
  await page.getByRole('dialog').press('Escape')
  const reminder = page.getByRole('switch', { name: 'Reminder' })
  const time = page.locator('input[type="time"]')
  await reminder.click()
  await expect(time).toHaveValue('09:00')
  await time.fill('07:00')
  await reminder.click()
  await button(/When/).click()
  await button('10:00 PM').click()
  await button('Back').click()
  await reminder.click()
  await expect(time).toHaveValue('22:00')

  await page.getByRole('textbox', { name: /name/ }).fill('Read')
  await button('Save').click()
  await expect(page.getByText('muted in your settings').first()).toBeVisible()
  await page.getByRole('link', { name: 'Notifications' }).click()
  await expect(allowed).not.toBeChecked()
})
