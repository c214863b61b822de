/*
 * Checks that a reported landscape size is swapped back to portrait only on an Android phone, and
 * kept on an Android tablet and an iPhone.
 */
import { expect, test } from 'vitest'
import { settleWindowSize } from './window-size'

const upright = { width: 400, height: 800 }
const turned = { width: 800, height: 400 }

test.each([
  ['an Android phone stays upright', 'android', false, turned, upright],
  ['an Android tablet turns', 'android', true, turned, turned],
  ['an iPhone turns', 'ios', false, turned, turned],
] as const)('%s', (_, system, isTablet, reported, settled) => {
  expect(settleWindowSize(reported, { system, isTablet })).toEqual(settled)
})
