/*
 * Feeds hand-written inputs to the helpers for invitation links, people lists, phone numbers,
 * birth decades, versions and names in titles, and compares the results with literal values. Links
 * are built and then read back, so writer and reader must agree on the encoding. The list tests
 * build profiles from small snapshots and compare them by id and order.
 */
import { describe, expect, test } from 'vitest'
import { isNewerVersion } from '#/domain/texts'
import {
  generateFriendInvitationDynamicLink,
  mayNameInviter,
  readDynamicLink,
} from './invitation-link'
import { findName } from './name-in-title'
import { composeStrip, getBirthEra, pickMobiles, sortUsers } from './peer-lists'
import { UserProfile } from './user-profile'

/**
 * The path carries the identity: `UserProfile` takes `userUid` from the segment after `users/`, so
 * `ids` works although the stored data is empty.
 */
const person = (id: string, stored: object = {}) =>
  UserProfile.from({ id, ref: { path: `users/${id}` }, data: () => ({ ...stored }) })
const ids = (users: UserProfile[] | null) => users?.map(({ userUid }) => userUid).join(' ')

describe('links', () => {
  const site = 'https://invitation.example'

  test.each(['김 & Lee#1', 'a+b=100%', '/users/x/routine'])(
    'keep the entire name of %s',
    nickname => {
      const inviter = { userUid: 'abc', nickname, via: 'copy-link' } as const
      const link = generateFriendInvitationDynamicLink(site, inviter)!
      // A raw plus would be decoded as a space, and a raw `&` or `#` would cut the name short,
      // which the next expectation detects.
      expect(link).toMatch(/^[^ +]+\/invitation\/\?userUid=abc&nickname=[^ +]+&via=copy-link$/)
      expect(readDynamicLink(link)).toEqual({ inviter })
    },
  )

  test('are not made for people without a name', () => {
    const inviter = { userUid: 'abc', nickname: '', via: 'twitter' } as const
    expect(generateFriendInvitationDynamicLink(site, inviter)).toBeNull()
  })

  const nobody = { userUid: '', nickname: '', via: '' }
  // An id with slashes is emptied because it would lengthen a document path. `%25` decodes to `%`,
  // while the lone byte `%E0` is incomplete UTF-8 and becomes U+FFFD instead of throwing.
  test.each([
    [`${site}/invitation/?nickname=Mia`, { inviter: nobody }],
    [`${site}/invitation/?userUid=a/privates/email`, { inviter: nobody }],
    [
      'dayvantor://invitation/?userUid=a&nickname=%25%E0',
      { inviter: { ...nobody, userUid: 'a', nickname: '%\ufffd' } },
    ],
    [
      `${site}/invitation/users/abc/routine?amp_event=spring`,
      { routinesOf: 'abc', eventName: 'spring' },
    ],
    [`${site}/users/a/b/routine`, { routinesOf: '' }],
    [`${site}/news?userUid=a`, {}],
  ])('read %s', (address, link) => expect(readDynamicLink(address)).toEqual(link))

  // The account is created at time zero, so the hours are also its age.
  test.each([
    [47, 0, true],
    [49, 0, false],
    [1, 1, false],
  ])('after %i hours and %i invitees people can name the inviter: %s', (hours, inviteeCount, may) =>
    expect(
      mayNameInviter({ inviteeCount, createdAt: new Date(0) }, new Date(hours * 3_600_000)),
    ).toBe(may),
  )
})

describe('lists', () => {
  test('people who are online come first, sorted by their larger count', () => {
    const online = (
      id: string,
      accRoutineSuccessCount: number,
      accRetrospectSuccessCount: number,
    ) => person(id, { isOnline: true, accRoutineSuccessCount, accRetrospectSuccessCount })
    const users = [
      person('a'),
      online('b', 5, 1),
      online('c', 2, 7),
      person('d'),
      online('e', 0, 5),
    ]
    // The larger counts are c 7, b 5 and e 5. The tie, like the offline pair, keeps its input
    // order.
    expect(ids(sortUsers(users))).toBe('c b e a d')
  })

  test('the strip shows followed people first, everybody once, and nobody who is blocked', () => {
    const viewer = person('me', { blockedUserUids: ['blocked'] })
    const feed = ['a', 'me', 'friend', 'blocked', 'banned'].map(id => person(id))
    const source = { viewer, followings: [person('friend')], hidden: ['banned'] }
    expect(ids(composeStrip({ ...source, feed }))).toBe('friend a')
    // Followed people alone do not make a strip: an empty feed gives null.
    expect(composeStrip({ ...source, feed: [] })).toBeNull()
  })

  test('only Korean mobile numbers are uploaded', () => {
    // With `+82` turned into `0`, the third number equals the first and is dropped as a duplicate.
    const numbers = [
      '010-1234-5678',
      '+82-10-1234-5679',
      '+82 10 1234 5678',
      '02-123-4567',
      '010 1',
    ]
    expect(pickMobiles(numbers)).toEqual(['01012345678', '01012345679', '010 1'])
  })

  test('the decade is read from valid birth dates', () =>
    expect(['1994-05-01', '', '1994-13-01'].map(getBirthEra)).toEqual([1990, undefined, undefined]))
})

// Parts compare as numbers: 10 beats 9, although `3.10` sorts before `3.9` as text.
test.each([
  ['3.10', '3.9', true],
  ['3.9.0', '3.9', false],
  ['3.9', '4', false],
  ['', '1.0', false],
])('version %s is newer than %s: %s', (version, other, isNewer) =>
  expect(isNewerVersion(version, other)).toBe(isNewer),
)

// Brackets mark the expected position and are removed before the search. In the second row, a
// plain search for `a` would stop inside `Message`. The last row has no bracket, so −1 is
// expected.
test.each([
  ['💌 Message from <Bea>', 'Bea'],
  ['💌 Message from <a>', 'a'],
  ['💌 Message from <Message>', 'Message'],
  ['<가>님에게서 💌가 도착했어요', '가'],
  ['💌 来自<Bea>的消息', 'Bea'],
  ['💌 <Åse🏿> pisze do Ciebie', 'Åse🏿'],
  ['<Bea>', 'Bea'],
  // The sender has another name by now.
  ['💌 Message from Beatrice', 'Bea'],
])('the sender is found in %s', (marked, name) => {
  const title = marked.replace(/[<>]/g, '')
  expect(findName(title, name)).toBe(marked.indexOf('<'))
})
