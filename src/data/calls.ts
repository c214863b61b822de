import { reportError } from '#/platform/diagnostics'

/** Reports a failed call to the cloud under its label, and throws the error again. */
export async function reported<Result>(label: string, call: Promise<Result>): Promise<Result> {
  try {
    return await call
  } catch (error) {
    reportError(error, label)
    throw error
  }
}
