/**
 * Runs the deployable functions in this process. Callables answer requests, document triggers
 * follow the document server's commits, and schedules run by the clock or by name.
 */
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { compileFunction } from 'node:vm'
import { build } from 'esbuild'
import type { Request, Response } from 'express'
import { matchesCron } from './cron'
import type { DocumentChange, RawDocument } from './documents/changes'
import type { Follower } from './documents/journal'

const root = join(import.meta.dirname, '../..')
const entry = join(root, 'cloud/functions/index.ts')

/** The server library's description of a function. */
interface Endpoint {
  region?: string[]
  callableTrigger?: object
  httpsTrigger?: object
  scheduleTrigger?: { schedule: string; timeZone?: string }
  eventTrigger?: {
    eventType: string
    eventFilters: { document?: string }
    eventFilterPathPatterns?: { document?: string; ref?: string }
    retry?: boolean
  }
}

type CloudFunction = ((...input: unknown[]) => unknown) & {
  __endpoint: Endpoint
  run?(event: unknown): unknown
}

export interface MountedFunctions extends Follower {
  /** Answers `/PROJECT/REGION/NAME`. Returns false if there is no such function. */
  handle(request: Request, response: Response): boolean
  /** Reports a change in the presence database, at a path such as `status/UID`. */
  presenceChanged(path: string, before: unknown, after: unknown): void
  /** Waits for running triggers, then runs a schedule regardless of the time. */
  run(name: string): Promise<void>
  /** Resolves when no function is running, including triggers set off by other functions. */
  settled(): Promise<void>
  schedules: string[]
  close(): void
}

/**
 * Each cloud needs its own copy of the server library, because the library remembers the project
 * and the addresses that it was loaded with.
 */
function load(code: string): Record<string, CloudFunction> {
  const require = createRequire(entry)
  const library = /node_modules\/(firebase-functions|firebase-admin)\//
  for (const path of Object.keys(require.cache)) {
    if (library.test(path)) delete require.cache[path]
  }
  Reflect.deleteProperty(globalThis, Symbol.for('firebase-functions:v2:globalOptions'))

  const module = { exports: {} as Record<string, CloudFunction> }
  const names = ['module', 'exports', 'require']
  const run = compileFunction(code, names, { filename: 'cloud/functions.js' })
  const { debug, warn } = console
  // The library keeps the functions of `console` that it finds now. It logs every accepted call, and
  // warns about deleted documents and rejected tokens, which are normal.
  console.debug = () => undefined
  console.warn = (...texts) =>
    /Snapshot has no readTime|auth token/i.test(String(texts[0])) || warn(...texts)
  run(module, module.exports, require)
  Object.assign(console, { debug, warn })
  return module.exports
}

async function bundle(): Promise<string> {
  const { outputFiles } = await build({
    entryPoints: [entry],
    bundle: true,
    write: false,
    platform: 'node',
    format: 'cjs',
    packages: 'external',
    tsconfig: join(root, 'tsconfig.json'),
    logLevel: 'silent',
  })
  return outputFiles[0]!.text
}

interface Change {
  path: string
  before?: unknown
  after?: unknown
}

const kindOf = ({ before, after }: Change) => (before ? (after ? 'updated' : 'deleted') : 'created')

/** `users/{uid}/goals/{id}` */
const toPattern = (path: string) => new RegExp(`^${path.replaceAll(/\{[^/]+\}/g, '[^/]+')}$`)

const documentEvent = 'google.cloud.firestore.document.v1.'
const presenceEvent = 'google.firebase.database.ref.v1.'

const orNothing = (document: RawDocument | null) => document ?? undefined

const describeDocument = (change: DocumentChange, project: string) => ({
  source: `//firestore.googleapis.com/projects/${project}/databases/(default)`,
  datacontenttype: 'application/json',
  project,
  database: '(default)',
  namespace: '(default)',
  document: change.path,
  data: { value: orNothing(change.after), oldValue: orNothing(change.before) },
})

export const describePresence = (change: Change, project: string) => ({
  source: `//firebasedatabase.googleapis.com/projects/_/instances/${project}`,
  firebasedatabasehost: 'firebaseio.com',
  instance: project,
  ref: change.path,
  data: { data: change.before, delta: change.after },
})

/** Storing years of data starts so many triggers that together they would need gigabytes. */
const MOST_TRIGGERS = 100

/** Runs tasks in order, with a limit on how many run at the same time. */
function inTurns(most: number) {
  const waiting: (() => void)[] = []
  let underWay = 0
  return async <Result>(work: () => Result): Promise<Awaited<Result>> => {
    if (underWay === most) await new Promise<void>(resolve => waiting.push(resolve))
    else underWay += 1
    try {
      return await work()
    } finally {
      const next = waiting.shift()
      if (next) next()
      else underWay -= 1
    }
  }
}

/** The hosted platform repeats a failed trigger for a day, if its function asks for that. */
const MOST_ATTEMPTS = 5

async function attempt(times: number, work: () => unknown): Promise<void> {
  try {
    await work()
  } catch (error) {
    if (times === 1) throw error
    await attempt(times - 1, work)
  }
}

export async function mountFunctions(project: string, byTheClock: boolean) {
  const functions = Object.entries(load(await bundle())).filter(([, run]) => run.__endpoint)
  const regionOf = (run: CloudFunction) => run.__endpoint.region?.[0] ?? 'us-central1'
  const running = new Set<Promise<void>>()

  const start = (name: string, work: () => unknown): Promise<void> => {
    const run = (async () => {
      try {
        await work()
      } catch (error) {
        console.error(`The function ${name} failed:`, error)
        throw error
      }
    })()
    const settled = run.catch(() => undefined)
    running.add(settled)
    settled.finally(() => running.delete(settled))
    return run
  }

  const addresses = new Map(
    functions
      .filter(([, run]) => run.__endpoint.callableTrigger || run.__endpoint.httpsTrigger)
      .map(([name, run]) => [`/${project}/${regionOf(run)}/${name}`, run]),
  )

  const triggers = functions.flatMap(([name, run]) => {
    const { eventTrigger } = run.__endpoint
    if (!eventTrigger) return []
    const { eventType, eventFilters, eventFilterPathPatterns, retry } = eventTrigger
    const { document, ref } = { ...eventFilters, ...eventFilterPathPatterns }
    const attempts = retry ? MOST_ATTEMPTS : 1
    return [{ name, run, eventType, attempts, pattern: toPattern(document ?? ref ?? '') }]
  })
  const findTriggers = (events: string, change: Change) => {
    const kinds = [kindOf(change), 'written'].map(kind => events + kind)
    return triggers.filter(
      ({ eventType, pattern }) => kinds.includes(eventType) && pattern.test(change.path),
    )
  }
  const inTurn = inTurns(MOST_TRIGGERS)
  const tell = async (events: string, change: Change & { time: string }, description: object) => {
    const runs = findTriggers(events, change).map(({ name, run, eventType, attempts }) => {
      const event = {
        specversion: '1.0',
        id: `${change.path}@${change.time}`,
        type: eventType,
        time: change.time,
        location: regionOf(run),
        ...description,
      }
      return start(name, () => attempt(attempts, () => inTurn(() => run(event))))
    })
    await Promise.allSettled(runs)
  }

  const schedules = new Map(functions.filter(([, run]) => run.__endpoint.scheduleTrigger))
  for (const [name, run] of schedules) {
    const { schedule, timeZone } = run.__endpoint.scheduleTrigger!
    matchesCron(schedule, new Date())
    if (timeZone !== 'UTC') throw new Error(`The schedule ${name} needs timeZone: 'UTC'.`)
  }
  const runSchedule = async (name: string) => {
    const schedule = schedules.get(name)
    if (!schedule) throw new Error(`There is no schedule named ${name}.`)
    await start(name, () => schedule.run?.({ scheduleTime: new Date().toISOString() }))
  }
  let timer: NodeJS.Timeout | undefined
  const waitForNextMinute = () => {
    timer = setTimeout(everyMinute, 60_000 - (Date.now() % 60_000))
  }
  const everyMinute = () => {
    waitForNextMinute()
    for (const [name, run] of schedules) {
      const { schedule } = run.__endpoint.scheduleTrigger!
      if (matchesCron(schedule, new Date())) runSchedule(name).catch(() => undefined)
    }
  }
  if (byTheClock) waitForNextMinute()

  const mounted: MountedFunctions = {
    schedules: [...schedules.keys()],
    handle(request, response) {
      const run = addresses.get(request.path)
      run?.(request, response)
      return run !== undefined
    },
    follows: change => findTriggers(documentEvent, change).length > 0,
    changed: change => tell(documentEvent, change, describeDocument(change, project)),
    presenceChanged(path, before, after) {
      const change = { path, before, after, time: new Date().toISOString() }
      tell(presenceEvent, change, describePresence(change, project))
    },
    async run(name) {
      await mounted.settled()
      await runSchedule(name)
    },
    async settled() {
      while (running.size > 0) await Promise.all(running)
    },
    close: () => clearTimeout(timer),
  }
  return mounted
}
