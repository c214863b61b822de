/** Measures the scheduled functions, with the document server in a separate process. */
import { execFile } from 'node:child_process'
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { json } from 'node:stream/consumers'
import { promisify } from 'node:util'
import type { Firestore } from '@google-cloud/firestore'
import { firstDay, getTimeZone } from '#/domain/dates'
import { formatAlarmTime, wrapMinutes } from '#/domain/routines/alarm-time'
import { openDatabase, storeDocuments } from '#cloud/local/database'
import { serveApart } from '#cloud/local/documents/apart.testing'
import { Documents, Lifetime } from '#cloud/local/lives/documents'
import { inventProfile } from '#cloud/local/lives/profile'
import { liveRoutines } from '#cloud/local/lives/routines'
import type { Figure } from '../../scripts/bench'

/**
 * Has to be a multiple of the batch size below, because whole batches are written: 10,000 people
 * take 20 writes of 500. It is also the exact number of messages that the check after the run
 * expects.
 */
const REMINDERS = 10_000
const PEOPLE_PER_WRITE = 500

const execute = promisify(execFile)

/** Every document that the library reads passes through `snapshot_`. */
const runOnce = `
  const { prototype } = require('firebase-admin/firestore').Firestore
  const { snapshot_ } = prototype
  let reads = 0
  prototype.snapshot_ = function (...input) { reads += 1; return snapshot_.apply(this, input) }
  const [name, scheduleTime] = process.argv.slice(1)
  const schedule = require('./dist/functions')[name]
  const start = performance.now()
  schedule.run({ scheduleTime }).then(() => {
    const seconds = (performance.now() - start) / 1000
    console.log(JSON.stringify({ reads, seconds, megabytes: process.resourceUsage().maxRSS / 1024 }))
    process.exit()
  })`

/**
 * Adds the people from `from` up to but not including `to`, one stored batch after another. The
 * inner loop does not look at `to`, so the distance between both must be a multiple of 500; with 0
 * and 700 it would add 1,000 people. Ids continue the numbering, so a later call that starts where
 * the former one ended creates new people.
 */
async function addPeople(
  database: Firestore,
  from: number,
  to: number,
  add: (uid: string, documents: Documents) => void,
) {
  for (let first = from; first < to; first += PEOPLE_PER_WRITE) {
    const documents = new Documents()
    for (let i = first; i < first + PEOPLE_PER_WRITE; i++) add(`person${i}`, documents)
    await storeDocuments(database, documents)
  }
}

export async function bench(): Promise<Figure[]> {
  await execute('npm', ['run', '--silent', 'build:functions'])
  const tokens: string[] = []
  // Also stands in for the account server, which is asked whether a device is locked out.
  const outbox = createServer(async (request, response) => {
    // Only a body that is a list counts as messages. Anything else that is posted here just gets
    // the empty answer.
    const sent = await json(request)
    if (Array.isArray(sent)) for (const { token } of sent) tokens.push(token)
    response.setHeader('content-type', 'application/json').end('{}')
  }).listen(0, '127.0.0.1')
  // The port is chosen by the system, so `run` can read it from `address()` only after the server
  // listens.
  await once(outbox, 'listening')
  const server = await serveApart({})
  const localCloud = {
    host: '127.0.0.1',
    documentsGrpc: server.grpcPort,
    documents: 0,
    services: 0,
  }
  const database = openDatabase({ projectId: server.project, localCloud })

  // Runs one schedule in a fresh process, so that reads, time and memory belong to this run alone.
  // The child prints a single line of JSON, which is the result. If it exits with an error,
  // `execute` rejects and the benchmark stops.
  const run = async (name: string, time = new Date()) => {
    const host = `127.0.0.1:${(outbox.address() as AddressInfo).port}`
    const env = {
      ...process.env,
      GCLOUD_PROJECT: server.project,
      FIREBASE_CONFIG: JSON.stringify({ projectId: server.project }),
      FIRESTORE_EMULATOR_HOST: `127.0.0.1:${server.grpcPort}`,
      FIREBASE_AUTH_EMULATOR_HOST: host,
      PUSH_OUTBOX: `http://${host}`,
    }
    // Without a limit, the size of the heap depends on this machine's memory.
    const parameters = ['--max-old-space-size=128', '-e', runOnce, name, time.toISOString()]
    const { stdout } = await execute(process.execPath, parameters, { env })
    return JSON.parse(stdout) as Record<'reads' | 'seconds' | 'megabytes', number>
  }

  try {
    // Must be in the future until everybody is stored. A run uses the later of this and its clock.
    const due = new Date(Date.now() + 30 * 60_000)
    // Minutes since midnight in UTC, such as 860 for 14:20. The `clock` of the reminder below is
    // the same moment in local time: at UTC+9 the offset is -540, which gives 1400, or 23:20.
    const minute = due.getUTCHours() * 60 + due.getUTCMinutes()
    const routines = [{ icon: '💧', title: 'Drink water', reminder: formatAlarmTime(minute) }]
    await addPeople(database, 0, REMINDERS, (uid, documents) => {
      liveRoutines(new Lifetime(uid, 1), documents, { routines, diligence: 0, doneToday: 0 })
      documents.put(`users/${uid}`, inventProfile(uid))
      documents.set(`push_tokens/${uid}`, { userUid: uid, isActive: true })
      // No triggers run here.
      documents.set(`users/${uid}/routines/${uid}-routine-0/reminders/0`, {
        ...{ minute, clock: wrapMinutes(minute - due.getTimezoneOffset()) },
        ...{ timeZone: getTimeZone(), versionId: '1970-01-01', from: firstDay(), until: null },
      })
    })
    const reminded = await run('sendReminders', due)
    // Both numbers are needed. If one person got two messages and another none, there would still
    // be 10,000 tokens, but only 9,999 different ones.
    if (tokens.length !== REMINDERS || new Set(tokens).size !== REMINDERS)
      throw new Error(`${tokens.length} reminders reached ${new Set(tokens).size} people.`)

    const closeDays = async () => {
      // The first run makes the document server build its indexes.
      await run('closeAllDays')
      return run('closeAllDays')
    }
    // Must be measured before the other accounts are added, because both results are compared
    // below.
    const few = await closeDays()
    const dormant = {
      greenLightStreakCount: 0,
      accRoutineSuccessCount: 1,
      accRetrospectSuccessCount: 1,
    }
    // Adds 90,000 people, from `person10000` on, which makes 100,000 together with those who have
    // reminders. These have nothing but a profile.
    await addPeople(database, REMINDERS, 100_000, (uid, documents) =>
      documents.set(`users/${uid}`, dormant),
    )
    const many = await closeDays()

    return [
      {
        name: '10,000 reminders of one minute are sent, each once',
        value: reminded.seconds,
        unit: 's',
        aim: 60,
      },
      {
        name: 'Memory of the function meanwhile, its heap held to 128 MB',
        value: reminded.megabytes,
        unit: 'MB',
        aim: 200,
      },
      { name: 'Documents read for one reminder', value: reminded.reads / REMINDERS, unit: '' },
      {
        name: 'Documents read to close the day of 10,000 dormant accounts',
        value: few.reads,
        unit: '',
      },
      { name: 'The same for 100,000', value: many.reads, unit: '', aim: 'no more' },
      { name: 'Time to close the day of 10,000 dormant accounts', value: few.seconds, unit: 's' },
      { name: 'The same for 100,000', value: many.seconds, unit: 's', aim: 'no more' },
    ]
  } finally {
    // Also runs after a failed check. The client is closed before the server that it is connected
    // to.
    await database.terminate()
    await server.kill()
    outbox.close()
  }
}
