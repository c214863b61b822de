/** Tests the rules of `cloud/access.ts` through the client. */
import { readFileSync } from 'node:fs'
import {
  collection,
  collectionGroup,
  deleteDoc,
  deleteField,
  doc,
  getDoc,
  getDocs,
  onSnapshot,
  query,
  setDoc,
  updateDoc,
  where,
} from 'firebase/firestore'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { deployables } from '../../../scripts/write-access-rules'
import { connect, runByHand } from './client.testing'
import { type DocumentServer, startDocumentServer } from './index'

/**
 * One server holds the documents for the whole file. The tests run in order and build on what
 * earlier ones left behind, such as the profile and the record of `me`, so they cannot be
 * reordered or run singly without care.
 */
let server: DocumentServer
let me: ReturnType<typeof connect>
let other: ReturnType<typeof connect>
/**
 * Connected without a user id, this client stands for a visitor who has not signed in.
 */
let nobody: ReturnType<typeof connect>

/**
 * The rules accept this profile exactly as it stands. Each refused creation by its owner changes
 * one field of it, so a refusal can only come from that field.
 */
const profile = {
  userUid: 'me',
  nickname: 'Me',
  email: '',
  mobile: '',
  birthdate: '',
  accRoutineSuccessCount: 0,
  accRoutineSuccessMaxCount: 0,
  accRoutineFailCount: 0,
  accRetrospectSuccessCount: 0,
  accRetrospectSuccessMaxCount: 0,
  accRetrospectFailCount: 0,
  activeHabitCompleteCount: 0,
  inviteeCount: 0,
  greenLightStreakCount: 0,
  shieldGreenLightStreakCount: null,
}
/**
 * The steps write this record before they create routine `r`, so the access rules must not require
 * the routine to exist.
 */
const record = 'users/me/routines/r/routine_records/2024-01-01'
const memo = 'users/me/routines/r/routine_retrospects/2024-1'
const secret = 'users/me/routines/r/private_routine_records/2024-01-01'
/**
 * No step or test ever creates this document. Updating or deleting it must be denied, because a
 * different answer for a missing document would reveal which secret records exist.
 */
const absent = 'users/me/routines/r/private_routine_records/2024-01-02'
const routine = 'users/me/routines/r'
const goal = 'users/me/goals/g'
/**
 * It has no `finishDate`. Since `setDoc` replaces the whole document, writing this over a finished
 * item would remove the finish date and reopen it, which the steps expect to be refused.
 */
const newItem = {
  userUid: 'me',
  createdAt: new Date('2024-03-05'),
  updatedAt: new Date('2024-03-05'),
}
const later = new Date('2024-03-06')
/**
 * Invisible and unread, because the steps expect a visible one to be refused. Afterwards `isRead`
 * may change, but `type` may not.
 */
const notification = { type: 'alert', to: 'me', from: 'me', visible: false, isRead: false }
const invitation = { type: 'inviteFriend', from: '', to: 'other', extra: { userUid: 'me' } }

// Port 0 lets the operating system pick free ports, so this server cannot collide with another
// one. The clients are connected only after the start, when the real ports are known.
beforeAll(async () => {
  server = await startDocumentServer({ httpPort: 0, grpcPort: 0 })
  me = connect(server, 'me')
  other = connect(server, 'other')
  nobody = connect(server)
})
afterAll(() => server.close())

/**
 * Turns the outcome of a request into a boolean that can be compared with the expected one.
 */
const isAllowed = (action: Promise<unknown>) =>
  action.then(
    () => true,
    ({ code }) => {
      // Only a denial counts as "not allowed". Any other error, such as a missing document or a
      // lost connection, makes this expectation throw and fails the test instead of passing as a
      // refusal.
      expect(code).toBe('permission-denied')
      return false
    },
  )

const createProfile = (changes: object) => setDoc(doc(me, 'users/me'), { ...profile, ...changes })
/**
 * Changes only the given fields and fails if the document is missing, so steps that use it must
 * come after the one that creates the profile.
 */
const changeProfile = (changes: object) => updateDoc(doc(me, 'users/me'), changes)
/**
 * The id and the day are passed separately so that steps can make them disagree, as with the id
 * 2024-01-02 for the day 2024-01-01. Requiring them to agree leaves one light per day.
 */
const setLight = (id: string, day: string) =>
  setDoc(doc(me, 'users/me/traffic_lights', id), { date: new Date(day), light: 'green' })
/**
 * The accepted id joins both user ids, as in `me-other`. Any other id is refused, so the same pair
 * cannot be stored twice.
 */
const follow = (id: string, followingUserUid: string) =>
  setDoc(doc(me, 'user_followers', id), { followerUserUid: 'me', followingUserUid })
const block = (id: string, blockedUserUid: string) =>
  setDoc(doc(me, 'users/me/blocked_users', id), { blockedUserUid })
/**
 * The filter is needed for permission, not just for the result. Rules refuse a query that could
 * return forbidden documents; they do not leave those documents out. Without the filter the query
 * is denied.
 */
const recordsOf = (database: ReturnType<typeof connect>, uid: string) =>
  getDocs(query(collectionGroup(database, 'routine_records'), where('userUid', '==', uid)))

/**
 * The action is a function, so that nothing is sent while the list is being built. Each request
 * starts only when its turn comes.
 */
type Step = [name: string, isAllowed: boolean, act: () => Promise<unknown>]

/** The steps build on each other. */
const steps: Step[] = [
  [
    'an email in the public profile',
    false,
    () => setDoc(doc(me, 'users/me'), { ...profile, email: 'a@b.co' }),
  ],
  [
    'a new profile with successes',
    false,
    () => setDoc(doc(me, 'users/me'), { ...profile, accRoutineSuccessCount: 9 }),
  ],
  ["a profile with another's id", false, () => createProfile({ userUid: 'other' })],
  [
    'a profile that has rested for years',
    false,
    () => createProfile({ restStartDate: new Date(0) }),
  ],
  ['a profile with shields', false, () => createProfile({ shieldGreenLightStreakCount: 2 })],
  ['their own profile', true, () => setDoc(doc(me, 'users/me'), profile)],
  ['a profile for somebody else', false, () => setDoc(doc(other, 'users/me'), profile)],
  ['a diary count', true, () => updateDoc(doc(me, 'users/me'), { accRetrospectSuccessCount: 1 })],
  [
    'a count that the server keeps',
    false,
    () => updateDoc(doc(me, 'users/me'), { inviteeCount: 1 }),
  ],
  ["taking another's id", false, () => changeProfile({ userUid: 'other' })],
  ['a name as long as a sentence', false, () => changeProfile({ nickname: 'Your account' + '!' })],
  ...['', ' \u200b', '\u3164', 'DayVantor'].map(
    (nickname): Step => [
      `the name ${JSON.stringify(nickname)}`,
      false,
      () => changeProfile({ nickname }),
    ],
  ),
  ['no name', false, () => changeProfile({ nickname: deleteField() })],
  ['a name of one emoji', true, () => changeProfile({ nickname: '❤️' })],
  ['more shields than at first', false, () => changeProfile({ shieldGreenLightStreakCount: 999 })],
  ['a first day', true, () => changeProfile({ startedAt: new Date('2024-03-05') })],
  ['a later first day', false, () => changeProfile({ startedAt: new Date('2024-03-06') })],
  ['an earlier first day', true, () => changeProfile({ startedAt: new Date('2024-03-04') })],
  ['the first shields', true, () => changeProfile({ shieldGreenLightStreakCount: 2 })],
  ['removing the shields', false, () => changeProfile({ shieldGreenLightStreakCount: null })],
  ['a profile, without sign-in', true, () => getDoc(doc(nobody, 'users/me'))],
  ['all profiles, without sign-in', false, () => getDocs(collection(nobody, 'users'))],
  ['all profiles', true, () => getDocs(collection(other, 'users'))],

  ['their own record', true, () => setDoc(doc(me, record), { userUid: 'me' })],
  ['their own secret record', true, () => setDoc(doc(me, secret), { userUid: 'me' })],
  ["a record with another's id", false, () => setDoc(doc(me, record), { userUid: 'other' })],
  ["a memo with another's id", false, () => setDoc(doc(me, memo), { userUid: 'other' })],
  ["another's public record", true, () => getDoc(doc(other, record))],
  ["another's secret record", false, () => getDoc(doc(other, secret))],
  [
    'probing for a secret record by an update',
    false,
    () => updateDoc(doc(nobody, absent), { a: 1 }),
  ],
  ['probing for a secret record by a deletion', false, () => deleteDoc(doc(nobody, absent))],
  ['their secret records of all routines', true, () => secretsOf(me, 'me')],
  ["another's secret records", false, () => secretsOf(other, 'me')],
  [
    'the secret records of everybody',
    false,
    () => getDocs(collectionGroup(me, 'private_routine_records')),
  ],

  ...[routine, goal].flatMap((item): Step[] => [
    [`a new ${item}`, true, () => setDoc(doc(me, item), newItem)],
    ['the same one again', true, () => setDoc(doc(me, item), newItem)],
    ['finishing it', true, () => updateDoc(doc(me, item), { finishDate: later, updatedAt: later })],
    ['the new one again, which would reopen it', false, () => setDoc(doc(me, item), newItem)],
  ]),

  ["a day's light", true, () => setLight('2024-01-01', '2024-01-01')],
  ['the same day under an invented id', false, () => setLight('again', '2024-01-01')],
  ["a day under another day's id", false, () => setLight('2024-01-02', '2024-01-01')],

  ['a follow', true, () => follow('me-other', 'other')],
  ['the same follow again', true, () => follow('me-other', 'other')],
  ['the same follow under another id', false, () => follow('again', 'other')],
  ['following oneself', false, () => follow('me-me', 'me')],

  [
    'a picture in our storage',
    true,
    () => changeProfile({ profileImage: 'https://firebasestorage.googleapis.com/v0/b/a/o/media' }),
  ],
  ['a foreign URL', false, () => changeProfile({ profileImage: 'https://evil.example/a.png' })],
  ['no picture', true, () => changeProfile({ profileImage: '' })],
  ['blocked people, in public', false, () => changeProfile({ blockedUserUids: ['other'] })],
  ['a block', true, () => block('other', 'other')],
  ['a block under another id', false, () => block('again', 'other')],
  ["another's blocks", false, () => getDocs(collection(other, 'users/me/blocked_users'))],

  ['turning private', true, () => changeProfile({ isPrivate: true })],
  ['a private profile', true, () => getDoc(doc(other, 'users/me'))],
  ['a record of a private account', false, () => getDoc(doc(other, record))],
  ...['routines', 'todos', 'daily_retrospects', 'traffic_lights', 'order_templates'].map(
    (name): Step => [`private ${name}`, false, () => getDocs(collection(other, 'users/me', name))],
  ),
  ['all records of a private account', false, () => recordsOf(other, 'me')],
  ['the records of everybody', false, () => getDocs(collectionGroup(other, 'routine_records'))],
  ['their own records', true, () => recordsOf(me, 'me')],
  ['turning public', true, () => changeProfile({ isPrivate: false })],
  ['the records of a public account', true, () => recordsOf(other, 'me')],

  ['a message to oneself', true, () => setDoc(doc(me, 'notifications/n'), notification)],
  [
    'a visible message to oneself',
    false,
    () => setDoc(doc(me, 'notifications/v'), { ...notification, visible: true }),
  ],
  [
    'an invitation message, which only the cloud sends',
    false,
    () => setDoc(doc(me, 'notifications/i'), invitation),
  ],
  [
    'marking a message as read',
    true,
    () => setDoc(doc(me, 'notifications/n'), { ...notification, isRead: true }),
  ],
  ['changing a message', false, () => updateDoc(doc(me, 'notifications/n'), { type: 'tip' })],
  [
    'their own messages',
    true,
    () => getDocs(query(collection(me, 'notifications'), where('to', '==', 'me'))),
  ],
  ['all messages', false, () => getDocs(collection(me, 'notifications'))],

  [
    'a count of green days',
    false,
    () => setDoc(doc(me, 'users/me/statistics/trafficLightGreenCount'), {}),
  ],
  ['another count', true, () => setDoc(doc(me, 'users/me/statistics/anything'), { value: 1 })],
  ['a push token', true, () => setDoc(doc(me, 'push_tokens/t'), { userUid: 'me', signedInAt: 0 })],
  [
    'a push token that claims a later session',
    false,
    () => setDoc(doc(me, 'push_tokens/t'), { userUid: 'me', signedInAt: 1 }),
  ],
  [
    'the push token of a device that changed hands',
    true,
    () => setDoc(doc(other, 'push_tokens/t'), { userUid: 'other', signedInAt: 0 }),
  ],
  ["deleting another's push token", false, () => deleteDoc(doc(me, 'push_tokens/t'))],
  ['a collection without a rule', false, () => setDoc(doc(me, 'elsewhere/x'), {})],
]

/**
 * Steps above can refer to this constant although it is declared after them, because they call it
 * only when the test runs, and by then the module has been evaluated.
 */
const secretsOf = (database: ReturnType<typeof connect>, uid: string) =>
  getDocs(query(collectionGroup(database, 'private_routine_records'), where('userUid', '==', uid)))

it('the access rules allow and deny each step as listed', async () => {
  const results: [string, boolean][] = []
  // Each step waits for the one before. Run in parallel, a step such as reading a private account
  // could overtake the change that makes it private.
  for (const [name, , act] of steps) results.push([name, await isAllowed(act())])
  // Comparing the whole list at the end shows every step with a wrong outcome by name, not just
  // the first one.
  expect(results).toEqual(steps.map(([name, allowed]) => [name, allowed]))
})

it('the access rules apply to updates of missing documents', async () => {
  // Yields the error code. An update that succeeds yields undefined, which matches none of the
  // expected codes.
  const update = (path: string, fields: object) =>
    updateDoc(doc(me, path), fields).catch(({ code }) => code)
  // The rules allow this update, so the request gets far enough to find that the goal is missing.
  // In the next case the denial comes first, even for the owner of the path.
  expect(await update('users/me/goals/gone', { title: 'Gone' })).toBe('not-found')
  expect(await update(absent, { title: 'Gone' })).toBe('permission-denied')
  const shown = { isReacquisitionPopupShown: true }
  expect(await update('users/me/badge/gone', shown)).toBe('permission-denied')
})

// The queries are sent by hand, because the web client has no way to set an offset.
it('queries cannot skip results, because skipped ones are billed as reads', async () => {
  const field = { fieldPath: 'userUid' }
  const ofMine = { fieldFilter: { field, op: 'EQUAL', value: { stringValue: 'me' } } }
  const records = { from: [{ collectionId: 'routine_records', allDescendants: true }] }
  // Covers a plain collection and a collection group. The group query carries the filter on the
  // user id, since without it the query would be denied for that reason and the offset would prove
  // nothing.
  for (const found of [{ from: [{ collectionId: 'users' }] }, { ...records, where: ofMine }]) {
    // An offset of 0 skips nothing and is allowed like no offset at all. From 1 on, the query is
    // refused.
    const statuses = [{}, { offset: 0 }, { offset: 1 }].map(skipping =>
      runByHand(server, 'me', { ...found, ...skipping }),
    )
    expect(await Promise.all(statuses)).toEqual([200, 200, 403])
  }
})

// Relies on the steps having made the account public again and having stored both the record and
// the secret record.
it('a denied listener does not end other listeners of the client', async () => {
  const seen: unknown[] = []
  onSnapshot(doc(other, record), found => seen.push(found.data()?.shortMemo))
  // Only the error callback resolves this promise. If the listener were accepted, the test would
  // wait until it times out.
  const refusal = new Promise<string>(resolve => {
    onSnapshot(doc(other, secret), { error: ({ code }) => resolve(code) })
  })
  expect(await refusal).toBe('permission-denied')
  // Written only after the refusal has arrived, so the new memo can reach `seen` only if the first
  // listener outlived it.
  await setDoc(doc(me, record), { userUid: 'me', shortMemo: 'good' })
  // Looks at the last entry alone, because the earlier snapshots hold no memo and their number
  // does not matter.
  await expect.poll(() => seen.at(-1)).toBe('good')
})

// Leaves the account private, so a test that reads its records as somebody else has to come before
// this one.
it('a listener gets no more data after the account turns private', async () => {
  // Sizes and error codes go into the same list, which shows their order as well as their number.
  const seen: unknown[] = []
  onSnapshot(collection(other, 'users/me/todos'), {
    next: ({ size }) => seen.push(size),
    error: ({ code }) => seen.push(code),
  })
  // The listener must have been accepted before the account turns private. Otherwise it could be
  // refused from the start, and the test would not show that a running listener is ended.
  await expect.poll(() => seen).toEqual([0])
  await changeProfile({ isPrivate: true })
  // Gives the listener something to report. If it were still running, a size of 1 would appear in
  // the list.
  await setDoc(doc(me, 'users/me/todos/t'), { title: 'Mine' })
  await expect.poll(() => seen).toEqual([0, 'permission-denied'])
})

it('the generated rules and indexes are up to date', () => {
  for (const [path, content] of Object.entries(deployables)) {
    // Compares the exact text, so a manual edit of a generated file fails here just as a forgotten
    // rebuild does.
    expect(readFileSync(path, 'utf8'), 'Please run "npm run build:rules".').toBe(content)
  }
})
