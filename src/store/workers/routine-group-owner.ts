import { call, put, select } from 'typed-redux-saga'
import { whenConfirmed } from '#/data/answers'
import { core } from '#/data/core'
import type { MembersEnd } from '#/data/orders'
import { firstDay, formatDateId, startOfDay } from '#/domain/dates'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { findGroup } from '#/domain/home-table/order-edits'
import { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { inBackground } from '#/platform/background'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { ROUTINE_GROUP_OWNERS_STORAGE_KEY } from '#/store/cache-keys'
import type { RootState } from '#/store/reducers'
import {
  orderAdded,
  orderDuplicated,
  orderUngrouped,
  orderUngroupedByAllTemplates,
} from '#/store/slices/order'
import { routineMembersEnded } from '#/store/slices/routine'
import {
  type CreateRoutineGroupOwnerPayload,
  emittingRoutineGroupOwners,
  routineGroupDeleted,
  routineGroupFinished,
  routineGroupOwnerChunkCreated,
  routineGroupOwnerChunkFinished,
  routineGroupOwnerCreated,
  routineGroupOwnerDuplicated,
  routineGroupOwnersFetched,
  routineGroupOwnerUpdated,
  routineGroupTermination,
  serializedRoutineGroupOwnersFetched,
} from '#/store/slices/routine-group-owner'
import { emittingRawRoutineGroupOwnerTemplates } from '#/store/slices/routine-group-owner-template'
import { takingEvery, takingLatest } from '#/store/watch'
import { hydrating } from './hydrating'
import { LifetimeList } from './lifetimes'
import { coverWithRest } from './rest-cover'
import { groupVersions } from './routine-group-owner-template'

const groups = new LifetimeList<RoutineGroupOwner>({
  storageKey: ROUTINE_GROUP_OWNERS_STORAGE_KEY,
  repository: core.routineGroupOwner,
  held: state => state.routineGroupOwner.routineGroupOwners,
  fetched: routineGroupOwnersFetched,
  requestVersions: (groupIds, week) => emittingRawRoutineGroupOwnerTemplates({ groupIds, ...week }),
})

/** Each takes its own fields. */
function toGroupAndVersion(given: CreateRoutineGroupOwnerPayload) {
  const now = new Date()
  const fields = { ...given, createdAt: now, updatedAt: now }
  const group = new RoutineGroupOwner(fields)
  const version = new RoutineGroupOwnerTemplate({
    ...fields,
    routineGroupOwnerId: group.id,
    validAfter: firstDay(),
  })
  return { group, version: version.copyWith({ id: version.generateId() }) }
}

/** The group form writes the order itself, with the group and its members in it. */
function* addGroups(payloads: CreateRoutineGroupOwnerPayload[]) {
  const { profile } = yield* select((state: RootState) => state.user)
  if (!profile || payloads.length === 0) return
  const added = payloads.map(toGroupAndVersion)
  const items = added.map(({ group }) => group)
  const versions = added.map(({ version }) => version)
  yield* groupVersions.add(versions)
  yield* groups.add(items)
  inBackground(core.routineGroupOwner.bulkSet(items))
  inBackground(core.routineGroupOwnerTemplate.bulkSet(versions))
  refreshAppWidgets()
}

function* createGroups(payloads: CreateRoutineGroupOwnerPayload[]) {
  if (payloads.length === 0) return
  const [{ userUid, startDate }] = payloads
  const addedOrderIds = payloads.map(({ id }) => id)
  yield* put(orderAdded({ userUid, addedOrderIds, variant: HomeTableItemVariant.GroupOwner }))
  yield* addGroups(payloads)
  yield* coverWithRest(startDate)
}

function* duplicateGroup({
  createRoutinePayload,
  copyTargetItemId,
}: ReturnType<typeof routineGroupOwnerDuplicated>['payload']) {
  const { id, userUid } = createRoutinePayload
  yield* put(orderDuplicated({ userUid, copiedItemId: id, copyTargetItemId }))
  yield* addGroups([createRoutinePayload])
}

function* updateGroup(given: RoutineGroupOwner) {
  const group = given.copyWith({ updatedAt: new Date() })
  inBackground((yield* groups.update([group])).saved)
  refreshAppWidgets()
}

function* readTodaysOrder(userUid: string) {
  const { home, order } = yield* select((state: RootState) => state)
  if (home.selectedDate >= home.currentDate) return order.selectedOrderTemplate.orderedIds
  const ask = () => core.orderTemplate.listLatestByDate(userUid, home.currentDate)
  const answer = yield* call(ask)
  const isKnown = answer.isConfirmed || answer.length > 0
  const [today] = isKnown ? answer : yield* call(() => whenConfirmed(ask))
  return today?.orderedIds ?? []
}

/**
 * The routines that stand in the group on the selected day and have not left it since; null when the
 * day does not have it.
 */
function* findMembers(group: RoutineGroupOwner) {
  const { selectedOrderTemplate } = yield* select((state: RootState) => state.order)
  const shown = findGroup(selectedOrderTemplate.orderedIds, group.id)
  if (!shown) return null
  const present = findGroup(yield* readTodaysOrder(group.userUid), group.id) ?? []
  return shown.slice(1).filter(id => present.includes(id))
}

const readToday = () => select(({ home }: RootState) => formatDateId(home.currentDate))

interface Ending {
  owner: RoutineGroupOwner
  finishDate: Date
}

/** The group ends; its members go on by themselves, unless they end with it. */
function* dissolveGroup({ owner, finishDate }: Ending, end?: MembersEnd) {
  yield* put(orderUngrouped({ userUid: owner.userUid, groupId: owner.id, end }))
  yield* put(routineGroupOwnerUpdated(owner.copyWith({ finishDate: startOfDay(finishDate) })))
}

function* finishGroup({ owner, finishDate }: Ending) {
  const members = yield* findMembers(owner)
  if (!members) return
  const { routines } = yield* select((state: RootState) => state.routine)
  const isRunning = (id: string) => routines.some(held => held.id === id && !held.finishDate)
  const routineIds = members.filter(isRunning)
  const finishDay = formatDateId(finishDate)
  yield* dissolveGroup(
    { owner, finishDate },
    { members: routineIds, day: yield* readToday(), finishDay },
  )
  yield* put(routineMembersEnded({ routineIds, finishDate: startOfDay(finishDate) }))
}

function* deleteGroup(group: RoutineGroupOwner) {
  const members = yield* findMembers(group)
  if (!members) return
  const { id: groupId, userUid } = group
  const end = { members, day: yield* readToday(), finishDay: null }
  yield* put(routineMembersEnded({ routineIds: members, finishDate: null }))
  yield* groups.remove(userUid, [groupId])
  yield* put(orderUngroupedByAllTemplates({ userUid, groupId, end }))
  refreshAppWidgets()
}

function* finishGroups(given: RoutineGroupOwner[]) {
  const { profile } = yield* select((state: RootState) => state.user)
  if (!profile || given.length === 0) return
  inBackground((yield* groups.update(given)).saved)
  refreshAppWidgets()
}

export function* routineGroupOwnerWorker() {
  yield takingLatest([emittingRoutineGroupOwners], ({ payload }) => groups.load(payload))
  yield hydrating(serializedRoutineGroupOwnersFetched, RoutineGroupOwner, routineGroupOwnersFetched)
  yield takingEvery([routineGroupOwnerCreated], ({ payload }) => addGroups([payload]))
  yield takingEvery([routineGroupOwnerUpdated], ({ payload }) => updateGroup(payload))
  yield takingEvery([routineGroupFinished], ({ payload }) => finishGroup(payload))
  yield takingEvery([routineGroupDeleted], ({ payload }) => deleteGroup(payload))
  yield takingEvery([routineGroupOwnerChunkCreated], ({ payload }) => createGroups(payload))
  yield takingEvery([routineGroupOwnerChunkFinished], ({ payload }) => finishGroups(payload))
  yield takingEvery([routineGroupOwnerDuplicated], ({ payload }) => duplicateGroup(payload))
  yield takingEvery([routineGroupTermination], ({ payload }) => dissolveGroup(payload))
}
