/*
 * Runs `matchHighlightColor` in both directions between the palettes, then on three inputs that
 * must come back as they are: a current highlight, a green that is no highlight, and null.
 */
import { expect, test } from 'vitest'
import { DARK_COLORS, LIGHT_COLORS, matchHighlightColor } from './palettes'

test.each([
  ['a dark colour in the light theme', '#2f2d10', LIGHT_COLORS, '#FFFDE9'],
  ['a light colour in the dark theme', '#fef9af', DARK_COLORS, '#5A5621'],
  ['a colour of the current palette', '#FFFDE9', LIGHT_COLORS, '#FFFDE9'],
  ['a colour that is not a highlight', '#18cd72', DARK_COLORS, '#18cd72'],
  ['no colour', null, DARK_COLORS, null],
])('a stored highlight colour is matched to the theme: %s', (_, stored, palette, drawn) => {
  expect(matchHighlightColor(stored, palette)).toBe(drawn)
})
