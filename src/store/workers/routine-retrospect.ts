/*
 * Provides one memo per routine for the week on screen. Whenever routines arrive, the stored memos
 * of that week are looked up, gaps are filled with blank ones, and the result goes to the store
 * and the cache. A cached list takes a shorter path and goes straight into the store.
 */
import { call, put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { RoutineRetrospect } from '#/domain/routines/routine-retrospect'
import { kvStorage } from '#/platform/storage'
import { ROUTINE_RETROSPECTS_STORAGE_KEY } from '#/store/cache-keys'
import { deserializeList, serializeList } from '#/store/cache-text'
import type { RootState } from '#/store/reducers'
import { routinesFetched } from '#/store/slices/routine'
import {
  type RoutineRetrospectMap,
  routineRetrospectsFetched,
  serializedRoutineRetrospectsFetched,
} from '#/store/slices/routine-retrospect'
import { takingLatest } from '#/store/watch'

/**
 * If two memos share a routine, the later one in the list wins.
 */
const byRoutine = (retrospects: readonly RoutineRetrospect[]): RoutineRetrospectMap =>
  Object.fromEntries(retrospects.map(retrospect => [retrospect.routineId, retrospect]))

/** Every routine of the week gets a memo. Unwritten ones are empty and not stored. */
function* loadRoutineRetrospects({ payload: routines }: ReturnType<typeof routinesFetched>) {
  const { startDate, finishDate } = yield* select(({ home }: RootState) => home)
  // The user is taken from the first routine. Without routines there is nothing to ask for, and an
  // empty map and list are emitted and cached.
  const [first] = routines
  const stored = first
    ? yield* call(() =>
        core.routineRetrospect.listByDate({ userUid: first.userUid, startDate, finishDate }),
      )
    : []
  const now = new Date()
  const blank = routines.map(
    ({ id, userUid }) =>
      new RoutineRetrospect({
        routineId: id,
        userUid,
        startDate,
        finishDate,
        memo: '',
        createdAt: now,
        updatedAt: now,
      }),
  )
  const known = byRoutine(stored)
  // The given routines decide what is kept. With routines a and b and stored memos for b and c,
  // the result is a blank for a and the stored memo for b, while c is dropped.
  const week = blank.map(retrospect => known[retrospect.routineId] ?? retrospect)
  yield* put(routineRetrospectsFetched(byRoutine(week)))
  kvStorage.set(ROUTINE_RETROSPECTS_STORAGE_KEY, serializeList(week))
}

function* hydrate({ payload }: ReturnType<typeof serializedRoutineRetrospectsFetched>) {
  yield* put(routineRetrospectsFetched(byRoutine(deserializeList(RoutineRetrospect, payload))))
}

export function* routineRetrospectWorker() {
  yield takingLatest([routinesFetched], loadRoutineRetrospects)
  yield takingLatest([serializedRoutineRetrospectsFetched], hydrate)
}
