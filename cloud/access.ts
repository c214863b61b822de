/**
 * Defines who can read and write which documents. The local cloud enforces this table, and
 * `scripts/write-access-rules.ts` generates the hosted project's rules from it. Functions bypass
 * it. Anything that no row allows is refused.
 */
import { answers } from '#/domain/bounds'
import { DailyRetrospect, DailyRetrospectTemplate } from '#/domain/diary/daily-retrospect'
import { OrderTemplate, TodoOrderTemplate } from '#/domain/home-table/order-template'
import { Todo } from '#/domain/home-table/todo'
import { Achievements } from '#/domain/lights/achievements'
import { DemotionBadge, RoutineBadgeCounter } from '#/domain/lights/badges'
import { Statistics } from '#/domain/lights/statistics'
import { FIRST_SHIELDS } from '#/domain/lights/streak-rule'
import { TrafficLight } from '#/domain/lights/traffic-light'
import { AffiliateEventInfo } from '#/domain/people/affiliate-event-info'
import { AirbridgeProfile } from '#/domain/people/airbridge-profile'
import { Notification } from '#/domain/people/notifications'
import { PushToken } from '#/domain/people/push-token'
import { UserFollower } from '#/domain/people/social-profiles'
import { UserProfile } from '#/domain/people/user-profile'
import { Goal } from '#/domain/routines/goal'
import { Routine } from '#/domain/routines/routine'
import { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { RoutineRetrospect } from '#/domain/routines/routine-retrospect'
import {
  all,
  type Condition,
  caller,
  changesOnly,
  exists,
  flagged,
  inPath,
  isDayOfPath,
  isNickname,
  joined,
  keeps,
  leavesEmpty,
  movesBack,
  movesOn,
  not,
  type Operand,
  type Shape,
  same,
  sessionStart,
  shapeOf,
  some,
  stored,
  written,
} from './access-conditions'

export type Action = 'get' | 'list' | 'group' | 'create' | 'update' | 'delete'

export interface AccessRow extends Partial<Record<Action, Condition>> {
  path: string
  /** The default for `get` and `list`. */
  read?: Condition
  /** The default for `create`, `update` and `delete`. */
  write?: Condition
  /** The fields that clients can store. Required for every row that clients can write to. */
  holds?: Shape
}

const own = same(caller, inPath('uid'))
const ownStored = (field: string) => same(stored(field), caller)
const ownWritten = (field: string) => same(written(field), caller)
const ownByName = all(own, same(written('userUid'), inPath('uid')))

/**
 * Everybody who is signed in can see a person's days, unless the profile is private or gone. After
 * a private account is deleted, its other devices can still write for up to an hour.
 */
const mayLookAt = (owner: Operand) => {
  const isOpen = all(exists('users', owner), not(flagged('users', owner, 'isPrivate')))
  return some(same(caller, owner), all('signedIn', isOpen))
}
const shown = mayLookAt(inPath('uid'))
/** For queries across all people, where each document names its owner. */
export const shownByName = mayLookAt(stored('userUid'))

/**
 * A device that misses the response after creating an item sends the item again, maybe hours later.
 * This must not undo changes made since then. An item is new while both timestamps are equal.
 */
const isNew = (side: (name: string) => Operand) => same(side('createdAt'), side('updatedAt'))
const undoesNothing = some(leavesEmpty('createdAt'), not(isNew(written)), isNew(stored))

/** Deleted items cannot be created again. `functions/deletions.ts` records them. */
const isNotDeleted = not(exists('deleted_items', joined(inPath('uid'), '-', inPath('itemId'))))

/** The latest decision to end, pause or resume an item wins, even if an older one arrives later. */
const runsAsDecided = movesOn('lifetimeSetAt')

/** Everybody can read profiles, so they must not contain private values. */
const holdsNoPrivateValues = all(
  ...['email', 'mobile', 'birthdate'].map(field => same(written(field), '')),
)

/** Conditions that several rows share. Each becomes a function in the hosted rules. */
export const commonConditions = {
  own,
  ownByName,
  shown,
  undoesNothing,
  isNotDeleted,
  runsAsDecided,
  holdsNoPrivateValues,
}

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
const grantsFirstShields = all(same(stored(SHIELDS), null), same(written(SHIELDS), FIRST_SHIELDS))

const writeOwnItem = {
  create: all(own, isNotDeleted),
  update: all(own, undoesNothing),
  delete: own,
}

const writeLifetime = { ...writeOwnItem, update: all(writeOwnItem.update, runsAsDecided) }

/**
 * For documents that are also queried across all routines by `userUid`. With another person's id in
 * that field, they would show up among that person's documents.
 */
const writeUnderOwnName = {
  create: ownByName,
  update: ownByName,
  delete: own,
}
const readAsOwner = { read: own, group: ownStored('userUid') }

const writeVersion = {
  create: all(ownByName, isNotDeleted),
  update: all(ownByName, undoesNothing),
  delete: own,
}

/** Documents with a public copy for everybody and a private one for their owner. */
const datedTwins = (
  parent: string,
  name: string,
  holds: Shape,
  writing = writeUnderOwnName,
): AccessRow[] => [
  {
    path: `${parent}/${name}/{date}`,
    holds,
    read: shown,
    group: shownByName,
    ...writing,
  },
  { path: `${parent}/private_${name}/{date}`, holds, ...readAsOwner, ...writing },
]

/** Private accounts cannot send or receive. Blocks are not checked: a refusal would reveal them. */
const mayWriteTo = (receiver: Operand) =>
  all(
    exists('users', caller),
    exists('users', receiver),
    not(flagged('users', caller, 'isPrivate')),
    not(flagged('users', receiver, 'isPrivate')),
  )

/** Messages are hidden until the cloud has written the sender's name into them. */
const newNotification = all(
  same(written('visible'), false),
  some(
    all(same(written('type'), 'reaction'), ownWritten('from'), mayWriteTo(written('to'))),
    all(same(written('type'), 'alert'), ownWritten('to')),
  ),
)

/** One document per day, because the documents are counted. */
const writeForItsDay = {
  create: all(own, isDayOfPath('date', 'date')),
  update: all(own, isDayOfPath('date', 'date')),
  delete: own,
}

/** One document per pair, because followers are counted. */
const followOfAnother = all(
  ownWritten('followerUserUid'),
  not(ownWritten('followingUserUid')),
  same(inPath('followId'), joined(caller, '-', written('followingUserUid'))),
)

/** Lets the cloud ignore devices of ended sessions, whose tokens stay valid for an hour. */
const ofThisSession = all(ownWritten('userUid'), same(written('signedInAt'), sessionStart))

const privateValue: Shape = { userUid: 'value', name: 'value', value: 'value' }
const privateAnswers: Shape = {
  ...privateValue,
  value: answers,
  dailyRetrospectId: 'value',
  lastEdits: 'value',
}

const USER = 'users/{uid}'
const ROUTINE = `${USER}/routines/{itemId}`
const GROUP = `${USER}/routine_group_owners/{itemId}`

export const accessTable: AccessRow[] = [
  {
    path: USER,
    holds: shapeOf(UserProfile),
    // Some ways to sign in look for the profile before there is an account.
    get: 'everybody',
    list: 'signedIn',
    create: all(
      ownByName,
      holdsNoPrivateValues,
      isNickname('nickname'),
      ...COUNTERS.map(field => same(written(field), 0)),
      ...[...REST, SHIELDS].map(leavesEmpty),
      // A session can outlive its account by up to an hour.
      not(exists('withdrawals', inPath('uid'))),
    ),
    update: all(
      ownByName,
      holdsNoPrivateValues,
      keeps(...KEPT_COUNTERS, 'lastCountedGreenDay', 'shieldEarnedOn', ...REST),
      some(keeps(SHIELDS), grantsFirstShields),
      some(keeps('nickname'), isNickname('nickname')),
      // A device that does not know the first day yet would send a later one.
      movesBack('startedAt'),
    ),
  },
  {
    path: `${USER}/privates/{name}`,
    holds: privateValue,
    read: own,
    write: all(own, same(written('name'), inPath('name'))),
    delete: own,
  },
  {
    path: `${USER}/blocked_users/{blockedUid}`,
    holds: { blockedUserUid: 'value', createdAt: 'moment' },
    read: own,
    write: all(own, same(written('blockedUserUid'), inPath('blockedUid'))),
    delete: own,
  },

  { path: ROUTINE, holds: shapeOf(Routine), read: shown, ...writeLifetime },
  ...datedTwins(ROUTINE, 'routine_records', shapeOf(RoutineRecord)),
  ...datedTwins(ROUTINE, 'routine_record_templates', shapeOf(RoutineRecordTemplate), writeVersion),
  {
    path: `${ROUTINE}/routine_retrospects/{week}`,
    holds: shapeOf(RoutineRetrospect),
    ...readAsOwner,
    ...writeUnderOwnName,
  },
  { path: GROUP, holds: shapeOf(RoutineGroupOwner), read: shown, ...writeLifetime },
  ...datedTwins(
    GROUP,
    'routine_group_owner_templates',
    shapeOf(RoutineGroupOwnerTemplate),
    writeVersion,
  ),

  { path: `${USER}/todos/{itemId}`, holds: shapeOf(Todo), read: shown, ...writeOwnItem },
  { path: `${USER}/private_todos/{itemId}`, holds: shapeOf(Todo), read: own, ...writeOwnItem },
  {
    path: `${USER}/order_templates/{date}`,
    holds: shapeOf(OrderTemplate),
    read: shown,
    write: own,
  },
  {
    path: `${USER}/todo_order_templates/{date}`,
    holds: shapeOf(TodoOrderTemplate),
    read: own,
    write: own,
  },

  {
    path: `${USER}/daily_retrospects/{date}`,
    holds: shapeOf(DailyRetrospect),
    read: shown,
    write: own,
  },
  {
    path: `${USER}/daily_retrospects/{date}/privates/{name}`,
    holds: privateAnswers,
    read: own,
    write: own,
  },
  {
    path: `${USER}/daily_retrospect_templates/{templateId}`,
    holds: shapeOf(DailyRetrospectTemplate),
    read: shown,
    write: own,
  },

  {
    path: `${USER}/traffic_lights/{date}`,
    holds: shapeOf(TrafficLight),
    read: shown,
    ...writeForItsDay,
  },
  {
    path: `${USER}/statistics/{name}`,
    holds: shapeOf(Statistics),
    read: own,
    write: all(
      own,
      not(same(inPath('name'), 'trafficLightGreenCount')),
      not(same(inPath('name'), 'inviteeCount')),
    ),
  },
  {
    path: `${USER}/achievements/{name}`,
    holds: shapeOf(Achievements),
    read: own,
    write: own,
    // A device that was offline must not make a received stamp collectable again.
    update: all(
      own,
      some(not(same(stored('status'), 'received')), same(written('status'), 'received')),
    ),
  },
  {
    path: `${USER}/routine_badge_counters/{date}`,
    holds: shapeOf(RoutineBadgeCounter),
    read: own,
    ...writeForItsDay,
  },
  {
    path: `${USER}/badge/{name}`,
    holds: shapeOf(DemotionBadge),
    read: own,
    update: all(own, changesOnly('isReacquisitionPopupShown')),
  },
  { path: `${USER}/used_streak_shield_info/{date}`, read: own },
  { path: `${USER}/goals/{itemId}`, holds: shapeOf(Goal), read: own, ...writeOwnItem },
  { path: `${USER}/following_suggestions/{suggestedUid}`, read: own, delete: own },

  {
    path: 'user_followers/{followId}',
    holds: shapeOf(UserFollower),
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
    holds: shapeOf(Notification),
    read: ownStored('to'),
    create: newNotification,
    update: all(ownStored('to'), changesOnly('isRead')),
  },
  { path: 'notices/{noticeId}', read: 'signedIn' },
  { path: 'global_statistics/{date}', read: 'signedIn' },
  {
    path: 'push_tokens/{token}',
    holds: shapeOf(PushToken),
    get: 'signedIn',
    list: ownStored('userUid'),
    // A device keeps its token when it changes hands, so the new owner can overwrite the document.
    create: ofThisSession,
    update: ofThisSession,
    delete: ownStored('userUid'),
  },
  { path: 'airbridge_profiles/{uid}', holds: shapeOf(AirbridgeProfile), read: own, write: own },
  {
    path: 'affiliate_event_infos/{infoId}',
    holds: shapeOf(AffiliateEventInfo),
    read: ownStored('userUid'),
    create: ownWritten('userUid'),
    update: all(ownStored('userUid'), ownWritten('userUid')),
    delete: ownStored('userUid'),
  },
  { path: 'health_check/check', read: 'everybody' },
]

export function conditionOf(row: AccessRow, action: Action): Condition {
  const isQuery = action === 'list' || action === 'group'
  const both = isQuery || action === 'get' ? row.read : row.write
  const allowed = (action === 'group' ? row.group : (row[action] ?? both)) ?? 'nobody'
  if (allowed === 'nobody') return allowed
  if (isQuery) return all(allowed, 'skipsNothing')
  const isStored = action === 'create' || action === 'update'
  return isStored && row.holds ? all(allowed, { fits: row.holds }) : allowed
}
