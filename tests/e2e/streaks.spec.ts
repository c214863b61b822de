/** What green days and diaries earn, and what missed days cost. */
import { openDatabase } from '#cloud/local/database'
import type { Installation } from '#cloud/local/serve-app'
import { expect, type Phone, test } from './helpers'

const SYNC = { timeout: 40_000 }

/** Signs in on a Monday: 3 green days in a row, 6 towards the badge, 7 in total, no shield. */
async function arrive(phone: Phone, installation: Installation, email: string) {
  await phone.setClock('2026-11-09T10:00+09:00')
  await phone.giveLivedInDay(email)
  const userUid = await phone.signIn(email)
  const database = openDatabase(installation)
  const user = database.doc(`users/${userUid}`)
  for (const name of ['used_streak_shield_info', 'achievements'])
    await database.recursiveDelete(user.collection(name))
  const sunday = { userUid, date: new Date('2026-11-08'), streak: 3 }
  await user.collection('green_days').doc('2026-11-08').set(sunday)
  await user.collection('statistics').doc('trafficLightGreenCount').update({ value: 7 })
  await user.update({
    timezoneOffset: -540,
    greenLightStreakCount: 3,
    lastCountedGreenDay: '2026-11-08',
    shieldGreenLightStreakCount: 0,
    accRoutineSuccessCount: 6,
    accRoutineSuccessMaxCount: 6,
    accRetrospectSuccessCount: 1,
  })
  return { user, read: async (field: string) => (await user.get()).get(field) }
}

async function use(phone: Phone) {
  const { page } = phone
  const button = (name: string) => page.getByRole('button', { name }).last()
  const heading = (name: string) => page.getByRole('heading', { name, exact: true })
  const dialog = (text: string) => page.getByRole('dialog').filter({ hasText: text })
  // These can appear at any time and are not tested here.
  for (const aside of [dialog('Leave a review'), dialog('Welcome back')])
    await page.addLocatorHandler(aside, () => aside.getByLabel('Close').click())

  return {
    page,
    button,
    heading,
    dialog,
    async openAt(time?: string) {
      await page.goto('about:blank')
      if (time) await phone.setClock(`2026-11-${time}+09:00`)
      await phone.open()
      await expect(button('💧 Drink water')).toBeVisible({ timeout: 20_000 })
    },
    /** `titles` must be just enough for a green day. The celebration follows the last tick. */
    async turnGreen(titles: string[], streak: number) {
      for (const title of titles) await button(title).click()
      await expect(heading(`${streak}-day green light streak!`)).toBeVisible()
    },
    openPanel: async () => {
      await page.getByRole('tab').last().click()
      await page.getByRole('tab', { name: 'Collectibles' }).click()
    },
  }
}

const morning = ['💧 Drink water', '🧘 Stretch', '⏰ Up early']

test('a week of streaks, shields, badges and stamps', async ({ phone, newPhone, installation }) => {
  test.setTimeout(180_000)
  const email = 'streaks@example.com'
  const { read } = await arrive(phone, installation, email)
  const { page, button, heading, dialog, openAt, turnGreen, openPanel } = await use(phone)
  const afterNoon = async (day: number) => {
    await phone.setClock(`2026-11-${day}T13:00+09:00`)
    await phone.runSchedule('closeAllDays')
    await openAt()
  }

  await test.step('Monday, offline: the right streak and a new badge, each shown once', async () => {
    await openAt()
    await expect(button('3-day green light streak')).toBeVisible()
    await expect(page.getByRole('tab', { name: 'Mon 9' })).toHaveAccessibleName(/Yellow/)
    const reconnect = await phone.cutOffCloud()
    await openAt()
    await turnGreen(['⏰ Up early', '📚 Read', '💊 Vitamins', '🌙 Screens off'], 4)
    await button('OK').click()
    await expect(dialog('Routine Lv.4')).toContainText('7 green lights in total')
    await button('Keep it up!').click()
    await openPanel()
    await button('See all badges').click()
    await expect(button('Routine Badge Lv.4')).toHaveAttribute('aria-pressed', 'true')
    await expect(page.getByText(/60%\sgoal: red\s0\W+19%, yellow\s20\W+59%/)).toBeVisible()

    await openAt()
    await expect(button('4-day green light streak')).toBeVisible()
    await reconnect()
    await openAt()
    await expect.poll(() => read('greenLightStreakCount'), { timeout: 30_000 }).toBe(4)
    await button('4-day green light streak').click()
    await expect(page.getByText('by noon')).toBeVisible()
    await expect(button('OK')).toBeHidden()
  })

  await test.step('Tuesday: the fifth day earns a shield', async () => {
    await openAt('10T10:00')
    await turnGreen([...morning, '📚 Read', '💊 Vitamins'], 5)
    await expect(page.getByRole('img', { name: 'Green light' })).toHaveCount(2)
    await expect(page.getByRole('img', { name: 'Tue, Green light' })).toBeVisible()
    await button('OK').click()
    await expect(heading('Shield earned')).toBeVisible()
    await button('My shields: 1').click()
    await dialog('up to 2 shields').getByLabel('Close').click()
    await button('OK').click()
    await expect.poll(() => read('shieldGreenLightStreakCount')).toBe(1)
  })

  await test.step('Wednesday is missed, and the shield saves it', async () => {
    await afterNoon(12)
    await button('5-day green light streak').click()
    await expect(page.getByRole('img', { name: 'Wed, Streak shield' })).toBeVisible()
    await expect(button('My shields: 0')).toBeVisible()
  })

  await test.step('Thursday and Friday are missed too, and streak and badge are lost', async () => {
    await afterNoon(14)
    await button('0-day green light streak').click()
    await expect(page.getByText('Complete 60% or more')).toBeVisible()
    await button('Back').click()
    await openPanel()
    await expect(page.getByText('how to regain your Badge')).toBeVisible()
    await expect(page.getByText('5/7')).toBeVisible()
    await button('See all badges').click()
    await expect(button('Routine Badge Lv.3')).toHaveAttribute('aria-pressed', 'true')
    await button('Routine Badge Lv.4').click()
    await expect(dialog('REGAIN')).toContainText('2-day green light streak')
  })

  await test.step('Saturday: a new streak, and the tenth green day', async () => {
    await openAt()
    await turnGreen([...morning, '💊 Vitamins', '🌙 Screens off'], 1)
    await button('OK').click()
    await dialog('10 green lights 🎉').getByRole('button').click()
    await openPanel()
    await expect(button('Collect: 10 green lights')).toBeVisible()
    await expect(page.getByText('how to regain your Badge')).toBeHidden()
  })

  await test.step('Sunday: the badge is regained', async () => {
    await openAt('15T10:00')
    await turnGreen([...morning, '💊 Vitamins', '🌙 Screens off'], 2)
    await button('OK').click()
    await dialog('Routine Lv.4').getByRole('button').click()
  })

  await test.step('a stamp is collected once for all devices', async () => {
    const other = await newPhone()
    await other.setClock('2026-11-15T10:10+09:00')
    await other.signIn(email)
    const there = await use(other)
    await there.openAt()
    await there.openPanel()
    await expect(there.button('Collect: 10 green lights')).toBeVisible()

    await openPanel()
    await button('Collect: 10 green lights').click()
    await dialog('10 green lights!').getByRole('button', { name: 'Already collected' }).click()
    await expect(there.button('10 green lights, Already collected')).toBeVisible()
    await there.button('50 green lights').click()
    await expect(there.button('Green light count (11/50)')).toBeDisabled()
  })
})

test('a shield that was spent on an offline green day comes back silently', async ({
  phone,
  newPhone,
  installation,
}) => {
  test.setTimeout(120_000)
  const email = 'comes-back@example.com'
  const { user, read } = await arrive(phone, installation, email)
  await user.collection('green_days').doc('2026-11-08').update({ streak: 1 })
  await user.update({
    greenLightStreakCount: 1,
    shieldGreenLightStreakCount: 1,
    accRoutineSuccessCount: 5,
  })
  const { page, button, heading, dialog, openAt, turnGreen } = await use(phone)
  await openAt()
  await expect(page.getByRole('tab', { name: 'Mon 9' })).toHaveAccessibleName(/Yellow/)
  const reconnect = await phone.cutOffCloud()
  await turnGreen(['⏰ Up early', '📚 Read', '💊 Vitamins', '🌙 Screens off'], 2)
  await button('OK').click()
  await page.goto('about:blank')
  await phone.setClock('2026-11-10T13:00+09:00')
  await phone.runSchedule('closeAllDays')
  expect(await read('shieldGreenLightStreakCount')).toBe(0)

  // The device learns of the spent shield before the cloud receives Monday.
  await page.route(/Write\/channel/, route => route.abort())
  await reconnect()
  await openAt()
  const shields = async () => (await phone.heldProfile()).shieldGreenLightStreakCount
  // This can last for less than a second.
  await expect.poll(shields, { ...SYNC, intervals: [100] }).toBe(0)
  await page.unroute(/Write\/channel/)
  await expect.poll(shields, SYNC).toBe(1)
  await turnGreen([...morning, '📚 Read', '💊 Vitamins'], 3)
  await button('OK').click()
  await expect(dialog('Routine Lv.4')).toBeVisible()
  await expect(heading('Shield earned')).toBeHidden()

  // Another device does not celebrate a green day that its first tap undoes.
  const other = await newPhone()
  await other.setClock('2026-11-10T13:10+09:00')
  await other.signIn(email)
  const there = await use(other)
  await there.openAt()
  const today = there.page.getByRole('tab', { name: 'Tue 10' })
  await expect(today).toHaveAccessibleName(/Green/)
  for (const title of ['💊 Vitamins', '📚 Read', '⏰ Up early']) await there.button(title).click()
  await expect(today).toHaveAccessibleName(/Yellow/)
  await expect(there.heading('3-day green light streak!')).toBeHidden()
  // The day also leaves the streak and the badge count.
  await expect(there.button('2-day green light streak')).toBeVisible()
  await expect.poll(() => read('accRoutineSuccessCount'), SYNC).toBe(6)
})

test('a second device does not undo green days', async ({ phone, newPhone, installation }) => {
  test.setTimeout(240_000)
  const email = 'two-green-devices@example.com'
  const { user, read } = await arrive(phone, installation, email)
  await user.collection('green_days').doc('2026-11-08').update({ streak: 5 })
  await user.update({ greenLightStreakCount: 5, accRoutineSuccessCount: 8 })
  await user.collection('statistics').doc('trafficLightGreenCount').update({ value: 20 })
  const { button, openAt, turnGreen } = await use(phone)
  const computer = await newPhone()
  await computer.setClock('2026-11-09T10:05+09:00')
  await computer.signIn(email)
  const there = await use(computer)
  const wakeAt = async (time: string) => {
    await computer.setClock(`2026-11-${time}+09:00`)
    await there.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  }
  const turnGreenAt = async (time: string, titles: string[], streak: number) => {
    await openAt(time)
    await turnGreen(titles, streak)
    await button('OK').click()
    await expect.poll(() => read('greenLightStreakCount'), SYNC).toBe(streak)
  }
  /** Waits long enough for everything that a device does automatically. */
  const expectToStay = async (days: string[], streak: number) => {
    await there.page.waitForTimeout(12_000)
    for (const day of days) {
      const light = await user.collection('traffic_lights').doc(`2026-11-${day}`).get()
      expect(light.data()).toMatchObject({ light: 'green', isGreenLightStreakApplied: true })
    }
    expect(await read('greenLightStreakCount')).toBe(streak)
  }
  const five = [...morning, '📚 Read', '💊 Vitamins']

  await test.step('a device that sleeps with Home open, and wakes', async () => {
    await there.openAt()
    await expect(there.page.getByRole('tab', { name: 'Mon 9' })).toHaveAccessibleName(/Yellow/)
    const reconnect = await computer.cutOffCloud()
    await turnGreenAt('09T20:00', ['⏰ Up early', '📚 Read', '💊 Vitamins', '🌙 Screens off'], 6)
    await turnGreenAt('10T20:00', five, 7)
    await reconnect()
    await wakeAt('11T09:00')
    await expectToStay(['09', '10'], 7)
  })

  await test.step('a device with today open since the morning, which adds a tick', async () => {
    await expect(there.page.getByRole('tab', { name: 'Wed 11' })).toHaveAccessibleName(/Red/)
    await turnGreenAt('11T20:00', [...five, '🏃 Run'], 8)
    await there.button('🌙 Screens off').click()
    await expectToStay(['09', '10', '11'], 8)
    await expect(there.heading('8-day green light streak!')).toBeVisible()
    await there.button('OK').click()
  })

  await test.step('a device that was offline with a tick for two days', async () => {
    await wakeAt('12T09:00')
    await expect(there.page.getByRole('tab', { name: 'Thu 12' })).toHaveAccessibleName(/Red/)
    await expect(there.button('🌙 Screens off')).toHaveAttribute('aria-pressed', 'false')
    const reconnect = await computer.cutOffCloud()
    await there.button('🌙 Screens off').click()
    await turnGreenAt('12T20:00', five, 9)
    await phone.setClock('2026-11-14T09:00+09:00')
    await reconnect()
    await wakeAt('14T09:00')
    await expectToStay(['09', '10', '11', '12'], 9)
    const thursday = await user.collection('traffic_lights').doc('2026-11-12').get()
    expect(thursday.get('successRecordCount')).toBe(6)
  })
})

test('a diary that is counted offline stays counted', async ({ phone, installation }) => {
  const { user, read } = await arrive(phone, installation, 'diary-count@example.com')
  const { page, button, dialog, openAt } = await use(phone)
  const diaries = user.collection('daily_retrospects')
  // The app was closed right after Sunday's diary was written, and a new week begins on Monday.
  const sunday = diaries.doc('2026-11-08')
  const written = (await sunday.get()).data()
  await sunday.update({ isAppliedInRetrospectCount: false })
  await user.update({ accRetrospectSuccessCount: 0 })
  // Tomorrow's diary does not count yet, but is cached when that day comes.
  const tuesday = diaries.doc('2026-11-10')
  await tuesday.set({ ...written, date: new Date('2026-11-10'), isAppliedInRetrospectCount: false })
  await openAt()
  await expect(page.getByRole('tab', { name: 'Mon 9' })).toHaveAccessibleName(/Yellow/)
  // On Tuesday, it would be too late to count Sunday's diary.
  await expect.poll(() => phone.heldProfile()).toHaveProperty('accRetrospectSuccessCount', 1)

  const reconnect = await phone.cutOffCloud()
  await openAt('10T21:00')
  await expect(dialog('Journal Lv.2')).toContainText('2 journal entries in total')
  await button('Keep it up!').click()
  await page.goto('about:blank')
  await tuesday.update({ icon: '🥳' })
  await reconnect()

  await openAt()
  await expect.poll(() => read('accRetrospectSuccessCount'), { timeout: 30_000 }).toBe(2)
  expect((await tuesday.get()).data()).toMatchObject({
    isAppliedInRetrospectCount: true,
    icon: '🥳',
  })
  await expect(page.getByRole('dialog')).toBeHidden()
})
