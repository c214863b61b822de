/** Measures how long the first routines take to appear on Home, with 4× CPU throttling. */
import { type Browser, chromium } from '@playwright/test'
import { wait } from '#/domain/wait'
import type { Installation } from '#cloud/local/serve-app'
import { findBrowser } from '../../scripts/browser.mjs'
import { Phone, startInstallation } from './helpers'
import { median } from './home.bench'
import { Newcomer } from './onboarding-steps'
import { measurePress, slowDown } from './stopwatch'

const NEWCOMERS = 5

/** The time on the closing page between the two measurements does not count. */
async function measureNewcomer(browser: Browser, installation: Installation): Promise<number> {
  // A fresh context shares no storage with the previous newcomer, so each run starts at the intro.
  // With notifications already permitted, the steps below have no question about reminders to
  // answer.
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-US',
    permissions: ['notifications'],
  })
  const page = await context.newPage()
  const newcomer = new Newcomer(new Phone(installation, context, page))
  await newcomer.begin()
  await newcomer.describeDay()
  await newcomer.passAppeal()
  await newcomer.agreeWithStatements()
  await newcomer.chooseTheme()
  await newcomer.pick('Make the bed', 'Have breakfast', 'Take vitamins')
  // Throttling starts only here, so the questionnaire runs at full speed. The pause lets the page
  // settle before the first measurement.
  await slowDown(page)
  await wait(1_500)
  const toClosing = await measurePress(newcomer.button('All picked'), {
    selector: 'button',
    text: "Let's start",
  })
  await wait(2_000)
  // The second measurement ends with the row of the habit picked last.
  const toHome = await measurePress(newcomer.button("Let's start"), {
    selector: '[aria-label*="Take vitamins, menu"]',
  })
  await context.close()
  // Presses of 200 ms and 250 ms would count as 450 ms, which is compared with the aim of 500 ms.
  return toClosing + toHome
}

export async function bench() {
  const { installation, stop } = await startInstallation()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  const durations: number[] = []
  // Newcomers run one after another, because parallel pages would compete for the processor and
  // distort the times.
  for (let count = 0; count < NEWCOMERS; count++)
    durations.push(await measureNewcomer(browser, installation))
  await browser.close()
  stop()
  const name = 'From the pick of the first routines to a filled Home'
  return [{ name, value: median(durations), unit: 'ms', aim: 500 }]
}
