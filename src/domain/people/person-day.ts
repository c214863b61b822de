import { dangerouslyStartOfDayLocal } from '#/domain/dates'
import type { UserProfile } from './user-profile'

const MINUTE = 60_000

/** Which day it is for a person, wherever they are asked about. */
export const dayAt = (
  { timezoneOffset }: Pick<UserProfile, 'timezoneOffset'>,
  moment: Date,
): Date => dangerouslyStartOfDayLocal(new Date(moment.getTime() - timezoneOffset * MINUTE))
