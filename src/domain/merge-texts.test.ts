import { expect, test } from 'vitest'
import { mergeTexts, type TextEdit } from './merge-texts'

test.each<[string, stored: string, edits: TextEdit[], expected: string]>([
  ['typing on', 'ric', [['ric', 'rice']], 'rice'],
  ['typing on beside another text', 'soup\nric', [['ric', 'rice']], 'soup\nrice'],
  ['typing on above another text', 'ric\nsoup', [['ric', 'rice']], 'rice\nsoup'],
  ['a text that another one has replaced', 'soup', [['', 'rice']], 'soup\nrice'],
  ['a line that both have changed', 'a\nb2\nc', [['a\nb\nc', 'a\nb3\nc']], 'a\nb2\nb3\nc'],
  ['other lines than the other device', 'a2\nb\nc', [['a\nb\nc', 'a\nb\nc3\nd']], 'a2\nb\nc3\nd'],
  ['the same on both', 'Ran 5 km', [['Ran', 'Ran 5 km']], 'Ran 5 km'],
  ['erased here, changed there', 'b', [['a', '']], 'b'],
  ['changed here, erased there', '', [['a', 'b']], 'b'],
  ['a rewritten text of which one line was changed', 'a\nb2\nc', [['a\nb\nc', 'new']], 'new\nb2'],
  [
    'a corrected one',
    'soup',
    [
      ['', 'A quite day'],
      ['A quite day', 'A quiet day'],
    ],
    'soup\nA quiet day',
  ],
  [
    'a change that was taken back',
    'c',
    [
      ['a', 'b'],
      ['b', 'a'],
    ],
    'c',
  ],
])('%s: all that was left to stand does, once', (_name, stored, edits, expected) => {
  expect(mergeTexts(stored, edits)).toBe(expected)
})

test.each<[string, stored: string, edit: TextEdit, expected: string]>([
  ['another one', 'early', ['', 'later'], 'early / later'],
  ['the same one', '5 km', ['3 km', '6 km'], '5 km / 6 km'],
  ['one of two', 'early / later', ['early / later', 'early / late'], 'early / late'],
  ['one of two, typed on elsewhere', 'early! / later', ['early / later', 'early'], 'early!'],
])('in a field of one line: %s', (_name, stored, edit, expected) => {
  expect(mergeTexts(stored, [edit], true)).toBe(expected)
})
