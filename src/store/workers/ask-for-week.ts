import { call, put, select } from 'typed-redux-saga'
import type { Answer } from '#/data/answers'
import { type Read, readAtOnce } from '#/data/records'
import type { RootState } from '#/store/reducers'
import type { WeekQuery } from '#/store/request'
import { isWeekHeld, type WeekPart, weekPartAnswered, weekPartHeld } from '#/store/slices/week-sync'

interface Question<Item> {
  week: Pick<WeekQuery, 'startDate'>
  part?: WeekPart
  ask(read?: Read): Promise<Answer<Item>>
  take(answer: Answer<Item>): Generator<unknown, void, unknown>
}

/**
 * Takes the cloud's answer about a week, as long as that is visible, and before it the phone's copies
 * where nothing is held yet. Both are one question to the client, which goes through its copies once.
 */
export function* askForWeek<Item>({ week, part, ask, take }: Question<Item>) {
  const isHeld = yield* select(isWeekHeld)
  const copies = isHeld ? Promise.resolve(null) : ask(readAtOnce).catch(() => null)
  const answer = ask()
  const isVisible = () =>
    select(({ home }: RootState) => home.startDate.getTime() === week.startDate.getTime())

  const hold = function* (found: Answer<Item>) {
    yield* take(found)
    if (part) yield* put(weekPartHeld({ part, startDate: week.startDate }))
  }

  const known = yield* call(() => copies)
  if (known && !known.isConfirmed && (yield* isVisible())) yield* hold(known)
  const told = yield* call(() => answer)
  if (!(yield* isVisible())) return
  yield* hold(told)
  if (part) yield* put(weekPartAnswered({ part, isConfirmed: told.isConfirmed }))
}
