import { JSON_ERROR } from '#/domain/json'
import { ads } from '#/platform/ads'
import { crashReporting, type DatadogConfiguration, datadog } from '#/platform/analytics-clients'
import { inBackground } from '#/platform/background'
import { addErrorSink, reportError } from '#/platform/diagnostics'
import { settings } from '#/platform/settings'
import { trackGoogleAnalyticsEvent } from '#/services/analytics'

const monitoring: DatadogConfiguration = {
  clientToken: settings.keys.datadogToken,
  applicationId: settings.keys.datadogApplication,
  environment: 'prod',
  site: 'US5',
  sessionSamplingRate: 7,
  // Presses are named after the button's label, which can be the name of a private habit.
  trackInteractions: false,
  trackResources: true,
  trackErrors: true,
  nativeCrashReports: true,
}

async function startAds(): Promise<void> {
  try {
    await ads.start(settings.keys.applovin)
    await ads.mute()
    await ads.hideDebugger()
  } catch (error) {
    const reason = error instanceof Error ? error.message : String(error)
    reportError(`Applovin initialize failed${reason}`, 'initializeApplovin')
  }
}

/** Starts monitoring and ads. Nothing waits for them. */
export function startOutsideServices(): void {
  inBackground(datadog.start(monitoring), 'datadog.start')
  addErrorSink(({ error, label }) => {
    datadog.error(error.message, error.stack ?? '').catch(() => {})
    crashReporting.record(error, label).catch(() => {})
    if (label === JSON_ERROR)
      trackGoogleAnalyticsEvent({ eventName: label, data: { input: error.message } })
  })
  void startAds()
}
