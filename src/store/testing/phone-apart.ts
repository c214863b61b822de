/**
 * For tests with several phones of one person. Each runs the app's store in its own process. They
 * have a cloud of their own, because its clock is shifted too.
 */
import { type ChildProcess, type ForkOptions, fork } from 'node:child_process'
import { once } from 'node:events'
import { join } from 'node:path'
import { type PageSettings, settings } from '#/platform/settings'
import type { Commands } from './phone.process'

/** Each command resolves when its result is on the phone's screen. */
export type Phone = {
  [Name in keyof Commands]: (
    ...given: Parameters<Commands[Name]>
  ) => Promise<Awaited<ReturnType<Commands[Name]>>>
}

interface Answer {
  turn: number
  result?: unknown
  error?: string
}

declare global {
  /** Sets how far the phone's clock is ahead of the real time. */
  var shiftClock: (milliseconds: number) => void
}

/** Runs before all other code of the phone. */
const clock = `
  const Real = Date
  let shift = 0
  globalThis.shiftClock = milliseconds => { shift = milliseconds }
  globalThis.Date = class extends Real {
    constructor(...parts) { parts.length > 0 ? super(...parts) : super(Real.now() + shift) }
    static now() { return Real.now() + shift }
    // Dates from the test's process are real ones.
    static [Symbol.hasInstance](value) { return value instanceof Real }
  }`

/** Prints through `console`, because Vitest hides that if all tests pass. */
function startProcess(path: string, options: ForkOptions): ChildProcess {
  const child = fork(path, { ...options, silent: true })
  for (const output of [child.stdout!, child.stderr!])
    output.on('data', text => console.warn(String(text)))
  return child
}

function startPhone(cloud: PageSettings): { phone: Phone; process: ChildProcess } {
  const child = startProcess(join(import.meta.dirname, 'phone.process.ts'), {
    execArgv: ['--import', `data:text/javascript,${encodeURIComponent(clock)}`, '--import', 'tsx'],
    env: {
      ...process.env,
      EXPO_PUBLIC_PROJECT_ID: cloud.projectId,
      EXPO_PUBLIC_LOCAL_CLOUD: JSON.stringify(cloud.localCloud),
    },
    serialization: 'advanced',
  })
  const answers = new Map<number, (answer: Answer) => void>()
  let turn = 0
  child.on('message', answer => answers.get((answer as Answer).turn)?.(answer as Answer))
  child.once('exit', () => {
    for (const answer of answers.values()) answer({ turn, error: 'The phone has ended.' })
  })

  const tell = (name: string, given: unknown[]) =>
    new Promise((resolve, reject) => {
      turn += 1
      answers.set(turn, ({ result, error }) =>
        error === undefined ? resolve(result) : reject(new Error(`${name}: ${error}`)),
      )
      child.send({ turn, name, given })
    })
  const phone = new Proxy({} as Phone, {
    get:
      (_, name: string) =>
      (...given: unknown[]) =>
        tell(name, given),
  })
  return { phone, process: child }
}

/** Starts phones that share a cloud. */
export async function startPhones(count: number) {
  const root = join(import.meta.dirname, '../../..')
  const server = startProcess(join(root, 'cloud/local/cloud.process.ts'), {
    execArgv: ['--import', 'tsx'],
    cwd: root,
  })
  const [cloud] = (await once(server, 'message')) as [PageSettings]
  // Lets the tests read this cloud's documents.
  Object.assign(settings, cloud)
  const started = Array.from({ length: count }, () => startPhone(cloud))
  const { host, services } = cloud.localCloud!
  return {
    phones: started.map(({ phone }) => phone),
    /** Sets the cloud's clock. Each phone has its own. */
    setCloudClock: (time: Date) =>
      fetch(`http://${host}:${services}/clock`, {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify({ time }),
      }),
    end() {
      for (const { process } of started) process.kill()
      server.kill()
    },
  }
}
