import { reportOnce } from './diagnostics'

/**
 * For a call that nobody waits for, such as a write that the cloud's client keeps until it can be
 * sent. A failure breaks nothing, and is reported unless a repository has done so already.
 */
export function inBackground(call: Promise<unknown>, label = 'inBackground'): void {
  call.catch(error => reportOnce(error, label))
}
