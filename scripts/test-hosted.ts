/**
 * Runs browser tests with the vendor's emulators in place of our document server and functions.
 *
 *     npm run test:hosted -- tests/e2e/social.spec.ts -g 'NAME'
 */
import { spawnSync } from 'node:child_process'
import { rmSync } from 'node:fs'
import { isVendorsServerInstalled } from '#cloud/local/documents/vendor.testing'
import { installFunctions } from './install-functions'

if (!isVendorsServerInstalled) {
  console.error('Install Java and "gcloud components install cloud-firestore-emulator" first.')
  process.exit(1)
}
const folder = installFunctions()
// Ctrl-C ends the tests, but the folder must still be removed.
process.on('SIGINT', () => undefined)
const { status } = spawnSync(
  'npx',
  ['--no-install', 'playwright', 'test', '--workers=1', ...process.argv.slice(2)],
  { stdio: 'inherit', env: { ...process.env, INSTALLED_FUNCTIONS: folder } },
)
rmSync(folder, { recursive: true })
process.exit(status ?? 1)
