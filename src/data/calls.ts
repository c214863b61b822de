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
