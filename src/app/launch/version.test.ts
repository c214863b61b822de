import { expect, test } from 'vitest'
import { isVersionBelow } from './version'

test.each([
  ['4.9', '4.10', true],
  ['4.12', '4.12', false],
  ['4.12', '5.0', true],
  ['4.12', ' v5.0', true],
  ['4.12', '5.0 ', false],
  ['4.12.1', '5.0', false],
  ['4.12', '5', false],
  ['4.12', '', false],
])('installed %j, minimum %j: forced update %s', (current, minimum, isForced) => {
  expect(isVersionBelow(current, minimum)).toBe(isForced)
})
