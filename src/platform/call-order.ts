/** Runs calls one after another, in the order in which they were made, even if one fails. */
export function createCallOrder() {
  let last: Promise<unknown> = Promise.resolve()
  return <Result>(call: () => Promise<Result>): Promise<Result> => {
    const result = last.then(call)
    last = result.catch(() => {})
    return result
  }
}
