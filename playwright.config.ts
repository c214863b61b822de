import { defineConfig } from '@playwright/test'
import { findBrowser } from './scripts/browser.mjs'

/** The phones, their cloud and the tests themselves agree on which day it is. */
process.env.TZ = 'Asia/Seoul'

/** `npm run test:hosted`. Each function starts in a process of its own there, at its first call. */
const isHosted = process.env.INSTALLED_FUNCTIONS !== undefined
const slowest = isHosted ? 90_000 : 15_000

export default defineConfig({
  testDir: 'tests/e2e',
  globalSetup: './tests/e2e/build-app.ts',
  fullyParallel: true,
  workers: 4,
  // Tells a fault from a wait that was too short. `npm test` names the second tries, to be mended.
  retries: process.env.CI ? 1 : 0,
  timeout: isHosted ? 600_000 : 60_000,
  expect: { timeout: slowest },
  reporter: 'list',
  use: {
    ...(isHosted && { actionTimeout: slowest, navigationTimeout: slowest }),
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-US',
    timezoneId: process.env.TZ,
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findBrowser() },
  },
})
