import { waitAtMost } from '#/domain/wait'
import { onNetworkChange } from '#/platform/network'

const FIRST_PAUSE = 2_000
const LONGEST_PAUSE = 60_000

/** Pauses before another attempt. Ends early when the network is back. */
export async function pauseAfter(failures: number): Promise<void> {
  let stop = () => {}
  const isBack = new Promise<void>(resolve => {
    stop = onNetworkChange(isConnected => isConnected && resolve())
  })
  await waitAtMost(Math.min(FIRST_PAUSE * 2 ** (failures - 1), LONGEST_PAUSE), isBack)
  stop()
}

/** Loads one of the app's own files. Retries until the browser is online and it succeeds. */
export async function untilLoaded<Result>(load: () => Promise<Result>): Promise<Result> {
  for (let failures = 1; ; failures++) {
    try {
      return await load()
    } catch {
      await pauseAfter(failures)
    }
  }
}
