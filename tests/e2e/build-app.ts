import { execFileSync } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

/** Builds the app once for all tests; `APP_FOLDER` names one that is built already. */
export default function buildApp(): (() => void) | undefined {
  if (process.env.APP_FOLDER) return
  const folder = mkdtempSync(join(tmpdir(), 'dayvantor-app-'))
  console.log('Building the app for the browser…')
  const parameters = ['expo', 'export', '--platform', 'web', '--output-dir', folder]
  execFileSync('npx', ['--no-install', ...parameters], {
    env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
    stdio: ['ignore', 'ignore', 'inherit'],
  })
  process.env.APP_FOLDER = folder
  return () => rmSync(folder, { recursive: true })
}
