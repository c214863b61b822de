/**
 * Fills an account with sample data: routines of several kinds, a group, to-dos, diaries and weeks
 * of records. To do this by hand while the app is running:
 *
 *     curl localhost:8700/lived-in-day --json '{"email": "mia@example.com"}'
 */
import { RoutineTime } from '#/domain/enums'
import { UserProfile } from '#/domain/people/user-profile'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import type { PageSettings } from '#/platform/settings'
import { openDatabase, storeDocuments } from './database'
import { type LifeSketch, liveThrough } from './lives'
import { inventProfile } from './lives/profile'

/**
 * One of `uid` and `email` is required. If both are given, `uid` decides whose data is written, no
 * account is looked up or created, and the email is only stored among the private data.
 */
export interface LivedInAccount {
  uid?: string
  /** Creates the account with `PASSWORD` if it does not exist. */
  email?: string
  /** How many of the eight routines are done today. Default: 2. */
  doneToday?: number
}

/** Has the minimum length that the app's form requires. */
export const PASSWORD = 'secret12'

const { Morning, Day, Night } = RoutineTime

/**
 * The profile is missing here because `livedInDay` adds it for each account, together with
 * `doneToday`. The 28 days include today, so the data starts 27 days ago. The three diaries land
 * 5, 3 and 1 days ago.
 */
const life: Omit<LifeSketch, 'profile'> = {
  days: 28,
  diligence: 0.85,
  group: { icon: '🌅', title: 'Good morning', occasion: 'After getting up', members: 3 },
  routines: [
    { icon: '💧', title: 'Drink water', occasion: 'Right after waking up', time: [Morning] },
    { icon: '🧘', title: 'Stretch', occasion: 'By the window', time: [Morning], reminder: '07:30' },
    {
      icon: '⏰',
      title: 'Up early',
      time: [Morning],
      variant: RoutineVariant.TimeStamp,
      memos: ['06:40', '06:55', '07:05'],
    },
    {
      icon: '⚖️',
      title: 'Weight',
      time: [Morning],
      variant: RoutineVariant.Weight,
      memos: ['64.2', '64.0', '63.8', '63.9'],
    },
    {
      icon: '📚',
      title: 'Read',
      occasion: 'On the train',
      time: [Day],
      weekdays: ['MO', 'TU', 'WE', 'TH', 'FR'],
      memos: ['Finished a chapter'],
    },
    { icon: '🏃', title: 'Run', occasion: 'In the park', time: [Day], timesAWeek: 3 },
    { icon: '💊', title: 'Vitamins', time: [Night], secret: true },
    { icon: '🌙', title: 'Screens off', occasion: 'At eleven', time: [Night] },
  ],
  todos: [
    { icon: '🛒', title: 'Buy oat milk', day: 0 },
    { icon: '🎁', title: 'Wrap the present', day: 0, secret: true },
    { icon: '📦', title: 'Return the parcel', day: 0, done: true },
    { icon: '🦷', title: 'Dentist', day: 2 },
    { icon: '🧺', title: 'Laundry', day: -1, done: true },
  ],
  diaries: [
    { icon: '🙂', answers: ['Five of eight', 'Lunch in the sun', 'Go to bed earlier'] },
    { icon: '😐', answers: ['Skipped the run', 'A quiet evening', ''], secret: true },
    { icon: '😄', answers: ['Everything!', 'Ran into an old friend', 'More of this'] },
  ],
}

/**
 * One type for two answers: creating an account returns `localId`, and a lookup returns `users`,
 * which is missing if nobody matches.
 */
interface Accounts {
  localId?: string
  users?: { localId: string }[]
}

/**
 * The action is appended to the address as it is: `:lookup` searches the accounts, and an empty
 * action creates one. The status is not checked here, so a refusal comes back as an object without
 * an id, which `findOrMakeAccount` turns into an error.
 */
async function askAccounts(
  { projectId, localCloud }: PageSettings,
  action: string,
  content: object,
): Promise<Accounts> {
  // Works only with settings that describe a local cloud. Without `localCloud` this line throws.
  const { host, services } = localCloud!
  const accounts = `http://${host}:${services}/identitytoolkit.googleapis.com/v1/projects/${projectId}/accounts`
  const answer = await fetch(accounts + action, {
    method: 'POST',
    headers: { authorization: 'Bearer owner', 'content-type': 'application/json' },
    body: JSON.stringify(content),
  })
  return answer.json()
}

/**
 * The lookup takes a list of addresses. Only one is sent, so the first user is the match, and the
 * result is undefined if there is none.
 */
export const findAccount = async (cloud: PageSettings, email: string) =>
  (await askAccounts(cloud, ':lookup', { email: [email] })).users?.[0]?.localId

/**
 * Looks before it creates, so filling the same account again reuses its id. `PASSWORD` applies
 * only to a new account, and an existing one keeps its own.
 */
async function findOrMakeAccount(cloud: PageSettings, email: string): Promise<string> {
  const uid =
    (await findAccount(cloud, email)) ??
    (await askAccounts(cloud, '', { email, password: PASSWORD })).localId
  if (!uid) throw new Error(`There can be no account for ${email}.`)
  return uid
}

/** Returns the account's id. An existing profile keeps its name and settings. */
export async function livedInDay(
  cloud: PageSettings,
  { uid, email, doneToday = 2 }: LivedInAccount,
): Promise<string> {
  const userUid = uid ?? (email && (await findOrMakeAccount(cloud, email)))
  if (!userUid) throw new Error('A lived-in day needs an account: uid or email.')
  const database = openDatabase(cloud)
  const stored = await database.doc(`users/${userUid}`).get()
  // Needed even when a profile is stored, because `interactionFlag` is taken from the invented one
  // in both cases.
  const invented = inventProfile(userUid)
  const { interactionFlag } = invented
  const profile = stored.exists ? UserProfile.from(stored).copyWith({ interactionFlag }) : invented
  // `life` is spread into a new object, so the shared sketch stays unchanged for the next call.
  const documents = liveThrough({ ...life, doneToday, profile })
  // `liveThrough` knows nothing of the email, so its document is added to the same batch here.
  if (email) {
    const value = { userUid, name: 'email', value: email }
    documents.set(`users/${userUid}/privates/email`, value)
  }
  // Storing has to finish before `terminate`, because a terminated client accepts no more writes.
  // Each call opens its own client and closes it again.
  await storeDocuments(database, documents)
  await database.terminate()
  return userUid
}
