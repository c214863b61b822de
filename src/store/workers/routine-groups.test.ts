/*
 * These tests drive routine groups through a store and its repositories, and check what becomes of
 * the members when their group ends. createGroup builds the shared starting point, and each test
 * then dispatches an ending, a pause or an edit and compares the store's state with what is
 * stored. Membership lives in the order template and not in the routine, so several tests change
 * the order and then expect the ending to follow it.
 */
import { expect, onTestFinished, test } from 'vitest'
import { core } from '#/data/core'
import { sendWaitingEdits } from '#/data/optimistic-edits'
import { serverDatabase } from '#/data/testing/people'
import { addDays, formatDateId } from '#/domain/dates'
import { OrderTemplate } from '#/domain/home-table/order-template'
import type { UserProfile } from '#/domain/people/user-profile'
import type { RoutineGroupOwner } from '#/domain/routines/routine-group'
import { database, disableNetwork, enableNetwork } from '#/platform/documents'
import type { AppStore } from '#/store/create-store'
import { startOrderTemplate } from '#/store/live-data'
import { selectedDateUpdated } from '#/store/slices/home'
import { orderChanged } from '#/store/slices/order'
import {
  routineChunkCreated,
  routineFinished,
  routineVacationFinished,
  routineVacationStarted,
} from '#/store/slices/routine'
import {
  routineGroupDeleted,
  routineGroupFinished,
  routineGroupOwnerCreated,
  routineGroupTermination,
} from '#/store/slices/routine-group-owner'
import { routineGroupOwnerTemplateUpdated } from '#/store/slices/routine-group-owner-template'
import { newGroup, newRoutine, openStore, today } from '#/store/testing/open-store'

/** A group with two routines, and a third routine outside. */
async function createGroup(store: AppStore, { userUid }: UserProfile) {
  const routines = [1, 2, 3].map(() => newRoutine(userUid))
  const [first, second, alone] = routines.map(({ id }) => id)
  const group = newGroup(userUid, 'Morning')
  const { id } = group
  store.dispatch(routineChunkCreated(routines))
  store.dispatch(routineGroupOwnerCreated(group))
  // A group is held in the order as a nested array, with the group's own id first and its members
  // after it. A routine outside a group is a plain id.
  const changedOrderIds = [[id, first, second], alone]
  store.dispatch(orderChanged({ userUid, changedOrderIds }))
  // arrayContaining ignores position and extra entries, so this wait also works when a second
  // group is added to the same store.
  await expect
    .poll(() => store.getState().order.selectedOrderTemplate.orderedIds)
    .toEqual(expect.arrayContaining(changedOrderIds))
  const owner = store.getState().routineGroupOwner.routineGroupOwners.find(held => held.id === id)!
  return { owner, members: [first, second], alone }
}

/**
 * Reads the repository and not the store, so it tells what is stored. The ids are sorted, so
 * expected lists have to be sorted too.
 */
const runningRoutines = async (profile: UserProfile) =>
  (await core.routine.listAllByNullFinishDate(profile)).map(({ id }) => id).sort()

test('finishing a group finishes its members, and ungrouping does not', async () => {
  const { profile, store } = await openStore()
  const finished = await createGroup(store, profile)
  store.dispatch(routineGroupFinished({ owner: finished.owner, finishDate: today }))
  // Dates are objects, so they are compared by their time. A routine without a finish date gives
  // undefined here and drops out.
  const held = () =>
    store
      .getState()
      .routine.routines.filter(({ finishDate }) => finishDate?.getTime() === today.getTime())
  expect(held().map(({ id }) => id)).toEqual(finished.members)
  expect(store.getState().order.selectedOrderTemplate.orderedIds).not.toContainEqual(
    expect.any(Array),
  )

  // The second group is ungrouped in the same store, so the count of finished routines has to stay
  // at the two from the first group.
  const ended = await createGroup(store, profile)
  store.dispatch(routineGroupTermination({ owner: ended.owner, finishDate: today }))
  expect(held()).toHaveLength(2)
  // Six routines exist by now and four still run: the two that stood outside a group and both
  // members of the ungrouped one.
  expect(await runningRoutines(profile)).toEqual(
    [finished.alone, ended.alone, ...ended.members].sort(),
  )
  expect(await core.routineGroupOwner.listAllByNullFinishDate(profile)).toEqual([])
  const { routineGroupOwners } = store.getState().routineGroupOwner
  // Both endings give the group itself a finish date, although only one of them finishes the
  // members.
  expect(routineGroupOwners.map(({ finishDate }) => finishDate)).toEqual([today, today])
})

test('deleting a group on a past day keeps routines that have left it since', async () => {
  const { profile, store } = await openStore()
  const { userUid } = profile
  const { owner, members, alone } = await createGroup(store, profile)
  const [stays, left] = members
  const yesterday = addDays(today, -1)
  const times = { createdAt: yesterday, updatedAt: yesterday }
  // Yesterday's order still has both routines in the group. Today's order, dispatched below, has
  // already moved one of them out.
  const orderedIds = [[owner.id, stays, left], alone]
  await core.orderTemplate.bulkSet([
    new OrderTemplate({ userUid, date: yesterday, orderedIds, ...times }),
  ])
  store.dispatch(orderChanged({ userUid, changedOrderIds: [[owner.id, stays], left, alone] }))
  onTestFinished(startOrderTemplate(store))
  store.dispatch(selectedDateUpdated(yesterday))
  // Without this wait the group could be deleted while today's order is still selected, and the
  // past day would not be tested.
  await expect.poll(() => store.getState().order.selectedOrderTemplate.date).toEqual(yesterday)

  store.dispatch(routineGroupDeleted(owner))
  // Only the routine that is still in the group today goes, even though the selected day shows
  // both as members.
  await expect.poll(() => runningRoutines(profile)).toEqual([left, alone].sort())
})

test.each([
  ['deleted', routineGroupDeleted],
  ['finished', (owner: RoutineGroupOwner) => routineGroupFinished({ owner, finishDate: today })],
])(
  'a group that is %s on an outdated device ends only routines that are still in it',
  async (_, end) => {
    const { profile, store } = await openStore()
    const { userUid } = profile
    const { owner, members, alone } = await createGroup(store, profile)
    // The new group has to reach the server before the network is cut, because update below fails
    // on a document that does not exist.
    await sendWaitingEdits()
    await disableNetwork(database)
    const [stays, left] = members
    const order = serverDatabase().doc(`users/${userUid}/order_templates/${formatDateId(today)}`)
    // Firestore cannot hold an array directly inside an array, so the group's entry is written as
    // JSON text.
    await order.update({ orderedIds: [JSON.stringify([owner.id, stays]), left, alone] })

    store.dispatch(end(owner))
    const held = () =>
      store.getState().routine.routines.flatMap(({ id, finishDate }) => (finishDate ? [] : [id]))
    // Offline, the device knows only its own order, so both members end here for now.
    expect(held()).toEqual([alone])
    expect(await runningRoutines(profile)).toEqual([alone])
    await enableNetwork(database)
    // Once the device is online again, the routine that had left the group runs again, in the
    // store as well as in the repository.
    await expect.poll(() => held().sort()).toEqual([left, alone].sort())
    expect(await runningRoutines(profile)).toEqual([left, alone].sort())
  },
)

test('a paused member keeps its place, and outlasts its group like a finished one', async () => {
  const { profile, store } = await openStore()
  const { owner, members, alone } = await createGroup(store, profile)
  const [paused, other] = members
  // Looks the routine up anew on each call, because every dispatch may put another object in its
  // place.
  const find = () => store.getState().routine.routines.find(({ id }) => id === paused)!
  const pause = () =>
    store.dispatch(routineVacationStarted(find().copyWith({ vacationStartDate: today })))
  const [routineRecordTemplate] =
    store.getState().routineRecordTemplate.routineRecordTemplates[paused]
  // Pausing and resuming on the same day has to leave the order as it was, with the routine inside
  // its group.
  pause()
  store.dispatch(routineVacationFinished({ routine: find(), routineRecordTemplate }))
  expect(find().vacationStartDate).toBeNull()
  const { orderedIds } = store.getState().order.selectedOrderTemplate
  expect(orderedIds).toEqual([[owner.id, paused, other], alone])

  // One member is now paused and the other finished yesterday, so the group is deleted with no
  // active member in it.
  pause()
  const finished = store.getState().routine.routines.find(({ id }) => id === other)!
  store.dispatch(routineFinished(finished.copyWith({ finishDate: addDays(today, -1) })))
  store.dispatch(routineGroupDeleted(owner))
  const left = () => store.getState().routine.routines.map(({ id }) => id)
  expect(left().sort()).toEqual([paused, other, alone].sort())
  await sendWaitingEdits()
  // A paused routine has no finish date and so counts as running. The finished one is missing from
  // this list but can still be found by its id.
  expect(await runningRoutines(profile)).toEqual([paused, alone].sort())
  expect(await core.routine.find(profile.userUid, other)).not.toBeNull()
})

test("a group's edit is valid from its day on, and not before", async () => {
  const { profile, store } = await openStore()
  const { owner } = await createGroup(store, profile)
  const versions = () =>
    store.getState().routineGroupOwnerTemplate.routineGroupOwnerTemplates[owner.id]
  // The edit ends 3650 days ahead, so the list holds just two versions: the old title and the new
  // one from today. An edit that ended today would need a third to bring the old title back.
  store.dispatch(
    routineGroupOwnerTemplateUpdated({
      currentTemplate: versions()[0],
      currentTemplates: versions(),
      updateParams: { title: 'Early' },
      from: today,
      to: addDays(today, 3650),
    }),
  )
  const titles = ['Morning', 'Early']
  expect(versions().map(({ title }) => title)).toEqual(titles)
  const stored = await core.routineGroupOwnerTemplate.list({ ...profile, groupId: owner.id })
  expect(stored.map(({ title }) => title)).toEqual(titles)
})
