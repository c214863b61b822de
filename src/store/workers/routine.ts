/*
 * Carries out what users do with routines: create, copy, edit, pause, finish and delete them. Two
 * shared lists hold the state, one for the routines and one for their dated versions, and the
 * workers here change those lists, the order and the statistics together. The store is changed
 * first and the writes follow, mostly in the background, so the screen does not wait for the
 * network. Several actions are only turned into routineUpdated, so that their saving happens in
 * updateRoutine.
 */
import { call, put, select, spawn } from 'typed-redux-saga'
import { core } from '#/data/core'
import { firstDay } from '#/domain/dates'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { StatisticsName } from '#/domain/lights/statistics'
import { getVacationRecords } from '#/domain/routines/paused-days'
import { Routine } from '#/domain/routines/routine'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { inBackground } from '#/platform/background'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { remoteConfigRepository } from '#/services/remote-config'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { ROUTINES_STORAGE_KEY } from '#/store/cache-keys'
import type { RootState } from '#/store/reducers'
import { refreshingHomeData } from '#/store/slices/home'
import { orderAdded, orderDuplicated, orderRemovedByAllTemplates } from '#/store/slices/order'
import {
  type CreateRoutinePayload,
  emittingRoutines,
  routineChunkCreated,
  routineChunkFinished,
  routineCreated,
  routineDeleted,
  routineDuplicated,
  routineFinished,
  routineMembersEnded,
  routinesFetched,
  routineUpdated,
  routineVacationFinished,
  routineVacationStarted,
  serializedRoutinesFetched,
} from '#/store/slices/routine'
import { emittingRawRoutineRecordTemplates } from '#/store/slices/routine-record-template'
import { takingEvery, takingLatest } from '#/store/watch'
import { hydrating } from './hydrating'
import { LifetimeList } from './lifetimes'
import { reloadIfRefused } from './reload-if-gone'
import { routineVersions } from './routine-record-template'

const routines = new LifetimeList<Routine>({
  storageKey: ROUTINES_STORAGE_KEY,
  part: 'routines',
  repository: core.routine,
  held: state => state.routine.routines,
  fetched: routinesFetched,
  // Ties the two lists together: the versions are asked for by the ids of the routines and for the
  // same week.
  requestVersions: (routineIds, week) => emittingRawRoutineRecordTemplates({ routineIds, ...week }),
})

/** Each record class picks its own fields. */
function toRoutineAndVersion({ routineVariant, ...given }: CreateRoutinePayload) {
  const now = new Date()
  // Routine and version share one moment of creation, so their times agree.
  const fields = { ...given, createdAt: now, updatedAt: now }
  const routine = new Routine({ ...fields, variant: routineVariant })
  // A missing order, or an order of 0, falls back to the creation time in milliseconds. The first
  // version is valid from firstDay, so it also covers days before the routine was created.
  const version = new RoutineRecordTemplate({
    ...fields,
    routineId: routine.id,
    order: given.order || now.getTime(),
    validAfter: firstDay(),
  })
  // generateId is called on the finished version, so the id can only be set afterwards, on a copy.
  return { routine, version: version.copyWith({ id: version.generateId() }) }
}

const countEnded = (userUid: string, routineIds: readonly string[]): void =>
  inBackground(core.statistics.countEnded(userUid, routineIds))

/** Reports to analytics whether a routine's write succeeded. */
function* followWrite(eventName: string, { id, userUid }: Routine, write: Promise<unknown>) {
  const data = { routineId: id, userUid }
  // Users on this list are followed in detail. A success is reported for them alone, whereas a
  // failure is reported for everyone.
  const isWatched = remoteConfigRepository.getDetailedLoggingTargetUserIds().includes(userUid)
  try {
    yield* call(() => write)
    if (isWatched) trackEvent({ eventName, data: { ...data, success: true } })
  } catch (error) {
    // The stack is sent only for followed users, and only if a real Error was thrown. Otherwise
    // the error goes out as plain text. In either case it ends here and does not reach the worker.
    const failure =
      isWatched && error instanceof Error
        ? { errorMessage: error.message, errorTraceStack: error.stack }
        : { errorMessage: `Unexpected error + ${error}` }
    trackEvent({ eventName, data: { ...data, success: false, ...failure } })
  }
}

function* addRoutines(payloads: CreateRoutinePayload[]) {
  const { profile } = yield* select((state: RootState) => state.user)
  if (!profile || payloads.length === 0) return
  const added = payloads.map(toRoutineAndVersion)
  const items = added.map(({ routine }) => routine)
  const versions = added.map(({ version }) => version)
  // The versions go into the store before the routines, so that what is computed when the routines
  // appear can already find them.
  yield* routineVersions.add(versions)
  yield* routines.add(items)
  inBackground(
    core.statistics.increment({
      userUid: profile.userUid,
      name: StatisticsName.routineCount,
      value: items.length,
    }),
  )
  // The routines are on screen by now. Spawning lets the write go on by itself while the remaining
  // steps run.
  yield* spawn(reloadIfRefused, core.routine.bulkSet(items))
  inBackground(core.routineRecordTemplate.bulkSet(versions))
  refreshAppWidgets()
}

const placeRoutines = (userUid: string, addedOrderIds: string[]) =>
  orderAdded({ userUid, addedOrderIds, variant: HomeTableItemVariant.Routine })

function* createRoutines(payloads: CreateRoutinePayload[]) {
  // The next lines read the user from the first payload, which an empty list does not have.
  if (payloads.length === 0) return
  const ids = payloads.map(({ id }) => id)
  // The ids get their place in the order before the routines themselves are added.
  yield* put(placeRoutines(payloads[0].userUid, ids))
  yield* addRoutines(payloads)
}

function* duplicateRoutine({
  createRoutinePayload,
  copyTargetItemId,
}: ReturnType<typeof routineDuplicated>['payload']) {
  const { id, userUid } = createRoutinePayload
  // copiedItemId is the id of the new routine, the same one that is added in the next step.
  yield* put(orderDuplicated({ userUid, copiedItemId: id, copyTargetItemId }))
  yield* addRoutines([createRoutinePayload])
}

function* updateRoutine({ payload, meta: { before } }: ReturnType<typeof routineUpdated>) {
  const routine = payload.copyWith({ updatedAt: new Date() })
  // The state before the edit is optional. When it is given, it is passed on as a list that
  // matches the list of routines.
  const { saved } = yield* routines.update([routine], before && [before])
  refreshAppWidgets()
  // Comes last because it waits for the write, which the widgets should not have to do.
  yield* followWrite(EventNames.track_routine_updated_saga, routine, saved)
}

/**
 * The saving is left to updateRoutine, which the dispatched action starts. Only the count is added
 * here.
 */
function* finishRoutine(routine: Routine) {
  yield* put(routineUpdated(routine))
  countEnded(routine.userUid, [routine.id])
}

function* finishRoutines(given: Routine[]) {
  const { profile } = yield* select((state: RootState) => state.user)
  if (!profile || given.length === 0) return
  // Saves the whole list in one update instead of one action per routine, and leaves the write in
  // the background.
  inBackground((yield* routines.update(given)).saved)
  countEnded(
    profile.userUid,
    given.map(({ id }) => id),
  )
  refreshAppWidgets()
}

/**
 * Ends a pause and fills the paused days with records. A routine paused three days ago that has a
 * success on the first of those days gets vacation records for the other two, and its success
 * stays.
 */
function* resumeRoutine({
  routine: paused,
  routineRecordTemplate: version,
}: ReturnType<typeof routineVacationFinished>['payload']) {
  const { id: routineId, userUid } = paused
  // The paused routine is kept beside the resumed copy, because its start date is gone from the
  // copy but is still needed to work out which days to fill.
  const routine = paused.copyWith({ vacationStartDate: null, updatedAt: new Date() })
  const { saved } = yield* routines.update([routine], [paused])
  // Otherwise the missed days would count as failed.
  inBackground(core.routineRecord.fillDays(getVacationRecords(paused, version)))
  // Routines that an earlier version of the app paused have lost their place in the order.
  yield* put(placeRoutines(userUid, [routineId]))
  yield* put(refreshingHomeData())
  refreshAppWidgets()
  yield* followWrite(EventNames.track_routine_vacation_finish, routine, saved)
}

function* deleteRoutine(routineId: string) {
  const { profile } = yield* select((state: RootState) => state.user)
  if (!profile) return
  const { userUid } = profile
  // The id leaves every order template first, so no order points to the routine once it has been
  // removed.
  yield* put(orderRemovedByAllTemplates({ userUid, removedOrderIds: [routineId] }))
  countEnded(userUid, [routineId])
  yield* routines.remove(userUid, [routineId])
  yield* put(refreshingHomeData())
  refreshAppWidgets()
}

function* endMembers({
  routineIds,
  finishDate,
}: ReturnType<typeof routineMembersEnded>['payload']) {
  const { profile } = yield* select((state: RootState) => state.user)
  if (!profile || routineIds.length === 0) return
  // A null finish date means that the group was deleted, and a date means that it was finished on
  // that day.
  yield* routines.endWithGroup(routineIds, finishDate)
  // Only members that got a finish date are counted as ended here.
  if (finishDate) countEnded(profile.userUid, routineIds)
  refreshAppWidgets()
}

export function* routineWorker() {
  yield takingLatest([emittingRoutines], ({ payload }) => routines.load(payload))
  yield hydrating(serializedRoutinesFetched, Routine, routinesFetched)
  yield takingEvery([routineCreated], ({ payload }) => createRoutines([payload]))
  yield takingEvery([routineUpdated], updateRoutine)
  yield takingEvery([routineFinished], ({ payload }) => finishRoutine(payload))
  yield takingEvery([routineDeleted], ({ payload }) => deleteRoutine(payload.routineId))
  // A pause needs no steps of its own. The payload already carries the start date, so it is saved
  // like any other edit.
  yield takingEvery([routineVacationStarted], function* ({ payload }) {
    yield* put(routineUpdated(payload))
  })
  yield takingEvery([routineVacationFinished], ({ payload }) => resumeRoutine(payload))
  yield takingEvery([routineChunkCreated], ({ payload }) => createRoutines(payload))
  yield takingEvery([routineChunkFinished], ({ payload }) => finishRoutines(payload))
  yield takingEvery([routineMembersEnded], ({ payload }) => endMembers(payload))
  yield takingEvery([routineDuplicated], ({ payload }) => duplicateRoutine(payload))
}
