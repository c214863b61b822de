import { useRef, useState } from 'react'
import { withTimeout } from '#/domain/wait'
import { reportOnce } from '#/platform/diagnostics'
import { notifyNetworkFailure } from '#/services/network-failure'

interface RunOptions {
  /** Milliseconds. Null for work that waits for the person, such as a provider's own window. */
  timeout?: number | null
  /** Tells the person what went wrong, in place of the toast about the network. */
  onFailure?(error: unknown): void
  /** Names the work in the report of a failure. */
  label?: string
}

const TIMEOUT = 15_000

/**
 * For a press that has to wait for the cloud. `run` ignores a second press, always ends, says when
 * the work has failed, and answers whether it succeeded. Plain writes need none of this: offline
 * they never settle, so start them `inBackground` and go on.
 */
export function useBusy() {
  const [isBusy, setIsBusy] = useState(false)
  // Two presses can come before the first has been rendered.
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
