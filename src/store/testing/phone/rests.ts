/** Commands for vacations of the whole account. */
import { formatDateId } from '#/domain/dates'
import { userRestFinishRequested, userRestStartRequested } from '#/store/slices/user'
import { getState, held } from './held'

type Rest = Record<'restStartDate' | 'restFinishDate', Date | null>

const describe = (rest: Rest | null) =>
  rest?.restStartDate && rest.restFinishDate
    ? `${formatDateId(rest.restStartDate)} to ${formatDateId(rest.restFinishDate)}`
    : null

export const restCommands = {
  startRest(restStartDate: Date, restFinishDate: Date) {
    held.store.dispatch(userRestStartRequested({ restStartDate, restFinishDate }))
  },
  finishRest() {
    held.store.dispatch(userRestFinishRequested())
  },
  /** The planned vacation, and the one that ended last on this phone. */
  lookAtRest() {
    const { profile, endedRest, restProgress } = getState().user
    return { booked: describe(profile), ended: describe(endedRest), isBusy: restProgress }
  },
}
