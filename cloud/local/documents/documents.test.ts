/** Reads, queries and writes, as the unmodified client sees them. */
import {
  arrayRemove,
  arrayUnion,
  Bytes,
  collection,
  collectionGroup,
  deleteDoc,
  deleteField,
  doc,
  endBefore,
  FieldPath,
  GeoPoint,
  getCountFromServer,
  getDoc,
  getDocs,
  increment,
  limit,
  limitToLast,
  onSnapshot,
  or,
  orderBy,
  type QueryCompositeFilterConstraint,
  type QueryConstraint,
  query,
  refEqual,
  runTransaction,
  serverTimestamp,
  setDoc,
  startAfter,
  startAt,
  Timestamp,
  updateDoc,
  where,
  writeBatch,
} from 'firebase/firestore'
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import { connect } from './client.testing'
import { type DocumentServer, startDocumentServer } from './index'

/**
 * All tests share this server and client, and stay apart by writing to different collections. Both
 * are assigned in `beforeAll`, so code that runs while the tests are still being declared must not
 * touch them.
 */
let server: DocumentServer
let database: ReturnType<typeof connect>

beforeAll(async () => {
  // Port 0 lets the system pick a free port, so that runs side by side do not collide.
  server = await startDocumentServer({ grpcPort: 0, accessRules: false })
  database = connect(server)
})
afterAll(() => server.close())

/**
 * Everything goes into one batch, so the documents are stored together or not at all. A document
 * that already has the same id is replaced.
 */
const put = async (path: string, documents: Record<string, object>) => {
  const batch = writeBatch(database)
  for (const [id, data] of Object.entries(documents)) batch.set(doc(database, path, id), data)
  await batch.commit()
}

const day = (date: number) => Timestamp.fromMillis(Date.UTC(2024, 0, date))

describe('queries', () => {
  // `finish` is null in a and d but absent in c, and `size` mixes whole and fractional numbers,
  // NaN and a text. One set of documents can thus tell null from absent and one type from another.
  const habits = {
    a: { finish: null, start: day(1), tags: ['x', 'y'], size: 2, deep: { 'a b': 1 } },
    b: { finish: day(5), start: day(2), tags: ['y'], size: 2.5, deep: { 'a b': 2 } },
    c: { start: day(3), tags: [], size: Number.NaN },
    d: { finish: null, start: day(4), size: '2' },
    e: { finish: day(9), start: day(1), size: 10, deep: 1 },
  }

  // The last text of a case lists the expected ids in result order, so sorting is tested along
  // with matching. In "two orders", a and e both start on day 1 and the larger size wins, 10
  // before 2, which gives "ea" and then "bcd". In "equal to none of several values", the results
  // are sorted by `size`: NaN, 2.5, then the text "2", hence "cbd".
  const cases: [string, (QueryConstraint | QueryCompositeFilterConstraint)[], string][] = [
    ['no condition: by id', [], 'abcde'],
    ['null is not the same as absent', [where('finish', '==', null)], 'ad'],
    ['a range leaves out null and absent', [where('finish', '>', day(1))], 'be'],
    ['equality and range', [where('finish', '==', null), where('start', '<=', day(3))], 'a'],
    ['not equal leaves out null and absent', [where('finish', '!=', day(5))], 'e'],
    ['a range stays within its type', [where('size', '>=', 2)], 'abe'],
    ['NaN', [where('size', '==', Number.NaN)], 'c'],
    ['equal to one of several values', [where('size', 'in', [10, 2, '2'])], 'ade'],
    ['equal to none of several values', [where('size', 'not-in', [10, 2])], 'cbd'],
    ['contains', [where('tags', 'array-contains', 'y')], 'ab'],
    ['contains any', [where('tags', 'array-contains-any', ['x', 'z'])], 'a'],
    ['either of two conditions', [or(where('size', '==', 10), where('finish', '==', null))], 'ade'],
    ['nested fields', [where(new FieldPath('deep', 'a b'), '>', 1)], 'b'],
    ['order leaves out absent fields', [orderBy('finish', 'desc')], 'ebda'],
    ['order of types', [orderBy('size')], 'cabed'],
    ['two orders', [orderBy('start'), orderBy('size', 'desc')], 'eabcd'],
    ['the first two', [orderBy('start', 'desc'), limit(2)], 'dc'],
    ['the last two', [orderBy('start'), limitToLast(2)], 'cd'],
    ['from a value', [orderBy('start'), startAt(day(2)), limit(2)], 'bc'],
    ['between values', [orderBy('start', 'desc'), startAfter(day(4)), endBefore(day(1))], 'cb'],
  ]

  // Large collections are read through an index, small ones are scanned. Both must agree.
  beforeAll(async () => {
    await put('small', habits)
    await put('large', habits)
    // The filler has none of the fields that the cases use. It therefore meets no condition, drops
    // out of every ordered case and cannot use up a limit.
    const others = Array.from({ length: 400 }, (_, i) => [`z${i}`, { other: i }])
    await put('large', Object.fromEntries(others))
  })

  it.each(cases)('%s', async (_, constraints, expected) => {
    for (const name of ['small', 'large']) {
      const found = await getDocs(
        query(collection(database, name), ...(constraints as QueryConstraint[])),
      )
      // The filler is found just in the case without conditions, where it follows the five
      // expected ids.
      const ids = found.docs.map(({ id }) => id).filter(id => !id.startsWith('z'))
      expect(ids.join(''), name).toBe(expected)
    }
  })

  it('sorts every type of value, and pages from a document', async () => {
    // The keys stand in the expected ascending order, so they double as the expected result below.
    const values = {
      null: null,
      false: false,
      true: true,
      nan: Number.NaN,
      low: -1.5,
      zero: -0,
      high: 3,
      date: day(1),
      empty: '',
      capital: 'B',
      small: 'a',
      accent: 'é',
      star: '🏿',
      bytes: Bytes.fromUint8Array(new Uint8Array([0, 1])),
      reference: doc(database, 'a/b'),
      place: new GeoPoint(1, 2),
      list: [1],
      longer: [1, 0],
      map: { a: 1 },
    }
    const entries = Object.entries(values).map(([id, value]) => [id, { value }])
    // Written in reverse, so that a server that returned documents in the order of writing would
    // fail.
    await put('types', Object.fromEntries(entries.toReversed()))
    const all = await getDocs(query(collection(database, 'types'), orderBy('value')))
    expect(all.docs.map(({ id }) => id)).toEqual(Object.keys(values))
    const { reference, ...others } = Object.fromEntries(
      all.docs.map(found => [found.id, found.get('value')]),
    )
    // A reference is compared with `refEqual` and taken out of the comparison below. There
    // `toEqual` ignores the undefined `reference`, and `closeTo` accepts a zero of either sign.
    expect(refEqual(reference, values.reference)).toBe(true)
    expect(others).toEqual({ ...values, reference: undefined, zero: expect.closeTo(0) })

    // Index 10 is "small", the text "a". Going down from there, the next two values are "B" and
    // the empty text.
    const next = query(
      collection(database, 'types'),
      orderBy('value', 'desc'),
      startAfter(all.docs[10]),
      limit(2),
    )
    expect((await getDocs(next)).docs.map(({ id }) => id)).toEqual(['capital', 'empty'])
  })

  it('collection groups are read and counted across all users', async () => {
    // "u-1" begins like "u", and "-" sorts before "/", so paths handled as plain text could mix up
    // the two users.
    for (const user of ['u', 'u-1', 'v']) {
      const records = Object.fromEntries(
        [3, 1, 2].map(date => [`d${date}`, { user, date: day(date), done: date > 1 }]),
      )
      await put(`people/${user}/habits/h/marks`, records)
    }
    const marks = collectionGroup(database, 'marks')
    const ofUser = query(marks, where('user', '==', 'u'), orderBy('date', 'desc'))
    expect((await getDocs(ofUser)).docs.map(({ ref }) => ref.path)).toEqual([
      'people/u/habits/h/marks/d3',
      'people/u/habits/h/marks/d2',
      'people/u/habits/h/marks/d1',
    ])
    // Days 2 and 3 are done for each of the three users, which makes 6.
    const counted = await getCountFromServer(query(marks, where('done', '==', true)))
    expect(counted.data().count).toBe(6)

    // The same query must follow later changes: d2 disappears, and d1 moves from day 1 to day 7
    // and so ahead of d3.
    await deleteDoc(doc(database, 'people/u/habits/h/marks/d2'))
    await updateDoc(doc(database, 'people/u/habits/h/marks/d1'), { date: day(7) })
    expect((await getDocs(ofUser)).docs.map(({ id }) => id)).toEqual(['d1', 'd3'])
  })
})

describe('writes', () => {
  it('a merge or an update changes only the fields that it names', async () => {
    const place = doc(database, 'writes/merge')
    await setDoc(place, { keep: 1, map: { a: 1, b: 2 }, gone: 1, list: [1, 2] })
    // Merging reaches into maps: `map.a` becomes 5 while `map.b` stays. Without `merge`, the whole
    // document would be replaced and `keep` lost.
    await setDoc(place, { map: { a: 5 }, gone: deleteField(), left: undefined }, { merge: true })
    // A dotted name sets one entry of a map. The union adds just the missing 3, giving [1, 2, 3],
    // and incrementing the absent `count` starts from 0.
    await updateDoc(place, {
      'map.c': 3,
      list: arrayUnion(2, 3),
      count: increment(2),
      time: serverTimestamp(),
    })
    // Removing 1 leaves [2, 3], and 2 + 0.5 shows that a whole number can become a fractional one.
    await updateDoc(place, { list: arrayRemove(1), count: increment(0.5) })
    const { time, ...data } = (await getDoc(place)).data()!
    expect(data).toEqual({ keep: 1, map: { a: 5, b: 2, c: 3 }, list: [2, 3], count: 2.5 })
    // The server picks the time, so the test can only check that it is close to now.
    expect(Math.abs(time.toMillis() - Date.now())).toBeLessThan(5000)
  })

  it('a batch of any number of writes is stored completely or not at all', async () => {
    const documents = Object.fromEntries(Array.from({ length: 600 }, (_, i) => [`d${i}`, { i }]))
    await put('batch', documents)
    const batch = writeBatch(database)
    for (const id of Object.keys(documents)) batch.delete(doc(database, 'batch', id))
    // An update needs an existing document, so this last write fails after 600 deletions that
    // would succeed alone. The count of 600 below proves that none of them was kept.
    batch.update(doc(database, 'batch/missing'), { a: 1 })
    await expect(batch.commit()).rejects.toMatchObject({ code: 'not-found' })
    expect((await getCountFromServer(collection(database, 'batch'))).data().count).toBe(600)
  })

  it('concurrent transactions do not overwrite each other', async () => {
    const counter = doc(database, 'writes/counter')
    await setDoc(counter, { value: 0 })
    // Separate clients make the transactions compete on the server. A client whose commit is
    // turned down runs its function again with a fresh read, so four increments must add up to 4;
    // a lost one would leave less.
    const clients = Array.from({ length: 4 }, () => connect(server))
    await Promise.all(
      clients.map(client =>
        runTransaction(client, async transaction => {
          // A reference belongs to the client that made it, so each client builds its own from the
          // path.
          const held = await transaction.get(doc(client, counter.path))
          transaction.update(held.ref, { value: held.get('value') + 1 })
        }),
      ),
    )
    expect((await getDoc(counter)).get('value')).toBe(4)
  })
})

describe('listeners', () => {
  it('report what enters, changes in and leaves a query, with and without a limit', async () => {
    // Listening on a second client makes sure that changes arrive through the server. The writing
    // client would show its own writes locally before the server confirms them.
    const other = connect(server)
    const open = query(collection(other, 'listened'), where('done', '==', false))
    const seen = { all: [] as string[], first: [] as string[], one: [] as unknown[] }
    const ids = (found: { docs: { id: string }[] }) => found.docs.map(({ id }) => id).join('')
    onSnapshot(open, found => seen.all.push(ids(found)))
    onSnapshot(query(open, orderBy('rank'), limit(2)), found => seen.first.push(ids(found)))
    onSnapshot(doc(other, 'listened/a'), found => seen.one.push(found.get('done') ?? null))
    // Snapshots arrive some time after a write, and there may be several, so the latest ones are
    // polled until they fit. Before the first snapshot the value is undefined, which differs from
    // the empty text of an empty result.
    const expectLast = (all: string, first: string, one: unknown) =>
      expect
        .poll(() => [seen.all.at(-1), seen.first.at(-1), seen.one.at(-1)])
        .toEqual([all, first, one])

    // The vendor's server can report a change a minute late if it follows another one too closely.
    await expectLast('', '', null)
    await put('listened', {
      a: { done: false, rank: 1 },
      b: { done: false, rank: 2 },
      c: { done: false, rank: 3 },
      d: { done: true, rank: 0 },
    })
    await expectLast('abc', 'ab', false)
    // a leaves both queries, and c moves up into the limited one although c itself has not
    // changed.
    await updateDoc(doc(database, 'listened/a'), { done: true })
    await expectLast('bc', 'bc', true)
    // d enters with rank 0 and pushes c out of the first two. The unlimited query sorts by id, so
    // d comes last there.
    await updateDoc(doc(database, 'listened/d'), { done: false })
    await expectLast('bcd', 'db', true)
    // Deleting b frees a place, and c must come back.
    await deleteDoc(doc(database, 'listened/b'))
    await expectLast('cd', 'dc', true)
    // a had already left the queries, so just the listener on the document itself sees a change.
    await deleteDoc(doc(database, 'listened/a'))
    await expectLast('cd', 'dc', null)
  })
})
