/** The `test` function of all browser tests. Each worker has its own cloud. */
import { spawn } from 'node:child_process'
import {
  type BrowserContext,
  type BrowserContextOptions,
  test as base,
  expect,
  type Page,
} from '@playwright/test'
import { USER_PROFILE_STORAGE_KEY } from '#/store/cache-keys'
import type { Installation } from '#cloud/local/serve-app'

export { expect } from '@playwright/test'

const post = (address: string, content: object) =>
  fetch(address, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(content),
  })

/** A device with its own browser storage. */
export class Phone {
  constructor(
    private installation: Installation,
    private context: BrowserContext,
    readonly page: Page,
  ) {}

  private get services(): string {
    return `http://127.0.0.1:${this.installation.localCloud.services}`
  }

  async open(path = '/'): Promise<void> {
    await this.page.goto(this.installation.address + path)
  }

  /** Passes the intro's pages, up to the screen that offers to start or to sign in. */
  async passIntro(): Promise<void> {
    const dots = this.page.getByRole('progressbar', { name: /^(Progress|진행 상황)$/ })
    const count = Number(await dots.getAttribute('aria-valuemax'))
    for (let page = 0; page < count; page++)
      await this.page.getByRole('button', { name: /^(Next|I'm ready|다음)$/ }).click()
    await expect(dots).toBeHidden()
  }

  /** The profile in the app's cache. */
  heldProfile(): Promise<Record<string, unknown>> {
    return this.page.evaluate(
      key => JSON.parse(localStorage.getItem(`dayvantor.${key}`)?.slice(1) ?? '{}'),
      USER_PROFILE_STORAGE_KEY,
    )
  }

  /** Takes a new account to an empty Home, as if another device had answered the questionnaire. */
  async skipQuestionnaire(): Promise<void> {
    await expect.poll(() => this.heldProfile()).toHaveProperty('userUid')
    const { userUid } = await this.heldProfile()
    const { projectId, localCloud } = this.installation
    const documents = `projects/${projectId}/databases/(default)/documents`
    const flag = 'habitShoppingOnboardingComplete'
    const fields = { interactionFlag: { mapValue: { fields: { [flag]: { booleanValue: true } } } } }
    const write = {
      update: { name: `${documents}/users/${userUid}`, fields },
      updateMask: { fieldPaths: [`interactionFlag.${flag}`] },
    }
    await fetch(`http://127.0.0.1:${localCloud.documents}/v1/${documents}:commit`, {
      method: 'POST',
      headers: { authorization: 'Bearer owner', 'content-type': 'application/json' },
      body: JSON.stringify({ writes: [write] }),
    })
    await expect.poll(() => this.heldProfile()).toHaveProperty(['interactionFlag', flag], true)
    await expect(this.page.getByRole('tab', { name: /^(Home|홈)$/ })).toBeVisible()
  }

  /** From a fresh browser to the empty Home of a guest. */
  async startAsNewcomer(): Promise<void> {
    await this.open()
    await this.passIntro()
    await this.page.getByRole('button', { name: /Let's start|계정 없이 시작하기/ }).click()
    await this.skipQuestionnaire()
  }

  /** Sets the clocks of the device and the cloud to the same time. Both run on from there. */
  async setClock(time: string | Date): Promise<void> {
    const target = new Date(time)
    await post(`${this.services}/clock`, { time: target })
    await this.context.clock.setSystemTime(target)
  }

  async setOffline(offline: boolean): Promise<void> {
    await this.context.setOffline(offline)
  }

  /**
   * Blocks the cloud until the returned function is called. Pages still load, like the code of an
   * installed app.
   */
  async cutOffCloud(): Promise<() => Promise<void>> {
    const { documents, services } = this.installation.localCloud
    const isCloud = ({ port }: URL) => [documents, services].includes(Number(port))
    await this.context.route(isCloud, route => route.abort('internetdisconnected'))
    return () => this.context.unroute(isCloud)
  }

  /** Sets the operators' remote config for everybody in this installation. */
  async setRemoteConfig(values: Record<string, string>): Promise<void> {
    await fetch(`${this.services}/remote-config`, {
      method: 'PUT',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(values),
    })
  }

  /** Signs in before the app is opened. Creates the account if it does not exist. */
  async signIn(email: string, password = 'secret12'): Promise<string> {
    const accounts = `${this.services}/identitytoolkit.googleapis.com/v1/accounts`
    const credential = { email, password, returnSecureToken: true }
    let answer = await post(`${accounts}:signInWithPassword?key=local`, credential)
    if (!answer.ok) answer = await post(`${accounts}:signUp?key=local`, credential)
    const { localId, idToken, refreshToken } = await answer.json()
    const stsTokenManager = { accessToken: idToken, refreshToken, expirationTime: 0 }
    const facts = { email, emailVerified: false, isAnonymous: false }
    const user = { uid: localId, ...facts, stsTokenManager, apiKey: 'local', appName: '[DEFAULT]' }
    // The client looks here for the session of the last visit.
    await this.context.addInitScript(kept => {
      if (localStorage.getItem('signed-in-by-test')) return
      localStorage.setItem('signed-in-by-test', 'yes')
      localStorage.setItem('firebase:authUser:local:[DEFAULT]', kept)
    }, JSON.stringify(user))
    return localId
  }

  /** Gives an account weeks of habits, to-dos and diaries. Creates it if it does not exist. */
  async giveLivedInDay(email: string): Promise<void> {
    await post(`${this.services}/lived-in-day`, { email })
  }

  async runSchedule(name: string): Promise<void> {
    await post(`${this.services}/schedules/${name}`, {})
  }
}

/** Starts a separate cloud and serves the built app. `stop` ends both. */
export async function startInstallation(): Promise<{
  installation: Installation
  stop: () => void
}> {
  const parameters = ['--import', 'tsx', 'cloud/local/serve-app.ts', process.env.APP_FOLDER!]
  const server = spawn(process.execPath, parameters, { stdio: ['pipe', 'pipe', 'inherit'] })
  const line = await new Promise((resolve, reject) => {
    server.stdout.once('data', resolve)
    server.once('exit', () => reject(new Error('The installation did not start.')))
  })
  return { installation: JSON.parse(String(line)), stop: () => server.stdin.end() }
}

/**
 * Playwright's clicks are instant and follow each other faster than real ones, so the app would
 * take two in the same place for a double press. This spaces all but held presses and `dblclick`.
 */
function spacePresses(): void {
  // With the tests' clock, `timeStamp` is when an event is handled, not when it happened.
  const { get: timeOf } = Object.getOwnPropertyDescriptor(Event.prototype, 'timeStamp')!
  let pressedAt = 0
  let pause = 0
  const notePress = (event: Event) => {
    pressedAt = timeOf!.call(event)
  }
  const space = (event: PointerEvent) => {
    const time = timeOf!.call(event)
    const isDoubleClick = event.pointerType === 'mouse' && event.detail > 1
    if (time - pressedAt < 30 && !isDoubleClick) pause += 1_000
    Object.defineProperty(event, 'timeStamp', { value: time + pause })
  }
  window.addEventListener('pointerdown', notePress, true)
  window.addEventListener('click', space, true)
}

interface TestParts {
  phone: Phone
  /** Another device, with storage of its own. */
  newPhone: (options?: BrowserContextOptions) => Promise<Phone>
}

export const test = base.extend<TestParts, { installation: Installation }>({
  installation: [
    // biome-ignore lint/correctness/noEmptyPattern: the runner reads the names of this pattern
    async ({}, use) => {
      const { installation, stop } = await startInstallation()
      await use(installation)
      stop()
    },
    { scope: 'worker' },
  ],
  newPhone: async ({ browser, installation, contextOptions }, use) => {
    const contexts: BrowserContext[] = []
    await use(async options => {
      const context = await browser.newContext({ ...contextOptions, ...options })
      contexts.push(context)
      await context.addInitScript(spacePresses)
      await context.clock.install()
      // Tests must not access the internet.
      await context.route(
        ({ hostname }) => !['localhost', '127.0.0.1'].includes(hostname),
        route => route.abort(),
      )
      return new Phone(installation, context, await context.newPage())
    })
    await post(`http://127.0.0.1:${installation.localCloud.services}/clock`, { time: null })
    for (const context of contexts) await context.close()
  },
  phone: async ({ newPhone }, use) => use(await newPhone()),
})

// With the vendor's emulators, all tests share one long timeout (playwright.config.ts).
if (process.env.INSTALLED_FUNCTIONS) test.setTimeout = () => undefined
