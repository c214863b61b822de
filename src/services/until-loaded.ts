import { waitAtMost } from '#/domain/wait'
import { onNetworkChange } from '#/platform/network'

const FIRST_PAUSE = 2_000
const LONGEST_PAUSE = 60_000

/** Ends early when the network is back. */
async function pause(milliseconds: number): Promise<void> {
  let stop = () => {}
  const isBack = new Promise<void>(resolve => {
    stop = onNetworkChange(isConnected => isConnected && resolve())
  })
  await waitAtMost(milliseconds, isBack)
  stop()
}

/** Loads one of the app's own files. Retries until the browser is online and it succeeds. */
export async function untilLoaded<Result>(load: () => Promise<Result>): Promise<Result> {
  for (let span = FIRST_PAUSE; ; span = Math.min(2 * span, LONGEST_PAUSE)) {
    try {
      return await load()
    } catch {
      await pause(span)
    }
  }
}
