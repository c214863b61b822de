import { call, delay, put, select } from 'typed-redux-saga'
import { untilCloudAnswers } from '#/data/answers'
import { device } from '#/platform/device'
import type { RootState } from '#/store/reducers'
import { isAppForegroundUpdated } from '#/store/slices/app-state'
import {
  currentDateUpdate,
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
import { userProfileFetched } from '#/store/slices/user'
import { weekPartAnswered, weekRequested } from '#/store/slices/week-sync'
import { takingEvery, takingLatest } from '#/store/watch'

const JUST_STARTED = 3_000

/** Right after the first result the store knows more than the cloud would answer. */
function timeToSettle(startedAt: Date | null | undefined): number {
  const elapsed = startedAt ? Date.now() - startedAt.getTime() : JUST_STARTED
  return elapsed >= 0 ? JUST_STARTED - elapsed : 0
}

/** The server deletes and adds records when a rest begins or ends, also one of another phone. */
function* watchRest() {
  let known: string | undefined
  yield takingEvery([userProfileFetched], function* ({ payload: profile }) {
    const former = known
    known = `${profile.restStartDate?.getTime()} ${profile.restFinishDate?.getTime()}`
    if (former !== undefined && former !== known) yield* put(refreshingHomeData())
  })
}

/** A reset of the routines takes the first day away, and with it the red of the days since. */
function* watchReset() {
  let hadStarted = false
  yield takingEvery([userProfileFetched], function* ({ payload: { startedAt } }) {
    const isReset = hadStarted && !startedAt
    hadStarted = Boolean(startedAt)
    if (isReset) yield* put(refreshingHomeData())
  })
}

/** The week is read, not listened to: it is read again whenever the phone may have missed something. */
function* watchReturns() {
  let isWaiting = false
  yield takingEvery([weekPartAnswered], function* reloadWhenCloudAnswers({ payload }) {
    if (payload.isConfirmed || isWaiting) return
    isWaiting = true
    try {
      yield* call(untilCloudAnswers)
    } finally {
      isWaiting = false
    }
    yield* put(refreshingHomeData())
  })
  yield takingEvery([isAppForegroundUpdated], function* reloadInFront({ payload: isInFront }) {
    if (isInFront) yield* put(refreshingHomeData())
  })
}

/** Asks the other workers for the visible week when it changes, and when somebody wants it anew. */
export function* watchWeek() {
  let requestedWeek: Date | null = null

  yield* watchRest()
  yield* watchReset()
  yield* watchReturns()
  // A new day, too: its light was none until now.
  const causes = [homeWeekStartDateChanged, refreshingHomeData, currentDateUpdate]
  yield takingLatest(causes, function* loadWeek() {
    yield* delay(200)
    const isFirstLoad = yield* select(({ home }: RootState) => home.emittingInitialData)
    if (isFirstLoad && device.system === 'android') yield* delay(1_000)
    const wait = timeToSettle(yield* select(({ user }: RootState) => user.profile?.startedAt))
    if (wait > 0) yield* delay(wait)

    const { home, user } = yield* select((state: RootState) => state)
    const { startDate, finishDate } = home
    const { profile } = user
    if (!profile?.userUid) return
    yield* put(weekRequested())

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
