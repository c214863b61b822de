import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'

/**
 * UTC would hide mistakes with dates. This zone is west of it, while the browser tests run east. It
 * has no daylight saving time, so that results do not depend on the season.
 */
process.env.TZ = 'America/Phoenix'

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))

const testsIn = (...folders: string[]) => folders.map(path => `${path}/**/*.test.{ts,tsx}`)
const appWithCloud = testsIn('src/app', 'src/features', 'src/store', 'src/data', 'src/services')

export default defineConfig({
  resolve: { alias: { '#cloud': folder('./cloud'), '#': folder('./src') } },
  test: {
    // As in playwright.config.ts.
    retry: process.env.CI ? 1 : 0,
    // On a busy machine, some tests take several times as long as usual.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 30_000 } },
    silent: 'passed-only',
    // Longer values in the names of tests are cut off.
    chaiConfig: { truncateThreshold: 100 },
    projects: [
      {
        extends: true,
        test: {
          name: 'rules',
          include: testsIn('src', 'cloud', 'scripts', 'tests/phones'),
          exclude: appWithCloud,
        },
      },
      {
        extends: true,
        test: {
          name: 'cloud',
          include: appWithCloud,
          globalSetup: 'cloud/local/testing-setup.ts',
        },
      },
    ],
  },
})
