import { getConfig } from 'expo/config'
import { expect, test } from 'vitest'
import { webAppVersion } from './app-version'

test('the browser names the version that the stores get, as two numbers', () => {
  expect(webAppVersion).toBe(getConfig(process.cwd(), { skipPlugins: true }).exp.version)
  expect(webAppVersion).toMatch(/^\d+\.\d+$/)
})
