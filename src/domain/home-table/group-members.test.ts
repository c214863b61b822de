/*
 * Checks where a group lands in the order and which routines it may take. Lists are written as
 * short strings: `read` turns them into items and markers, and `write` turns the result back, so
 * that orders are compared as text.
 */
import { expect, it } from 'vitest'
import { getGroupCandidates, placeGroup } from './group-members'
import { GROUP_END, GROUP_START } from './home-table'
import { HomeTableItemVariant } from './home-table-item'
import type { OrganizeItemInfo } from './organize-item'

/** Capital letters are groups, small letters are routines. */
const item = (id: string) =>
  ({
    id,
    variant: /[A-Z]/.test(id) ? HomeTableItemVariant.GroupOwner : HomeTableItemVariant.Routine,
  }) as OrganizeItemInfo

const read = (text: string) =>
  [...text].map(sign => (sign === '[' ? GROUP_START : sign === ']' ? GROUP_END : item(sign)))

const write = (list: ReturnType<typeof read>) =>
  list.map(entry => (entry === GROUP_START ? '[' : entry === GROUP_END ? ']' : entry.id)).join('')

// In the second case `b` is the first ungrouped routine that joins, so the group takes its place,
// and `e` disappears from its old place. `x` is not in the list and still becomes a member.
it.each([
  ['a group of new routines comes last', 'a[Hb]', 'xy', 'a[Hb][Gxy]'],
  ['a new group takes the place of its first routine', 'ab[Hc]de', 'exb', 'a[Gexb][Hc]d'],
  ['a known group stays, and routines that left it follow it', 'a[Gbcd]e', 'ca', '[Gca]bde'],
  ['a group missing from the order does not replace another group', '[Ha]b', 'x', '[Ha]b[Gx]'],
])('%s', (_, before, members, after) => {
  expect(write(placeGroup(read(before), item('G'), [...members].map(item)))).toBe(after)
})

// `K` has no brackets around it, so it is its variant that rules it out.
it('a group can take ungrouped routines, but no other group or its routines', () => {
  expect(write(getGroupCandidates(read('a[Gb][Hc]Kd'), 'G'))).toBe('abd')
})
