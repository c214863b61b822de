/** Stores the survey's answers, or that it was closed. */
import { core } from '#/data/core'
import { formatDateId } from '#/domain/dates'
import type { Gender } from '#/domain/enums'
import { waitAtMost } from '#/domain/wait'
import { LONGEST_WRITE } from '#/features/account/entering'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { identifyUserProperty, trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'

export interface Answers {
  birthdate: string
  mobile: string
  gender: Gender
  job: string
  occupation: string
  /** Sent to analytics only. */
  reason: string
}

const CLOSED_ONCE_KEY = 'closeRequestUserInfoScreen'
/**
 * Sending the survey and closing it for the second time both merge this into their update, so
 * either way of ending it leaves the same mark on the user.
 */
const isDone = { 'interactionFlag.requestUserInfoComplete': true }

export async function saveAnswers(userUid: string, answers: Answers): Promise<void> {
  const { birthdate, mobile, gender, job, occupation, reason } = answers
  // A non-empty occupation is stored in place of the job: job 'A' with occupation 'B' stores 'B',
  // and with an empty occupation it stores 'A'. Analytics below gets both values separately.
  const changes = { userUid, birthdate, mobile, gender, job: occupation || job, ...isDone }
  // Must come first: if this rejects, the note of an earlier close stays and no analytics are
  // sent.
  await waitAtMost(LONGEST_WRITE, core.user.updatePartial(changes))
  kvStorage.delete(CLOSED_ONCE_KEY)
  const data = { birthdate, phone_number: mobile, gender, job, occupation, reason }
  identifyUserProperty({ set: data })
  trackEvent({ eventName: EventNames.press_request_user_info_complete_cta, data })
}

/** After the survey was closed twice, it does not open again. */
export function noteClosed(userUid: string): void {
  // Only the presence of the key counts, not the date in it. The first close stores it; the second
  // finds it, deletes it and marks the survey as done.
  if (kvStorage.getString(CLOSED_ONCE_KEY)) {
    kvStorage.delete(CLOSED_ONCE_KEY)
    inBackground(core.user.updatePartial({ userUid, ...isDone }))
  } else kvStorage.set(CLOSED_ONCE_KEY, formatDateId(new Date()))
  trackEvent({ eventName: EventNames.press_request_user_info_close })
}
