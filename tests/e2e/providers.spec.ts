/** Signing in with the five providers, which the local cloud simulates. */
import { addDays } from '#/domain/dates'
import { RouteName } from '#/services/routes'
import { openDatabase } from '#cloud/local/database'
import {
  answerStandIn,
  button,
  chooseWay,
  expectHome,
  field,
  heldProfile,
  logInWith,
  openSignIn,
  reachHomeAsNewcomer,
  sentEvents,
  startAsGuest,
  typeBirthdate,
  withdraw,
} from './account-steps'
import { expect, type Phone, test } from './helpers'
import { openRoute } from './steps'

const address = (name: string) => `${name}.${test.info().testId}${test.info().retry}@example.com`
const overlay = ({ page }: Phone) => page.getByRole('progressbar', { name: 'Loading' })

async function expectMessage(phone: Phone, text: string | RegExp): Promise<void> {
  await expect(phone.page.getByRole('dialog').filter({ hasText: text })).toBeVisible()
  await button(phone, /Got it/).click()
  await expect(overlay(phone)).toBeHidden()
}

async function completeProfile(phone: Phone): Promise<void> {
  await typeBirthdate(phone, '19940507')
  await phone.page.getByRole('checkbox', { name: 'Agree to All Terms' }).click()
  await button(phone, 'Get started').click()
}

async function addRoutine(phone: Phone, title: string): Promise<void> {
  await button(phone, 'Add habits and To-dos here :)').click()
  await phone.page.getByRole('menu').getByText('Add Habit', { exact: true }).click()
  // A hint about the emoji covers the first form.
  await phone.page.getByRole('dialog').press('Escape')
  await field(phone, /name/).fill(title)
  await button(phone, 'Save').click()
  await expect(button(phone, title).last()).toBeVisible()
}

const expectLinked = (phone: Phone, userUid: unknown) =>
  expect.poll(() => heldProfile(phone)).toMatchObject({ userUid, isAnonymous: false })

const providers = [
  { name: 'Google', nickname: /^Mia$/, taken: 'Please sign in with Email address' },
  {
    name: 'Apple',
    nickname: /^[\da-f]{6}$/,
    taken: 'Please sign in with Email address',
  },
  { name: 'Facebook', nickname: /^Mia$/, taken: 'another way' },
  { name: 'Kakao', nickname: /^Mia$/, taken: 'another way' },
  // LINE provides no address that could be taken.
  { name: 'LINE', nickname: /^Mia$/ },
]

for (const { name, nickname, taken } of providers) {
  test(`${name}: newcomers and guests can sign up, and sign in again`, async ({
    phone,
    newPhone,
  }) => {
    test.setTimeout(120_000)
    const method = name.toLowerCase()

    await test.step('a newcomer does not get in after cancelling, or with a taken address', async () => {
      await openSignIn(phone)
      await answerStandIn(phone, () => chooseWay(phone, name), {}, 'Cancel')
      await expect(overlay(phone)).toBeHidden()
      if (!taken) return
      const uid = await (await newPhone()).signIn(address('taken'))
      await logInWith(phone, name, address('taken'))
      await expectMessage(phone, taken)
      // The account's password still works.
      expect(await (await newPhone()).signIn(address('taken'))).toBe(uid)
    })

    await test.step('a newcomer gets a profile', async () => {
      await logInWith(phone, name, address('new'))
      if (name === 'Kakao') await completeProfile(phone)
      await reachHomeAsNewcomer(phone)
      await expect
        .poll(() => heldProfile(phone))
        .toMatchObject({ nickname: expect.stringMatching(nickname), isAnonymous: false })
    })

    const guest = await newPhone()
    await test.step('a guest keeps their account, and cannot take over another', async () => {
      await openSignIn(guest)
      await startAsGuest(guest)
      await addRoutine(guest, 'Water')
      const { userUid } = await heldProfile(guest)
      await openRoute(guest.page, RouteName.SignIn)
      await logInWith(guest, name, address('new'))
      await expectMessage(guest, 'delete this guest account first')
      await logInWith(guest, name, address('guest'))
      await expectHome(guest)
      await expectLinked(guest, userUid)
      await expect.poll(() => sentEvents(guest, 'link with credential')).toEqual([{ method }])
    })

    await test.step('the routine appears on another device', async () => {
      const other = await newPhone()
      await openSignIn(other)
      await logInWith(other, name, address('guest'))
      await expect(button(other, 'Water').last()).toBeVisible()
      await expect.poll(() => sentEvents(other, 'complete login')).toEqual([{ method }])
    })
  })
}

test.describe('in Korea', () => {
  test.use({ locale: 'en-KR' })

  for (const name of ['Kakao', 'Facebook']) {
    test(`after an abandoned sign-up with ${name}, a guest can link the same login`, async ({
      phone,
    }) => {
      await openSignIn(phone)
      await logInWith(phone, name, address('mia'))
      await expect(phone.page.getByText('A final step')).toBeVisible()
      await button(phone, 'Back').click()
      await startAsGuest(phone)
      await expect.poll(() => heldProfile(phone)).toMatchObject({ isAnonymous: true })
      const { userUid } = await heldProfile(phone)

      await openRoute(phone.page, RouteName.SignIn)
      await logInWith(phone, name, address('mia'))
      await expectLinked(phone, userUid)
    })
  }

  test('an account without a profile does not affect the next sign-in', async ({
    phone,
    newPhone,
  }) => {
    const first = await newPhone()
    await openSignIn(first)
    await logInWith(first, 'Google', address('own'))
    await reachHomeAsNewcomer(first)

    await openSignIn(phone)
    await logInWith(phone, 'Facebook', address('other'))
    await button(phone, 'Back').click()
    await logInWith(phone, 'Google', address('own'))
    await expectHome(phone)
    await expectLinked(phone, (await heldProfile(first)).userUid)
  })
})

test('details from Kakao are not asked again, and the device remembers the provider', async ({
  phone,
  installation,
}) => {
  const told = { Phone: '+82 10-1234-5678', 'Year of birth': '1994', Birthday: '0507' }
  await openSignIn(phone)
  await logInWith(phone, 'Kakao', address('mia'), told)
  await phone.page.getByRole('checkbox', { name: 'Agree to All Terms' }).click()
  await expect(field(phone, /yyyy$/)).toBeHidden()
  await button(phone, 'Get started').click()
  await reachHomeAsNewcomer(phone)
  await expect
    .poll(() => heldProfile(phone))
    .toMatchObject({ birthdate: '1994-05-07', mobile: '01012345678', email: address('mia') })

  await test.step('after its deletion, the account is refused', async () => {
    await withdraw(installation, String((await heldProfile(phone)).userUid))
    await phone.open()
    await expect(phone.page.getByRole('tab', { name: 'Home' })).toBeHidden()
    await openSignIn(phone)
    await expect(phone.page.getByText('You signed in with KakaoTalk last time.')).toBeVisible()
    await logInWith(phone, 'Kakao', address('mia'))
    await completeProfile(phone)
    await expect(phone.page.getByRole('alert')).toContainText('has been deleted')

    // A deleted account has no profile either, but is not treated as an abandoned sign-up.
    await button(phone, 'Back').click()
    await startAsGuest(phone)
    await openRoute(phone.page, RouteName.SignIn)
    await logInWith(phone, 'Kakao', address('mia'))
    await expectMessage(phone, 'has been deleted')
  })
})

test('a guest who has used the app for days is asked to sign up', async ({
  phone,
  installation,
}) => {
  await openSignIn(phone)
  await startAsGuest(phone)
  await addRoutine(phone, 'Water')
  const { userUid } = await heldProfile(phone)
  const database = openDatabase(installation)
  const past = { createdAt: addDays(new Date(), -3), 'interactionFlag.alarmNudgeComplete': true }
  await database.doc(`users/${userUid}`).update(past)
  await database.terminate()
  await expect
    .poll(() => heldProfile(phone))
    .toMatchObject({ interactionFlag: { alarmNudgeComplete: true } })

  await button(phone, 'Water').last().click()
  // The green day and its shield are celebrated first.
  await button(phone, 'OK').click()
  await expect(phone.page.getByRole('heading', { name: 'Shield earned' })).toBeVisible()
  await button(phone, 'OK').click()
  const question = phone.page.getByRole('dialog')
  await expect(question).toContainText('as a guest')
  await question.getByRole('button', { name: 'Sign up' }).click()
  await expect(button(phone, 'Continue with Google')).toBeVisible()
})

test('a failed sign-in offline leaves no overlay, and the next attempt works', async ({
  phone,
  installation,
}) => {
  await openSignIn(phone)
  const restore = await phone.cutOffCloud()
  await phone.page
    .context()
    .route(`http://127.0.0.1:${installation.localCloud.services}/stand-ins/**`, route =>
      route.continue(),
    )
  for (const { name } of providers) {
    await logInWith(phone, name, address('mia'))
    await expectMessage(phone, 'Please try again')
  }
  await button(phone, 'Start without an account').click()
  await expect(phone.page.getByRole('status')).toContainText('Internet connection error')
  await expect(overlay(phone)).toBeHidden()

  await restore()
  await logInWith(phone, 'Google', address('mia'))
  await reachHomeAsNewcomer(phone)
})
