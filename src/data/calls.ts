import { reportError } from '#/platform/diagnostics'

/** Waits for a call to the cloud; a failure is reported under its label and passed on. */
export async function reported<Result>(label: string, call: Promise<Result>): Promise<Result> {
  try {
    return await call
  } catch (error) {
    reportError(error, label)
    throw error
  }
}

/** A write that nobody waits for: the client keeps it until it can be sent. */
export function inBackground(label: string, call: Promise<unknown>): void {
  reported(label, call).catch(() => {})
}

/** For calls of repositories, which report their failures themselves: nobody waits, nothing breaks. */
export const inItsOwnTime = (call: Promise<unknown>): void => void call.catch(() => {})
