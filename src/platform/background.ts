import { reportOnce } from './diagnostics'

/**
 * For a promise that nobody awaits, such as a write that the cloud's client stores until it can be
 * sent. A failure is only reported, unless a repository has already done so.
 */
export function inBackground(call: Promise<unknown>, label = 'inBackground'): void {
  call.catch(error => reportOnce(error, label))
}
