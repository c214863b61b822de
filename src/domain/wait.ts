export const wait = (milliseconds: number): Promise<void> =>
  new Promise(resolve => setTimeout(resolve, milliseconds))

/** Whether the work failed or is still under way is not known. */
export class TimeoutError extends Error {
  override name = 'TimeoutError'
}

/** The work's result, or undefined when that takes longer. The work itself goes on. */
export function waitAtMost<Result>(
  milliseconds: number,
  work: Promise<Result>,
): Promise<Result | undefined> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => resolve(undefined), milliseconds)
    work.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}

/** The work's result; fails with a `TimeoutError` when that takes longer. */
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
