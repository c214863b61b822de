import { defineConfig } from '@playwright/test'
import { findBrowser } from './scripts/browser.mjs'

/** The phones, their cloud and the tests themselves agree on which day it is. */
process.env.TZ = 'Asia/Seoul'

export default defineConfig({
  testDir: 'tests/e2e',
  globalSetup: './tests/e2e/build-app.ts',
  fullyParallel: true,
  workers: 4,
  // Tells a fault from a wait that was too short. `npm test` names the second tries, to be mended.
  retries: process.env.CI ? 1 : 0,
  timeout: 60_000,
  expect: { timeout: 15_000 },
  reporter: 'list',
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-US',
    timezoneId: process.env.TZ,
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findBrowser() },
  },
})
