export const wait = (milliseconds: number): Promise<void> =>
  new Promise(resolve => setTimeout(resolve, milliseconds))

/** The work can have failed or can still be running. */
export class TimeoutError extends Error {
  override name = 'TimeoutError'
}

/** Returns undefined if the work takes longer. The work itself continues. */
export function waitAtMost<Result>(
  milliseconds: number,
  work: Promise<Result>,
): Promise<Result | undefined> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => resolve(undefined), milliseconds)
    work.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}

/** Throws a `TimeoutError` if the work takes longer. */
export async function withTimeout<Result>(
  milliseconds: number,
  work: Promise<Result>,
): Promise<Result> {
  const answer = await waitAtMost(
    milliseconds,
    work.then(result => ({ result })),
  )
  if (!answer) throw new TimeoutError(`No answer within ${milliseconds} ms`)
  return answer.result
}

/** Also asks a second source if the first one finds nothing or takes longer. */
export async function withFallback<Result>(
  milliseconds: number,
  first: Promise<Result | undefined>,
  askSecond: () => Promise<Result>,
): Promise<Result> {
  const early = await waitAtMost(milliseconds, first)
  if (early) return early
  const second = askSecond()
  return Promise.race([second, first.then(late => late ?? second)])
}
