import { reportError } from '#/platform/diagnostics'

/** The cloud does this only so often a day. */
export const isSpent = (error: unknown): boolean =>
  String((error as { code?: unknown } | null)?.code).endsWith('resource-exhausted')

/** Waits for a call to the cloud; a failure is reported under its label and passed on. */
export async function reported<Result>(label: string, call: Promise<Result>): Promise<Result> {
  try {
    return await call
  } catch (error) {
    reportError(error, label)
    throw error
  }
}
