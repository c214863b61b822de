/** Running a group with its timer, in the foreground and in the background. */
import { giveMorning, listenToSignals, setInFront } from './group-steps'
import { pressTwice } from './hand'
import { test as base, expect, type Phone } from './helpers'

async function startRun(phone: Phone) {
  const { page } = phone
  const readSignals = await listenToSignals(page)
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  await phone.open()
  await page.getByRole('button', { name: /^Good morning, \d/ }).click({ timeout: 30_000 })
  const clock = page.getByRole('timer')
  await expect(clock).toBeVisible()
  return {
    page,
    button,
    clock,
    spoken: async () => (await readSignals()).spoken,
    shown: async () => (await readSignals()).shown,
    expectMember: (name: string) => expect(page.getByRole('heading', { name })).toBeVisible(),
    async switchVoiceOn() {
      await button('Voice guide').click()
      await page.getByRole('switch', { name: 'Voice guide' }).click()
      await page.keyboard.press('Escape')
    },
    /** Skips time until the clock shows this many seconds. */
    async sleepUntil(left: number) {
      const [, sign, minutes, seconds] = (await clock.innerText()).match(/(\+?)(\d+):(\d+)/)!
      const shown = (sign ? -1 : 1) * (Number(minutes) * 60 + Number(seconds))
      await page.clock.fastForward((shown - left) * 1_000)
    },
  }
}

const test = base.extend<{ run: Awaited<ReturnType<typeof startRun>> }>({
  run: async ({ phone, installation }, use) => {
    await giveMorning(phone, installation)
    await use(await startRun(phone))
  },
})

test('a run with a pause, overtime, a skip, a number and a mood ends with the right summary', async ({
  phone,
  run: { page, button, clock, spoken, expectMember, sleepUntil },
}) => {
  await phone.cutOffCloud()
  await expectMember('💧 Water')
  await expect(page.getByText('Next: 🧘 Stretch')).toBeVisible()
  await button('Pause').click()
  const paused = await clock.innerText()
  const end = page.getByText(/^Ends at/)
  const endBefore = await end.innerText()
  await page.clock.fastForward('10:00')
  await expect(clock).toHaveText(paused)
  await expect(end).not.toHaveText(endBefore)
  await button('Resume').click()
  await expect(clock).not.toHaveText(paused)
  await expect(clock).toHaveText(/^04:/)
  await sleepUntil(-65)
  await expect(clock).toHaveText(/^\+01:/)
  await pressTwice(button('Done'), 'finger')

  await expectMember('🧘 Stretch')
  await button('Skip').click()

  await expectMember('⚖️ Weight')
  await button('Done').click()
  await page.getByRole('textbox').fill('64.2')
  await button('Save').click()

  await expectMember('🙂 Mood')
  await button('Done').click()
  await page.getByRole('radio', { name: '5' }).click()
  await button('Save').click()

  await expectMember('🚿 Shower')
  await button('Done').click()

  await expect(page.getByText(/^Total time 6m/)).toBeVisible()
  await expect(page.getByRole('listitem')).toHaveText([
    /^💧 Water6m \d+s\(\+1m \d+s\)$/,
    /^🧘 Stretch-\(-[45]m/,
    /^⚖️ Weight\d+s/,
    /^🙂 Mood\d+s/,
    /^🚿 Shower\d+s/,
  ])
  expect(await spoken(), 'the voice is off until it is switched on').toEqual([])

  await button('Back to Home').click()
  for (const name of ['💧 Water', '⚖️ Weight, 64.2', '🙂 Mood, 5', '🚿 Shower'])
    await expect(button(name)).toHaveAttribute('aria-pressed', 'true')
  await expect(button('🧘 Stretch')).toHaveAttribute('aria-pressed', 'false')
})

test('a timer that ends in the background notifies, and later shows the right time and no stale cue', async ({
  run: { page, button, clock, spoken, shown, switchVoiceOn, sleepUntil },
}) => {
  await button('Pause').click()
  await page.clock.fastForward('10:00')
  await button('Resume').click()
  await sleepUntil(200)
  await switchVoiceOn()

  await setInFront(page, false)
  expect(await shown(), 'the pause has cancelled the first two').toEqual([])
  await sleepUntil(15)
  await expect(clock).toHaveText(/^00:[01]/)
  await sleepUntil(-120)
  // A new system theme restarts the app, but not during a run.
  await page.emulateMedia({ colorScheme: 'dark' })
  await setInFront(page, true)
  await expect(clock).toHaveText(/^\+0(1:59|2:0)/)
  expect(await shown()).toEqual([
    '⏰ 30 seconds left! 💧 Water: 30 seconds left.',
    "⏰ Habit done 💧 Water is done. Now let's start 🧘 Stretch!",
  ])
  await expect.poll(spoken).toEqual(["Water is done. Now let's start Stretch!"])

  await button('Done').click()
  await expect.poll(shown).toEqual([])
  await expect.poll(spoken).toContain("Let's start Stretch!")
  await sleepUntil(34)
  await expect.poll(spoken, { timeout: 10_000 }).toContain('Stretch: 30 seconds left.')
  expect(await spoken()).toHaveLength(3)
})

test('a run that is stopped early keeps its records and leaves no notification', async ({
  run: { page, button, shown, expectMember, sleepUntil },
}) => {
  await button('Done').click()
  await button('Skip').click()
  await button('Close').click()
  await button('Keep going').click()

  // If no number is entered, the habit continues and its notifications are scheduled again.
  await expectMember('⚖️ Weight')
  await button('Done').click()
  await page.getByRole('textbox').press('Escape')
  await expect(page.getByRole('textbox')).toBeHidden()
  await setInFront(page, false)
  await sleepUntil(25)
  await expect.poll(shown).toEqual(['⏰ 30 seconds left! ⚖️ Weight: 30 seconds left.'])
  await setInFront(page, true)

  await button('Close').click()
  await button('Stop').click()
  await expect(button('💧 Water')).toHaveAttribute('aria-pressed', 'true')
  await setInFront(page, false)
  await page.clock.fastForward('10:00')
  expect(await shown()).toEqual([])

  await setInFront(page, true)
  await page.getByRole('button', { name: /^Good morning, \d/ }).click()
  await expectMember('🧘 Stretch')
})

test('a run ends on Home when another device ungroups the routine', async ({
  phone,
  newPhone,
  installation,
}) => {
  const email = 'two-devices@example.com'
  await giveMorning(phone, installation, email)
  const { page, clock, button } = await startRun(phone)
  const laptop = await newPhone()
  await laptop.signIn(email)
  await laptop.setClock(await page.evaluate(() => new Date().toISOString()))
  await laptop.open()
  const choose = (name: string) => laptop.page.getByRole('button', { name, exact: true })
  await choose('Good morning, menu').click({ timeout: 30_000 })
  await laptop.page.getByText('Ungroup Routine', { exact: true }).click()
  await laptop.page.getByRole('dialog').getByRole('button').last().click()
  await expect(clock).toBeHidden({ timeout: 15_000 })
  await expect(button('💧 Water')).toBeVisible()
})
