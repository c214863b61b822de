import { getConfig } from 'expo/config'
import { expect, test } from 'vitest'
import { webAppVersion } from './app-version'

test('the browser version equals the store version and has two numbers', () => {
  expect(webAppVersion).toBe(getConfig(process.cwd(), { skipPlugins: true }).exp.version)
  expect(webAppVersion).toMatch(/^\d+\.\d+$/)
})
