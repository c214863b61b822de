import { call, delay, put, race, select, take } from 'typed-redux-saga'
import { untilCloudAnswers } from '#/data/answers'
import { dayNumber } from '#/domain/dates'
import { painted } from '#/platform/schedule'
import type { RootState } from '#/store/reducers'
import { isAppForegroundUpdated } from '#/store/slices/app-state'
import {
  currentDateUpdate,
  homeWeekStartDateChanged,
  refreshingHomeData,
} from '#/store/slices/home'
import { emittingRoutines } from '#/store/slices/routine'
import { emittingRoutineGroupOwners } from '#/store/slices/routine-group-owner'
import { emittingRawRoutineRecords } from '#/store/slices/routine-record'
import { fetchingTodos } from '#/store/slices/todo'
import { emittingTrafficLights } from '#/store/slices/traffic-light'
import { userProfileFetched } from '#/store/slices/user'
import { takingEvery, takingLatest } from '#/store/watch'
import { forgetCachedWeeks } from './cache'
import { paintDay, publishTrafficLights } from './lights'
import {
  areAnswered,
  DAILY_PARTS,
  isWeekHeld,
  WEEK_PARTS,
  type WeekPart,
  weekPartAnswered,
  weekPartHeld,
  weekRequested,
} from './sync-state'

const LONGEST_ANSWER = 5_000
const JUST_STARTED = 3_000

/** Right after a person's first result, the store is ahead of the cloud, so a load has to wait. */
function timeToSettle(startedAt: Date | null | undefined): number {
  const elapsed = startedAt ? Date.now() - startedAt.getTime() : JUST_STARTED
  return elapsed >= 0 ? JUST_STARTED - elapsed : 0
}

/** When a vacation begins or ends, on any device, the server deletes and adds records. */
function* watchRest() {
  let known: string | undefined
  yield takingEvery([userProfileFetched], function* ({ payload: profile }) {
    const former = known
    known = `${profile.restStartDate?.getTime()} ${profile.restFinishDate?.getTime()}`
    if (former !== undefined && former !== known) yield* put(refreshingHomeData())
  })
}

/**
 * A reset of the routines removes the first day, and the lights of all days before the next one.
 * Another device may already have recorded something again.
 */
function* watchReset() {
  let former: Date | null = null
  yield takingEvery([userProfileFetched], function* ({ payload: profile }) {
    const { startedAt } = profile
    const isReset = former && (!startedAt || dayNumber(startedAt) > dayNumber(former))
    former = startedAt
    if (!isReset) return
    forgetCachedWeeks()
    const { trafficLights } = yield* select((state: RootState) => state.trafficLight)
    yield* publishTrafficLights(
      trafficLights.map(light => paintDay(profile, light.date, trafficLights)),
    )
    yield* put(refreshingHomeData())
  })
}

/**
 * The week has no listener. It loads again whenever this device may have missed a change, and when
 * another device has changed a day's light (`live-data.ts`).
 */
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

function* untilAnswered(parts: readonly WeekPart[]) {
  while (!(yield* select(areAnswered, parts))) yield* take(weekPartAnswered)
}

function* untilHeld() {
  while (!(yield* select(isWeekHeld))) yield* take(weekPartHeld)
}

/**
 * Makes the other workers load the visible week when it changes or a refresh is requested. Until
 * then, the existing data stays on screen.
 */
export function* watchWeek() {
  let askedWeek: Date | undefined
  let askedParts: readonly WeekPart[] = []

  yield* watchRest()
  yield* watchReset()
  yield* watchReturns()
  // After midnight, the new day has no light yet.
  const causes = [homeWeekStartDateChanged, refreshingHomeData, currentDateUpdate]
  yield takingLatest(causes, function* loadWeek() {
    const { startDate, finishDate } = yield* select(({ home }: RootState) => home)
    // A load that is still running may have missed what caused this one, so it has to finish first.
    if (askedWeek?.getTime() === startDate.getTime())
      yield* race([call(untilAnswered, askedParts), delay(LONGEST_ANSWER)])
    askedWeek = undefined
    yield* put(weekRequested())
    // Render the rows first. The requests are sent while they are painted.
    yield* delay(0)

    const wait = timeToSettle(yield* select(({ user }: RootState) => user.profile?.startedAt))
    if (wait > 0) yield* delay(wait)
    const profile = yield* select(({ user }: RootState) => user.profile)
    if (!profile?.userUid) return
    askedWeek = startDate
    askedParts = DAILY_PARTS
    const week = { userUid: profile.userUid, startDate, finishDate }
    yield* put(fetchingTodos(week))
    yield* put(emittingRawRoutineRecords(week))
    yield* put(emittingTrafficLights({ userProfile: profile, startDate, finishDate }))
    // The client runs one query after another, so those that the cells wait for go first.
    if (yield* select(({ home }: RootState) => home.isHomeInitialized)) {
      yield* race([call(untilHeld), delay(LONGEST_ANSWER)])
      // If the user swipes on now, the other lists are not requested.
      yield* call(painted)
    }
    askedParts = WEEK_PARTS
    yield* put(emittingRoutines(week))
    yield* put(emittingRoutineGroupOwners(week))
  })
}
