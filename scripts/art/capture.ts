// Photographs the app's own screens for the pictures that show them, with the tests' phone and cloud.
import { mkdirSync, writeFileSync } from 'node:fs'
import { chromium, type Page } from '@playwright/test'
import sharp from 'sharp'
import buildApp from '../../tests/e2e/build-app'
import { Phone, startInstallation } from '../../tests/e2e/helpers'
import { findBrowser } from '../browser.mjs'

const folder = 'art/screens'
/** What a phone in a picture shows of a screen, in points. */
const view = { width: 360, height: 458 }

const button = (page: Page, name: RegExp | string) => page.getByRole('button', { name }).first()

/** One after the other, each from where the one before has led. */
const scenes: Record<string, (page: Page) => Promise<void>> = {
  async home(page) {
    await button(page, 'Close').click()
  },
  async reminder(page) {
    await page.getByText('Stretch', { exact: true }).click()
    await page.getByRole('dialog').getByRole('button', { name: 'Edit' }).click()
    await button(page, /When/).waitFor()
  },
  async occasion(page) {
    await button(page, /When/).click()
    await button(page, 'After waking up').waitFor()
  },
}

async function main(): Promise<void> {
  const removeApp = buildApp()
  const { installation, stop } = await startInstallation()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  mkdirSync(folder, { recursive: true })

  for (const colorScheme of ['light', 'dark'] as const) {
    const context = await browser.newContext({
      viewport: { width: view.width, height: 640 },
      deviceScaleFactor: 2,
      colorScheme,
      locale: 'en-US',
      timezoneId: 'UTC',
    })
    await context.clock.install()
    const page = await context.newPage()
    const phone = new Phone(installation, context, page)
    const review = page.getByRole('dialog').filter({ hasText: 'Leave a review' })
    await page.addLocatorHandler(review, () => review.getByLabel('Close').click())
    await phone.setClock('2026-11-13T10:00Z')
    await phone.giveLivedInDay(`${colorScheme}@example.com`)
    await phone.signIn(`${colorScheme}@example.com`)
    // A hint for beginners lies over the table until it was followed once.
    await context.addInitScript(() =>
      localStorage.setItem('dayvantor.IS_ROUTINE_GROUP_RUNNER_TOOTIP_ALREADY_SHOWN', 'btrue'),
    )
    await phone.open()
    await button(page, /Drink water/).waitFor()

    for (const [name, goThere] of Object.entries(scenes)) {
      await goThere(page)
      // Everything has slid to its place.
      await page.waitForTimeout(1_500)
      const shot = await page.screenshot({ clip: { x: 0, y: 0, ...view } })
      const small = await sharp(shot).png({ palette: true, effort: 10 }).toBuffer()
      writeFileSync(`${folder}/${name}-${colorScheme}.png`, small)
    }
    await context.close()
  }

  await browser.close()
  stop()
  removeApp?.()
}

main().then(
  () => process.exit(),
  error => {
    console.error(error)
    process.exit(1)
  },
)
