// Finds a browser for the tests, or installs one.
import { execFileSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { createRequire } from 'node:module'
import { delimiter, join } from 'node:path'
import { giveUp, run } from './install.mjs'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
const macPaths = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
]

/** Where Playwright installs a browser, if it has one for this system. */
function playwrightPath() {
  try {
    // Not imported above, because `npm test` loads this file before it installs the packages. And
    // Playwright cannot load files with `import.meta`.
    const require = createRequire(join(process.cwd(), 'package.json'))
    return require('@playwright/test').chromium.executablePath()
  } catch {
    return ''
  }
}

/** `CHROMIUM_PATH` names a browser that is installed in an unusual place. */
export function findBrowser() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH
  const folders = (process.env.PATH ?? '').split(delimiter)
  const paths = folders.flatMap(folder => names.map(name => join(folder, name)))
  return [...paths, ...macPaths, playwrightPath()].find(path => existsSync(path))
}

const canUseApt = () => process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')

export async function installBrowser() {
  if (!findBrowser()) {
    console.log('Installing Chromium for the tests in the browser (a minute or two)…')
    if (canUseApt()) {
      const quiet = { stdio: ['ignore', 'ignore', 'inherit'] }
      await run('apt-get', ['update', '-qq'], quiet)
      const packages = ['chromium', 'fonts-noto-cjk']
      await run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', ...packages], quiet)
    }
    // Ubuntu has no such package.
    if (!findBrowser()) {
      const options = ['--no-shell', ...(canUseApt() ? ['--with-deps'] : [])]
      await run('npx', ['--no-install', 'playwright', 'install', ...options, 'chromium'])
    }
  }
  const browser = findBrowser()
  if (!browser)
    giveUp(
      'The tests need Chromium or Chrome. Install one, or say where it is:\n' +
        '  CHROMIUM_PATH=/path/to/chromium npm test',
    )
  try {
    execFileSync(browser, ['--version'], { stdio: 'pipe' })
  } catch (error) {
    giveUp(
      `The browser for the tests does not start. ${error.message}\n` +
        'Install it again, or set CHROMIUM_PATH. If it lacks system libraries, install them:\n' +
        '  npx playwright install-deps chromium',
    )
  }
}
