/**
 * The second half of `npm start`: the local cloud in this process, the app's bundler beside it, and
 * one address for the browser.
 */
import { type ChildProcess, spawn } from 'node:child_process'
import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import { startLocalCloud } from '#cloud/local/main'
import { seed } from '#cloud/local/seeds'
import { startProgress } from './install.mjs'
import { findPorts } from './ports'

const USUAL_PORT = 8700
const folder = '.local-cloud'
const runningPath = join(folder, 'running.json')
/** Stands once the invented people are complete, so that an interrupted first start is made up for. */
const seededPath = join(folder, 'seeded')

const { values: options } = parseArgs({
  options: {
    reset: { type: 'boolean' },
    empty: { type: 'boolean' },
    'no-open': { type: 'boolean' },
  },
})

/** The address of the app when it already runs from this folder. */
async function findRunning(): Promise<string | undefined> {
  if (!existsSync(runningPath)) return
  const { address } = JSON.parse(readFileSync(runningPath, 'utf8'))
  const answer = await fetch(address).catch(() => undefined)
  return answer?.ok ? address : undefined
}

function openBrowser(address: string): void {
  if (options['no-open'] || !process.stdout.isTTY) return
  const openers: Partial<Record<NodeJS.Platform, string[]>> = {
    darwin: ['open'],
    win32: ['cmd', '/c', 'start'],
  }
  const [program, ...parameters] = openers[process.platform] ?? ['xdg-open']
  const opener = spawn(program!, [...parameters, address], { stdio: 'ignore', detached: true })
  // Without a desktop the printed address is enough.
  opener.on('error', () => undefined)
  opener.unref()
}

function startBundler(port: number, variables: Record<string, string>): ChildProcess {
  const cli = join('node_modules', 'expo', 'bin', 'cli')
  // The first start compiles everything, and the person waits: no core stays idle.
  const parameters = ['--port', String(port), '--max-workers', String(availableParallelism())]
  const bundler = spawn(process.execPath, [cli, 'start', ...parameters], {
    stdio: ['ignore', 'pipe', 'pipe'],
    env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', ...variables },
  })
  process.on('exit', () => bundler.kill())
  return bundler
}

function readFault(text: string): string {
  try {
    return JSON.parse(text).message
  } catch {
    return text
  }
}

/** Asks for the page and its script, so that the browser finds both ready. */
async function waitForFirstScreen(address: string): Promise<void> {
  let page: Response | undefined
  while (!page) {
    page = await fetch(address).catch(() => undefined)
    if (!page) await new Promise(resolve => setTimeout(resolve, 100))
  }
  const script = /<script src="([^"]+)"/.exec(await page.text())?.[1]
  if (!script) throw new Error('The bundler answered without a page.')
  const bundle = await fetch(new URL(script.replaceAll('&amp;', '&'), address))
  if (!bundle.ok) throw new Error(`The app does not compile:\n${readFault(await bundle.text())}`)
  await bundle.arrayBuffer()
}

async function main(): Promise<void> {
  const running = await findRunning()
  if (running) {
    if (options.reset) throw new Error(`The app is running at ${running}. Stop it, then reset.`)
    console.log(`Dayvantor already runs at ${running}`)
    openBrowser(running)
    return
  }
  if (options.reset) rmSync(folder, { recursive: true, force: true })
  const isNew = !existsSync(seededPath)

  const started = Date.now()
  const stopProgress = startProgress(
    () =>
      `Preparing the app: ${Math.round((Date.now() - started) / 1000)} s` +
      (isNew ? ' (the first time takes up to half a minute)' : ''),
  )
  const first = await findPorts(USUAL_PORT, 4)
  const cloud = await startLocalCloud({
    folder,
    ports: { services: first, documents: first + 1, documentsGrpc: first + 2 },
    schedules: true,
  })
  const address = `http://localhost:${first + 3}`
  const bundler = startBundler(first + 3, {
    EXPO_PUBLIC_PROJECT_ID: cloud.projectId,
    EXPO_PUBLIC_LOCAL_CLOUD: JSON.stringify(cloud.localCloud),
  })
  const stop = async (code: number) => {
    bundler.removeAllListeners('exit')
    rmSync(runningPath, { force: true })
    await cloud.close()
    process.exit(code)
  }
  process.once('SIGINT', () => stop(0))
  process.once('SIGTERM', () => stop(0))
  let said = ''
  bundler.stdout?.on('data', text => {
    said += text
  })
  bundler.stderr?.on('data', text => {
    said += text
  })
  bundler.on('exit', () => {
    console.error(`\nThe app's bundler stopped:\n${said}`)
    stop(1)
  })

  await Promise.all([
    isNew && !options.empty ? seed(cloud) : undefined,
    waitForFirstScreen(address),
  ])
  writeFileSync(seededPath, '')
  stopProgress()
  writeFileSync(runningPath, JSON.stringify({ address }))
  console.log(`\nDayvantor runs at ${address}`)
  console.log(`Ctrl-C stops it. Your data stays in ${folder}/, project ${cloud.projectId}.\n`)
  bundler.stdout?.pipe(process.stdout)
  bundler.stderr?.pipe(process.stderr)
  openBrowser(address)
}

main().catch(error => {
  console.error(`\n${error instanceof Error ? error.message : error}`)
  process.exit(1)
})
