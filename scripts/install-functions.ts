import { execFileSync } from 'node:child_process'
import { cpSync, mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

/**
 * Installs the bundle of `npm run build:functions` as a hosted project does. It uses a separate
 * folder, because inside the checkout the functions would also find the app's packages.
 */
export function installFunctions(): string {
  const folder = mkdtempSync(join(tmpdir(), 'dayvantor-functions-'))
  cpSync('dist/functions', folder, { recursive: true })
  const quietly = ['--prefer-offline', '--ignore-scripts', '--no-audit', '--no-fund', '--silent']
  execFileSync('npm', ['ci', ...quietly], { cwd: folder, stdio: 'inherit' })
  return folder
}
