import { execFileSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  utimesSync,
} from 'node:fs'
import { join } from 'node:path'

const kept = join('node_modules', '.cache', 'app')
const HOUR = 3_600_000

/** Everything that the bundler reads. */
const sources = [
  ...['src', 'public', 'types', 'scripts/bundler', 'index.ts', 'package-lock.json'],
  ...['app.config.js', 'babel.config.js', 'metro.config.js', 'tsconfig.json'],
  ...readdirSync('.').filter(name => name.startsWith('.env')),
]

const listFiles = (path: string): string[] =>
  statSync(path).isDirectory()
    ? readdirSync(path).flatMap(name => listFiles(join(path, name)))
    : [path]

function nameSources(): string {
  const hash = createHash('sha256')
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  hash.update(JSON.stringify(settings.sort()))
  for (const path of sources.flatMap(listFiles).filter(path => !/\.(test|bench)\.tsx?$/.test(path)))
    hash.update(`${path}\0`).update(readFileSync(path))
  return hash.digest('hex').slice(0, 16)
}

/** Other test runs may still be using an earlier build. */
function removeOldApps(): void {
  for (const name of readdirSync(kept)) {
    const folder = join(kept, name)
    if (Date.now() - statSync(folder).mtimeMs > HOUR) rmSync(folder, { recursive: true })
  }
}

/**
 * Builds the app once for all tests, and again only after its sources have changed. `APP_FOLDER`
 * names an existing build to use instead.
 */
export default function buildApp(): void {
  if (process.env.APP_FOLDER) return
  const folder = join(kept, nameSources())
  if (!existsSync(folder)) {
    console.log('Building the app for the browser…')
    const unfinished = `${folder}-${process.pid}`
    mkdirSync(kept, { recursive: true })
    const parameters = ['expo', 'export', '--platform', 'web', '--output-dir', unfinished]
    execFileSync('npx', ['--no-install', ...parameters], {
      env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
      stdio: ['ignore', 'ignore', 'inherit'],
    })
    if (existsSync(folder)) rmSync(unfinished, { recursive: true })
    else renameSync(unfinished, folder)
  }
  utimesSync(folder, new Date(), new Date())
  removeOldApps()
  process.env.APP_FOLDER = folder
}
