import { expect, it } from 'vitest'
import { getGroupCandidates, placeGroup } from './group-members'
import { GROUP_END, GROUP_START } from './home-table'
import { HomeTableItemVariant } from './home-table-item'
import type { OrganizeItemInfo } from './organize-item'

/** Capitals are groups, small letters routines. */
const item = (id: string) =>
  ({
    id,
    variant: /[A-Z]/.test(id) ? HomeTableItemVariant.GroupOwner : HomeTableItemVariant.Routine,
  }) as OrganizeItemInfo

const read = (text: string) =>
  [...text].map(sign => (sign === '[' ? GROUP_START : sign === ']' ? GROUP_END : item(sign)))

const write = (list: ReturnType<typeof read>) =>
  list.map(entry => (entry === GROUP_START ? '[' : entry === GROUP_END ? ']' : entry.id)).join('')

it.each([
  ['new routines only come last', 'a[Hb]', 'xy', 'a[Hb][Gxy]'],
  ['a new group stands where its first routine stood', 'ab[Hc]de', 'exb', 'a[Gexb][Hc]d'],
  ['a known group stays, and who left it follows it', 'a[Gbcd]e', 'ca', '[Gca]bde'],
  ['a group that the order has lost takes no other’s place', '[Ha]b', 'x', '[Ha]b[Gx]'],
])('%s', (_, before, members, after) => {
  expect(write(placeGroup(read(before), item('G'), [...members].map(item)))).toBe(after)
})

it('a group may take loose routines and its own, but no group and nothing out of one', () => {
  expect(write(getGroupCandidates(read('a[Gb][Hc]Kd'), 'G'))).toBe('abd')
})
