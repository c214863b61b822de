import { expect, test } from 'vitest'
import { mergeTexts, type TextEdit } from './merge-texts'

test.each<[string, stored: string, edits: TextEdit[], expected: string]>([
  ['more typing', 'ric', [['ric', 'rice']], 'rice'],
  ['more typing below another text', 'soup\nric', [['ric', 'rice']], 'soup\nrice'],
  ['more typing above another text', 'ric\nsoup', [['ric', 'rice']], 'rice\nsoup'],
  ['a text that was replaced', 'soup', [['', 'rice']], 'soup\nrice'],
  ['a line that both have changed', 'a\nb2\nc', [['a\nb\nc', 'a\nb3\nc']], 'a\nb2\nb3\nc'],
  ['different lines on each device', 'a2\nb\nc', [['a\nb\nc', 'a\nb\nc3\nd']], 'a2\nb\nc3\nd'],
  ['the same text on both devices', 'Ran 5 km', [['Ran', 'Ran 5 km']], 'Ran 5 km'],
  ['erased here, changed there', 'b', [['a', '']], 'b'],
  ['changed here, erased there', '', [['a', 'b']], 'b'],
  ['a rewritten text of which one line was changed', 'a\nb2\nc', [['a\nb\nc', 'new']], 'new\nb2'],
  [
    'a corrected text',
    'soup',
    [
      ['', 'A quite day'],
      ['A quite day', 'A quiet day'],
    ],
    'soup\nA quiet day',
  ],
  [
    'a change that was undone',
    'c',
    [
      ['a', 'b'],
      ['b', 'a'],
    ],
    'c',
  ],
])('%s: all remaining text is kept exactly once', (_name, stored, edits, expected) => {
  expect(mergeTexts(stored, edits)).toBe(expected)
})

test.each<[string, stored: string, edit: TextEdit, expected: string]>([
  ['a second text', 'early', ['', 'later'], 'early / later'],
  ['a text that both have changed', '5 km', ['3 km', '6 km'], '5 km / 6 km'],
  ['one of two texts', 'early / later', ['early / later', 'early / late'], 'early / late'],
  ['one of two, changed elsewhere', 'early! / later', ['early / later', 'early'], 'early!'],
])('in a field of one line: %s', (_name, stored, edit, expected) => {
  expect(mergeTexts(stored, [edit], true)).toBe(expected)
})
