import { ads } from '#/platform/ads'
import { crashReporting, datadog } from '#/platform/analytics-clients'
import { addErrorSink, reportError } from '#/platform/diagnostics'

async function startAds(): Promise<void> {
  try {
    await ads.start()
    await ads.mute()
    await ads.hideDebugger()
  } catch (error) {
    const reason = error instanceof Error ? error.message : String(error)
    reportError(`Applovin initialize failed${reason}`, 'initializeApplovin')
  }
}

/** Monitoring and ads, for the life of the process; nothing waits for them. */
export function startOutsideServices(): void {
  datadog.start().catch(() => {})
  addErrorSink(({ error, label }) => {
    datadog.error(error.message, error.stack ?? '').catch(() => {})
    crashReporting.record(error, label).catch(() => {})
  })
  void startAds()
}
