/*
 * Checks how the stored kinds are read from documents and written back, with the same few
 * expectations applied to many classes. `stored` wraps plain values in the shape that `from`
 * reads; `data`, `publicData` and `serialize` produce the document, the copy for others and the
 * cache entry. The cases cover days across time zones, defaults, values of the wrong type, secret
 * texts, ids and the order of groups. Most compare with `toMatchObject`, so fields that are not
 * listed are not checked.
 */
import { describe, expect, test } from 'vitest'
import { formatDateId } from './dates'
import { DailyRetrospect } from './diary/daily-retrospect'
import { OrderTemplate, TodoOrderTemplate } from './home-table/order-template'
import { Todo, TodoStatus, TodoTime } from './home-table/todo'
import { AchievementStatus, Achievements } from './lights/achievements'
import { RoutineBadgeCounter } from './lights/badges'
import { Statistics } from './lights/statistics'
import { TrafficLight } from './lights/traffic-light'
import { Notice } from './people/notice'
import { Notification } from './people/notifications'
import { FollowingSuggestion, PeerCurationProfile } from './people/social-profiles'
import { defaultInteractionFlag, UserProfile } from './people/user-profile'
import type { RecordKind, StoredValues } from './record'
import { Goal } from './routines/goal'
import { RoutineGroupOwner, RoutineGroupOwnerTemplate } from './routines/routine-group'
import { RoutineRecord } from './routines/routine-record'
import { RoutineRecordTemplate } from './routines/routine-record-template'
import { formatWeekId, RoutineRetrospect } from './routines/routine-retrospect'
import { describeInTimeZones, localDay, moveTo } from './testing/time-zones'

const now = new Date('2024-03-05T13:20:00.123Z')
/**
 * Valid timestamps for each document, so that a case names just the fields it is about.
 */
const times = { createdAt: now, updatedAt: now }

/**
 * The path matters: its last segment becomes the id, and some kinds take their owner from it.
 * `body` is spread after `times`, so a case can override a timestamp, even with `undefined`.
 */
const stored = (body: StoredValues, path = 'users/kim/things/1') => ({
  id: path.split('/').at(-1)!,
  ref: { path },
  data: () => ({ ...times, ...body }),
})

// Each kind with a field that contains a day.
const dated = [
  { Kind: Todo, field: 'date' },
  { Kind: OrderTemplate, field: 'date' },
  { Kind: RoutineGroupOwner, field: 'finishDate' },
  { Kind: RoutineGroupOwnerTemplate, field: 'validAfter' },
  { Kind: DailyRetrospect, field: 'date' },
  { Kind: TrafficLight, field: 'date' },
  { Kind: Goal, field: 'completedAt' },
  { Kind: UserProfile, field: 'restStartDate' },
] as const

describeInTimeZones('a day', () => {
  test.each(dated)(
    'of $Kind.name stays the same in other time zones and in the cache',
    ({ Kind, field }) => {
      // One constructor call serves all the kinds, so the casts silence the type check, and
      // `nickname` and `orderedIds` are passed whether or not the kind uses them.
      const make = (date: Date) =>
        new (Kind as typeof Todo)({
          ...times,
          nickname: '',
          orderedIds: [],
          [field]: date,
        } as never)
      // Formats the day in the zone in force at the time of the call, so a date that has slipped
      // shows up as another day.
      const read = (item: object) => formatDateId((item as Record<string, Date>)[field])

      const item = make(localDay('2024-02-29'))
      const body = item.data()
      // A local day is written as midnight UTC of the same calendar day, whatever the zone of the
      // device.
      expect(body[field]).toEqual(new Date('2024-02-29T00:00:00Z'))
      expect(read((Kind as typeof Todo).deserialize(item.serialize()))).toBe('2024-02-29')

      // Remembered before the loop, so that the next kind starts in the same zone again.
      const home = process.env.TZ
      // One zone is ahead of UTC and one behind. In Los Angeles midnight UTC on 29 February is
      // still 28 February, so taking the stored instant as local time would lose a day.
      for (const zone of ['Pacific/Auckland', 'America/Los_Angeles']) {
        moveTo(zone)
        expect(read((Kind as typeof Todo).from(stored(body)))).toBe('2024-02-29')
      }
      moveTo(home)
    },
  )

  test('belongs to a week, counted from the first Monday of January', () => {
    // Days before the first Monday belong to the last week of the previous year: 1 January 2023 is
    // a Sunday and falls in 2022-52. As 2024 starts on a Monday, 30 December is 52 weeks later and
    // opens week 53, where ISO weeks would already say week 1 of 2025. The number has no leading
    // zero.
    const weeks = {
      '2023-01-01': '2022-52',
      '2023-01-02': '2023-1',
      '2024-01-07': '2024-1',
      '2024-01-08': '2024-2',
      '2024-12-30': '2024-53',
      '2025-01-05': '2024-53',
      '2025-01-06': '2025-1',
    }
    for (const [date, week] of Object.entries(weeks))
      expect(formatWeekId(localDay(date))).toBe(week)
  })
})

describe('defaults for missing fields', () => {
  // Each row has a name, the item as read and the fields to expect. A partly filled
  // `interactionFlag` is merged with its defaults. A null `greenLightSuccessRatio` stays null in a
  // profile but becomes 0.6 in a light. The lights of a curated profile do not inherit its 0.8
  // either, and they get their id from their date.
  test.each<[string, unknown, unknown]>([
    [
      'a profile',
      UserProfile.from(stored({ interactionFlag: { firstHabitComplete: true } })),
      {
        searchname: '',
        language: 'ko',
        country: 'ETC',
        timezoneOffset: -540,
        interactionFlag: { ...defaultInteractionFlag, firstHabitComplete: true },
        urls: { instagram: null, externalUrl: null },
        blockedUserUids: [],
        weekStartsOn: 'SU',
        isAnonymous: false,
        greenLightStreakCount: 0,
        greenLightSuccessRatio: 0.6,
        shieldGreenLightStreakCount: null,
      },
    ],
    [
      'a profile with nulls',
      UserProfile.from(stored({ greenLightSuccessRatio: null })),
      {
        greenLightSuccessRatio: null,
      },
    ],
    [
      'a curated profile',
      PeerCurationProfile.from(
        stored({
          greenLightSuccessRatio: 0.8,
          trafficLights: [{ ...times, date: new Date('2024-03-04T00:00:00Z') }],
        }),
      ),
      { job: '', trafficLights: [{ id: '2024-03-04', greenLightSuccessRatio: 0.6 }] },
    ],
    [
      'a day with a long text in place of an emoji',
      RoutineRecord.from(stored({ date: now, icon: 'long '.repeat(800) })),
      { icon: '' },
    ],
    ['a suggestion', FollowingSuggestion.from(stored({})), { routineCategories: [] }],
    [
      'a todo',
      Todo.from(stored({ date: now })),
      {
        time: ['morning', 'day', 'night'],
        status: TodoStatus.empty,
        isSoundAlarm: false,
        highlightColor: null,
      },
    ],
    [
      'a group version',
      RoutineGroupOwnerTemplate.from(stored({ validAfter: now, highlightColor: '' })),
      {
        isTimerEnabled: false,
        alarmTime: null,
        timerInfo: {},
        highlightColor: null,
      },
    ],
    [
      'a light',
      TrafficLight.from(stored({ date: now, greenLightSuccessRatio: null })),
      {
        ratio: null,
        greenLightSuccessRatio: 0.6,
        isGreenLightStreakApplied: false,
        isDayRoutineCompleted: false,
      },
    ],
    ['a counter', Statistics.from(stored({ value: null })), { value: 0 }],
    ['a stamp', Achievements.from(stored({ status: '' })), { status: AchievementStatus.progress }],
    ['a notice', Notice.from(stored({ expiresAt: now, type: '' })), { type: 'banner' }],
  ])('%s', (_name, read, expected) => {
    expect(read).toMatchObject(expected as object)
  })

  test('a missing required date is an error', () => {
    // The explicit `undefined` overrides the timestamp that `stored` would supply.
    expect(() => Goal.from(stored({ createdAt: undefined }))).toThrow()
    // A document that does not exist returns `undefined` from `data`. The message is compared as
    // text, so a change of its wording has to be made here too.
    expect(() => Todo.from({ ...stored({}), data: () => undefined })).toThrow(
      'no_data: document dose not exist for Todo',
    )
  })
})

test('values of the wrong type are converted or replaced', () => {
  const map = { a: 'map' }
  // Each case lists the kind, the values as written and the values as read. Bad entries of a list
  // are dropped while good ones stay: `sport` survives beside a map, the null item disappears, and
  // the group loses its `{}` but keeps its name. A recurrence interval of 0 becomes 1, and an
  // unknown light counts as empty.
  const cases: [RecordKind<object>, written: StoredValues, read: StoredValues][] = [
    [
      UserProfile,
      { userUid: 'victim', introduction: map, blockedUserUids: 7, timezoneOffset: 'x' },
      { userUid: 'kim', introduction: '', blockedUserUids: [], timezoneOffset: -540 },
    ],
    [
      UserProfile,
      { searchname: map, urls: { instagram: map }, lastOnline: 'x', accRoutineSuccessCount: map },
      { searchname: '', urls: { instagram: null }, lastOnline: null, accRoutineSuccessCount: 0 },
    ],
    [
      Notification,
      { title: map, content: map, extra: null },
      { title: null, content: '', extra: {} },
    ],
    [
      RoutineRecordTemplate,
      { title: map, category: [map, 'sport'], recurrenceDay: 3, recurrenceInterval: 0 },
      { title: '', category: ['sport'], recurrenceDay: [], recurrenceInterval: 1 },
    ],
    [Todo, { icon: map, highlightColor: map }, { icon: '', highlightColor: null }],
    [
      DailyRetrospect,
      { items: [null, { contents: map }] },
      { items: [{ label: '', contents: '' }] },
    ],
    [OrderTemplate, { orderedIds: [1, '["group",{}]'] }, { orderedIds: [['group']] }],
    [TrafficLight, { light: 'blue', ratio: map }, { light: 'empty', ratio: null }],
  ]
  // Each kind gets all three dates, so that none fails for a missing one. The path `users/kim`
  // decides the `userUid` of the profile, not the value written in the document.
  const days = { date: now, validAfter: now, recurrenceStartedAt: now }
  for (const [Kind, written, read] of cases)
    expect(Kind.from(stored({ ...days, ...written }, 'users/kim'))).toMatchObject(read)
})

test('others cannot read secret texts', () => {
  const texts = {
    title: 'a',
    reason: 'b',
    occasion: 'c',
    longMemo: 'd',
    shortMemo: 'e',
    retrospect: 'f',
  }
  const todo = Todo.from(
    stored({ ...texts, date: now, icon: '🦊', isSecret: true, status: 'success' }),
  )
  const blanks = Object.fromEntries(Object.keys(texts).map(name => [name, '']))
  expect(todo.publicData()).toMatchObject({ ...blanks, status: '', icon: '' })
  // The owner's document keeps the texts that `publicData` leaves out.
  expect(todo.data()).toMatchObject(texts)
  expect(Todo.from(stored(todo.publicData())).status).toBe(TodoStatus.private)
  // The item itself still holds the texts, so lifting the secrecy brings them back into the public
  // copy.
  expect(todo.copyWith({ isSecret: false }).publicData()).toMatchObject(texts)

  // A diary is secret item by item: one entry is hidden and its neighbour stays readable.
  const items = [
    { label: 'Best', contents: 'sea', enabled: true, secret: true },
    { label: 'Worst', contents: 'rain', enabled: true, secret: false },
  ]
  const diary = DailyRetrospect.from(stored({ date: now, items }))
  expect(diary.publicData().items).toMatchObject([{ contents: '' }, { contents: 'rain' }])
  expect(diary.data().items).toEqual(items)
})

test('each kind of document has the right id', () => {
  const date = localDay('2024-03-05')
  const order = new OrderTemplate({ ...times, id: 'x', userUid: 'kim', orderedIds: [], date })
  // The id comes from the date and replaces the `x` passed in.
  expect(order.id).toBe('2024-03-05')
  // A copy with another date must get a new id too, or it would keep the id of the old day.
  expect(order.copyWith({ date: localDay('2024-03-06') }).id).toBe('2024-03-06')
  expect(new RoutineBadgeCounter({ ...times, userUid: 'kim', date })).toMatchObject({
    id: '2024-03-05',
    isTrafficLightGreenCountUpdateToServer: true,
  })
  // A goal gets a generated id; 36 characters is the length of a UUID with its hyphens.
  expect(new Goal({ ...times, id: '', userUid: 'kim', title: '', routines: [] }).id).toHaveLength(
    36,
  )
  // The path wins over the fields: `kim`, `run` and `2024-10` are taken from its segments, and
  // both `other` values are ignored.
  const memo = { memo: 'm', userUid: 'other', routineId: 'other', startDate: now, finishDate: now }
  expect(
    RoutineRetrospect.from(stored(memo, 'users/kim/routines/run/routine_retrospects/2024-10')),
  ).toMatchObject({ userUid: 'kim', routineId: 'run', id: '2024-10' })
})

test('an order keeps its groups in the document and the cache', () => {
  // A group is a nested list that begins with the word `group`, followed by its members.
  const orderedIds = ['run', ['group', 'read', 'write']]
  const order = new OrderTemplate({ ...times, userUid: 'kim', orderedIds, date: now })
  // In the document a group becomes one JSON string, so the stored list is flat. Reading it has to
  // restore the nesting.
  expect(order.data().orderedIds).toEqual(['run', '["group","read","write"]'])
  expect(OrderTemplate.from(stored(order.data())).orderedIds).toEqual(orderedIds)
  // An entry that looks like a group but is not valid JSON stays as plain text, so one damaged
  // entry does not make the whole order unreadable.
  const damaged = { ...order.data(), orderedIds: ['run', '["group'] }
  expect(OrderTemplate.from(stored(damaged)).orderedIds).toEqual(['run', '["group'])
  expect(OrderTemplate.deserialize(order.serialize()).orderedIds).toEqual(orderedIds)
  const todos = new TodoOrderTemplate({ ...times, userUid: 'kim', orderedIds: ['a'], date: now })
  expect(TodoOrderTemplate.deserialize(todos.serialize()).orderedIds).toEqual(['a'])
})

test('unknown times of day count as daytime', () => {
  // `noon` is replaced, not dropped, and the order of the list is kept. A missing `time`, by
  // contrast, means all three times of day.
  const todo = Todo.from(stored({ date: now, time: ['night', 'noon'] }))
  expect(todo.time).toEqual([TodoTime.Night, TodoTime.Day])
})
