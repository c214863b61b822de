/** `test` for everything that a person does in the browser, each worker with a cloud of its own. */
import { spawn } from 'node:child_process'
import { type BrowserContext, test as base, expect, type Page } from '@playwright/test'
import { USER_PROFILE_STORAGE_KEY } from '#/store/cache-keys'
import type { Installation } from '#cloud/local/serve-app'

export { expect } from '@playwright/test'

const post = (address: string, content: object) =>
  fetch(address, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(content),
  })

/** One person with a phone. */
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

  /** Turns the intro's pages, until the screen that offers to start or to sign in shows. */
  async passIntro(): Promise<void> {
    const dots = this.page.getByRole('progressbar', { name: /^(Progress|진행 상황)$/ })
    const count = Number(await dots.getAttribute('aria-valuemax'))
    for (let page = 0; page < count; page++)
      await this.page.getByRole('button', { name: /^(Next|I'm ready|다음)$/ }).click()
    await expect(dots).toBeHidden()
  }

  /** The profile that the app holds. */
  heldProfile(): Promise<Record<string, unknown>> {
    return this.page.evaluate(
      key => JSON.parse(localStorage.getItem(`dayvantor.${key}`)?.slice(1) ?? '{}'),
      USER_PROFILE_STORAGE_KEY,
    )
  }

  /** Takes a new account to an empty Home, as if its questions had been answered elsewhere. */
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

  /** Moves the phone and the cloud to the same time, which goes on from there. */
  async setClock(time: string | Date): Promise<void> {
    const target = new Date(time)
    await post(`${this.services}/clock`, { time: target })
    await this.context.clock.setSystemTime(target)
  }

  async setOffline(offline: boolean): Promise<void> {
    await this.context.setOffline(offline)
  }

  /**
   * Nothing of the cloud answers until the returned function is called. Pages still load, as the
   * code of an installed app does.
   */
  async cutOffCloud(): Promise<() => Promise<void>> {
    const { documents, services } = this.installation.localCloud
    const isCloud = ({ port }: URL) => [documents, services].includes(Number(port))
    await this.context.route(isCloud, route => route.abort('internetdisconnected'))
    return () => this.context.unroute(isCloud)
  }

  /** What the operators have set; it holds for everybody in this installation. */
  async setRemoteConfig(values: Record<string, string>): Promise<void> {
    await fetch(`${this.services}/remote-config`, {
      method: 'PUT',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(values),
    })
  }

  /** The app's next look finds another script. Only that one: each find would ask again. */
  async serveNewerCode(): Promise<void> {
    const page = '<script src="/newer.js"></script>'
    await this.context.route(
      `${this.installation.address}/`,
      route => route.fulfill({ contentType: 'text/html', body: page }),
      { times: 1 },
    )
  }

  /** Signs in before the app is opened. The account is created when it does not exist. */
  async signIn(email: string, password = 'secret12'): Promise<string> {
    const accounts = `${this.services}/identitytoolkit.googleapis.com/v1/accounts`
    const credential = { email, password, returnSecureToken: true }
    let answer = await post(`${accounts}:signInWithPassword?key=local`, credential)
    if (!answer.ok) answer = await post(`${accounts}:signUp?key=local`, credential)
    const { localId, idToken, refreshToken } = await answer.json()
    const stsTokenManager = { accessToken: idToken, refreshToken, expirationTime: 0 }
    const facts = { email, emailVerified: false, isAnonymous: false }
    const user = { uid: localId, ...facts, stsTokenManager, apiKey: 'local', appName: '[DEFAULT]' }
    // Where the client looks for the person of its last visit.
    await this.context.addInitScript(kept => {
      if (localStorage.getItem('signed-in-by-test')) return
      localStorage.setItem('signed-in-by-test', 'yes')
      localStorage.setItem('firebase:authUser:local:[DEFAULT]', kept)
    }, JSON.stringify(user))
    return localId
  }

  /** Gives an account weeks of habits, todos and diaries, and creates it when it does not exist. */
  async giveLivedInDay(email: string): Promise<void> {
    await post(`${this.services}/lived-in-day`, { email })
  }

  /** Runs a scheduled function of the cloud now. */
  async runSchedule(name: string): Promise<void> {
    await post(`${this.services}/schedules/${name}`, {})
  }
}

/** A cloud of its own and the built app, both gone with the returned function. */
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
 * Playwright's presses take no time and follow each other faster than a hand's. Where they meet at
 * one spot the app would see double presses, which here only held ones and `dblclick` are.
 */
function spacePresses(): void {
  // The clock of a test tells when an event is handled, not when it happened.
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
  /** Another person, with a phone of their own. */
  newPhone: () => Promise<Phone>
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
    await use(async () => {
      const context = await browser.newContext(contextOptions)
      contexts.push(context)
      await context.addInitScript(spacePresses)
      await context.clock.install()
      // Nothing that a test does may depend on the world outside, or reach it.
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

// On the vendor's emulators all tests have one long limit (playwright.config.ts).
if (process.env.INSTALLED_FUNCTIONS) test.setTimeout = () => undefined
