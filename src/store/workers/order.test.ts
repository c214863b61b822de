import equal from 'fast-deep-equal'
import { expect, test } from 'vitest'
import { core } from '#/data/core'
import { serverDatabase } from '#/data/testing/people'
import { addDays, dayNumber } from '#/domain/dates'
import { type OrderedEntry, OrderTemplate } from '#/domain/home-table/order-template'
import { readRecords } from '#/domain/routines/record-lists'
import { selectedDateUpdated } from '#/store/slices/home'
import {
  orderDuplicated,
  orderRemovedByAllTemplates,
  orderUngrouped,
  orderUngroupedByAllTemplates,
} from '#/store/slices/order'
import { openStore, today } from '#/store/testing/open-store'

/** Orders by their age in days. */
type History = Record<number, OrderedEntry[]>

async function openWith(history: History) {
  const { store, profile } = await openStore()
  const { userUid } = profile
  const times = { createdAt: new Date(), updatedAt: new Date() }
  const orders = Object.entries(history).map(
    ([daysAgo, orderedIds]) =>
      new OrderTemplate({ ...times, userUid, date: addDays(today, -Number(daysAgo)), orderedIds }),
  )
  await core.orderTemplate.bulkSet(orders)
  const listStored = async () => {
    const { docs } = await serverDatabase().collection(`users/${userUid}/order_templates`).get()
    return readRecords(OrderTemplate, docs, 'test')
  }
  const daysAgo = ({ date }: OrderTemplate) => dayNumber(today) - dayNumber(date)
  const stored = async (): Promise<History> =>
    Object.fromEntries((await listStored()).map(order => [daysAgo(order), order.orderedIds]))
  const untouched = async () =>
    (await listStored()).filter(({ lastEdits }) => equal(lastEdits, {})).map(daysAgo)
  return { store, userUid, stored, untouched }
}

test('the orders of past days change only if items are deleted', async () => {
  const { store, userUid, stored, untouched } = await openWith({
    9: ['a'],
    5: ['a', ['g', 'b', 'c']],
    2: [
      ['h', 'b'],
      ['g', 'c'],
    ],
    // This order comes from a device that is a day ahead.
    [-1]: [
      ['h', 'b'],
      ['g', 'c', 'd'],
    ],
  })
  store.dispatch(orderUngrouped({ userUid, groupId: 'h' }))
  const past = {
    9: ['a'],
    5: ['a', ['g', 'b', 'c']],
    2: [
      ['h', 'b'],
      ['g', 'c'],
    ],
  }
  await expect.poll(stored).toEqual({ ...past, 0: ['b', ['g', 'c']], [-1]: ['b', ['g', 'c', 'd']] })

  store.dispatch(orderUngroupedByAllTemplates({ userUid, groupId: 'g' }))
  store.dispatch(orderRemovedByAllTemplates({ userUid, removedOrderIds: ['b'] }))
  await expect
    .poll(stored)
    .toEqual({ 9: ['a'], 5: ['a', 'c'], 2: [['h'], 'c'], 0: ['c'], [-1]: ['c', 'd'] })
  expect(await untouched()).toEqual([9])
})

test('a copy made on a past day is placed behind its original from today on', async () => {
  const { store, userUid, stored } = await openWith({ 9: ['a', 'b'], 2: ['b', 'a', 'c'] })
  store.dispatch(selectedDateUpdated(addDays(today, -4)))
  store.dispatch(orderDuplicated({ userUid, copyTargetItemId: 'a', copiedItemId: 'copy' }))
  await expect.poll(stored).toEqual({
    9: ['a', 'b'],
    2: ['b', 'a', 'c'],
    0: ['b', 'a', 'copy', 'c'],
  })
})
