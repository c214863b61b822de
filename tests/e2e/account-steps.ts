import type { Page } from '@playwright/test'
import type { Installation } from '#cloud/local/serve-app'
import { expect, type Phone } from './helpers'

export const button = ({ page }: Pick<Phone, 'page'>, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true })

export const field = ({ page }: Phone, name: string | RegExp) =>
  page.getByRole('textbox', { name, exact: true })

export const link = ({ page }: Phone, name: string) => page.getByRole('link', { name, exact: true })

export const checkbox = ({ page }: Phone, name: string | RegExp) =>
  page.getByRole('checkbox', { name })

/** Starts at the app's first screen. */
export async function openSignIn(phone: Phone): Promise<void> {
  await phone.open()
  await phone.passIntro()
  // In Korean the intro ends at the sign-in screen.
  if ((await phone.page.locator('html').getAttribute('lang')) !== 'ko')
    await phone.page.getByRole('link', { name: 'Already have an account' }).click()
}

/** Starts when a new account has its profile. */
export const reachHomeAsNewcomer = (phone: Phone): Promise<void> => phone.skipQuestionnaire()

export const expectHome = ({ page }: Phone): Promise<void> =>
  expect(page.getByRole('tab', { name: /^(Home|홈)$/ })).toBeVisible()

/** Starts at the sign-in screen. */
export async function startAsGuest(phone: Phone): Promise<void> {
  await button(phone, /Start without an account|계정 없이 시작하기/).click()
  await reachHomeAsNewcomer(phone)
}

/** On the sign-in screen, whose layout depends on the language. */
export async function chooseWay(phone: Phone, name: string): Promise<void> {
  const otherWays = button(phone, /Other ways to continue|다른 방법으로 시작하기/)
  const way = button(phone, new RegExp(`^(Continue with ${name}|${name}으?로 시작하기)$`))
  // A hosted project offers browsers only some ways, which then need no menu.
  await expect(otherWays.or(way).first()).toBeVisible()
  if (!(await way.isVisible())) await otherWays.click()
  await way.click()
}

/** Fills in the local cloud's page for a provider, which `open` opens, and presses a button. */
export async function answerStandIn(
  { page }: Phone,
  open: () => Promise<void>,
  entries: Record<string, string>,
  choice = 'Continue',
): Promise<void> {
  const [standIn] = await Promise.all([page.waitForEvent('popup'), open()])
  for (const [label, text] of Object.entries(entries))
    await standIn.getByLabel(label, { exact: true }).fill(text)
  const closed = standIn.waitForEvent('close')
  // The app closes the window when it has the result, perhaps before the click returns.
  await standIn
    .getByRole('button', { name: choice })
    .click()
    .catch(() => {})
  await closed
}

export const logInWith = (phone: Phone, provider: string, email: string, entries = {}) =>
  answerStandIn(phone, () => chooseWay(phone, provider), {
    Name: 'Mia',
    Address: email,
    ...entries,
  })

export async function typeBirthdate(phone: Phone, date: string): Promise<void> {
  await field(phone, /yyyy$/).click()
  await phone.page.keyboard.type(date)
}

/** The first field has the focus, and Enter moves to the next one. */
export async function typeAccount(
  phone: Phone,
  label: string,
  email: string,
  password = 'secret12',
): Promise<void> {
  const { keyboard } = phone.page
  await expect(field(phone, label)).toBeFocused()
  for (const text of [email, password, password]) {
    await keyboard.type(text)
    await keyboard.press('Enter')
  }
  await keyboard.type('Mia')
  await typeBirthdate(phone, '19940507')
}

export async function openEmailSignIn(phone: Phone): Promise<void> {
  await openSignIn(phone)
  await chooseWay(phone, 'Email')
}

export async function signUpByMail(phone: Phone, email: string, password?: string): Promise<void> {
  await link(phone, 'Sign up').click()
  await typeAccount(phone, 'Email', email, password)
  await expect(button(phone, 'Get started')).toBeDisabled()
  await checkbox(phone, 'Agree to All Terms').click()
  await button(phone, 'Get started').click()
}

export async function signIn(phone: Phone, email: string, password: string): Promise<void> {
  await field(phone, 'Email').fill(email)
  await field(phone, 'Password').fill(password)
  await phone.page.keyboard.press('Enter')
}

export const heldProfile = (phone: Phone) => phone.heldProfile()

/** The properties of the analytics events with this name. */
export const sentEvents = ({ page }: Phone, eventName: string): Promise<unknown[]> =>
  page.evaluate(
    name =>
      dayvantorOutsideCalls
        .filter(({ service, values }) => service === 'amplitude' && values[0] === name)
        .map(({ values }) => values[1]),
    eventName,
  )

const askAsOwner = (address: string, content: object) =>
  fetch(`http://127.0.0.1:${address}`, {
    method: 'POST',
    headers: { authorization: 'Bearer owner', 'content-type': 'application/json' },
    body: JSON.stringify(content),
  })

/** Does what deleting an account does: removes the profile and disables the login. */
export async function withdraw(
  { projectId, localCloud }: Installation,
  userUid: string,
): Promise<void> {
  const documents = `projects/${projectId}/databases/(default)/documents`
  const accounts = `identitytoolkit.googleapis.com/v1/projects/${projectId}/accounts`
  const changes = { localId: userUid, disableUser: true }
  await askAsOwner(`${localCloud.services}/${accounts}:update`, changes)
  await askAsOwner(`${localCloud.documents}/v1/${documents}:commit`, {
    writes: [{ delete: `${documents}/users/${userUid}` }],
  })
}

/** Logging out reloads the app. */
export async function logOut(phone: Pick<Phone, 'page'>): Promise<void> {
  await phone.page.getByRole('tab', { name: 'MY' }).click()
  await Promise.all([phone.page.waitForEvent('load'), button(phone, 'Log out').click()])
}

/** Everything that the page's site has stored in the browser, as one text. */
const readStorage = (page: Page): Promise<string> =>
  page.evaluate(async () => {
    const settled = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result)
        request.onerror = () => reject(request.error)
      })
    const stored: unknown[] = [{ ...localStorage }]
    for (const { name } of await indexedDB.databases()) {
      const database = await settled(indexedDB.open(name!))
      for (const store of database.objectStoreNames)
        stored.push(await settled(database.transaction(store).objectStore(store).getAll()))
      database.close()
    }
    return JSON.stringify(stored)
  })

/** Call these after logging out of an account from `giveLivedInDay`. */
export async function expectNothingStoredOf(email: string, page: Page): Promise<void> {
  const traces = new RegExp(`${email}|Drink water|Stretch`, 'g')
  // Another tab can still be about to reload.
  await expect(async () => expect((await readStorage(page)).match(traces)).toBeNull()).toPass({
    timeout: 15_000,
  })
}

export async function expectNothingOf(email: string, page: Page): Promise<void> {
  await expect(page.getByRole('progressbar', { name: 'Progress' })).toBeVisible()
  await expectNothingStoredOf(email, page)
}
