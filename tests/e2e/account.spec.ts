import type { Route } from '@playwright/test'
import { RouteName } from '#/services/routes'
import {
  answerStandIn,
  button,
  checkbox,
  chooseWay,
  expectHome,
  expectNothingOf,
  field,
  heldProfile,
  link,
  logOut,
  openEmailSignIn,
  openSignIn,
  reachHomeAsNewcomer,
  sentEvents,
  signIn,
  signUpByMail,
  startAsGuest,
  typeAccount,
  withdraw,
} from './account-steps'
import { expect, type Phone, test } from './helpers'
import { openLivedInHome, openRoute, pressAndClose } from './steps'

const address = () => `mia.${test.info().testId}${test.info().retry}@example.com`
const expectAlert = ({ page }: Phone, text: string) =>
  expect(page.getByRole('alert').filter({ hasText: text })).toBeVisible()

async function signUp(phone: Phone, email: string, password?: string): Promise<void> {
  await openEmailSignIn(phone)
  await signUpByMail(phone, email, password)
}

test('an email account can be created, reset by email, changed and deleted', async ({
  phone,
  newPhone,
  installation,
}) => {
  test.setTimeout(120_000)
  const email = address()
  await signUp(phone, email, 'dopwaz-9Kyxto-wixbaq')
  await reachHomeAsNewcomer(phone)
  const details = { email, nickname: 'Mia', birthdate: '1994-05-07', emailEnabled: true }
  await expect.poll(() => heldProfile(phone)).toMatchObject(details)
  expect(await sentEvents(phone, 'Signup_Input_First')).toHaveLength(1)
  await expect
    .poll(() => sentEvents(phone, 'Signup_Press_Complete'))
    .toMatchObject([{ method: 'email', isInvited: 'X' }])

  const second = await newPhone()
  await test.step('each failure has its own message', async () => {
    await signUp(second, email, 'another12')
    await expectAlert(second, 'already registered with Email address')
    await second.page.goBack()
    await signIn(second, 'mia@nowhere', 'secret12')
    await expectAlert(second, 'Enter a valid email address.')
    await signIn(second, `not.${email}`, 'secret12')
    await expectAlert(second, 'Invalid email')
    await signIn(second, email, 'forgotten')
    await expectAlert(second, 'Wrong password')
  })

  const askForMail = async (someone: Phone, text: string, answer: string) => {
    await field(someone, 'Email').fill(text)
    await button(someone, 'Send an email to reset password').click()
    await expectAlert(someone, answer)
  }

  await test.step('the mailed link sets a new password', async () => {
    await link(second, 'Forgot password?').click()
    await expect(second.page.getByRole('heading', { name: 'Reset password' })).toBeVisible()
    await askForMail(second, '', 'Enter your email.')
    await askForMail(second, 'mia', 'This email address is invalid.')
    await askForMail(second, `not.${email}`, 'This email address does not exist.')
    await askForMail(second, email, 'An email has been sent')
    const { projectId, localCloud } = installation
    const mails = `http://127.0.0.1:${localCloud.services}/emulator/v1/projects/${projectId}/oobCodes`
    const { oobCodes } = await (await fetch(mails)).json()
    await fetch(`${oobCodes.at(-1).oobLink}&newPassword=mail12`)
    await second.page.goBack()
    await signIn(second, email, 'mail12')
    await expectHome(second)
    await expect.poll(() => heldProfile(second)).toMatchObject(details)
    await phone.page.getByRole('tab', { name: 'Social' }).click()
    await expect(phone.page.getByText(/If your password was changed/)).toBeVisible()
  })

  await test.step('the password and the phone number can be changed', async () => {
    await openRoute(second.page, RouteName.PasswordReset)
    await field(second, 'Enter a New Password').fill('any symbol-counts.')
    await expect(button(second, 'Done')).toBeDisabled()
    await button(second, 'Back').click()
    await button(second, 'Cancel').click()
    await field(second, 'Confirm the Password').fill('any symbol-counts.')
    await button(second, 'Done').click()
    await expectHome(second)

    await openRoute(second.page, RouteName.PhoneNumberReset)
    await field(second, 'Enter a New Mobile Number').fill('01098765432')
    await second.page.keyboard.press('Enter')
    await expectHome(second)

    const third = await newPhone()
    await openEmailSignIn(third)
    await signIn(third, email, 'any symbol-counts.')
    await expect.poll(() => heldProfile(third)).toMatchObject({ mobile: '01098765432' })
  })

  await test.step('a deletion is reported even on a device that has the account open', async () => {
    await withdraw(installation, String((await heldProfile(second)).userUid))
    await expect(second.page.getByRole('dialog')).toContainText('has been deleted')
    const last = await newPhone()
    await signUp(last, email)
    await expectAlert(last, 'has been deleted and is unavailable')
    await last.page.goBack()
    await signIn(last, email, 'any symbol-counts.')
    await expectAlert(last, 'has been deleted and is now unavailable')
    await link(last, 'Forgot password?').click()
    await expect(last.page.getByRole('heading', { name: 'Reset password' })).toBeVisible()
    await askForMail(last, email, 'has been deleted')
  })
})

test('offline changes survive a new password and another person on the same device', async ({
  phone,
  installation,
}) => {
  test.setTimeout(120_000)
  const { page } = phone
  const { email } = await openLivedInHome(phone)
  const reconnect = await phone.cutOffCloud()
  const record = page.getByRole('button', { name: 'Run' }).last()
  const earlier = page.getByRole('button', { name: '📚 Read' }).last()
  await earlier.click()
  // From now on, only the cloud's client has this change.
  await page.waitForFunction(() => !Object.keys(localStorage).some(key => key.startsWith('kept')))
  await button(phone, 'Journal').click()
  await field(phone, 'Words to self').fill('Yoga at dawn')
  await page.goBack()
  await expect(record).toHaveAttribute('aria-pressed', 'false')
  await pressAndClose(page, ['🏃 Run'])

  const ask = async (action: string, content: object) => {
    const accounts = `${installation.localCloud.services}/identitytoolkit.googleapis.com/v1/accounts`
    const headers = { 'content-type': 'application/json' }
    const body = JSON.stringify({ ...content, returnSecureToken: true })
    const address = `http://127.0.0.1:${accounts}:${action}?key=local`
    return (await fetch(address, { method: 'POST', headers, body })).json()
  }
  const { idToken } = await ask('signInWithPassword', { email, password: 'secret12' })
  await ask('update', { idToken, password: 'changed123' })
  await reconnect()
  await phone.open()
  await expect(
    page.getByText(/If your password was changed, log in with the new one/),
  ).toBeVisible()
  await expectNothingOf(email, page)

  const comeBack = async (address: string, password: string) => {
    await openEmailSignIn(phone)
    await signIn(phone, address, password)
    await expectHome(phone)
  }
  const other = `other.${email}`
  await phone.giveLivedInDay(other)
  await comeBack(other, 'secret12')
  await expect(record).toHaveAttribute('aria-pressed', 'false')
  await logOut(phone)
  await expectNothingOf(other, page)

  await comeBack(email, 'changed123')
  for (const done of [earlier, record]) await expect(done).toHaveAttribute('aria-pressed', 'true')
  await button(phone, 'Journal').click()
  await expect(field(phone, 'Words to self')).toHaveValue('Yoga at dawn')
})

test('an interrupted sign-up can be completed by signing up again or signing in', async ({
  phone,
  newPhone,
}) => {
  // The cloud creates the account, but the device does not receive the response.
  const cutOff = async (route: Route) => {
    await route.fetch()
    await route.abort()
  }
  await phone.page.route(/accounts:signUp/, cutOff, { times: 1 })
  await signUp(phone, address())
  await expectAlert(phone, 'Internet connection error')
  await button(phone, 'Get started').click()
  await reachHomeAsNewcomer(phone)
  await expect.poll(() => heldProfile(phone)).toMatchObject({ email: address(), nickname: 'Mia' })

  const email = `other.${address()}`
  await (await newPhone()).signIn(email, 'secret12')
  const second = await newPhone()
  await openEmailSignIn(second)
  await signIn(second, email, 'secret12')
  await reachHomeAsNewcomer(second)
  await expect.poll(() => heldProfile(second)).toMatchObject({ email })
})

test.describe('in Korean', () => {
  test.use({ locale: 'ko-KR' })

  async function fillSignUp(phone: Phone): Promise<void> {
    await typeAccount(phone, '이메일', address())
    // After the birth date, the focus moves to the phone number.
    await phone.page.keyboard.type('01012345678')
    await checkbox(phone, /전체|모두/).click()
  }

  test('a child can sign up after the guardian has given consent', async ({ phone }) => {
    const certify = async (choice: string) => {
      await button(phone, /보호자 동의 받기/).click()
      await answerStandIn(phone, () => button(phone, '인증할게').click(), {}, choice)
    }
    await openSignIn(phone)
    await chooseWay(phone, '이메일')
    await link(phone, '회원가입').click()
    await fillSignUp(phone)
    await expect(button(phone, '시작하기')).toBeEnabled()
    await checkbox(phone, '14세 미만').click()
    await certify('Fail')
    await expect(button(phone, '시작하기')).toBeDisabled()
    await certify('Pass')
    await expect(phone.page.getByText('인증 완료')).toBeVisible()
    await expect(checkbox(phone, '14세 미만')).toBeDisabled()
    await button(phone, '시작하기').click()
    await reachHomeAsNewcomer(phone)
    await expect.poll(() => heldProfile(phone)).toMatchObject({ mobile: '01012345678' })
  })

  test('a guest who signs up by email keeps the account, with the details from the form', async ({
    phone,
    newPhone,
  }) => {
    await openSignIn(phone)
    await startAsGuest(phone)
    await expect.poll(() => heldProfile(phone)).toMatchObject({ isAnonymous: true })
    const { userUid } = await heldProfile(phone)
    await openRoute(phone.page, RouteName.SignIn)
    await chooseWay(phone, '이메일')
    await fillSignUp(phone)
    await button(phone, '시작하기').click()
    await expectHome(phone)
    await expect
      .poll(() => heldProfile(phone))
      .toMatchObject({
        ...{ isAnonymous: false, email: address(), nickname: 'Mia', birthdate: '1994-05-07' },
        ...{ mobile: '01012345678', emailEnabled: true },
      })
    expect(await (await newPhone()).signIn(address(), 'secret12')).toBe(userUid)
  })
})

test('too many sign-ups from one network have their own message, and a later try works', async ({
  phone,
}) => {
  const { page } = phone
  await openSignIn(phone)
  const signUp = /accounts:signUp/
  const message = 'TOO_MANY_ATTEMPTS_TRY_LATER : Exceeded quota for signing up.'
  await page.route(signUp, route => route.fulfill({ status: 400, json: { error: { message } } }))
  await button(phone, 'Start without an account').click()
  await expect(page.getByText(/Too many people are starting from your network/)).toBeVisible()
  await chooseWay(phone, 'Email')
  await signUpByMail(phone, address())
  await expectAlert(phone, 'Too many people are starting from your network')
  await page.unroute(signUp)
  await page.goBack()
  await page.goBack()
  await startAsGuest(phone)
})

test('the survey keeps its entries while a job is picked, and confirms only after saving', async ({
  phone,
}) => {
  const { page } = phone
  await openSignIn(phone)
  await startAsGuest(phone)
  await openRoute(phone.page, RouteName.RequestInfo)
  await button(phone, 'Close').click()
  await expectHome(phone)

  await openRoute(phone.page, RouteName.RequestInfo)
  await field(phone, /mm$/).click()
  await page.keyboard.type('04311994')
  await expect(page.getByRole('alert')).toHaveText('*Invalid format.')
  await field(phone, /dd$/).fill('30')
  await button(phone, 'Gender').click()
  await page.getByRole('radio', { name: 'Male', exact: true }).click()
  await button(phone, 'Close').click()
  await button(phone, 'Go back').click()

  await button(phone, 'Occupation').click()
  await field(phone, 'Other').fill('Astronaut')
  await button(phone, 'Working Professional').click()
  await button(phone, 'Designer').click()
  await expect(field(phone, 'Other').last()).toHaveValue('')
  await button(phone, 'Done').click()
  await button(phone, 'Occupation: Designer').click()
  await button(phone, 'Done').click()
  await expect(button(phone, 'Occupation: Designer')).toBeVisible()
  await expect(button(phone, 'Please fill out all')).toBeVisible()
  await field(phone, 'What do you use Dayvantor for?').fill('To sleep well')
  await button(phone, /All done/).click()

  await expect(page.getByRole('dialog')).toContainText('Saved')
  await expect(page.getByRole('dialog')).toBeFocused()
  await page.keyboard.press('Escape')
  await expectHome(phone)
  await expect
    .poll(() => heldProfile(phone))
    .toMatchObject({
      birthdate: '1994-04-30',
      job: 'Designer',
      gender: 1,
      interactionFlag: { requestUserInfoComplete: true },
    })
  expect(await sentEvents(phone, 'press request user info close')).toHaveLength(1)
})
