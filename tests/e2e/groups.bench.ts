/** Measures saving a group and moving on to its next member, with 4× CPU throttling. */
import { chromium, type Locator } from '@playwright/test'
import { wait } from '#/domain/wait'
import { findBrowser } from '../../scripts/browser.mjs'
import { startInstallation } from './helpers'
import { median, openHome } from './home.bench'

const GROUPS = 3
const MEMBERS = 4

/** From the press until an element that fits the selector and ends with the text is painted. */
async function measurePress(pressed: Locator, selector: string, text: string): Promise<number> {
  const page = pressed.page()
  await wait(1_500)
  const { x, y, width, height } = (await pressed.boundingBox())!
  const showing = await page.evaluateHandle(
    ([query, wanted]) => ({
      duration: new Promise<number>(resolve => {
        addEventListener(
          'pointerup',
          async ({ timeStamp }) => {
            for (let isShown = false; !isShown; ) {
              await new Promise(requestAnimationFrame)
              isShown = [...document.querySelectorAll(query)].some(
                element => element.textContent.endsWith(wanted) && element.checkVisibility(),
              )
            }
            setTimeout(() => resolve(performance.now() - timeStamp))
          },
          { capture: true, once: true },
        )
      }),
    }),
    [selector, text],
  )
  await page.mouse.click(x + width / 2, y + height / 2)
  return showing.evaluate(({ duration }) => duration)
}

export async function bench() {
  const { installation, stop } = await startInstallation()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  const { phone, page } = await openHome(browser, installation, 20)
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  await page.evaluate(() => {
    for (const key of [
      'alreadyShownHabitGroupOnboardingModal',
      'ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_HOME',
      'ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_ROUTINE_GROUP_FORM',
    ])
      localStorage.setItem(`dayvantor.${key}`, 'btrue')
  })
  await phone.cutOffCloud()

  const saves: number[] = []
  const steps: number[] = []
  // From the bottom up, so that each new group is in view.
  for (let group = GROUPS; group > 0; group--) {
    const title = `Group ${group}`
    const habits = Array.from({ length: MEMBERS }, (_, at) => `Habit ${group + at * GROUPS}.`)
    await button('Add habits and To-dos here :)').click()
    await page.getByRole('menuitem', { name: /Add Routine/ }).click()
    await page.getByRole('textbox').fill(title)
    await button('Add habits to build a routine').click()
    await button('Add Existing Habit').click()
    for (const name of habits) await page.getByRole('checkbox', { name }).click()
    await button('Add').click()
    saves.push(await measurePress(button('Save'), '[aria-label$=", menu"]', title))

    await button(`${title}, 0/${MEMBERS}`).click()
    for (const next of habits.slice(1)) steps.push(await measurePress(button('Done'), 'h1', next))
    await button('Skip').click()
    await button('Back to Home').click()
  }
  await browser.close()
  stop()
  return [
    {
      name: 'From saving a group offline to its row',
      value: median(saves),
      unit: 'ms',
      aim: 300,
    },
    {
      name: 'From "complete" to a group’s next member',
      value: median(steps),
      unit: 'ms',
      aim: 100,
    },
  ]
}
