/** Clients can store everything that the app writes, and little more. */
import { doc, type Firestore, increment, setDoc, updateDoc } from 'firebase/firestore'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { LONGEST_LINE, LONGEST_TEXT, MOST_ANSWERS } from '#/domain/bounds'
import { defaultInteractionFlag, startingProfile } from '#/domain/people/user-profile'
import { openDatabase } from '#cloud/local/database'
import { liveThrough } from '#cloud/local/lives'
import { inventProfile } from '#cloud/local/lives/profile'
import { connect } from './client.testing'
import { type DocumentServer, startDocumentServer } from './index'

let server: Pick<DocumentServer, 'project' | 'grpcPort' | 'close'>
let me: Firestore
beforeAll(async () => {
  // The access rules are not switched off here, since these tests are about what they refuse.
  server = await startDocumentServer({ grpcPort: 0 })
  me = connect(server, 'me')
})
afterAll(() => server.close())

/**
 * Counts every outcome but a refusal by the rules as allowed, including other errors such as an
 * update of a document that does not exist.
 */
const isAllowed = (action: Promise<unknown>) =>
  action.then(
    () => true,
    ({ code }) => code !== 'permission-denied',
  )
/**
 * This letter counts as one in a string's length but takes three bytes in UTF-8, so a limit that
 * counted bytes would be reached three times as early.
 */
const long = (length: number) => '가'.repeat(length)
/**
 * Distinct ids of 36 characters each: the number, padded with zeros on the left.
 */
const ids = (count: number) => Array.from({ length: count }, (_, i) => String(i).padStart(36, '0'))

/**
 * Fills optional parts of the profile and uses long texts, so that the documents made from it come
 * close to the largest that the app writes.
 */
const fullProfile = inventProfile('me', {
  ...startingProfile,
  shieldGreenLightStreakCount: null,
  introduction: long(120),
  interactionFlag: { ...defaultInteractionFlag, habitTableOnboardingCompletedTime: new Date() },
  urls: { instagram: 'robin', externalUrl: `https://example.com/${'a'.repeat(300)}` },
})

it('everything that the app writes fits the bounds', async () => {
  const life = liveThrough({
    profile: fullProfile,
    days: 3,
    diligence: 1,
    routines: [
      { icon: '💧', title: long(100), occasion: long(100), memos: [long(500)] },
      { icon: '📖', title: 'Read', secret: true },
    ],
    group: { icon: '🌅', title: 'Morning', occasion: 'At seven', members: 2 },
    todos: [{ icon: '🛒', title: 'Milk', day: 0 }],
    diaries: [{ icon: '😀', answers: Array(MOST_ANSWERS).fill(long(2500)), secret: true }],
  })
  // Stores the full profile under the user's own path, so that the loop below tries it like the
  // other documents.
  life.set('users/me', fullProfile.data())
  for (const name of ['order_templates', 'todo_order_templates'])
    life.set(`users/me/${name}/2020-01-01`, { userUid: 'me', orderedIds: ids(2000) })
  // Only functions write these.
  const notOwn = /green_days|used_streak_shield_info|trafficLightGreenCount/
  const refused: string[] = []
  // Each document is written twice, first as a whole and then as an update with the same data. The
  // update has to come second, because it needs an existing document. Paths are collected instead
  // of failing at once, so one run names all refused documents.
  for (const [path, data] of life) {
    if (notOwn.test(path)) continue
    if (!(await isAllowed(setDoc(doc(me, path), data)))) refused.push(path)
    if (!(await isAllowed(updateDoc(doc(me, path), data)))) refused.push(`${path} again`)
  }
  expect(refused).toEqual([])
  // Without this, a life that came out almost empty would pass the check above without testing
  // much.
  expect(life.size).toBeGreaterThan(30)
  // Changes many fields of the profile in one update, which makes the rules check them all in a
  // single request.
  const manyEdits = {
    nickname: 'Sam',
    introduction: 'Hi',
    searchname: 'sam_1',
    job: 'Student',
    profileImage: 'https://firebasestorage.googleapis.com/v0/b/a/o/media',
    urls: { instagram: 'sam', externalUrl: 'https://example.com' },
    language: 'de',
    isPrivate: true,
    startedAt: new Date(),
    lastOnline: new Date(),
    updatedAt: new Date(),
  }
  expect(await isAllowed(updateDoc(doc(me, 'users/me'), manyEdits))).toBe(true)
})

it.each<[name: string, path: string, data: object]>([
  ['a title that is too long', 'todos/a', { title: long(2 * LONGEST_LINE + 1) }],
  ['a memo that is too long', 'private_todos/a', { longMemo: long(2 * LONGEST_TEXT + 1) }],
  ['a text in place of a flag', 'todos/a', { isSecret: long(5000) }],
  ['too much text in all short fields', 'todos/a', { icon: long(3000), status: long(3000) }],
  ['a text in place of a time', 'todos/a', { createdAt: 'now' }],
  ['a map in place of a text', 'todos/a', { title: { a: 1 } }],
  ['a list in place of a text', 'todos/a', { title: ['a'] }],
  ['a field that the app does not know', 'todos/a', { anything: 1 }],
  [
    'a long list of categories',
    'routines/a/routine_record_templates/a',
    { userUid: 'me', category: ids(99) },
  ],
  ['a very long order', 'order_templates/a', { orderedIds: ids(4000) }],
  ['a very long list of empty texts', 'goals/a', { routines: Array(200_000).fill('') }],
  ['a long answer', 'daily_retrospects/a', { items: [{ label: 'a', contents: long(130_000) }] }],
  ['too many questions', 'daily_retrospects/a', { items: Array(MOST_ANSWERS + 1).fill({}) }],
  [
    'a map of long names',
    'routine_group_owners/a/routine_group_owner_templates/a',
    {
      userUid: 'me',
      timerInfo: Object.fromEntries(ids(2000).map(id => [id, 1])),
    },
  ],
])('%s is refused', async (_name, path, data) => {
  expect(await isAllowed(setDoc(doc(me, `users/me/${path}`), data))).toBe(false)
})

it('documents that already exceed the bounds can still be edited', async () => {
  const path = 'users/me/todos/old'
  const localCloud = {
    host: '127.0.0.1',
    documentsGrpc: server.grpcPort!,
    documents: 0,
    services: 0,
  }
  // The library prefers this variable to its options, and the tests' shared cloud has set it.
  vi.stubEnv('FIRESTORE_EMULATOR_HOST', `${localCloud.host}:${localCloud.documentsGrpc}`)
  const owner = openDatabase({ projectId: server.project, localCloud })
  // Written through the functions' database, because the rules would refuse these fields to a
  // client. The title is above its bound, and `unknown` has no bound at all.
  await owner.doc(path).set({ title: long(1900), unknown: long(1900), count: 1 })
  await owner.terminate()
  const change = (data: object) => isAllowed(updateDoc(doc(me, path), data))
  // The oversized title and the unknown field stay as they are, and unchanged fields are not held
  // against the edit.
  expect(await change({ status: 'success' })).toBe(true)
  // A text may be as long as the one it replaces, so 1899 fits while 1900 characters are stored.
  expect(await change({ title: long(1899) })).toBe(true)
  // The stored title now has 1899 characters, so the allowance has shrunk and the former length is
  // refused.
  expect(await change({ title: long(1900) })).toBe(false)
  // Even a shorter value is refused here: a field without a bound may not change, whatever its
  // length.
  expect(await change({ unknown: 'new' })).toBe(false)
  // Replaces the whole document, which removes `unknown`. Removing a field is allowed even when
  // writing it is not.
  expect(await isAllowed(setDoc(doc(me, path), { title: 'Whole' }))).toBe(true)
  expect(
    await isAllowed(
      updateDoc(doc(me, 'users/me/statistics/shortMemoCount'), { value: increment(1) }),
    ),
  ).toBe(true)
})
