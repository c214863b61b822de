/** Tells the analytics services what users do. */
import {
  airbridge,
  amplitude,
  datadog,
  type EventData,
  googleAnalytics,
  type UserPropertyChanges,
} from '#/platform/analytics-clients'
import { afterInteractions } from '#/platform/schedule'
import { asTexts } from './analytics-format'
import { EventNames } from './analytics-names'
import { remoteConfigRepository } from './remote-config'

export interface AnalyticsEvent {
  /** A value of `EventNames`, or a name from a link. */
  eventName: string
  data?: EventData
}

/** For code that reports to one service only. */
export const amplitudeInstance = amplitude

/** The attribution service's own names for some events. */
const airbridgeCategories: Record<string, string> = {
  [EventNames.press_sign_up_complete]: 'airbridge.user.signup',
  [EventNames.view_home_screen]: 'airbridge.ecommerce.home.viewed',
}

export function trackGoogleAnalyticsEvent({ eventName, data }: AnalyticsEvent): void {
  const method = data?.method
  if (eventName === EventNames.press_sign_up_complete && typeof method === 'string')
    void googleAnalytics.logSignUp({ method })
  else void googleAnalytics.logEvent(eventName.replaceAll(' ', '_'), data)
}

export function trackEvent({ eventName, data }: AnalyticsEvent): void {
  afterInteractions(() => {
    void amplitude.logEvent(eventName, data)
    trackGoogleAnalyticsEvent({ eventName, data })
    void airbridge.track(airbridgeCategories[eventName] ?? eventName, asTexts(data))
    void datadog.info(eventName, data)
  })
}

export function trackExperimentActivation(experimentId: string): void {
  const short = /ex[a-z0-9]+/.exec(experimentId)?.[0]
  if (short) void googleAnalytics.logEvent(`experiment_activation_${short}`)
}

export const identifyUserProperty = (changes: UserPropertyChanges): void =>
  void amplitude.identify(changes)

/** Detailed events, only for the accounts that the operators investigate. */
export function targetLogger(eventName: string, data: EventData, userUid: string): void {
  if (remoteConfigRepository.getDetailedLoggingTargetUserIds().includes(userUid))
    void amplitude.logEvent(eventName, data)
}
