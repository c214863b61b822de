/**
 * Who may read and write which documents. The local cloud enforces this table, and
 * `scripts/write-access-rules.ts` prints the hosted project's rules from it. Functions pass it by.
 * What a row does not allow is refused.
 */
import {
  all,
  type Condition,
  caller,
  changesOnly,
  exists,
  flagged,
  inPath,
  isDayOfPath,
  joined,
  keeps,
  leavesEmpty,
  not,
  type Operand,
  same,
  some,
  stored,
  written,
} from './access-conditions'

export type Action = 'get' | 'list' | 'group' | 'create' | 'update' | 'delete'

export interface AccessRow extends Partial<Record<Action, Condition>> {
  path: string
  /** Stands for `get` and `list`. */
  read?: Condition
  /** Stands for `create`, `update` and `delete`. */
  write?: Condition
}

const own = same(caller, inPath('uid'))
const ownStored = (field: string) => same(stored(field), caller)
const ownWritten = (field: string) => same(written(field), caller)
const namesItsOwner = same(written('userUid'), inPath('uid'))

/** Everybody who is signed in may look at a person's days, unless the account is private. */
const mayLookAt = (owner: Operand) =>
  some(same(caller, owner), all('signedIn', not(flagged('users', owner, 'isPrivate'))))
const shown = mayLookAt(inPath('uid'))

/** Profiles can be read by everybody, so what is private must not stand in them. */
const holdsNoPrivateValues = all(
  ...['email', 'mobile', 'birthdate'].map(field => same(written(field), '')),
)
const KEPT_COUNTERS = [
  'accRoutineSuccessCount',
  'accRoutineSuccessMaxCount',
  'accRoutineFailCount',
  'greenLightStreakCount',
  'inviteeCount',
]
const COUNTERS = [
  ...KEPT_COUNTERS,
  'accRetrospectSuccessCount',
  'accRetrospectSuccessMaxCount',
  'accRetrospectFailCount',
  'activeHabitCompleteCount',
]
const REST = ['restStartDate', 'restFinishDate']
const SHIELDS = 'shieldGreenLightStreakCount'
const grantsFirstShields = all(same(stored(SHIELDS), null), same(written(SHIELDS), 2))

/**
 * For documents that are also found across all routines of a user, by their field `userUid`: with
 * another's id there, they would turn up among that person's own.
 */
const writeUnderOwnName = {
  create: all(own, namesItsOwner),
  update: all(own, namesItsOwner),
  delete: own,
}
const readAsOwner = { read: own, group: ownStored('userUid') }

/** Documents with a public copy for everybody and a private one for their owner. */
const datedTwins = (parent: string, name: string): AccessRow[] => [
  {
    path: `${parent}/${name}/{date}`,
    read: shown,
    group: mayLookAt(stored('userUid')),
    ...writeUnderOwnName,
  },
  { path: `${parent}/private_${name}/{date}`, ...readAsOwner, ...writeUnderOwnName },
]

const newNotification = some(
  all(same(written('type'), 'reaction'), ownWritten('from')),
  all(same(written('type'), 'alert'), ownWritten('to'), same(written('visible'), false)),
)

/** One light a day, since all of a day are counted. */
const lightOfItsDay = all(own, isDayOfPath('date', 'date'))

/** One document a pair, since followers are counted. */
const followOfAnother = all(
  ownWritten('followerUserUid'),
  not(ownWritten('followingUserUid')),
  same(inPath('followId'), joined(caller, '-', written('followingUserUid'))),
)

const USER = 'users/{uid}'
const ROUTINE = `${USER}/routines/{routineId}`
const GROUP = `${USER}/routine_group_owners/{ownerId}`

export const accessTable: AccessRow[] = [
  {
    path: USER,
    // Some sign-ins look for the profile before there is an account.
    get: 'everybody',
    list: 'signedIn',
    create: all(
      own,
      namesItsOwner,
      holdsNoPrivateValues,
      ...COUNTERS.map(field => same(written(field), 0)),
      ...[...REST, SHIELDS].map(leavesEmpty),
      // A session outlives its account by up to an hour.
      not(exists('withdrawals', inPath('uid'))),
    ),
    update: all(
      own,
      namesItsOwner,
      holdsNoPrivateValues,
      keeps(...KEPT_COUNTERS, 'lastCountedGreenDay', ...REST),
      some(keeps(SHIELDS), grantsFirstShields),
    ),
    delete: own,
  },
  { path: `${USER}/privates/{name}`, read: own, write: own },

  { path: ROUTINE, read: shown, write: own },
  ...datedTwins(ROUTINE, 'routine_records'),
  ...datedTwins(ROUTINE, 'routine_record_templates'),
  { path: `${ROUTINE}/routine_retrospects/{week}`, ...readAsOwner, ...writeUnderOwnName },
  { path: GROUP, read: shown, write: own },
  ...datedTwins(GROUP, 'routine_group_owner_templates'),

  { path: `${USER}/todos/{todoId}`, read: shown, write: own },
  { path: `${USER}/private_todos/{todoId}`, read: own, write: own },
  { path: `${USER}/order_templates/{date}`, read: shown, write: own },
  { path: `${USER}/todo_order_templates/{date}`, read: own, write: own },

  { path: `${USER}/daily_retrospects/{date}`, read: shown, write: own },
  { path: `${USER}/daily_retrospects/{date}/privates/{name}`, read: own, write: own },
  { path: `${USER}/daily_retrospect_templates/{templateId}`, read: shown, write: own },

  {
    path: `${USER}/traffic_lights/{date}`,
    read: shown,
    create: lightOfItsDay,
    update: lightOfItsDay,
    delete: own,
  },
  {
    path: `${USER}/statistics/{name}`,
    read: own,
    write: all(
      own,
      not(same(inPath('name'), 'trafficLightGreenCount')),
      not(same(inPath('name'), 'inviteeCount')),
    ),
  },
  {
    path: `${USER}/achievements/{name}`,
    read: own,
    write: own,
    // A phone that was offline must not make a received stamp collectable again.
    update: all(
      own,
      some(not(same(stored('status'), 'received')), same(written('status'), 'received')),
    ),
  },
  { path: `${USER}/routine_badge_counters/{date}`, read: own, write: own },
  {
    path: `${USER}/badge/{name}`,
    read: own,
    update: all(own, changesOnly('isReacquisitionPopupShown')),
  },
  { path: `${USER}/used_streak_shield_info/{date}`, read: own },
  { path: `${USER}/goals/{goalId}`, read: own, write: own },
  { path: `${USER}/following_suggestions/{suggestedUid}`, read: own, delete: own },

  {
    path: 'user_followers/{followId}',
    read: some(ownStored('followerUserUid'), ownStored('followingUserUid')),
    create: followOfAnother,
    update: all(ownStored('followerUserUid'), followOfAnother),
    delete: ownStored('followerUserUid'),
  },
  { path: 'peers_v2/{peerId}', read: 'signedIn' },
  { path: 'peers/{peerId}', read: 'signedIn' },
  { path: 'parties/{partyId}', read: 'signedIn' },
  {
    path: 'parties/{partyId}/party_members/{memberId}',
    read: 'signedIn',
    delete: ownStored('userUid'),
  },

  {
    path: 'notifications/{notificationId}',
    read: ownStored('to'),
    create: newNotification,
    update: all(ownStored('to'), changesOnly('isRead')),
  },
  { path: 'notices/{noticeId}', read: 'signedIn' },
  { path: 'global_statistics/{date}', read: 'signedIn' },
  {
    path: 'push_tokens/{token}',
    get: 'signedIn',
    list: ownStored('userUid'),
    // A phone that changes hands keeps its token, so the new owner takes the document over.
    create: ownWritten('userUid'),
    update: ownWritten('userUid'),
    delete: ownStored('userUid'),
  },
  { path: 'airbridge_profiles/{uid}', read: own, write: own },
  {
    path: 'affiliate_event_infos/{infoId}',
    read: ownStored('userUid'),
    create: ownWritten('userUid'),
    update: all(ownStored('userUid'), ownWritten('userUid')),
    delete: ownStored('userUid'),
  },
  { path: 'health_check/check', read: 'everybody' },
]

/** What a row says about one action. */
export function conditionOf(row: AccessRow, action: Action): Condition {
  if (action === 'group') return row.group ?? 'nobody'
  const both = action === 'get' || action === 'list' ? row.read : row.write
  return row[action] ?? both ?? 'nobody'
}
