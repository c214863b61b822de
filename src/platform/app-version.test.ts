import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { webAppVersion } from './app-version'

test('the browser names the version that the stores get, as two numbers', () => {
  expect(webAppVersion).toBe(JSON.parse(readFileSync('app.json', 'utf8')).expo.version)
  expect(webAppVersion).toMatch(/^\d+\.\d+$/)
})
