import { expect, test } from 'vitest'
import { basicOptions, type OptionGroups, todoOptions, trackOptions } from './option-buttons'

const list = ({ memos, changes }: OptionGroups) => [...memos, '|', ...changes].join(' ')

test.each([
  ['empty', 'longMemo shortMemo | skip rest', 'longMemo | skip rest', 'longMemo shortMemo | delay'],
  [
    'success',
    'longMemo shortMemo | skip rest',
    'longMemo | skip rest success',
    'longMemo shortMemo |',
  ],
  ['skip', 'longMemo shortMemo | rest', 'longMemo | rest', 'longMemo shortMemo |'],
  ['rest', 'longMemo shortMemo | skip', 'longMemo shortMemo | skip', 'longMemo shortMemo |'],
  ['vacation', 'longMemo shortMemo | skip', 'longMemo | skip', 'longMemo shortMemo |'],
])('a record with status "%s" offers the right options', (status, basic, track, todo) => {
  expect(
    [basicOptions(status, true), trackOptions(status, true), todoOptions(status)].map(list),
  ).toEqual([basic, track, todo])
  const withoutSkip = (text: string) => text.replace(' skip', '')
  expect([basicOptions(status, false), trackOptions(status, false)].map(list)).toEqual(
    [basic, track].map(withoutSkip),
  )
})
