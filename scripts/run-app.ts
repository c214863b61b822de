/**
 * The second half of `npm start`. Runs the local cloud in this process and the app's bundler in
 * another.
 */
import { spawn } from 'node:child_process'
import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import type { PageSettings } from '#/platform/settings'
import { findAccount, PASSWORD } from '#cloud/local/lived-in-day'
import { type RunningCloud, startLocalCloud } from '#cloud/local/main'
import { SAMPLE_EMAIL, seed } from '#cloud/local/seeds'
import { startProgress } from './install.mjs'
import { findPorts } from './ports'

/**
 * The first of four ports in a row: 8700 for services, 8701 and 8702 for documents, 8703 for the
 * bundler. If one is taken, findPorts tries 8710 to 8713 next.
 */
const USUAL_PORT = 8700
const folder = '.local-cloud'
/**
 * Holds the address while the app runs. It is written after the first compile and removed on a
 * signal to stop.
 */
const runningPath = join(folder, 'running.json')
/** Contains the id of the project with complete sample data. If missing, a start adds the data. */
const seededPath = join(folder, 'seeded')

const { values: options } = parseArgs({
  options: {
    reset: { type: 'boolean' },
    empty: { type: 'boolean' },
    'no-open': { type: 'boolean' },
  },
})

/** Returns the app's address if it is already running from this folder. */
async function findRunning(): Promise<string | undefined> {
  if (!existsSync(runningPath)) return
  const { address } = JSON.parse(readFileSync(runningPath, 'utf8'))
  // The file can outlive a process that was killed, so the address counts only if it still
  // answers. A failed request means that nothing is running.
  const answer = await fetch(address).catch(() => undefined)
  return answer?.ok ? address : undefined
}

function openBrowser(address: string): void {
  if (options['no-open'] || !process.stdout.isTTY) return
  const openers: Partial<Record<NodeJS.Platform, string[]>> = {
    darwin: ['open'],
    win32: ['cmd', '/c', 'start'],
  }
  // Platforms other than macOS and Windows use xdg-open. On Windows, start is a command of the
  // shell, not a program, and therefore needs cmd.
  const [program, ...parameters] = openers[process.platform] ?? ['xdg-open']
  const opener = spawn(program!, [...parameters, address], { stdio: 'ignore', detached: true })
  // Without a desktop, the printed address is enough.
  opener.on('error', () => undefined)
  // Together with detached, this lets the opener live on without keeping this process waiting for
  // it.
  opener.unref()
}

/** Returns a function that starts printing the bundler's output. */
function startBundler(port: number, { projectId, localCloud }: PageSettings): () => void {
  const cli = join('node_modules', 'expo', 'bin', 'cli')
  // Uses all cores, because the first start compiles everything while people wait.
  const parameters = ['--port', String(port), '--max-workers', String(availableParallelism())]
  // Runs the CLI file directly with Node, without npx or a shell between, so that kill reaches the
  // bundler itself.
  const bundler = spawn(process.execPath, [cli, 'start', ...parameters], {
    stdio: ['ignore', 'pipe', 'pipe'],
    env: {
      ...process.env,
      EXPO_OFFLINE: '1',
      EXPO_NO_TELEMETRY: '1',
      // Compiles all screens at the start, so that none of them is slow to open later.
      EXPO_NO_METRO_LAZY: '1',
      EXPO_PUBLIC_PROJECT_ID: projectId,
      EXPO_PUBLIC_LOCAL_CLOUD: JSON.stringify(localCloud),
    },
  })
  // Kept back while the progress is shown, and printed if the bundler stops by itself.
  let said = ''
  const outputs = [bundler.stdout, bundler.stderr]
  for (const output of outputs) output.on('data', text => (said += text))
  bundler.on('exit', () => {
    console.error(`\nThe app's bundler stopped:\n${said}`)
    process.exit(1)
  })
  // Removes the exit listener first. Otherwise, a deliberate stop would be reported as a failure
  // and end this process with code 1.
  const end = () => {
    bundler.removeAllListeners('exit')
    bundler.kill()
  }
  // The exit event covers calls of process.exit, as after an error in main, which would otherwise
  // leave the bundler running.
  for (const event of ['SIGINT', 'SIGTERM', 'SIGHUP', 'exit']) process.once(event, end)
  return () => {
    for (const output of outputs) output.removeAllListeners('data').pipe(process.stdout)
  }
}

/**
 * Takes the message out of a JSON answer. An answer that is not JSON is returned as it is.
 */
function readFault(text: string): string {
  try {
    return JSON.parse(text).message
  } catch {
    return text
  }
}

/** Requests the page and its script, so that both are ready for the browser. */
async function compileApp(address: string): Promise<void> {
  let page: Response | undefined
  // Asks again every 100 ms until the bundler listens. There is no time limit here, but if the
  // bundler stops, its exit listener ends the process.
  while (!page) {
    page = await fetch(address).catch(() => undefined)
    if (!page) await new Promise(resolve => setTimeout(resolve, 100))
  }
  const script = /<script src="([^"]+)"/.exec(await page.text())?.[1]
  if (!script) throw new Error('The bundler answered without a page.')
  // The address comes from an HTML attribute, where & is written as &amp;. It can be relative, so
  // it is resolved against the page's address.
  const answer = await fetch(new URL(script.replaceAll('&amp;', '&'), address))
  const text = await answer.text()
  if (!answer.ok) throw new Error(`The app does not compile:\n${readFault(text)}`)
}

async function seedOnce(cloud: RunningCloud): Promise<void> {
  // Compares the project's id, so a folder whose project has changed is seeded again.
  const isSeeded = existsSync(seededPath) && readFileSync(seededPath, 'utf8') === cloud.projectId
  if (isSeeded) return
  if (!options.empty) await seed(cloud)
  // Written after seeding, so that an interrupted seeding is repeated at the next start. It is
  // also written with --empty, so later starts without that option add no data until a reset
  // removes the folder.
  writeFileSync(seededPath, cloud.projectId)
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

  let cloud: RunningCloud | undefined
  // A signal can arrive before the cloud has started, when cloud is still undefined. The exit at
  // the end also triggers the bundler's end listener.
  const stop = async () => {
    rmSync(runningPath, { force: true })
    await cloud?.close()
    process.exit()
  }
  for (const event of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.once(event, stop)

  const stopProgress = startProgress(() => 'Compiling the app (slow only the first time)')
  const first = await findPorts(USUAL_PORT, 4)
  const address = `http://localhost:${first + 3}`
  let showBundler = () => {}
  cloud = await startLocalCloud({
    folder,
    ports: { services: first, documents: first + 1, documentsGrpc: first + 2 },
    schedules: true,
    // The bundler gets the project id and the cloud's addresses through its environment, so it
    // cannot start before these settings are known.
    onAddressed(settings) {
      showBundler = startBundler(first + 3, settings)
    },
  })
  await Promise.all([compileApp(address), seedOnce(cloud)])
  stopProgress()
  // Written only now, so that a second npm start finds an address whose page is compiled and whose
  // data is complete.
  writeFileSync(runningPath, JSON.stringify({ address }))
  console.log(`\nDayvantor runs at ${address}`)
  if (await findAccount(cloud, SAMPLE_EMAIL))
    console.log(`To see weeks of data, sign in as ${SAMPLE_EMAIL}, password ${PASSWORD}.`)
  console.log(`Ctrl-C stops it. Your data stays in ${folder}/, project ${cloud.projectId}.\n`)
  // Comes after the messages above, so that the bundler's output does not bury the address.
  showBundler()
  openBrowser(address)
}

/**
 * The first pattern that matches the error's message wins. An error that matches none is printed
 * without advice.
 */
const advice: [RegExp, string][] = [
  [/EACCES|EPERM|EROFS|readonly/, 'The app keeps its data in this folder: make it writable.'],
  [/ENOSPC|disk is full/, 'Make room on the disk, then start again.'],
]

main().catch(error => {
  const text = error instanceof Error ? error.message : String(error)
  const found = advice.find(([fault]) => fault.test(text))
  console.error(`\n${text}${found ? `\n${found[1]}` : ''}`)
  process.exit(1)
})
