/*
 * Checks which stamps are newly reached for given counters and held statuses. Results follow the
 * order of the `AchievementName` enum.
 */
import { expect, test } from 'vitest'
import { AchievementStatus, findReachedAchievements } from './achievements'
import type { StatisticsName } from './statistics'

const { completed, received } = AchievementStatus

// With 100 successes the stamps for 10 and 30 are also met, but they are no longer in progress and
// are left out. Two counters that both meet one goal report its stamp once.
test.each([
  { counts: { shortMemoCount: 3 }, reached: ['shortMemo3Complete'] },
  { counts: { shortMemoCount: 2, longMemoCount: 0, performCount: 900 }, reached: [] },
  {
    counts: { routineSuccessOrRestCount: 35 },
    reached: ['routine10Complete', 'routine30Complete'],
  },
  {
    counts: { routineSuccessOrRestCount: 100 },
    stamps: { routine10Complete: received, routine30Complete: completed },
    reached: ['routine100Complete'],
  },
  {
    counts: { recurrenceByDaysRoutineCount: 1, recurrenceByTimesRoutineCount: 1 },
    reached: ['recurrenceByTimesOrDaysUse'],
  },
])('$counts complete $reached', ({ counts, stamps, reached }) => {
  // A counter that the case does not mention is null, which counts as 0.
  const countOf = (name: StatisticsName) =>
    (counts as Partial<Record<StatisticsName, number>>)[name] ?? null
  const held: Partial<Record<string, AchievementStatus>> = stamps ?? {}
  expect(findReachedAchievements(countOf, name => held[name])).toEqual(reached)
})
