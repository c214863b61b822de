/*
 * Runs placeCard on six positions in a tall and a low window and turns its three flags into text
 * such as "above, reversed", so a failing case shows the whole placement at once.
 */
import { expect, test } from 'vitest'
import { placeCard } from './placement'

/**
 * The card of 204 is four entries of 50 plus 4.
 */
const tall = { windowHeight: 844, height: 50, top: 4, bottom: 4, cardHeight: 204 }
/**
 * Six entries give 304, which at pageY 270 fits neither above (266) nor below (244).
 */
const low = { ...tall, windowHeight: 568, cardHeight: 304 }

test.each([
  ['upper half', { ...tall, pageY: 300 }, 'below'],
  ['lower half', { ...tall, pageY: 500 }, 'above, reversed'],
  ['group', { ...tall, pageY: 300, keepsBelowFree: true }, 'above'],
  ['group without room above', { ...tall, pageY: 150, keepsBelowFree: true }, 'below'],
  ['low window', { ...low, pageY: 200 }, 'below'],
  ['middle of a low window', { ...low, pageY: 270 }, 'above, reversed, tight'],
])('a menu opens where it has room: %s', (_, place, expected) => {
  const { isAbove, isReversed, isTight } = placeCard(place)
  const found = [isAbove ? 'above' : 'below', isReversed && 'reversed', isTight && 'tight']
  expect(found.filter(Boolean).join(', ')).toBe(expected)
})
