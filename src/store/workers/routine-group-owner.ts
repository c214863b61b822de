import { call, put, select, spawn } from 'typed-redux-saga'
import { whenConfirmed } from '#/data/answers'
import { core } from '#/data/core'
import type { MembersEnd } from '#/data/orders'
import { firstDay, formatDateId, startOfDay } from '#/domain/dates'
import { findGroup } from '#/domain/home-table/order-edits'
import { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { inBackground } from '#/platform/background'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { ROUTINE_GROUP_OWNERS_STORAGE_KEY } from '#/store/cache-keys'
import type { RootState } from '#/store/reducers'
import { orderUngrouped, orderUngroupedByAllTemplates } from '#/store/slices/order'
import { routineMembersEnded } from '#/store/slices/routine'
import {
  type CreateRoutineGroupOwnerPayload,
  emittingRoutineGroupOwners,
  routineGroupDeleted,
  routineGroupFinished,
  routineGroupOwnerCreated,
  routineGroupOwnersFetched,
  routineGroupOwnerUpdated,
  routineGroupTermination,
  serializedRoutineGroupOwnersFetched,
} from '#/store/slices/routine-group-owner'
import { emittingRawRoutineGroupOwnerTemplates } from '#/store/slices/routine-group-owner-template'
import { takingEvery, takingLatest } from '#/store/watch'
import { hydrating } from './hydrating'
import { LifetimeList } from './lifetimes'
import { reloadIfRefused } from './reload-if-gone'
import { groupVersions } from './routine-group-owner-template'

const groups = new LifetimeList<RoutineGroupOwner>({
  storageKey: ROUTINE_GROUP_OWNERS_STORAGE_KEY,
  repository: core.routineGroupOwner,
  held: state => state.routineGroupOwner.routineGroupOwners,
  fetched: routineGroupOwnersFetched,
  requestVersions: (groupIds, week) => emittingRawRoutineGroupOwnerTemplates({ groupIds, ...week }),
})

/** Each record class picks its own fields. */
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

/** Leaves the order alone, since the group form saves it with the group and its members. */
function* addGroup(payload: CreateRoutineGroupOwnerPayload) {
  const { profile } = yield* select((state: RootState) => state.user)
  if (!profile) return
  const { group, version } = toGroupAndVersion(payload)
  yield* groupVersions.add([version])
  yield* groups.add([group])
  yield* spawn(reloadIfRefused, core.routineGroupOwner.bulkSet([group]))
  inBackground(core.routineGroupOwnerTemplate.bulkSet([version]))
  refreshAppWidgets()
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
 * The routines that are in the group both on the selected day and today, without paused and
 * finished ones. Null if the selected day does not have the group.
 */
function* findMembers(group: RoutineGroupOwner) {
  const { order, routine, home } = yield* select((state: RootState) => state)
  const { selectedOrderTemplate } = order
  const shown = findGroup(selectedOrderTemplate.orderedIds, group.id)
  if (!shown) return null
  const present = findGroup(yield* readTodaysOrder(group.userUid), group.id) ?? []
  const ids = routine.routines
    .filter(
      ({ vacationStartDate, finishDate }) =>
        !vacationStartDate && (!finishDate || finishDate >= home.currentDate),
    )
    .map(({ id }) => id)
  return shown.slice(1).filter(id => present.includes(id) && ids.includes(id))
}

const readToday = () => select(({ home }: RootState) => formatDateId(home.currentDate))

interface Ending {
  owner: RoutineGroupOwner
  finishDate: Date
}

/** Ends the group. Its members continue on their own, unless `end` ends them too. */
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

export function* routineGroupOwnerWorker() {
  yield takingLatest([emittingRoutineGroupOwners], ({ payload }) => groups.load(payload))
  yield hydrating(serializedRoutineGroupOwnersFetched, RoutineGroupOwner, routineGroupOwnersFetched)
  yield takingEvery([routineGroupOwnerCreated], ({ payload }) => addGroup(payload))
  yield takingEvery([routineGroupOwnerUpdated], ({ payload }) => updateGroup(payload))
  yield takingEvery([routineGroupFinished], ({ payload }) => finishGroup(payload))
  yield takingEvery([routineGroupDeleted], ({ payload }) => deleteGroup(payload))
  yield takingEvery([routineGroupTermination], ({ payload }) => dissolveGroup(payload))
}
