import type { ReactElement } from 'react'
import { sendPendingWrites } from '#/data/left-documents'
import { sendWaitingEdits } from '#/data/optimistic-edits'
import { waitAtMost } from '#/domain/wait'
import { reportOnce } from '#/platform/diagnostics'
import { onNextFrame } from '#/platform/schedule'
import { dialog, dismissOwn, showModal } from '#/services/modality'
import { notifyNetworkFailure } from '#/services/network-failure'

const LONGEST_SENDING = 5_000

/**
 * Deletes data in the cloud while a dialog blocks the app. Reports a failure to the person and
 * returns whether the deletion succeeded.
 */
export async function eraseBehind(
  key: string,
  waitDialog: ReactElement,
  erase: () => Promise<unknown>,
): Promise<boolean> {
  showModal({ ...dialog(key, waitDialog), isWork: true })
  // The dialog has to be in the queue before it can be removed.
  await new Promise<void>(onNextFrame)
  try {
    // A write that arrives after the deletion would restore some of the data.
    await sendPendingWrites(LONGEST_SENDING)
    await waitAtMost(LONGEST_SENDING, sendWaitingEdits())
    await erase()
    return true
  } catch (error) {
    reportOnce(error, key)
    notifyNetworkFailure(error)
    return false
  } finally {
    dismissOwn(key)
  }
}
