/** At night, a push message starts the app in the background. It is opened the next morning. */
import { act, cleanupAsync, render } from '@testing-library/react-native/pure'
import '#/app/entry'
import { Root } from '#/app/root'
import { isLightTheme } from '#/assets/theme'
import { navigationRef } from '#/services/navigation'

// Jest hoists this above the imports, so the app's modules already see a dark phone when they
// load. `getColorScheme` reads `theme` at each call, so a test changes the theme by assigning to
// it.
jest.mock('react-native/Libraries/Utilities/NativeAppearance', () => ({
  default: {
    theme: 'dark',
    getColorScheme() {
      return this.theme
    },
    setColorScheme() {},
    addListener() {},
    removeListeners() {},
  },
}))
jest.mock('expo-updates', () => ({ isEnabled: false }))
const phone = jest.requireMock('react-native/Libraries/Utilities/NativeAppearance').default

const reload = jest.fn(async () => {})
/**
 * Kept from before the spy, which would otherwise call itself without end.
 */
const { now } = Date

beforeEach(() => {
  reload.mockClear()
  globalThis.expo.reloadAppAsync = reload
  // Moves the clock on by 28,800,000 milliseconds, or eight hours, since the modules were loaded.
  jest.spyOn(Date, 'now').mockImplementation(() => now() + 8 * 3_600_000)
})
afterEach(async () => {
  await cleanupAsync()
  jest.restoreAllMocks()
})

/**
 * The empty `act` lets effects and promises that are already resolved finish before the test
 * looks.
 */
async function open() {
  render(<Root />)
  await act(async () => {})
}

test('the app reloads if the colour theme has changed', async () => {
  // This value was fixed when the theme module loaded, so the later change to 'light' contradicts
  // it.
  expect(isLightTheme).toBe(false)
  phone.theme = 'light'
  await open()
  expect(reload).toHaveBeenCalledTimes(1)
  expect(navigationRef.isReady()).toBe(false)
  // The mocked phone is shared, and the tests below need the theme to match again.
  phone.theme = 'dark'
})

test('the app reloads if the time zone has changed', async () => {
  const options = new Intl.DateTimeFormat().resolvedOptions()
  // Only the zone differs from the real options, so nothing else can cause the reload.
  const landed = { ...options, timeZone: 'Pacific/Auckland' }
  jest.spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions').mockReturnValue(landed)
  await open()
  expect(reload).toHaveBeenCalledTimes(1)
})

// The eight hours have passed here too, so time alone must not cause a reload.
test('otherwise the app continues without a reload', async () => {
  await open()
  expect(reload).not.toHaveBeenCalled()
})
