import { expect, test } from 'vitest'
import { changeOrder, type OrderChange } from './order-edits'
import type { OrderedEntry } from './order-template'

type Entries = OrderedEntry[]

const copyOf = (copyTargetItemId: string): OrderChange => ({
  kind: 'copy',
  copyTargetItemId,
  copiedItemId: 'copy',
})
const add = (...ids: string[]): OrderChange => ({ kind: 'add', ids })
const arrange = (before: Entries, after: Entries): OrderChange => ({
  kind: 'arrange',
  before,
  after,
})

test.each<[name: string, stored: Entries, change: OrderChange, expected: Entries]>([
  ['what is added comes last, once', ['a', ['g', 'b']], add('b', 'c'), ['a', ['g', 'b'], 'c']],
  ['or first', ['a', 'b'], { ...add('c'), isFirst: true } as OrderChange, ['c', 'a', 'b']],
  ['a copy stands behind its original', ['a', 'b'], copyOf('a'), ['a', 'copy', 'b']],
  ['also in a group', [['g', 'a', 'b']], copyOf('a'), [['g', 'a', 'copy', 'b']]],
  ['or behind a copied group', [['g', 'a'], 'b'], copyOf('g'), [['g', 'a'], 'copy', 'b']],
  ['but not where nobody knows the original', ['b'], copyOf('a'), ['b']],
  [
    'a dissolved group leaves its routines',
    ['a', ['g', 'b', 'c']],
    { kind: 'ungroup', groupId: 'g' },
    ['a', 'b', 'c'],
  ],
  [
    'removed ids go, from groups too',
    ['a', ['g', 'b'], ['h', 'c']],
    { kind: 'remove', ids: ['a', 'b', 'h'] },
    [['g'], 'c'],
  ],

  // What another phone has done since stays.
  [
    'a moved entry moves alone',
    ['new', 'a', 'c', 'b', 'd'],
    arrange(['a', 'b', 'c', 'd'], ['d', 'a', 'b', 'c']),
    ['d', 'new', 'a', 'c', 'b'],
  ],
  [
    'a new group takes its members from where they are now',
    [['h', 'b', 'x'], 'a', 'c', 'y'],
    arrange(['a', 'b', 'c'], ['a', ['g', 'b', 'c']]),
    [['h', 'x'], 'a', ['g', 'b', 'c'], 'y'],
  ],
  [
    'and stands where the first of them stood, whoever of its neighbours has moved',
    ['b', 'c', 'd', 'a'],
    arrange(['a', 'b', 'c', 'd'], ['a', ['g', 'b', 'c'], 'd']),
    [['g', 'b', 'c'], 'd', 'a'],
  ],
  [
    'or where the person has moved it, past what is hidden',
    ['hidden', 'b', 'a', 'c'],
    arrange(['hidden', 'b', 'a', 'c'], ['a', ['g', 'b', 'c']]),
    ['hidden', 'a', ['g', 'b', 'c']],
  ],
  [
    'a moved group keeps who has joined it, and who leaves it stands behind it',
    ['a', ['g', 'b', 'c', 'joined']],
    arrange(['a', ['g', 'b', 'c']], [['g', 'b'], 'c', 'a']),
    [['g', 'b', 'joined'], 'c', 'a'],
  ],
  [
    'a group that was dissolved meanwhile stays so',
    ['a', 'b', 'c'],
    arrange(['a', ['g', 'b'], 'c'], ['c', 'a', ['g', 'b']]),
    ['c', 'a', 'b'],
  ],
  [
    'and its members move where it was moved to, but for those that are gone or in another one',
    ['b', ['h', 'x', 'c'], 'd', 'new', 'a'],
    arrange([['g', 'b', 'c', 'd', 'e'], 'a'], ['a', ['g', 'b', 'c', 'd', 'e']]),
    [['h', 'x', 'c'], 'new', 'a', 'b', 'd'],
  ],
  [
    'what has got its place already keeps it',
    ['a', 'new', 'c'],
    arrange(['a'], ['a', 'c']),
    ['a', 'new', 'c'],
  ],
  [
    'what the order did not name gets its place, and what is gone does not come back',
    ['b', 'hidden'],
    arrange(['a', 'b', 'hidden'], ['c', 'a', 'b']),
    ['c', 'b', 'hidden'],
  ],
  [
    'neighbours that change places leave one alone that was grouped meanwhile',
    ['a', ['g', 'read', 'b'], 'run'],
    arrange(['a', 'read', 'run', 'b'], ['a', 'run', 'read', 'b']),
    ['a', ['g', 'read', 'b'], 'run'],
  ],
  ['or was deleted', ['run'], arrange(['read', 'run'], ['run', 'read']), ['run']],
  [
    'so does a move within a group for a member that has left it',
    ['a', ['g', 'c'], 'b'],
    arrange([['g', 'a', 'b', 'c']], [['g', 'c', 'b', 'a']]),
    ['a', ['g', 'c'], 'b'],
  ],
  [
    'what another phone has made and grouped stays there, though this one showed it last',
    [['g', 'new'], 'a', 'b'],
    arrange(['a', 'b'], ['b', 'a', 'new']),
    [['g', 'new'], 'b', 'a'],
  ],
])('%s', (_name, stored, change, expected) => {
  expect(changeOrder(stored, change)).toEqual(expected)
})
