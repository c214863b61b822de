/*
 * Checks `changeOrder` with a table of cases and one separate test for late edits. Each case
 * applies a single change to a stored order and compares the whole resulting list, so an entry
 * that moves by accident fails it just as a missing one does. The first rows cover adding,
 * copying, ungrouping and removing. The rows after them send an `arrange` whose `before` often
 * differs from the stored order, as if two devices had edited the same list.
 */
import { expect, test } from 'vitest'
import { changeOrder, type OrderChange } from './order-edits'
import type { OrderedEntry } from './order-template'

type Entries = OrderedEntry[]

/**
 * The new id is fixed as 'copy', which is why that word appears in the expected lists.
 */
const copyOf = (copyTargetItemId: string): OrderChange => ({
  kind: 'copy',
  copyTargetItemId,
  copiedItemId: 'copy',
})
const add = (...ids: string[]): OrderChange => ({ kind: 'add', ids })
/**
 * `before` is what the editing device saw, not the order the change is applied to. That one is the
 * row's `stored`, and the difference between the two stands for the other device's edits.
 */
const arrange = (before: Entries, after: Entries): OrderChange => ({
  kind: 'arrange',
  before,
  after,
})

// In 'moving an entry moves no other entry', a, b and c keep their relative order between `before`
// and `after`, so only d counts as moved. Nothing precedes d in `after`, so it goes first, while
// the stored c before b and the unknown 'new' stay as they are.
test.each<[name: string, stored: Entries, change: OrderChange, expected: Entries]>([
  ['added at the end, only once', ['a', ['g', 'b']], add('b', 'c'), ['a', ['g', 'b'], 'c']],
  ['added at the top', ['a', 'b'], { ...add('c'), isFirst: true } as OrderChange, ['c', 'a', 'b']],
  ['a copy comes right after its original', ['a', 'b'], copyOf('a'), ['a', 'copy', 'b']],
  ['a copy stays in the same group', [['g', 'a', 'b']], copyOf('a'), [['g', 'a', 'copy', 'b']]],
  ['a copy of a group comes after it', [['g', 'a'], 'b'], copyOf('g'), [['g', 'a'], 'copy', 'b']],
  ['a copy of an unknown entry is not added', ['b'], copyOf('a'), ['b']],
  [
    'a dissolved group leaves its routines in place',
    ['a', ['g', 'b', 'c']],
    { kind: 'ungroup', groupId: 'g' },
    ['a', 'b', 'c'],
  ],
  [
    'removed ids disappear, also from groups',
    ['a', ['g', 'b'], ['h', 'c']],
    { kind: 'remove', ids: ['a', 'b', 'h'] },
    [['g'], 'c'],
  ],

  // Another device has changed the order in the meantime. Its changes stay.
  [
    'moving an entry moves no other entry',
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
    'a new group takes the place of its first member, even if the neighbours have moved',
    ['b', 'c', 'd', 'a'],
    arrange(['a', 'b', 'c', 'd'], ['a', ['g', 'b', 'c'], 'd']),
    [['g', 'b', 'c'], 'd', 'a'],
  ],
  [
    'a new group goes where the person has moved it, past hidden entries',
    ['hidden', 'b', 'a', 'c'],
    arrange(['hidden', 'b', 'a', 'c'], ['a', ['g', 'b', 'c']]),
    ['hidden', 'a', ['g', 'b', 'c']],
  ],
  [
    'a moved group keeps new members, and a routine that leaves comes after it',
    ['a', ['g', 'b', 'c', 'joined']],
    arrange(['a', ['g', 'b', 'c']], [['g', 'b'], 'c', 'a']),
    [['g', 'b', 'joined'], 'c', 'a'],
  ],
  [
    'a group that another device has dissolved stays dissolved',
    ['a', 'b', 'c'],
    arrange(['a', ['g', 'b'], 'c'], ['c', 'a', ['g', 'b']]),
    ['c', 'a', 'b'],
  ],
  [
    'moving a dissolved group moves its members, unless they are deleted or in another group',
    ['b', ['h', 'x', 'c'], 'd', 'new', 'a'],
    arrange([['g', 'b', 'c', 'd', 'e'], 'a'], ['a', ['g', 'b', 'c', 'd', 'e']]),
    [['h', 'x', 'c'], 'new', 'a', 'b', 'd'],
  ],
  [
    'an added entry that is already in the order keeps its place',
    ['a', 'new', 'c'],
    arrange(['a'], ['a', 'c']),
    ['a', 'new', 'c'],
  ],
  [
    'an entry missing from the order is added, and a deleted one does not come back',
    ['b', 'hidden'],
    arrange(['a', 'b', 'hidden'], ['c', 'a', 'b']),
    ['c', 'b', 'hidden'],
  ],
  [
    'swapping neighbours does not ungroup a routine that another device has grouped',
    ['a', ['g', 'read', 'b'], 'run'],
    arrange(['a', 'read', 'run', 'b'], ['a', 'run', 'read', 'b']),
    ['a', ['g', 'read', 'b'], 'run'],
  ],
  ['a moved entry stays deleted', ['run'], arrange(['read', 'run'], ['run', 'read']), ['run']],
  [
    'a move within a group does not affect a member that has left it',
    ['a', ['g', 'c'], 'b'],
    arrange([['g', 'a', 'b', 'c']], [['g', 'c', 'b', 'a']]),
    ['a', ['g', 'c'], 'b'],
  ],
  [
    'a routine that another device has created and grouped stays in its group',
    [['g', 'new'], 'a', 'b'],
    arrange(['a', 'b'], ['b', 'a', 'new']),
    [['g', 'new'], 'b', 'a'],
  ],
])('%s', (_name, stored, change, expected) => {
  // Without the third argument `isLate` is false, so a moved id is not dropped merely because the
  // stored order has moved it too.
  expect(changeOrder(stored, change)).toEqual(expected)
})

// From abcd to bacd, either a or b can be the one that moved. The tie must go against the id this
// edit has touched: for bcda the edit moves a, so b has to count as the other device's move.
// Otherwise a would be dropped as already moved and the result would stay bacd. The second list,
// acdb, checks the same with b.
test('a late move still counts if another device has since moved the neighbour', () => {
  const [before, stored] = ['abcd', 'bacd'].map(ids => [...ids]) as [Entries, Entries]
  // Each list serves both as the edit and as the expected result.
  for (const after of ['bcda', 'acdb'].map(ids => [...ids]))
    expect(changeOrder(stored, arrange(before, after), true)).toEqual(after)
})
