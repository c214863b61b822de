/*
 * Checks who can read what, with real accounts and access rules. An owner stores secret items, and
 * `readHome` reads them through the repositories as whoever is signed in: the owner finds the text
 * everywhere, a stranger nowhere. Other tests ask for private collections directly and expect
 * refusals. The tests share accounts and data and have to run in order, because the second one
 * creates the stranger that later ones sign in.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { localDay } from '#/domain/testing/time-zones'
import { recentErrors } from '#/platform/diagnostics'
import {
  collectionGroup,
  database,
  getCountFromServer,
  getDoc,
  getDocs,
  onSnapshot,
  type Query,
  type QuerySnapshot,
  query,
  where,
} from '#/platform/documents'
import { core } from './core'
import { collectionAt, documentAt } from './records'
import { become, type Person, signUp, writeAsServer } from './testing/people'
import {
  diaryOf,
  groupOf,
  groupVersionOf,
  recordOf,
  routineOf,
  todoOf,
  versionOf,
} from './testing/samples'

const SECRET = 'dentist'
const week = { dateGte: localDay('2024-03-04'), dateLte: localDay('2024-03-10') }
const texts = {
  title: SECRET,
  reason: SECRET,
  occasion: SECRET,
  longMemo: SECRET,
  shortMemo: SECRET,
}

let owner: Person
let stranger: Person
/**
 * Made before there is an account. `beforeAll` stores copies with the owner's uid, while the ids
 * made here stay in use for paths.
 */
const routine = routineOf('')
const group = groupOf('', '2024-03-01')

beforeAll(async () => {
  owner = await signUp()
  const { uid } = owner
  // Others can only see the days of people who have a profile.
  await writeAsServer(`users/${uid}`, { userUid: uid })
  await Promise.all([
    core.routine.set(routine.copyWith({ userUid: uid })),
    core.routineRecordTemplate.set(
      versionOf(uid, routine.id, '1970-01-01', SECRET).copyWith({ ...texts, isSecret: true }),
    ),
    core.routineRecord.set(
      recordOf(uid, routine.id, '2024-03-05', {
        ...texts,
        isSecret: true,
        isSuccessOrRestAppliedInAchievement: true,
      }),
    ),
    core.routineGroupOwner.set(group.copyWith({ userUid: uid })),
    core.routineGroupOwnerTemplate.set(
      groupVersionOf(uid, group.id, SECRET).copyWith({ isSecret: true }),
    ),
    core.todo.set(todoOf(uid, '2024-03-05', SECRET).copyWith({ isSecret: true })),
    core.dailyRetrospect.set(diaryOf(uid, '2024-03-05', SECRET, true)),
  ])
})

/** Reads the owner's Home as the person who is signed in. */
async function readHome() {
  // The uid is the owner's in each call; only the signed-in person changes between tests.
  const { uid: userUid } = owner
  const own = { userUid, routineId: routine.id, groupId: group.id }
  return {
    records: await core.routineRecord.listByUserId({ userUid, ...week }),
    routineRecords: await core.routineRecord.listByRoutineId({ ...own, ...week }),
    versions: await core.routineRecordTemplate.list(own),
    allVersions: await core.routineRecordTemplate.listAll(own),
    goalTitles: await core.routineRecordTemplate.getRoutinesForGoal(
      [routine.id],
      userUid,
      week.dateLte,
    ),
    groupVersions: await core.routineGroupOwnerTemplate.list(own),
    allGroupVersions: await core.routineGroupOwnerTemplate.listAll(own),
    todos: await core.todo.list({ userUid, ...week }),
    diaries: await core.dailyRetrospect.list({ userUid, ...week }),
    diary: await core.dailyRetrospect.getById('2024-03-05', userUid),
    heardDiaries: await new Promise(resolve => {
      const stop = core.dailyRetrospect.onList(
        diaries => {
          // The listener may be called before `onList` has returned, when `stop` has no value yet.
          // The microtask runs after that assignment, so stopping works in both cases.
          queueMicrotask(() => stop())
          resolve(diaries)
        },
        { userUid, ...week },
      )
    }),
  }
}

const countSuccesses = async () => [
  await core.routineRecord.successCount(routine.id, owner.uid),
  await core.routineRecord.successCountOfInterval(owner.uid, week.dateGte, week.dateLte),
]

test('the owner sees secret texts everywhere', async () => {
  // Checks each part by itself, with its name as the message, so that a list without the text
  // cannot hide behind the others.
  for (const [name, part] of Object.entries(await readHome()))
    expect(JSON.stringify(part), name).toContain(SECRET)
  expect(await countSuccesses()).toEqual([1, 1])
})

test('a stranger sees that a secret item exists, but none of its texts', async () => {
  // Signing up also signs in, so `readHome` now runs as the stranger.
  stranger = await signUp()
  const home = await readHome()
  expect(JSON.stringify(home)).not.toContain(SECRET)
  // The array has to match in length too, so this proves that exactly one record is listed, with
  // its texts emptied.
  expect(home.records).toMatchObject([
    { title: '', status: '', icon: '', isSuccessOrRestAppliedInAchievement: false },
  ])
  expect(home.todos).toMatchObject([{ title: '', status: '', icon: '' }])
  expect(home.diaries).toMatchObject([{ items: [{ label: 'Best', contents: '' }] }])
  // The same two counts gave 1 for the owner. The stranger's copy has an empty status, which does
  // not match a success.
  expect(await countSuccesses()).toEqual([0, 0])
})

test('a stranger cannot read the private copies', async () => {
  await become(stranger)
  const home = `users/${owner.uid}`
  const closed = {
    [`${home}/private_todos`]: 'any',
    [`${home}/privates`]: 'email',
    [`${home}/daily_retrospects/2024-03-05/privates`]: 'items',
    [`${home}/routines/${routine.id}/private_routine_records`]: '2024-03-05',
    [`${home}/routines/${routine.id}/private_routine_record_templates`]: '1970-01-01',
    [`${home}/routine_group_owners/${group.id}/private_routine_group_owner_templates`]:
      '1970-01-01',
  }
  const hear = (source: Query) =>
    new Promise((resolve, reject) => {
      // An answer from the cache says nothing about the access rules and could settle the promise
      // before the refusal arrives, so only one from the server resolves it.
      const listener = (answer: QuerySnapshot) => answer.metadata.fromCache || resolve(answer)
      onSnapshot(source, listener, reject)
    })
  for (const [path, id] of Object.entries(closed)) {
    const name = path.split('/').at(-1)!
    // Access rules treat a collection group apart from a single path, so the same documents are
    // asked for both ways.
    const everywhere = query(collectionGroup(database, name), where('userUid', '==', owner.uid))
    // Seven attempts for each path: one document read, then a list, a count and a listener for
    // each of the two queries.
    const attempts = [
      getDoc(documentAt(`${path}/${id}`)),
      ...[collectionAt(path), everywhere].flatMap(source => [
        getDocs(source),
        getCountFromServer(source),
        hear(source),
      ]),
    ]
    await Promise.all(attempts.map(attempt => expect(attempt, path).rejects.toThrow(/permission/i)))
  }
})

test('a stranger cannot read private data through any repository', async () => {
  await become(stranger)
  const { uid } = owner
  const refused: [string, Promise<unknown>][] = [
    ['stamps', core.achievements.getByUserUid(uid)],
    ['demotion', core.badge.getDemotionBadge(uid)],
    ['shields', core.usedStreakShieldInfo.getLatestTwo(uid)],
    ['device', core.airbridgeProfile.get(uid)],
    [
      'week memos',
      core.routineRetrospect.listByDate({
        userUid: uid,
        startDate: week.dateGte,
        finishDate: week.dateLte,
      }),
    ],
    ['order of todos', core.todoOrderTemplate.list(uid, week.dateGte, week.dateLte)],
    ['inbox', core.notification.listLatest(uid)],
    ["partner's events", core.affiliateEventInfo.getByUserUid(uid)],
    ['suggestions', core.user.listFollowingSuggestions(uid)],
    ['followings', core.user.getFollowings(uid)],
  ]
  for (const [name, call] of refused) await expect(call, name).rejects.toThrow(/permission/i)

  const heard = vi.fn()
  core.goal.onList(heard, { userUid: uid })
  core.statistics.onList(heard, { userUid: uid })
  // A refused listener has no promise to reject, so the refusals are looked up among the reported
  // errors. They can arrive in either order, hence the sorting.
  const labels = () =>
    recentErrors
      .slice(-2)
      .map(report => report.label)
      .sort()
  await expect.poll(labels).toEqual(['goalRepository.onList', 'statisticsRepository.onList'])
  // Has to follow the poll above: by then both listeners have been refused.
  expect(heard).not.toHaveBeenCalled()
})

test('a text leaves the public copy with the write that makes it secret', async () => {
  await become(owner)
  const todo = todoOf(owner.uid, '2024-04-01', 'cinema')
  const april = { userUid: owner.uid, dateGte: localDay('2024-04-01') }
  await core.todo.set(todo)
  await become(stranger)
  expect(await core.todo.list(april)).toMatchObject([{ title: 'cinema' }])
  await become(owner)
  await core.todo.set(todo.copyWith({ isSecret: true }))
  await become(stranger)
  expect(await core.todo.list(april)).toMatchObject([{ title: '', shortMemo: '' }])
  await become(owner)
  expect(await core.todo.list(april)).toMatchObject([{ title: 'cinema' }])
  await core.todo.delete(todo)
  expect(await core.todo.list(april)).toEqual([])
})
