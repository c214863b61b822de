/** Measures how fast taps are stored and reach other people, and the server's load. */
import { execFileSync } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from '@playwright/test'
import { initializeApp } from 'firebase/app'
import { doc, type Firestore, setDoc } from 'firebase/firestore'
import * as Lite from 'firebase/firestore/lite'
import type { Figure } from '../../../scripts/bench'
import { serveApart } from './apart.testing'
import { startBrowser } from './browser.testing'
import type { Fields, RawValue } from './changes'
import { connect } from './client.testing'
import { openDataFile } from './data-file'
import { Names } from './names'
import { DocumentStore } from './store'
import { readWrite } from './writes'

/**
 * For an even count this takes the upper of the two middle values: 1, 2, 3, 4 give 3. It needs at
 * least one value.
 */
const median = (values: number[]): number =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]!

async function inFolder<T>(measure: (folder: string) => Promise<T>): Promise<T> {
  const folder = mkdtempSync(join(tmpdir(), 'documents-'))
  try {
    // The await matters: without it the folder would be removed while the measurement is still
    // running.
    return await measure(folder)
  } finally {
    rmSync(folder, { recursive: true })
  }
}

/**
 * Anna writes 101 taps while Ben listens in another browser page. The first figure is the time
 * until Anna's write is acknowledged, the second the time until Ben's listener sees it.
 */
async function measureTaps(keep: boolean, folder: string): Promise<Figure[]> {
  const server = await serveApart({ folder })
  const browser = await startBrowser()
  const open = async (uid: string): Promise<Page> =>
    browser.open(await browser.person(), {
      project: server.project,
      port: server.httpPort,
      uid,
      keep,
    })
  const [anna, ben] = [await open('anna'), await open('ben')]

  // Both pages read the same machine's clock.
  const arrivals = ben.evaluate(
    () =>
      new Promise<number[]>(resolve => {
        // The index is the number of the tap, so the length exceeds 100 once tap 100, the last
        // one, has arrived.
        const seen: number[] = []
        const { collection, onSnapshot } = window.client
        onSnapshot(collection(window.database, 'users/anna/todos'), found => {
          for (const { doc: todo } of found.docChanges()) seen[todo.get('tap')] = Date.now()
          if (seen.length > 100) resolve(seen)
        })
      }),
  )
  const taps = await anna.evaluate(async () => {
    const { doc, setDoc } = window.client
    const taps: { start: number; took: number }[] = []
    for (let tap = 0; tap <= 100; tap++) {
      // Date.now() can be compared with the time on the other page. performance.now() is finer but
      // counts from each page's own start, so it serves just for the duration within this page.
      const start = Date.now()
      const exact = performance.now()
      // The taps go round ten documents: 0 to 9 create them, and 10 to 100 overwrite them.
      await setDoc(doc(window.database, `users/anna/todos/${tap % 10}`), { tap })
      taps.push({ start, took: performance.now() - exact })
      await new Promise(resolve => setTimeout(resolve, 20))
    }
    return taps
  })
  // Wait for the last arrival before closing the browser, which would end the listener.
  const seen = await arrivals
  await browser.close()
  await server.kill()

  const cache = keep ? 'the cache on disk, as the app runs' : 'a cache in memory'
  const aim = keep ? 30 : 10
  // The first tap is left out because it includes the warm-up. The slice follows the map, since
  // the index must still equal the tap number when the arrival is looked up.
  const delays = taps.map(({ start }, tap) => seen[tap]! - start).slice(1)
  return [
    {
      name: `A tap is stored, with ${cache}`,
      value: median(taps.slice(1).map(({ took }) => took)),
      unit: 'ms',
      aim,
    },
    { name: `Another person sees it, with ${cache}`, value: median(delays), unit: 'ms', aim },
  ]
}

/** The queries that Home sends to show a week. */
function weekOf(database: Lite.Firestore, uid: string): Record<string, Lite.Query> {
  const { collection, collectionGroup, limit, orderBy, query, where } = Lite
  const [start, end] = [new Date('2024-01-08T00:00:00Z'), new Date('2024-01-14T00:00:00Z')]
  const own = (name: string) => collection(database, `users/${uid}/${name}`)
  // A collection group spans the collections of this name under all users, so the filter on
  // userUid is what limits it to one person.
  const all = (name: string) => query(collectionGroup(database, name), where('userUid', '==', uid))
  // Both ends are included, which makes seven days from 8 to 14 January.
  const inWeek = [where('date', '>=', start), where('date', '<=', end)]
  return {
    routines: query(
      own('routines'),
      where('finishDate', '==', null),
      where('startDate', '<=', end),
    ),
    records: query(all('private_routine_records'), ...inWeek, orderBy('date', 'desc')),
    versions: query(all('private_routine_record_templates'), orderBy('validAfter')),
    todos: query(own('private_todos'), ...inWeek, orderBy('date')),
    lights: query(own('traffic_lights'), ...inWeek, orderBy('date')),
    order: query(
      own('order_templates'),
      where('date', '<=', end),
      orderBy('date', 'desc'),
      limit(1),
    ),
  }
}

const text = (stringValue: string): RawValue => ({ stringValue })
/**
 * Day 0 is 1 December 2023. Date.UTC carries days past the end of the month, so day 38 is 8
 * January and day 44 is 14 January, the week that weekOf() asks for.
 */
const day = (index: number): RawValue => ({
  timestampValue: new Date(Date.UTC(2023, 11, 1 + index)).toISOString(),
})

/** 300 documents: a profile, 10 routines with records, and 50 days of to-dos, lights and orders. */
function* documentsOf(uid: string): Generator<[string, Fields]> {
  const userUid = text(uid)
  const about = text('Half an hour in the park, then stretching. '.repeat(4))
  yield [`users/${uid}`, { userUid, nickname: text(`Person ${uid}`), lastOnline: day(50) }]
  for (let i = 0; i < 10; i++) {
    const routine = `users/${uid}/routines/r${i}`
    // The null is stored explicitly, because a query for finishDate == null does not match
    // documents without the field.
    yield [routine, { userUid, about, startDate: day(i), finishDate: { nullValue: null } }]
    yield [`${routine}/private_routine_record_templates/d`, { userUid, about, validAfter: day(i) }]
    // 13 records, four days apart, cover days 0 to 48. Days 40 and 44 fall into the measured week,
    // so each routine contributes two records.
    for (let date = 0; date < 13; date++)
      yield [`${routine}/private_routine_records/${date}`, { userUid, about, date: day(date * 4) }]
  }
  for (let date = 0; date < 50; date++) {
    yield [`users/${uid}/private_todos/${date}`, { about, date: day(date) }]
    yield [`users/${uid}/traffic_lights/${date}`, { light: text('green'), date: day(date) }]
    // One order fewer than to-dos makes the total exact: 1 profile, 10 × 15 documents for routines
    // and 50 + 50 + 49 for days are 300.
    if (date < 49) yield [`users/${uid}/order_templates/${date}`, { about, date: day(date) }]
  }
}

/** Writes directly to the file, because a client would need hours. */
async function fill(folder: string, from: number, to: number): Promise<void> {
  // Opens the file in this process, which locks it. It must be closed again before serveApart()
  // can start a server on the same folder.
  const file = openDataFile(folder, 'bench')
  const store = new DocumentStore(file)
  const names = new Names('bench')
  for (let user = from; user < to; user++) {
    const writes = [...documentsOf(`u${user}`)].map(([path, fields]) =>
      readWrite({ update: { name: names.nameOf(path), fields } }, names),
    )
    // One commit per user keeps the transactions at 300 documents.
    store.commit(writes)
  }
  // Commits alone do not reach the disk for certain, and after close() the log can no longer be
  // flushed.
  await file.flush()
  file.close()
}

/** Uses the client without a cache and listeners, to measure only the server. */
async function measureWeeks(folder: string, users: number): Promise<Figure> {
  const server = await serveApart({ folder })
  const app = initializeApp({ projectId: server.project }, `reader-${users}`)
  const database = Lite.getFirestore(app)
  Lite.connectFirestoreEmulator(database, '127.0.0.1', server.httpPort)
  const times: Record<string, number[]> = {}
  for (let round = 0; round < 50; round++) {
    // Spreads the 50 rounds evenly over the users: with 1000 users they are u0, u20, up to u980.
    // With one user it is u0 each time.
    const uid = `u${Math.floor((users * round) / 50)}`
    for (const [name, asked] of Object.entries(weekOf(database, uid))) {
      const start = performance.now()
      const { size } = await Lite.getDocs(asked)
      times[name] = [...(times[name] ?? []), performance.now() - start]
      // An empty answer would be fast and make the figure meaningless, so the benchmark stops if
      // the test data and the queries no longer fit together.
      if (!size) throw new Error(`There were no ${name}.`)
    }
  }
  await server.kill()
  // The median of each query hides single outliers, and the maximum then picks the slowest of the
  // six queries.
  return {
    name: `Slowest query of a home week, ${users.toLocaleString('en-US')} users with 300 documents each`,
    value: Math.max(...Object.values(times).map(median)),
    unit: 'ms',
    aim: 10,
  }
}

async function measureCrowd(folder: string): Promise<Figure[]> {
  const server = await serveApart({ folder })
  const clients = Array.from({ length: 50 }, () => connect(server))
  const tap = (client: Firestore, i: number, n: number) =>
    setDoc(doc(client, `users/c${i}/todos/${n % 10}`), { n })
  // A first write from each client sets up its connection, so that connecting is not part of the
  // measured time.
  await Promise.all(clients.map((client, i) => tap(client, i, 0)))
  const start = performance.now()
  // Starts all 5000 writes at once, without waiting for answers. Each client again goes round its
  // own ten documents, so clients do not compete for the same one.
  const taps = clients.flatMap((client, i) =>
    Array.from({ length: 100 }, (_, n) => tap(client, i, n)),
  )
  await Promise.all(taps)
  const seconds = (performance.now() - start) / 1000
  // The memory is read while the server still runs. ps reports it in KiB, hence the division by
  // 1024 below.
  const memory = execFileSync('ps', ['-o', 'rss=', '-p', String(server.process.pid)])
  await server.kill()
  return [
    { name: 'Writes from 50 clients at once', value: taps.length / seconds, unit: 'a second' },
    {
      name: 'Memory of the document server after that, with 3 million documents',
      value: Number(memory) / 1024,
      unit: 'MB',
    },
  ]
}

export async function bench(): Promise<Figure[]> {
  // The measurements run one after the other, each in its own folder, so that they do not slow
  // each other down or share data.
  const taps = [
    ...(await inFolder(folder => measureTaps(false, folder))),
    ...(await inFolder(folder => measureTaps(true, folder))),
  ]
  return inFolder(async folder => {
    // The first queries create the indexes, which then grow with the data as in a real app.
    await fill(folder, 0, 1)
    // The figure is dropped on purpose: this run is there to send each query once while the file
    // is small.
    await measureWeeks(folder, 1)
    await fill(folder, 1, 1000)
    // Must be measured before the next fill, which grows the same file from 1000 to 10,000 users.
    const few = await measureWeeks(folder, 1000)
    await fill(folder, 1000, 10_000)
    // The elements are evaluated in order, so the crowd is measured last, on the full file: 10,000
    // users with 300 documents are the 3 million in its label.
    return [...taps, few, await measureWeeks(folder, 10_000), ...(await measureCrowd(folder))]
  })
}
