import { reportError } from '#/platform/diagnostics'

/** A listener's error callback: reports under the label. */
export const getErrorRecorder =
  (label: string) =>
  (error: unknown): void =>
    reportError(error, label)

/** Awaits a call; its failure is reported under the label and still reaches the caller. */
export const getPromiseErrorHandler =
  (label: string) =>
  async <Result>(operation: Promise<Result>): Promise<Result> => {
    try {
      return await operation
    } catch (error) {
      reportError(error, label)
      throw error
    }
  }
