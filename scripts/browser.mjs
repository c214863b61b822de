// Finds a browser for the tests, or installs one if that is possible without asking.
import { execFileSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { giveUp, run } from './install.mjs'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
const macPaths = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
]

/** `CHROMIUM_PATH` names a browser that is installed in an unusual place. */
export function findBrowser() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH
  const folders = (process.env.PATH ?? '').split(delimiter)
  const paths = folders.flatMap(folder => names.map(name => join(folder, name)))
  return [...paths, ...macPaths].find(path => existsSync(path))
}

const canUseApt = () => process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')

export async function installBrowser() {
  if (!findBrowser() && canUseApt()) {
    console.log('Installing Chromium for the tests in the browser (a minute or two)…')
    const quiet = { stdio: ['ignore', 'ignore', 'inherit'] }
    await run('apt-get', ['update', '-qq'], quiet)
    const packages = ['chromium', 'fonts-noto-cjk']
    await run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', ...packages], quiet)
  }
  const browser = findBrowser()
  if (!browser)
    giveUp(
      'The tests need Chromium or Chrome. Install one, or say where it is:\n' +
        '  CHROMIUM_PATH=/path/to/chromium npm test',
    )
  try {
    execFileSync(browser, ['--version'], { stdio: 'ignore' })
  } catch {
    giveUp(`The browser at ${browser} does not start. Install it again, or set CHROMIUM_PATH.`)
  }
}
