/** The first five minutes: intro, questionnaire, first routines and tutorial. */
import { openDatabase } from '#cloud/local/database'
import { sentEvents } from './account-steps'
import { expect, type Phone, test } from './helpers'
import { Newcomer } from './onboarding-steps'
import { findApp } from './steps'

// Going through the whole questionnaire takes many steps, so each test gets two minutes.
test.describe.configure({ timeout: 120_000 })
// Clears what `joinArm` has set, so that an experiment does not carry over into the next test.
test.afterEach(({ phone }) => phone.setRemoteConfig({}))

/**
 * The real habit and the sample in the tutorial differ only in their emoji. This lets a test
 * address either of them while one lies on top of the other.
 */
const WATER = '🥛 Drink a glass of water'
const SAMPLE = '💧 Drink a glass of water'
const BED = '🧺 Make the bed'

/**
 * Without `exact`, the name of a habit would also match its menu button, which has the same name
 * followed by `, menu`.
 */
const cell = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true })

/**
 * Comparing with an array checks the number and the order of the rows, not just their presence.
 */
const expectRows = ({ page }: Phone, titles: string[]) =>
  expect(page.getByRole('button', { name: /, menu$/ })).toHaveText(titles)

const joinArm = (phone: Phone, id: string) =>
  phone.setRemoteConfig({ experiment: JSON.stringify({ id, variant: 'a' }) })

/** Lets the app ask for permission to send notifications, and answers for the person. */
const answerBrowser = ({ page }: Phone, answer: NotificationPermission) =>
  page.addInitScript(given => {
    // The init script runs on every load before the app's own code, so it has to be added before
    // the app is opened. The permission keeps reading as `default`, even after the request has
    // been answered.
    Object.defineProperty(Notification, 'permission', { get: () => 'default' })
    Notification.requestPermission = async () => given
  }, answer)

/**
 * Compares x, y, width and height in whole pixels, so that 15.8 and 16.1 count as equal. Both
 * boxes are measured again on each try, as the layout may still be moving. A missing box throws,
 * which leads to another try.
 */
async function expectCovered(phone: Phone, real: string, sample: string): Promise<void> {
  const placeOf = async (name: string) =>
    Object.values((await cell(phone, name).boundingBox())!).map(Math.round)
  await expect(async () => expect(await placeOf(sample)).toEqual(await placeOf(real))).toPass({
    timeout: 10_000,
  })
}

/** Waits twice as long as the questionnaire takes to open. */
async function expectNoQuestions(phone: Phone): Promise<void> {
  // The first check makes sure that Home has arrived before the wait starts. The second one would
  // fail if the questions had covered it meanwhile.
  await expect(phone.page.getByRole('tab', { name: 'Home' })).toBeVisible()
  await phone.page.waitForTimeout(2_000)
  await expect(phone.page.getByRole('tab', { name: 'Home' })).toBeVisible()
}

test('a newcomer answers the questions and ticks the first habit, and a restart asks nothing again', async ({
  phone,
}) => {
  const { page } = phone
  const newcomer = new Newcomer(phone)
  await answerBrowser(phone, 'denied')
  // The wait is set up before the intro starts, because the response could otherwise arrive
  // unnoticed. It has to finish before PNG requests are aborted below, so that the later pictures
  // are already there.
  const lastPicture = page.waitForResponse(/streak-traffic-light/)
  await newcomer.begin()
  await lastPicture
  // The network can fail while a newcomer answers.
  await page.route(/\.png$/, route => route.abort())
  // A step back in the browser must not leave the questionnaire: `describeDay` starts by waiting
  // for the first question.
  await page.goBack()
  await newcomer.describeDay()

  await test.step('the evening can be picked again after going back', async () => {
    // Four picks are one more than the evening allows, which brings up the message about the
    // limit.
    await newcomer.pick('Read a book', 'Clean up', 'Take a shower', 'Do the dishes')
    await expect(page.getByRole('status')).toContainText('up to 3')
    await newcomer.button('Back').tap()
    await expect(newcomer.button('11:00 - 12:00')).toHaveAttribute('aria-pressed', 'true')
    // A question ignores a second answer within a second of the first.
    await expect(async () => {
      // A tap that comes too early has no effect, so tap and check are repeated together. The
      // short timeouts keep a failed try from using up the time of the test.
      await newcomer.button('After 1').tap({ timeout: 1_000 })
      await expect(newcomer.button('After 1')).toHaveAttribute('aria-pressed', 'true', {
        timeout: 300,
      })
    }).toPass()
    // The earlier picks are gone after going back. This book, the water from the morning and the
    // bed picked later make up the 3 in `3/5`.
    await newcomer.pick('Read a book')
  })

  await newcomer.passAppeal()
  await newcomer.agreeWithStatements()
  // The browser's answer was set to `denied` at the start, so the profile is expected to hold
  // `routineAlarmEnabled: false` in the end, despite this choice.
  await newcomer.answer('Reminders help', 'Turn on reminders')
  await newcomer.chooseTheme()
  await newcomer.pick('Make the bed')
  await expect(newcomer.button('All picked')).toContainText('3/5')
  await newcomer.button('All picked').tap()
  await expect(newcomer.heading('all set')).toBeVisible()
  // An image that failed to load has a natural width of 0. As PNG requests are aborted by now,
  // another width shows that the picture was loaded in advance.
  for (const name of ['celebration-smile', 'onboarding-background'])
    await expect(page.locator(`img[src*="${name}"]`).last()).not.toHaveJSProperty('naturalWidth', 0)
  await page.goBack()
  await newcomer.button("Let's start").tap()

  await test.step('the tutorial exactly covers the first row, and records nothing', async () => {
    const tutorial = page.getByRole('dialog')
    await expectCovered(phone, WATER, SAMPLE)
    // After the change of size the rows lie elsewhere, and the tutorial has to follow them.
    await page.setViewportSize({ width: 320, height: 568 })
    await expectCovered(phone, WATER, SAMPLE)
    await cell(phone, SAMPLE).tap()
    await expect(cell(phone, SAMPLE)).toHaveText('✅')
    await cell(phone, SAMPLE).tap()
    await cell(phone, SAMPLE).tap()
    await expect(tutorial).toContainText('press and hold')
    // The delay keeps the button down for 900 ms, which turns the click into the hold that the
    // tutorial asks for.
    await cell(phone, SAMPLE).click({ delay: 900 })
    await newcomer.button('write a note').tap()
    await expectCovered(phone, `${WATER}, menu`, `${SAMPLE}, menu`)
    await cell(phone, `${SAMPLE}, menu`).tap()
    await expect(tutorial).toContainText('Monthly Stats')
    await newcomer.button('Shall we start?').tap()
    await expect(tutorial).toBeHidden()
    // The sample was ticked above, but the real habit below it has to stay unticked.
    await expect(cell(phone, WATER)).toHaveAttribute('aria-pressed', 'false')
    await expect
      .poll(() => phone.heldProfile())
      .toMatchObject({
        greenLightSuccessRatio: 0.6,
        routineAlarmEnabled: false,
        interactionFlag: { habitTableOnboardingComplete: true },
      })
  })

  await cell(phone, WATER).tap()
  await expect(cell(phone, WATER)).toHaveText('🥛')
  await phone.open()
  await expectNoQuestions(phone)
  // The rows come in the order of picking. The three other evening habits, picked before going
  // back, must not show up.
  await expectRows(phone, [WATER, '📚 Read a book', BED])
  await expect(cell(phone, WATER)).toHaveText('🥛')
})

test('the variant with target questions has a tutorial that works by keyboard, and ends on the requested page', async ({
  phone,
}) => {
  const { page } = phone
  const newcomer = new Newcomer(phone)
  // The arm is set before the first start, so that the questionnaire opens with the variant's
  // questions.
  await joinArm(phone, 'ex108_onboarding_target')
  await answerBrowser(phone, 'granted')
  await newcomer.begin('/settings')
  // The requested page has to outlast both a reload and the questionnaire: Settings is expected
  // only after the tutorial.
  await page.reload()
  await newcomer.describeDay()
  await newcomer.passAppeal()

  // Nothing has been picked yet, so Next only brings up a message, and the question stays.
  await newcomer.answer('Why do you want', 'Next')
  await expect(page.getByRole('status')).toContainText('at least one')
  await newcomer.pick('I have a goal', 'I keep forgetting')
  await newcomer.button('Next').tap()
  await page.getByRole('textbox', { name: "What's your goal?" }).fill('A marathon')
  await newcomer.button('Next').tap()
  await newcomer.pick('I get distracted')
  await newcomer.button('Next').tap()
  await newcomer.answer('Which feature', 'Habit records')
  await newcomer.chooseTheme()
  const answers = await sentEvents(phone, 'press counsel onboarding step and answer')
  // The last six events cover the answers from `hear about` to the theme. They are sent in Korean
  // although the questions are in English, and not in the order of the taps: the goal was tapped
  // first but comes second.
  expect(answers.slice(-6)).toEqual([
    { key: 'signUpMethod', step: 8, answer: '인터넷 검색' },
    { step: 'target-question-1', answer: ['1-까먹음', '1-목표'] },
    { step: 'target-question-goal', answer: 'A marathon' },
    { step: 'target-question-2', answer: ['2-주의산만'] },
    { step: 'target-question-3', answer: ['3-기록통계'] },
    { key: 'selectTheme', answer: 'morning' },
  ])
  // A and C tie with 2 points each, so both are listed as the highest.
  expect(await page.evaluate(() => JSON.stringify(dayvantorOutsideCalls))).toContain(
    '"Target A answer":2,"Target B answer":0,"Target C answer":2,"Target with the highest score":["A","C"]',
  )

  await newcomer.pick('Make the bed')
  await newcomer.button('All picked').tap()
  await newcomer.answer('Reminders help', 'Maybe later')
  const app = await findApp(page)
  await app.evaluate(
    ({ store }, payload) =>
      store.dispatch({ type: 'onboarding/onboardingRoutineSuccessTitleListUpdated', payload }),
    [WATER, BED],
  )
  await newcomer.button("Let's start").tap()
  const tutorial = page.getByRole('dialog')
  // Before that, Tab would focus something behind it.
  await expect(tutorial).toBeFocused()
  // Waiting for the words of each step keeps the keys from reaching the step before it. Tab moves
  // the focus to the control, and Enter presses it.
  for (const words of ['tap here', 'undo it', 'press and hold', 'a note', 'its name', 'today?']) {
    await expect(tutorial).toContainText(words)
    await page.keyboard.press('Tab')
    await page.keyboard.press('Enter')
  }
  // The search stays within the dialog, because Home can have buttons with the same names behind
  // it.
  for (const name of [WATER, BED]) await tutorial.getByRole('button', { name, exact: true }).tap()
  await tutorial.getByRole('button', { name: 'Great!' }).tap()
  await expect(tutorial).toBeHidden()
  await expect(newcomer.heading('Settings')).toBeVisible()
  await page.goBack()
  await expect(cell(phone, WATER)).toHaveText('🥛')
  await expect(cell(phone, BED)).toHaveText('🧺')
})

test('closing the app restarts the questions, and routines picked offline are saved once', async ({
  phone,
  installation,
}) => {
  const { page } = phone
  const newcomer = new Newcomer(phone)
  // With a real permission, the questionnaire goes from the statements straight to the theme,
  // without a question about reminders.
  await page.context().grantPermissions(['notifications'])
  await newcomer.begin()
  await newcomer.answer('get up?', 'Before 5')
  // Opening the app again drops the answer just given, so `describeDay` can start from the first
  // question.
  await phone.open()
  await newcomer.describeDay()
  await newcomer.passAppeal()
  await newcomer.agreeWithStatements()
  await newcomer.chooseTheme()
  await newcomer.pick('Have breakfast')
  const picked = [WATER, '🍎 Have breakfast']

  const restore = await phone.cutOffCloud()
  // The double click must not save the picks twice. With the cloud cut off, the rows after the
  // next start can only come from the device.
  await newcomer.button('All picked').dblclick()
  await phone.open()
  await expectNoQuestions(phone)
  await expectRows(phone, picked)

  await restore()
  await phone.open()
  const { userUid } = await phone.heldProfile()
  const database = openDatabase(installation)
  const stored = database.collection(`users/${userUid}/routines`)
  // The routines reach the cloud some time after the restart, so the count is polled. Two
  // documents stand for water and breakfast, and a repeated save would add more.
  await expect.poll(async () => (await stored.get()).size).toBe(2)
  await database.terminate()
  await expectNoQuestions(phone)
  await expectRows(phone, picked)
  await expect(page.getByRole('dialog')).toBeHidden()
})

test('the intro can be swiped by mouse, and plays only the visible video', async ({ phone }) => {
  const { page } = phone
  const newcomer = new Newcomer(phone)
  // Lists the positions of the videos that have moved past their start. A video that was merely
  // paused halfway would still be listed, so the one swiped away has to be back at 0.
  const playing = () =>
    page.evaluate(() =>
      [...document.querySelectorAll('video')].flatMap((video, index) =>
        video.currentTime > 0 ? [index] : [],
      ),
    )
  await joinArm(phone, 'ex109_intro_funnel')
  await phone.open()
  await expect.poll(playing).toEqual([0])

  await page.mouse.move(300, 400)
  await page.mouse.down()
  // The intermediate moves make this a swipe of 200 pixels to the left instead of a single jump.
  await page.mouse.move(100, 400, { steps: 5 })
  await page.mouse.up()
  await expect(newcomer.heading('the light turns green')).toBeVisible()
  await expect.poll(playing).toEqual([1])

  // From position 1, three times Next leads to position 4, and the last button leaves the intro.
  // Back then has to return to that last video, not to the first.
  for (const name of ['Next', 'Next', 'Next', "I'm ready"]) await newcomer.button(name).click()
  await newcomer.button('Back').click()
  await expect(newcomer.heading('starts here')).toBeInViewport()
  await expect.poll(playing).toEqual([4])
})
