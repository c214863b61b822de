/**
 * For writes that nobody waits for: offline they would not end for days. They have reached the
 * client's queue when the call returns, and repositories report their failures themselves.
 */
export const unawaited = (write: Promise<unknown>): void => void write.catch(() => {})
