import { expect, test } from 'vitest'
import { DARK_COLORS, LIGHT_COLORS, matchHighlightColor } from './palettes'

test.each([
  ['a dark one in the light theme', '#2f2d10', LIGHT_COLORS, '#FFFDE9'],
  ['a light one in the dark theme', '#fef9af', DARK_COLORS, '#5A5621'],
  ['one of the palette in force', '#FFFDE9', LIGHT_COLORS, '#FFFDE9'],
  ['a colour that is no highlight', '#18cd72', DARK_COLORS, '#18cd72'],
  ['none', null, DARK_COLORS, null],
])('a stored highlight colour finds its counterpart: %s', (_, stored, palette, drawn) => {
  expect(matchHighlightColor(stored, palette)).toBe(drawn)
})
