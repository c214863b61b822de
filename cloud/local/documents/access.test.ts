/** What `cloud/access.ts` allows, seen through the client. */
import { readFileSync } from 'node:fs'
import {
  collection,
  collectionGroup,
  deleteDoc,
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
import { connect } from './client.testing'
import { type DocumentServer, startDocumentServer } from './index'

let server: DocumentServer
let me: ReturnType<typeof connect>
let other: ReturnType<typeof connect>
let nobody: ReturnType<typeof connect>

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
const record = 'users/me/routines/r/routine_records/2024-01-01'
const memo = 'users/me/routines/r/routine_retrospects/2024-1'
const secret = 'users/me/routines/r/private_routine_records/2024-01-01'
const notification = { type: 'alert', to: 'me', from: 'me', visible: false, isRead: false }
const invitation = { type: 'inviteFriend', from: '', to: 'other', extra: { userUid: 'me' } }

beforeAll(async () => {
  server = await startDocumentServer({ grpcPort: 0 })
  me = connect(server, 'me')
  other = connect(server, 'other')
  nobody = connect(server)
})
afterAll(() => server.close())

const isAllowed = (action: Promise<unknown>) =>
  action.then(
    () => true,
    ({ code }) => {
      expect(code).toBe('permission-denied')
      return false
    },
  )

/** The steps build on each other. */
const steps: [string, boolean, () => Promise<unknown>][] = [
  [
    'an address in the open profile',
    false,
    () => setDoc(doc(me, 'users/me'), { ...profile, email: 'a@b.co' }),
  ],
  [
    'a head start',
    false,
    () => setDoc(doc(me, 'users/me'), { ...profile, accRoutineSuccessCount: 9 }),
  ],
  ['an own profile', true, () => setDoc(doc(me, 'users/me'), profile)],
  ['a profile for somebody else', false, () => setDoc(doc(other, 'users/me'), profile)],
  ['a diary count', true, () => updateDoc(doc(me, 'users/me'), { accRetrospectSuccessCount: 1 })],
  [
    'a count that the server keeps',
    false,
    () => updateDoc(doc(me, 'users/me'), { inviteeCount: 1 }),
  ],
  ['a profile, without sign-in', true, () => getDoc(doc(nobody, 'users/me'))],
  ['all profiles, without sign-in', false, () => getDocs(collection(nobody, 'users'))],
  ['all profiles', true, () => getDocs(collection(other, 'users'))],

  ['an own record', true, () => setDoc(doc(me, record), { userUid: 'me' })],
  ['an own secret record', true, () => setDoc(doc(me, secret), { userUid: 'me' })],
  ["a record in another's week", false, () => setDoc(doc(me, record), { userUid: 'other' })],
  ["a memo in another's week", false, () => setDoc(doc(me, memo), { userUid: 'other' })],
  ["another's public record", true, () => getDoc(doc(other, record))],
  ["another's secret record", false, () => getDoc(doc(other, secret))],
  ['own secret records of all routines', true, () => secretsOf(me, 'me')],
  ["another's secret records", false, () => secretsOf(other, 'me')],
  [
    'the secret records of all',
    false,
    () => getDocs(collectionGroup(me, 'private_routine_records')),
  ],

  ['a message to oneself', true, () => setDoc(doc(me, 'notifications/n'), notification)],
  [
    'a visible one',
    false,
    () => setDoc(doc(me, 'notifications/v'), { ...notification, visible: true }),
  ],
  ['an invitation answered', true, () => setDoc(doc(me, 'notifications/i'), invitation)],
  [
    'one in the name of others',
    false,
    () => setDoc(doc(other, 'notifications/x'), { ...invitation, to: 'you' }),
  ],
  [
    'marked as read',
    true,
    () => setDoc(doc(me, 'notifications/n'), { ...notification, isRead: true }),
  ],
  ['rewritten', false, () => updateDoc(doc(me, 'notifications/n'), { type: 'tip' })],
  [
    'own messages',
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
  ['a token', true, () => setDoc(doc(me, 'push_tokens/t'), { userUid: 'me' })],
  [
    'the token of a phone that changed hands',
    true,
    () => setDoc(doc(other, 'push_tokens/t'), { userUid: 'other' }),
  ],
  ['a token of somebody else', false, () => deleteDoc(doc(me, 'push_tokens/t'))],
  ['a place that nobody has named', false, () => setDoc(doc(me, 'elsewhere/x'), {})],
]

const secretsOf = (database: ReturnType<typeof connect>, uid: string) =>
  getDocs(query(collectionGroup(database, 'private_routine_records'), where('userUid', '==', uid)))

it('allows and refuses', async () => {
  const results: [string, boolean][] = []
  for (const [name, , act] of steps) results.push([name, await isAllowed(act())])
  expect(results).toEqual(steps.map(([name, allowed]) => [name, allowed]))
})

it('ends only the listener that is refused', async () => {
  const seen: unknown[] = []
  onSnapshot(doc(other, record), found => seen.push(found.data()?.mood))
  const refusal = new Promise<string>(resolve => {
    onSnapshot(doc(other, secret), { error: ({ code }) => resolve(code) })
  })
  expect(await refusal).toBe('permission-denied')
  await setDoc(doc(me, record), { userUid: 'me', mood: 'good' })
  await expect.poll(() => seen.at(-1)).toBe('good')
})

it('is what the hosted project gets', () => {
  for (const [path, content] of Object.entries(deployables)) {
    expect(readFileSync(path, 'utf8'), 'Please run "npm run build:rules".').toBe(content)
  }
})
