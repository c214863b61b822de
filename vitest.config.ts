/*
 * Sets up one test run for app, cloud and script tests, with the global setup run once around
 * them.
 */
import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'

/**
 * Resolves against this file, so the aliases don't depend on the working directory.
 */
const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))

export default defineConfig({
  resolve: { alias: { '#cloud': folder('./cloud'), '#': folder('./src') } },
  test: {
    include: [
      'src/**/*.test.ts',
      'src/**/*.test.tsx',
      'cloud/**/*.test.ts',
      'scripts/**/*.test.ts',
    ],
    globalSetup: './cloud/local/vitest-cloud.ts',
    testTimeout: 20_000,
  },
})
