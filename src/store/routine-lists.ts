/** Routines as screens list them, apart from the week that the store holds. */
import { core } from '#/data/core'
import { addDays } from '#/domain/dates'
import type { Routine } from '#/domain/routines/routine'

interface Span {
  userUid: string
  finishDate: Date
}

/** Everything that has begun by the day and still runs on it. */
async function listRunning({ userUid, finishDate }: Span): Promise<Routine[]> {
  const begun = { userUid, startDateLte: finishDate }
  const [ending, open] = await Promise.all([
    core.routine.listByUserUid({ ...begun, finishDateGte: addDays(finishDate, 1) }),
    core.routine.listByUserUid({ ...begun, finishDateGte: null }),
  ])
  return [...ending, ...open]
}

const isNotPaused = ({ vacationStartDate }: Routine): boolean => !vacationStartDate

export const routineLists = {
  /** Without those that are paused on the day already. */
  list: async (span: Span): Promise<Routine[]> =>
    (await listRunning(span)).filter(
      ({ vacationStartDate }) => !vacationStartDate || vacationStartDate > span.finishDate,
    ),
  listAllByNullFinishDate: async (user: { userUid: string }): Promise<Routine[]> =>
    (await core.routine.listAllByNullFinishDate(user)).filter(isNotPaused),
  listAllByFinishDate: async (bounds: { userUid: string; targetDate: Date }): Promise<Routine[]> =>
    (await core.routine.listAllByFinishDate(bounds)).filter(isNotPaused),
  getVacationRoutines: async (userUid: string): Promise<Routine[]> =>
    (await core.routine.listVacationRoutines({ userUid })).filter(({ finishDate }) => !finishDate),
}
