/** For tests with two phones of one person: each runs the app's store in a process of its own. */
import { fork } from 'node:child_process'
import { join } from 'node:path'
import type { Commands } from './phone.process'

/** A phone does what it is told, and answers when that has happened on its screen. */
export type Phone = {
  [Name in keyof Commands]: (
    ...given: Parameters<Commands[Name]>
  ) => Promise<Awaited<ReturnType<Commands[Name]>>>
} & { end(): void }

interface Answer {
  turn: number
  result?: unknown
  error?: string
}

/** Runs before anything else of the phone. */
const shiftClock = (milliseconds: number) => `
  const Real = Date
  const shift = ${milliseconds}
  globalThis.Date = class extends Real {
    constructor(...parts) { parts.length > 0 ? super(...parts) : super(Real.now() + shift) }
    static now() { return Real.now() + shift }
    // Days come from the test's process as they are.
    static [Symbol.hasInstance](value) { return value instanceof Real }
  }`

export function startPhone(clockShift = 0): Phone {
  const clock = `data:text/javascript,${encodeURIComponent(shiftClock(clockShift))}`
  const child = fork(join(import.meta.dirname, 'phone.process.ts'), {
    execArgv: ['--import', clock, '--import', 'tsx'],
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
  return new Proxy({} as Phone, {
    get: (_, name: string) =>
      name === 'end' ? () => child.kill() : (...given: unknown[]) => tell(name, given),
  })
}
