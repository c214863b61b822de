import { expect, test } from 'vitest'
import { addressOf, readAddress } from './addresses'
import { RouteName } from './routes'

const { Profile, ChangeTheme, PeerHomeScreen, RecommendRoutines, RoutineForm } = RouteName

test.each([
  ['/', []],
  [
    '/profile/theme/',
    [
      { name: Profile, params: {} },
      { name: ChangeTheme, params: {} },
    ],
  ],
  ['/users/kakao:12/routine', [{ name: PeerHomeScreen, params: { userUid: 'kakao:12' } }]],
  [
    '/discover/pets',
    [
      { name: RecommendRoutines, params: {} },
      { name: RecommendRoutines, params: { setId: 'pets' } },
    ],
  ],
  // Ids become parts of document paths.
  ['/users/kim%2Fprivates%2Femail/routine', []],
  ['/users/../routine', []],
  ['/elsewhere', []],
])('%s leads through %j', (path, places) => expect(readAddress(path)).toEqual(places))

test('only screens that need no more than an id have an address', () => {
  expect(addressOf(PeerHomeScreen, { userUid: 'kim', fromWhere: 'a link' })).toBe(
    '/users/kim/routine',
  )
  expect(addressOf(PeerHomeScreen, { userUid: 'a/b' })).toBeUndefined()
  expect(addressOf(RoutineForm, { routedRoutineFormMode: 'Create' })).toBeUndefined()
})
