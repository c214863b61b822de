/**
 * Queries that need a separate index in the hosted database: those over several fields, and those
 * over one field of a collection group. The local cloud refuses such queries without a row here.
 */
export interface IndexRow {
  collection: string
  /** All collections of this name, at any depth. */
  group?: true
  /** In the order of the query, with equality filters first. */
  fields: string[]
}

/** Public and private copies have the same queries. */
const twins = (name: string, ...fields: string[]): IndexRow[] =>
  [name, `private_${name}`].map(collection => ({ collection, group: true, fields }))

/**
 * By default every field has an index. Records outnumber all other documents, and their indexes
 * would take twenty times the space. Their fields only have an index if a row below names them.
 */
export const sparselyIndexed = ['routine_records', 'private_routine_records']

export const indexTable: IndexRow[] = [
  ...sparselyIndexed.flatMap(collection =>
    ['date', 'status'].map(field => ({ collection, fields: [field] })),
  ),
  { collection: 'users', fields: ['nickname', 'lastOnline desc'] },
  { collection: 'users', fields: ['searchname', 'lastOnline desc'] },
  { collection: 'routines', fields: ['finishDate', 'startDate'] },
  { collection: 'routine_group_owners', fields: ['finishDate', 'startDate'] },
  ...twins('routine_records', 'userUid', 'date desc'),
  ...twins('routine_records', 'userUid', 'status', 'date'),
  ...twins('routine_record_templates', 'userUid', 'validAfter'),
  ...twins('routine_group_owner_templates', 'userUid', 'validAfter'),
  ...twins('routine_record_templates', 'userUid', 'validAfter desc'),
  ...twins('routine_group_owner_templates', 'userUid', 'validAfter desc'),
  { collection: 'private_routine_record_templates', group: true, fields: ['userUid', 'routineId'] },
  {
    collection: 'private_routine_group_owner_templates',
    group: true,
    fields: ['userUid', 'routineGroupOwnerId'],
  },
  {
    collection: 'routine_retrospects',
    group: true,
    fields: ['userUid', 'startDate', 'finishDate'],
  },
  { collection: 'traffic_lights', fields: ['light', 'date'] },
  { collection: 'used_streak_shield_info', fields: ['userUid', 'createdAt desc'] },
  { collection: 'user_followers', fields: ['followerUserUid', 'followingUserUid'] },
  { collection: 'peers_v2', fields: ['language', 'order'] },
  {
    collection: 'peers',
    fields: ['isContinuously3daysNoRedLights', 'job', 'accRoutineSuccessCount desc'],
  },
  {
    collection: 'peers',
    fields: [
      'isContinuously3daysNoRedLights',
      'birthEra',
      'language',
      'accRoutineSuccessCount desc',
    ],
  },
  {
    collection: 'peers',
    fields: [
      'language',
      'country',
      'followersCount desc',
      'accRoutineSuccessCount desc',
      'lastOnline desc',
    ],
  },
  { collection: 'notifications', fields: ['to', 'visible', 'createdAt desc'] },
  { collection: 'notices', fields: ['platform contains', 'language', 'createdAt desc'] },
  { collection: 'push_tokens', fields: ['userUid', 'isActive', 'createdAt desc'] },

  // Queries by functions.
  { collection: 'users', fields: ['language', 'accRoutineSuccessCount desc'] },
  { collection: 'daily_retrospects', fields: ['isAppliedInRetrospectCount', 'date desc'] },
  { collection: 'privates', group: true, fields: ['name', 'value'] },
  { collection: 'traffic_lights', group: true, fields: ['date', 'light'] },
  ...['greenLightStreakCount', 'accRoutineSuccessCount', 'accRetrospectSuccessCount'].map(
    field => ({
      collection: 'users',
      fields: ['timezoneOffset', field],
    }),
  ),
  { collection: 'reminders', group: true, fields: ['minute'] },
  { collection: 'reminders', group: true, fields: ['moment'] },
  { collection: 'following_suggestions', group: true, fields: ['userUid'] },
  { collection: 'blocked_users', group: true, fields: ['blockedUserUid'] },
  { collection: 'party_members', group: true, fields: ['userUid'] },
]
