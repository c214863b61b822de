/** The rest of the whole account. */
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
  /** The one that is booked, and the one that the person was last welcomed back from. */
  lookAtRest() {
    const { profile, endedRest, restProgress } = getState().user
    return { booked: describe(profile), ended: describe(endedRest), isBusy: restProgress }
  },
}
