import { expect, test } from 'vitest'
import { placeCard } from './placement'

const window = { windowHeight: 844, cardHeight: 204 }

test.each([
  ['upper half', { pageY: 300 }, { isAbove: false, isReversed: false }],
  ['lower half', { pageY: 500 }, { isAbove: true, isReversed: true }],
  ['group', { pageY: 300, keepsBelowFree: true }, { isAbove: true, isReversed: false }],
  [
    'group without room above',
    { pageY: 150, keepsBelowFree: true },
    { isAbove: false, isReversed: false },
  ],
])('a menu opens where it has room: %s', (_, place, expected) => {
  expect(placeCard({ ...window, ...place })).toEqual(expected)
})
