import { expect, test } from 'vitest'
import { splitCharacters } from './characters'

test.each([
  '👏\n할 수 있어요!',
  '한글'.normalize('NFD'),
  '🇰🇷🇯🇵 👍🏽 👩‍👩‍👧 🏋️‍♀️ 1️⃣',
  'ทำได้',
  'Việt'.normalize('NFD'),
  '',
])('%j is split into the same characters as with Intl.Segmenter', text => {
  const segments = [...new Intl.Segmenter().segment(text)]
  expect(splitCharacters(text)).toEqual(segments.map(({ segment }) => segment))
})
