import { expect, test } from 'vitest'
import { mergeTexts } from './merge-texts'

test.each<[string, stored: string, before: string, after: string, expected: string]>([
  ['typing on beside another text', 'soup\nric', 'ric', 'rice', 'soup\nrice'],
  ['a word that the other text has too', 'what a day\na', 'a', 'an egg', 'what a day\nan egg'],
  ['words that both have added', 'Ran slowly', 'Ran', 'Ran 5 km', 'Ran 5 km slowly'],
  [
    'a word that the other phone has changed',
    'Ran 50 m',
    'Ran 5',
    'Ran 5 km',
    'Ran 50 m\nRan 5 km',
  ],
  ['a longer number', 'Ran 5', 'Ran', 'Ran 50', 'Ran 50 5'],
  ['the beginning of a word', 'Ran 50 m', 'Ran', 'Ran 5', 'Ran 5 50 m'],
  ['another text that begins alike', 'Run', 'Rest', 'Running', 'Run\nRunning'],
  ['a text without spaces', '走ったよ', '走った', '走った。雨', '走ったよ\n走った。雨'],
])('%s: no word is cut, and none is lost', (_name, stored, before, after, expected) => {
  const once = mergeTexts(stored, before, after)
  expect(once).toBe(expected)
  // A phone that was closed right after it does so again.
  expect(mergeTexts(once, before, after)).toBe(expected)
})
