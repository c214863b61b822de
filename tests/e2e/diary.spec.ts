/*
 * Drives the diary in a browser against a local installation and compares what the screen shows
 * with the documents in the database. Each test starts in `arriveAtDiary`, which signs a person
 * in, opens the diary and returns the screen's locators together with readers for that person's
 * stored documents. The tests play on 18 November 2026, so day 18 is today's diary and lower
 * numbers are earlier ones. Saving happens in the background, so a stored value is polled for
 * after an action; plain reads come only after something else has shown that saving is done.
 */
import type { Page } from '@playwright/test'
import type { DailyRetrospectItem } from '#/domain/diary/daily-retrospect'
import type { Installation } from '#cloud/local/serve-app'
import { expect, type Phone, test } from './helpers'
import { arrive, openHome } from './statistics-steps'

/**
 * The accessible names of the three answer fields. Their order is also the order of the array that
 * `published` returns as long as nobody changes the questions.
 */
const [REFLECTION, THANKS, WORDS] = [
  'End of day reflection',
  'Things I appreciated today',
  'Words to self',
]
/**
 * A longer limit for checks that depend on a connection that was cut or has just been restored.
 */
const SYNC = { timeout: 40_000 }

/**
 * Pass `page` to use another tab than the phone's own, as the offline test does after closing the
 * first one.
 */
async function openDiary(phone: Phone, page?: Page) {
  const home = await openHome(phone, page)
  const field = (name: string) => home.page.getByRole('textbox', { name })
  await home.button(/^Journal$/).click()
  await expect(field(REFLECTION)).toBeVisible()
  return { ...home, field }
}

async function arriveAtDiary(phone: Phone, installation: Installation, email: string) {
  const { user } = await arrive(phone, installation, email)
  // The day goes into the document's name without padding, so only days with two digits work here.
  const diary = (day: number) => user.collection('daily_retrospects').doc(`2026-11-${day}`)
  return {
    ...(await openDiary(phone)),
    user,
    diary,
    /** The answers in the public document. */
    published: async (day: number) =>
      (await diary(day).get()).get('items')?.map((item: DailyRetrospectItem) => item.contents),
    // Gives undefined as long as the counter's document does not exist, so a first count has to be
    // polled for.
    counter: async (name: string) =>
      (await user.collection('statistics').doc(name).get()).get('value'),
  }
}

test('answers survive leaving right after typing, private ones stay private, and each diary counts once', async ({
  phone,
  installation,
}) => {
  const { page, button, field, published, diary, counter, user } = await arriveAtDiary(
    phone,
    installation,
    'two@example.com',
  )
  // Avoids the celebration of the fifth diary, which would cover the screen.
  await user.update({ accRetrospectSuccessCount: 8 })
  // Visiting Monday without writing anything stores nothing and shows no praise.
  for (const _ of ['Tuesday', 'Monday']) await button('Previous day').click()
  // One letter typed and erased changes the field and leaves it empty again. Day 16 must still
  // have no document at the end of this test.
  await field(REFLECTION).pressSequentially('x')
  await field(REFLECTION).press('Backspace')
  await button('Back').click()
  await expect(page.getByRole('status')).toBeEmpty()
  // Selects today again after the two steps back, so that the journal opened next is the one of
  // the 18th.
  await page.getByRole('tab', { name: 'Wed 18' }).click()

  await button(/^Journal$/).click()
  await field(REFLECTION).pressSequentially('Slow start')
  await field(THANKS).pressSequentially('Rain on the roof')
  // Leaves directly after the last key, so an answer that was still waiting to be saved would be
  // lost here.
  await page.goBack()
  // A question without an answer keeps its place as an empty string, so positions stay comparable.
  await expect.poll(() => published(18)).toEqual(['Slow start', 'Rain on the roof', ''])

  await button(/^Journal$/).click()
  await field(WORDS).fill('Tell nobody')
  const lock = button(`Private, ${WORDS}`)
  const versions: string[] = []
  // Polling could miss a version that is soon replaced. The listener collects the versions that
  // arrive while the answer is made private.
  const stop = diary(18).onSnapshot(next => versions.push(JSON.stringify(next.get('items'))))
  // A mouse takes the focus from the field before the click counts.
  await lock.click({ delay: 1_000 })
  await expect(page.getByText(/Only .* can view/)).toBeVisible()
  // Waits for the private answer to be stored. Before that, the absence of its text would prove
  // nothing.
  await expect.poll(() => versions.at(-1)).toContain('"secret":true')
  // Searches all collected versions, because a text that was public for a moment counts as a leak
  // too.
  expect(versions.join()).not.toContain('Tell nobody')
  stop()
  // Makes the answer public and private again. The counter must still say 1, and it is read once
  // more at the end to catch a late second count.
  await lock.click()
  await lock.click()
  await button('😐').click()
  await button('😍').click()
  await expect.poll(() => counter('secretDailyRetrospectCount')).toBe(1)

  await openDiary(phone)
  // The writer still sees the private text, while the public document below has an empty string in
  // its place.
  await expect(field(WORDS)).toHaveValue('Tell nobody')
  await expect(lock).toHaveAttribute('aria-pressed', 'true')
  await expect(button('😍')).toBeVisible()
  await expect.poll(() => published(18)).toEqual(['Slow start', 'Rain on the roof', ''])
  // The list opened below shows the diaries of the 18th, 17th, 15th and 13th, which makes four.
  // The many saves of the 18th count once and the visit to the 16th not at all.
  expect(await counter('dailyRetrospectCount')).toBe(4)
  expect(await published(16)).toBeUndefined()
  expect(await counter('secretDailyRetrospectCount')).toBe(1)

  await button(/^End of day/).click()
  // The `s` flag lets `.*` run across line breaks, so this also checks that the newest diary comes
  // first.
  const answers = /Slow start.*18.*Everything!.*17.*Skipped the run.*15.*Five of eight.*13/s
  await expect(page.locator('body')).toContainText(answers)
  await button('November 2026').click()
  await button('October 2026').click()
  await expect(page.getByText('No journals this month')).toBeVisible()
})

test('changed questions apply from today on, without losing answers or changing yesterday', async ({
  phone,
  installation,
}) => {
  const { page, button, field, published, diary } = await arriveAtDiary(
    phone,
    installation,
    'ask@example.com',
  )
  await field(THANKS).fill('Kept out of sight')
  await button('Custom').click()
  const add = async (question: string) => {
    await button('Add another Section').click()
    await page.getByPlaceholder('Up to 25 letters').fill(question)
    await page.keyboard.press('Enter')
  }
  // Switching a question off only hides it and keeps its answer. Deleting, as on the next line,
  // removes the question.
  await page.getByRole('switch', { name: THANKS }).click()
  await button(`Delete, ${WORDS}`).click()
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await add('Dream')
  // The label contains the position, so each press needs its own locator: Dream moves from 3 to 2,
  // then from 2 to 1.
  await page.getByLabel(/^Dream.*3/).press('ArrowUp')
  await page.getByLabel(/^Dream.*2/).press('ArrowUp')
  await button('Back').click()

  const asked = page.getByRole('textbox')
  await expect(asked).toHaveCount(2)
  await expect(asked.first()).toHaveAccessibleName('Dream')
  // Dream and the reflection are empty, and the hidden question still holds its answer in third
  // place.
  await expect.poll(() => published(18)).toEqual(['', '', 'Kept out of sight'])
  await expect.poll(async () => (await diary(18).get()).get('items')[0].label).toBe('Dream')

  await button('Custom').click()
  await page.getByRole('switch', { name: THANKS }).click()
  await button('Back').click()
  await expect(field(THANKS)).toHaveValue('Kept out of sight')
  await expect.poll(() => published(18)).toContain('Kept out of sight')

  // Typing the text of a default question adds that default question.
  await button('Custom').click()
  // The spaces around the text must not keep it from being recognized as the default question.
  await add(` ${WORDS} `)
  await add(REFLECTION)
  // Dream, reflection, thanks and words make four. The reflection was already there, so adding it
  // again gives no fifth switch.
  await expect(page.getByRole('switch')).toHaveCount(4)
  await button('Back').click()
  // A question of one's own is stored with the typed text as its label, like Dream above. The
  // Korean label shows that the default question itself was stored, although English was typed.
  await expect
    .poll(async () => (await diary(18).get()).get('items').at(-1).label)
    .toBe('나에게 한마디')

  await button('Previous day').click()
  await expect(field('Dream')).toBeHidden()
  // Yesterday keeps its three questions, including the one that was deleted and added again today.
  await expect(asked).toHaveCount(3)
  await expect(field(WORDS)).toHaveValue('More of this')
  await expect(button('Custom')).toBeHidden()
})

test('text typed offline survives a closed tab, and is merged with text from another device', async ({
  phone,
  newPhone,
  installation,
}) => {
  const { page, field, published } = await arriveAtDiary(phone, installation, 'away@example.com')
  const reconnect = await phone.cutOffCloud()
  await field(REFLECTION).pressSequentially('In the tunnel')
  const address = page.url()
  // Playwright skips the page's `beforeunload` handlers unless asked, but a person closing a tab
  // triggers them.
  await page.close({ runBeforeUnload: true })

  const other = await newPhone()
  // Sets the second device to the same day, so that both write to the same document.
  await other.setClock('2026-11-18T10:05+09:00')
  await other.signIn('away@example.com')
  const second = await openDiary(other)
  await second.field(THANKS).fill('From the tablet')
  await second.button('Back').click()
  // The empty first place shows that the text typed offline has not reached the server yet.
  await expect.poll(() => published(18)).toEqual(['', 'From the tablet', ''])

  // A new tab in the same browser context shares the closed tab's storage, which is where the text
  // must come from while the cloud is cut off.
  const again = await page.context().newPage()
  await again.goto(address)
  const first = await openDiary(phone, again)
  await expect(first.field(REFLECTION)).toHaveValue('In the tunnel')
  await reconnect()
  await expect.poll(() => published(18), SYNC).toEqual(['In the tunnel', 'From the tablet', ''])
  await expect(first.field(THANKS)).toHaveValue('From the tablet')
})

test('an offline visit to a week that is not cached deletes nothing', async ({
  phone,
  installation,
}) => {
  const { page, button, field, published, diary } = await arriveAtDiary(
    phone,
    installation,
    'old@example.com',
  )
  const written = (await diary(13).get()).data()
  await diary(14).set({ ...written, date: new Date('2026-11-14') })
  // Reads the document back instead of using the object above, since the database returns dates in
  // a type of its own.
  const untouched = (await diary(14).get()).data()
  const reconnect = await phone.cutOffCloud()
  await button('November 18, 2026').click()
  await button(/\b14\b/).click()
  // The field is empty only because the stored answers could not be loaded. The next steps focus
  // it and leave, which must not save that emptiness over them.
  await expect(field(REFLECTION)).toHaveValue('', SYNC)
  await expect(page.getByText('some records may be missing').last()).toBeInViewport(SYNC)
  await field(REFLECTION).click()
  await button('Previous day').click()
  await field(THANKS).fill('And the stars')
  await button('Back').click()

  await reconnect()
  // The line typed offline is appended to the stored answer to the same question, and the other
  // two answers stay as they were.
  const merged = ['Five of eight', 'Lunch in the sun\nAnd the stars', 'Go to bed earlier']
  await expect.poll(() => published(13), SYNC).toEqual(merged)
  expect((await diary(14).get()).data()).toEqual(untouched)
})
