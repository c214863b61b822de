import { delay, put, select } from 'typed-redux-saga'
import { device } from '#/platform/device'
import type { RootState } from '#/store/reducers'
import {
  homeWeekStartDateChanged,
  initialDataEmitted,
  refreshingHomeData,
} from '#/store/slices/home'
import {
  emittingRoutines,
  routinesFinishedCleaned,
  routinesNotFinishedCleaned,
} from '#/store/slices/routine'
import { emittingRoutineGroupOwners } from '#/store/slices/routine-group-owner'
import { emittingRawRoutineRecords, rawRoutineRecordsCleaned } from '#/store/slices/routine-record'
import { fetchingTodos, todosCleaned } from '#/store/slices/todo'
import { emittingTrafficLights, trafficLightsCleaned } from '#/store/slices/traffic-light'
import { takingLatest } from '#/store/watch'

const JUST_STARTED = 3_000

/** Right after the first result the store knows more than the cloud would answer. */
function hasJustStarted(startedAt: Date | null): boolean {
  const elapsed = startedAt ? Date.now() - startedAt.getTime() : JUST_STARTED
  return elapsed >= 0 && elapsed < JUST_STARTED
}

/** Asks the other workers for the visible week when it changes, and when somebody wants it anew. */
export function* watchWeek() {
  let requestedWeek: Date | null = null

  yield takingLatest([homeWeekStartDateChanged, refreshingHomeData], function* loadWeek() {
    yield* delay(200)
    const isFirstLoad = yield* select(({ home }: RootState) => home.emittingInitialData)
    if (isFirstLoad && device.system === 'android') yield* delay(1_000)

    const { home, user } = yield* select((state: RootState) => state)
    const { startDate, finishDate } = home
    const { profile } = user
    if (!profile?.userUid || hasJustStarted(profile.startedAt)) return

    // Lists of the same week stay while they are loaded anew: what is on the screen is theirs.
    if (requestedWeek && requestedWeek.getTime() !== startDate.getTime()) {
      yield* put(trafficLightsCleaned())
      yield* put(routinesFinishedCleaned())
      yield* put(routinesNotFinishedCleaned())
      yield* put(rawRoutineRecordsCleaned())
      yield* put(todosCleaned())
    }
    requestedWeek = startDate

    const week = { userUid: profile.userUid, startDate, finishDate }
    yield* put(emittingTrafficLights({ userProfile: profile, startDate, finishDate }))
    yield* put(emittingRoutines(week))
    yield* put(emittingRoutineGroupOwners(week))
    yield* put(emittingRawRoutineRecords(week))
    yield* put(fetchingTodos(week))
    yield* put(initialDataEmitted())
  })
}
