import { dangerouslyStartOfDayLocal } from '#/domain/dates'
import type { UserProfile } from './user-profile'

const MINUTE = 60_000

/** The current day in the person's own time zone. */
export const dayAt = (
  { timezoneOffset }: Pick<UserProfile, 'timezoneOffset'>,
  moment: Date,
): Date => dangerouslyStartOfDayLocal(new Date(moment.getTime() - timezoneOffset * MINUTE))
