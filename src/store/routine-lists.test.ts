/*
 * Stores an open, a paused and a paused but ending routine, then checks which of them each list
 * returns around the day of the pause.
 */
import { expect, test } from 'vitest'
import { core } from '#/data/core'
import { signUp } from '#/data/testing/people'
import { routineOf } from '#/data/testing/samples'
import { localDay } from '#/domain/testing/time-zones'
import { routineLists } from './routine-lists'

test('a paused routine is listed up to the day before its pause, and among the paused ones', async () => {
  const { uid: userUid } = await signUp()
  const runs = {
    open: {},
    paused: { vacationStartDate: localDay('2024-03-06') },
    over: { vacationStartDate: localDay('2024-03-06'), finishDate: localDay('2024-03-07') },
  }
  await core.routine.bulkSet(
    Object.entries(runs).map(([id, run]) => routineOf(userUid, { id, ...run })),
  )
  // Sorted because the order of the results is not part of the expectation.
  const ids = (routines: { id: string }[]) => routines.map(({ id }) => id).sort()
  const on = async (day: string) =>
    ids(await routineLists.list({ userUid, finishDate: localDay(day) }))

  expect(await on('2024-03-05')).toEqual(['open', 'over', 'paused'])
  // 'over' still runs until the 7th, but its pause begins on the 6th, so it is left out like
  // 'paused'.
  expect(await on('2024-03-06')).toEqual(['open'])
  expect(ids(await routineLists.listAllByNullFinishDate({ userUid }))).toEqual(['open'])
  // 'over' is paused too, but it has a finish date.
  expect(ids(await routineLists.getVacationRoutines(userUid))).toEqual(['paused'])
})
