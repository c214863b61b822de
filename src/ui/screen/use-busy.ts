import { useRef, useState } from 'react'
import { withTimeout } from '#/domain/wait'
import { reportOnce } from '#/platform/diagnostics'
import { notifyNetworkFailure } from '#/services/network-failure'

interface RunOptions {
  /** In milliseconds. Null for work that waits for the user, such as a provider's login window. */
  timeout?: number | null
  /** Tells the user what went wrong. The default is a toast about the network. */
  onFailure?(error: unknown): void
  /** Names the work in the error report. */
  label?: string
}

const TIMEOUT = 15_000

/**
 * For presses that wait for the cloud. `run` ignores a second press, has a timeout, tells the user
 * about a failure, and resolves to whether the work succeeded. Plain writes do not need this:
 * offline they never settle, so start them `inBackground` and go on.
 */
export function useBusy() {
  const [isBusy, setIsBusy] = useState(false)
  // Two presses can arrive before the first one has been rendered.
  const isRunning = useRef(false)

  async function run(work: () => Promise<unknown>, options: RunOptions = {}): Promise<boolean> {
    if (isRunning.current) return false
    const { timeout = TIMEOUT, onFailure = notifyNetworkFailure, label = 'useBusy' } = options
    isRunning.current = true
    setIsBusy(true)
    const started = (async () => work())()
    const failure = await (timeout === null ? started : withTimeout(timeout, started)).then(
      () => undefined,
      (error: unknown) => ({ error }),
    )
    isRunning.current = false
    setIsBusy(false)
    if (!failure) return true
    reportOnce(failure.error, label)
    onFailure(failure.error)
    return false
  }

  return { isBusy, run }
}
