/*
 * Checks how the order of a day's rows is converted and applied. The first tests turn the nested
 * order into the flat one with markers and back. The middle ones feed such a flat order to the
 * functions that place table rows and editor entries, then read group membership, positions and
 * numbers from the result. The last one covers the plain list, which knows no markers.
 */
import { expect, test } from 'vitest'
import { sampleRecord, sampleRoutine, sampleVersion } from '#/domain/testing/samples'
import type { GroupMarker } from './home-table'
import { HomeTableItemInfo, HomeTableItemVariant } from './home-table-item'
import type { OrderedEntry } from './order-template'
import {
  getSequence,
  mapOrganizeOrderIdsToDataOrderIds,
  mapTemplateOrderIdsToOrganizeOrderIds,
  organizeHomeTableItems,
  organizeItemInfos,
  organizeTodoInfo,
} from './organize'
import { OrganizeItemInfo } from './organize-item'

const { Todo, Routine, GroupOwner } = HomeTableItemVariant

/** Each row is a day younger than the one before. */
const rows = (...items: [id: string, variant: HomeTableItemVariant][]): HomeTableItemInfo[] =>
  items.map(([id, variant], age) =>
    HomeTableItemInfo.fromRoutineRecord(
      sampleRecord({ date: new Date(2024, 2, 5) }),
      sampleRoutine({ id, createdAt: new Date(2024, 0, 1 + age) }),
    ).copyWith({ variant }),
  )

/**
 * Markers are plain strings and are printed as they stand, so one line of text shows both the
 * order and the group borders.
 */
const ids = (list: readonly ({ id: string } | GroupMarker)[]) =>
  list.map(entry => (typeof entry === 'string' ? entry : entry.id)).join(' ')

// A group without members still holds its owner: `[['g']]` becomes `start g end`, so folding can
// restore the inner list.
test.each<[name: string, stored: OrderedEntry[], flat: string]>([
  ['a group between single routines', ['a', ['g', 'b', 'c'], 'd'], 'a start g b c end d'],
  ['a group without members', [['g']], 'start g end'],
  ['nothing', [], ''],
])('an order with %s is the same after flattening and folding', (_name, stored, flat) => {
  const flattened = mapTemplateOrderIdsToOrganizeOrderIds(stored)
  expect(flattened.join(' ')).toBe(flat)
  expect(mapOrganizeOrderIdsToDataOrderIds(flattened)).toEqual(stored)
})

test('unpaired markers never become ids', () => {
  // The first `end` closes nothing and is dropped. The second `start` opens a new list, which
  // discards `b`, so only `c` is in the group when `end` arrives.
  const folded = mapOrganizeOrderIdsToDataOrderIds(['end', 'a', 'start', 'b', 'start', 'c', 'end'])
  expect(folded).toEqual(['a', ['c']])
})

// In the first case `x` matches no row and is skipped, and `y` is placed. Of the rest, `t` goes in
// front and `r` behind, while `g` is left out as an unplaced group owner. In the last case `a` is
// used up at its first position, so the second one finds nothing.
test.each<[name: string, items: HomeTableItemInfo[], order: string, shown: string]>([
  [
    'new todos come first, new routines come last, and unknown groups are not shown',
    rows(['t', Todo], ['r', Routine], ['y', Routine], ['g', GroupOwner]),
    'x y',
    't y r',
  ],
  [
    'new items of the same kind are sorted by age',
    rows(['old', Routine], ['young', Routine]).reverse(),
    '',
    'old young',
  ],
  ['a repeated id is shown once', rows(['a', Routine], ['b', Routine]), 'a b a', 'a b'],
])('%s', (_name, items, order, shown) => {
  const orderIds = order.split(' ')
  expect(ids(organizeHomeTableItems({ orderIds, items }))).toBe(shown)
})

test('only the rows between markers are in a group, and groups have no number', () => {
  const items = rows(['a', Routine], ['g', GroupOwner], ['b', Routine], ['c', Routine])
  const orderIds = ['a', 'start', 'g', 'b', 'end', 'c']
  const table = organizeHomeTableItems({ orderIds, items })
  // Markers have no `isInGroup`, so they count as false here.
  const isInGroup = table.map(row => typeof row !== 'string' && row.isInGroup)
  expect(isInGroup).toEqual([false, false, true, true, false, false])

  const rowsById = Object.fromEntries(items.map(item => [item.id, item]))
  const numbers = orderIds.map((_id, position) => getSequence(orderIds, position, rowsById))
  // `b` gets 2 although it is in a group, because only markers and group owners are left out of
  // the count.
  expect(numbers).toEqual([1, 0, 0, 2, 0, 3])
})

test('the order editor numbers ungrouped entries and marks the ends of each group', () => {
  // The start at 09:00 is later than the target's midnight but on the same day, and `isFutureItem`
  // is expected to be false.
  const infos = ['g', 'b', 'c'].map(id =>
    OrganizeItemInfo.fromRoutine({
      routine: sampleRoutine({ id, startDate: new Date(2024, 2, 5, 9) }),
      routineRecordTemplate: sampleVersion(),
      targetDate: new Date(2024, 2, 5),
    }),
  )
  const orderedIds = ['start', 'g', 'gone', 'b', 'end', 'c']
  // `gone` has no info and is removed before positions are taken, so `c` is at position 4, right
  // after `end`. That makes it first, and as the final entry also last. The leading `start` is
  // skipped here.
  const [, ...placed] = organizeItemInfos({ orderedIds, infos })
  expect(placed).toMatchObject([
    { id: 'g', isInGroup: true, isFirst: true, isLast: false, index: 0, isFutureItem: false },
    { id: 'b', isInGroup: true, isFirst: false, isLast: true, index: 0 },
    'end',
    { id: 'c', isInGroup: false, isFirst: true, isLast: true, index: 1 },
  ])
})

test('a plain list starts with the ordered items', () => {
  const items = rows(['a', Todo], ['b', Todo], ['c', Todo])
  expect(ids(organizeTodoInfo({ orderIds: ['c', 'gone'], items }))).toBe('c a b')
  // Without an order the input sequence does not matter: the reversed rows come back oldest first.
  expect(ids(organizeTodoInfo({ items: [...items].reverse() }))).toBe('a b c')
})
