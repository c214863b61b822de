import { expect, type Phone, test } from './helpers'

const stories = {
  en: {
    locale: 'en-US',
    todos: 'To-dos',
    home: 'Home',
    rest: 'Rest',
    skip: 'Skip',
    memo: 'Memo',
    putOff: 'Put off',
    light: { red: 'Red light', yellow: 'Yellow light', green: 'Green light' },
    days: { monday: 'Mon 9', tuesday: 'Tue 10', wednesday: 'Wed 11', lastSunday: 'Sun 8' },
  },
  ko: {
    locale: 'ko-KR',
    todos: '투두',
    home: '홈',
    rest: '쉼',
    skip: '건너뛰기',
    memo: '짧은메모',
    putOff: '미루기',
    light: { red: '빨간불', yellow: '노란불', green: '초록불' },
    days: { monday: '월 9', tuesday: '화 10', wednesday: '수 11', lastSunday: '일 8' },
  },
}

class Home {
  constructor(private phone: Phone) {}

  get page() {
    return this.phone.page
  }

  record = (title: string) => this.page.getByRole('button', { name: title }).last()
  row = (title: string) => this.page.getByText(title, { exact: true })
  day = (name: string) => this.page.getByRole('tab', { name })
  tab = (name: string) => this.page.getByRole('tab', { name: new RegExp(`^${name}`) })

  async open(): Promise<void> {
    await this.phone.open()
    await expect(this.row('💧 Drink water')).toBeVisible({ timeout: 20_000 })
  }

  async hold(title: string, option: string): Promise<void> {
    await this.record(title).click({ delay: 400 })
    await this.page.getByRole('toolbar').getByText(option, { exact: true }).click()
  }

  async swipeWeek(day: string, distance: number): Promise<void> {
    const box = (await this.day(day).boundingBox())!
    const [x, y] = [box.x + box.width / 2, box.y + box.height / 2]
    await this.page.mouse.move(x, y)
    await this.page.mouse.down()
    await this.page.mouse.move(x + distance, y, { steps: 8 })
    await this.page.mouse.up()
  }
}

for (const [language, words] of Object.entries(stories)) {
  const { days, light } = words

  test.describe(language, () => {
    test.use({ locale: words.locale })

    test('nothing is lost over three days, one of them offline', async ({ phone, newPhone }) => {
      test.setTimeout(120_000)
      const email = `home-${language}@example.com`
      await phone.setClock('2026-11-09T10:00+09:00')
      await phone.giveLivedInDay(email)
      await phone.signIn(email)
      const home = new Home(phone)

      await test.step('Monday: every kind of result, and a few changes of mind', async () => {
        await home.open()
        await expect(home.day(days.monday)).toHaveAccessibleName(new RegExp(light.yellow))

        await home.record('⏰ Up early').click()
        await expect(home.record('Good morning')).toContainText('3/3')
        await home.record('🧘 Stretch').click()
        await expect(home.record('🧘 Stretch')).toHaveAttribute('aria-pressed', 'false')
        await expect(home.record('Good morning')).toContainText('2/3')

        await home.hold('🏃 Run', words.skip)
        await expect(home.record('🏃 Run')).toHaveAccessibleName(`🏃 Run, ${words.skip}`)
        await home.hold('🌙 Screens off', words.rest)
        await expect(home.record('🌙 Screens off')).toHaveAccessibleName(
          `🌙 Screens off, ${words.rest}`,
        )
        await home.hold('📚 Read', words.memo)
        await home.page.keyboard.type('ch. 3')
        await home.page.keyboard.press('Enter')
        await expect(home.record('📚 Read')).toContainText('ch. 3')

        await home.page.getByRole('button', { name: 'Good morning', expanded: true }).click()
        await expect(home.row('💧 Drink water')).toBeHidden()

        await home.tab(words.todos).click()
        await home.record('Buy oat milk').click()
        await expect(home.record('Buy oat milk')).toHaveAttribute('aria-pressed', 'true')
        await home.hold('Wrap the present', words.putOff)
        await expect(home.record('Wrap the present')).toBeHidden()
      })

      const reconnect = await phone.cutOffCloud()
      await test.step('Tuesday: offline, until the light is green', async () => {
        await phone.setClock('2026-11-10T07:30+09:00')
        await home.open()
        await expect(home.day(days.tuesday)).toHaveAttribute('aria-selected', 'true')
        await expect(home.day(days.tuesday)).toHaveAccessibleName(new RegExp(light.red))

        await home.record('💧 Drink water').click()
        await home.record('🧘 Stretch').click()
        await expect(home.day(days.tuesday)).toHaveAccessibleName(new RegExp(light.yellow))
        for (const title of ['⏰ Up early', '📚 Read', '🏃 Run', '💊 Vitamins'])
          await home.record(title).click()
        await test.step('the streak is celebrated', async () => {
          await expect(home.page.getByRole('heading', { name: /27/ })).toBeVisible()
          await home.page.getByRole('button').last().click()
        })
        await expect(home.day(days.tuesday)).toHaveAccessibleName(new RegExp(light.green))

        await home.open()
        await expect(home.record('💊 Vitamins')).toHaveAttribute('aria-pressed', 'true')
        await expect(home.day(days.tuesday)).toHaveAccessibleName(new RegExp(light.green))
        await home.tab(words.todos).click()
        await expect(home.record('Wrap the present')).toBeVisible()
      })
      await reconnect()

      await test.step('Wednesday: back online, with a look at last week', async () => {
        await phone.setClock('2026-11-11T21:00+09:00')
        await home.open()
        await expect(home.day(days.wednesday)).toHaveAttribute('aria-selected', 'true')
        await home.swipeWeek(days.wednesday, 200)
        await expect(home.day(days.lastSunday)).toHaveAttribute('aria-selected', 'true')
        await expect(home.row('💧 Drink water')).toBeVisible()
        await home.swipeWeek(days.lastSunday, -200)
        await expect(home.day(days.monday)).toHaveAttribute('aria-selected', 'true')
        await home.day(days.tuesday).click()
        await expect(home.day(days.tuesday)).toHaveAttribute('aria-selected', 'true')
        await expect(home.record('💊 Vitamins')).toHaveAttribute('aria-pressed', 'true')
        await home.tab(words.home).click()
        await expect(home.day(days.wednesday)).toHaveAttribute('aria-selected', 'true')
        await expect(home.record('💊 Vitamins')).toHaveAttribute('aria-pressed', 'false')
      })

      await test.step('a new device loads everything from the cloud', async () => {
        const other = await newPhone()
        await other.setClock('2026-11-11T21:05+09:00')
        await other.signIn(email)
        const there = new Home(other)
        // The first device is only just back online and may still be sending.
        await expect(async () => {
          await there.open()
          await there.day(days.monday).click()
          await expect(there.record('📚 Read')).toContainText('ch. 3', { timeout: 3_000 })
          await expect(there.day(days.tuesday)).toHaveAccessibleName(new RegExp(light.green), {
            timeout: 3_000,
          })
        }).toPass()
        await there.day(days.tuesday).click()
        for (const title of [
          '💧 Drink water',
          '🧘 Stretch',
          '⏰ Up early',
          '📚 Read',
          '🏃 Run',
          '💊 Vitamins',
        ])
          await expect(there.record(title)).toHaveAttribute('aria-pressed', 'true')

        await there.day(days.monday).click()
        await expect(there.record('🏃 Run')).toHaveAccessibleName(`🏃 Run, ${words.skip}`)
        await expect(there.record('🌙 Screens off')).toHaveAccessibleName(
          `🌙 Screens off, ${words.rest}`,
        )
        await expect(there.record('🧘 Stretch')).toHaveAttribute('aria-pressed', 'false')
        await there.tab(words.todos).click()
        await expect(there.record('Buy oat milk')).toHaveAttribute('aria-pressed', 'true')
        await expect(there.record('Wrap the present')).toBeHidden()
      })
    })
  })
}
