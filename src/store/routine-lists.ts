/** Routines and groups as screens list them, apart from the week that the store holds. */
import { core } from '#/data/core'
import { addDays } from '#/domain/dates'
import type { Routine } from '#/domain/routines/routine'

interface Span {
  userUid: string
  finishDate: Date
}

interface Repository<Item> {
  listByUserUid(bounds: {
    userUid: string
    startDateLte: Date
    finishDateGte: Date | null
  }): Promise<Item[]>
}

/** Everything that has begun by the day and still runs on it. */
async function listRunning<Item>(repository: Repository<Item>, { userUid, finishDate }: Span) {
  const begun = { userUid, startDateLte: finishDate }
  const [ending, open] = await Promise.all([
    repository.listByUserUid({ ...begun, finishDateGte: addDays(finishDate, 1) }),
    repository.listByUserUid({ ...begun, finishDateGte: null }),
  ])
  return [...ending, ...open]
}

const isNotPaused = ({ vacationStartDate }: Routine): boolean => !vacationStartDate

export const routineLists = {
  /** Without those that are paused on the day already. */
  list: async (span: Span): Promise<Routine[]> =>
    (await listRunning(core.routine, span)).filter(
      ({ vacationStartDate }) => !vacationStartDate || vacationStartDate > span.finishDate,
    ),
  listAllByNullFinishDate: async (user: { userUid: string }): Promise<Routine[]> =>
    (await core.routine.listAllByNullFinishDate(user)).filter(isNotPaused),
  listAllByFinishDate: async (bounds: { userUid: string; targetDate: Date }): Promise<Routine[]> =>
    (await core.routine.listAllByFinishDate(bounds)).filter(isNotPaused),
  getVacationRoutines: async (userUid: string): Promise<Routine[]> =>
    (await core.routine.listVacationRoutines({ userUid })).filter(({ finishDate }) => !finishDate),
}

export const groupLists = {
  list: (span: Span) => listRunning(core.routineGroupOwner, span),
}
