import { call, put, select } from 'typed-redux-saga'
import type { Answer } from '#/data/answers'
import { type Read, readAtOnce } from '#/data/records'
import { waitAtMost } from '#/domain/wait'
import type { RootState } from '#/store/reducers'
import type { WeekQuery } from '#/store/request'
import { isWeekCached } from './cache'
import { isInWeek } from './dates'
import { isWeekHeld, type WeekPart, weekPartAnswered, weekPartHeld } from './sync-state'

interface Question<Item> {
  week: WeekQuery
  part?: WeekPart
  ask(read?: Read): Promise<Answer<Item>>
  /** For weeks other than today's: asks the cloud directly, without the local cache. */
  askUncached?(): Promise<Answer<Item>>
  take(answer: Answer<Item>): Generator<unknown, void, unknown>
}

/** In a browser, reading the local cache can take longer than asking the cloud. */
const HEAD_START = 1_000

/**
 * Loads one list of a week, as long as the week is visible. If the store has nothing of the week
 * yet and the cloud is slow, the local cache fills the gap.
 */
export function* loadWeekList<Item>({ week, part, ask, askUncached = ask, take }: Question<Item>) {
  const isVisible = () =>
    select(({ home }: RootState) => home.startDate.getTime() === week.startDate.getTime())

  const hold = function* (found: Answer<Item>) {
    yield* take(found)
    if (!part) return
    const isWhole = found.isConfirmed || isWeekCached(week)
    yield* put(weekPartHeld({ part, startDate: week.startDate, isWhole }))
  }

  const { currentDate: date } = yield* select(({ home }: RootState) => home)
  const answer = isInWeek(week)({ date }) ? ask() : askUncached()
  if (!(yield* select(isWeekHeld)) && !(yield* call(waitAtMost, HEAD_START, answer))) {
    // If the cache is empty, the client waits for the network, which can take minutes.
    const known = yield* call(() => Promise.race([ask(readAtOnce), answer]).catch(() => null))
    if (known && !known.isConfirmed && (yield* isVisible())) yield* hold(known)
  }
  const found = yield* call(() => answer)
  if (!(yield* isVisible())) return
  yield* hold(found)
  if (part) yield* put(weekPartAnswered({ part, isConfirmed: found.isConfirmed }))
}
