/**
 * Collects errors. External services (monitoring, crash reporting) register as sinks if they have a
 * key. The latest reports also stay in memory, where tests can read them.
 */
export interface ErrorReport {
  label: string
  error: Error
}

type ErrorSink = (report: ErrorReport) => void

const KEPT_REPORTS = 50
const sinks = new Set<ErrorSink>()
const reportedErrors = new WeakSet<Error>()
export const recentErrors: ErrorReport[] = []

export function addErrorSink(sink: ErrorSink): () => void {
  sinks.add(sink)
  return () => sinks.delete(sink)
}

export function reportError(cause: unknown, label: string): void {
  const report = { label, error: cause instanceof Error ? cause : new Error(String(cause)) }
  reportedErrors.add(report.error)
  recentErrors.push(report)
  if (recentErrors.length > KEPT_REPORTS) recentErrors.shift()
  for (const sink of sinks) sink(report)
}

/** For the last handler of an error: skips errors that a repository has already reported. */
export function reportOnce(cause: unknown, label: string): void {
  if (!(cause instanceof Error && reportedErrors.has(cause))) reportError(cause, label)
}
