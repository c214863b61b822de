/** Measures finding and visiting somebody, in Chromium with 4× CPU throttling. */
import { chromium, type Locator, type Page } from '@playwright/test'
import { wait } from '#/domain/wait'
import { openDatabase, storeDocuments } from '#cloud/local/database'
import { Documents } from '#cloud/local/lives/documents'
import { inventProfile } from '#cloud/local/lives/profile'
import type { Installation } from '#cloud/local/serve-app'
import { findBrowser } from '../../scripts/browser.mjs'
import { startInstallation } from './helpers'
import { giveRoutines, median, openHome } from './home.bench'

const PEOPLE = 10_000
const VISITS = 5

async function addPeople(installation: Installation): Promise<void> {
  const documents = new Documents()
  for (let index = 0; index < PEOPLE; index++)
    documents.put(`users/p${index}`, inventProfile(`p${index}`))
  const database = openDatabase(installation)
  await storeDocuments(database, documents)
  await database.terminate()
}

/** From the next event of this type until a visible match has been painted. */
async function measure(page: Page, event: string, selector: string, act: () => Promise<void>) {
  const showing = await page.evaluateHandle(
    ([event, selector]) => ({
      duration: new Promise<number>(resolve => {
        addEventListener(
          event,
          async ({ timeStamp }) => {
            do await new Promise(requestAnimationFrame)
            while (![...document.querySelectorAll(selector)].some(one => one.checkVisibility()))
            setTimeout(() => resolve(performance.now() - timeStamp))
          },
          { capture: true, once: true },
        )
      }),
    }),
    [event, selector],
  )
  await act()
  const duration = await showing.evaluate(({ duration }) => duration)
  await wait(1_000)
  return duration
}

async function measurePress(target: Locator, selector: string): Promise<number> {
  const { x, y, width, height } = (await target.boundingBox())!
  const page = target.page()
  return measure(page, 'pointerup', selector, () => page.mouse.click(x + width / 2, y + height / 2))
}

export async function bench() {
  const { installation, stop } = await startInstallation()
  await addPeople(installation)
  // A new person for each visit, so that nothing is cached.
  for (let visit = 0; visit < VISITS; visit++)
    await giveRoutines(installation, `host${visit}`, 20, 8)
  const browser = await chromium.launch({ executablePath: findBrowser() })
  const { page } = await openHome(browser, installation, 1)
  await page.getByRole('tab', { name: 'Social' }).click()
  await page.getByRole('button', { name: 'Find Varuravuv' }).click()
  await wait(3_000)

  const [searches, homes, days]: number[][] = [[], [], []]
  const cell = (isDone: boolean) => `[aria-label*="Habit 7."][aria-pressed="${isDone}"]`
  for (let visit = 0; visit < VISITS; visit++) {
    await page.getByRole('textbox').fill('p')
    await wait(2_000)
    const found = `[data-testid^="@p${visit + 1}000"]`
    searches.push(await measure(page, 'keydown', found, () => page.keyboard.press(`${visit + 1}`)))

    await page.getByRole('textbox').fill(`host${visit}`)
    await wait(2_000)
    homes.push(await measurePress(page.getByRole('button', { name: `@host${visit}` }), cell(false)))

    // Today nothing is done, and on a Monday there is no earlier day in the week to compare.
    const isMonday = new Date().getDay() === 1
    const other = page.getByRole('tab', { name: /\d/ }).nth(isMonday ? 1 : 0)
    const selected = `[aria-selected="true"][aria-label="${await other.getAttribute('aria-label')}"]`
    days.push(await measurePress(other, isMonday ? selected : cell(true)))
    await page.getByRole('button', { name: 'Back' }).click()
  }
  await browser.close()
  stop()
  return [
    {
      name: 'Another person’s home with 20 routines',
      value: median(homes),
      unit: 'ms',
      aim: 1_000,
    },
    { name: 'Another day there', value: median(days), unit: 'ms', aim: 150 },
    {
      name: 'From the last key to search results among 10,000 people',
      value: median(searches),
      unit: 'ms',
      aim: 400,
    },
  ]
}
