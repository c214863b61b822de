import { call, delay, put, race, select, take } from 'typed-redux-saga'
import { untilCloudAnswers } from '#/data/answers'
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

/**
 * The week is read, not listened to: it is read again whenever the phone may have missed something, and
 * when another phone has changed a day's light (`live-data.ts`).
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
 * Asks the other workers for the visible week when it changes, and when somebody wants it anew. What
 * they hold of it stands meanwhile.
 */
export function* watchWeek() {
  let askedWeek: Date | undefined
  let askedParts: readonly WeekPart[] = []

  yield* watchRest()
  yield* watchReset()
  yield* watchReturns()
  // A new day, too: its light was none until now.
  const causes = [homeWeekStartDateChanged, refreshingHomeData, currentDateUpdate]
  yield takingLatest(causes, function* loadWeek() {
    const { startDate, finishDate } = yield* select(({ home }: RootState) => home)
    // What is still under way may have been told before this was wanted.
    if (askedWeek?.getTime() === startDate.getTime())
      yield* race([call(untilAnswered, askedParts), delay(LONGEST_ANSWER)])
    askedWeek = undefined
    yield* put(weekRequested())
    // The rows render first; their questions are on the way while those are painted.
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
    // The client answers one question after the other: first those that the cells wait for.
    if (yield* select(({ home }: RootState) => home.isHomeInitialized)) {
      yield* race([call(untilHeld), delay(LONGEST_ANSWER)])
      // Whoever swipes on at once is spared the rest.
      yield* call(painted)
    }
    askedParts = WEEK_PARTS
    yield* put(emittingRoutines(week))
    yield* put(emittingRoutineGroupOwners(week))
  })
}
