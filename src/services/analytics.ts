/** Tells the analytics services what people do. */
import {
  airbridge,
  amplitude,
  datadog,
  type EventData,
  googleAnalytics,
  type UserPropertyChanges,
} from '#/platform/analytics-clients'
import { afterInteractions } from '#/platform/schedule'
import type { Told } from './analytics-data'
import { asTexts } from './analytics-format'
import { EventNames } from './analytics-names'
import { remoteConfigRepository } from './remote-config'

export interface AnalyticsEvent<Data = object> {
  /** A value of `EventNames`, or the name that a link brought along. */
  eventName: string
  data?: Data & Told<Data>
}

/** For code that reports to one service only. */
export const amplitudeInstance = amplitude

/** The names that the attribution service has for events of its own. */
const airbridgeCategories: Record<string, string> = {
  [EventNames.press_sign_up_complete]: 'airbridge.user.signup',
  [EventNames.view_home_screen]: 'airbridge.ecommerce.home.viewed',
}

function sendToGoogle(eventName: string, data?: EventData): void {
  const method = data?.method
  if (eventName === EventNames.press_sign_up_complete && typeof method === 'string')
    void googleAnalytics.logSignUp({ method })
  else void googleAnalytics.logEvent(eventName.replaceAll(' ', '_'), data)
}

export function trackEvent<const Data extends EventData>({
  eventName,
  data,
}: AnalyticsEvent<Data>): void {
  afterInteractions(() => {
    void amplitude.logEvent(eventName, data)
    sendToGoogle(eventName, data)
    void airbridge.track(airbridgeCategories[eventName] ?? eventName, asTexts(data))
    void datadog.info(eventName, data)
  })
}

export function trackExperimentActivation(experimentId: string): void {
  const short = /ex[a-z0-9]+/.exec(experimentId)?.[0]
  if (short) void googleAnalytics.logEvent(`experiment_activation_${short}`)
}

export const identifyUserProperty = <const Properties extends EventData>(
  changes: UserPropertyChanges & { set: Properties & Told<Properties> },
): void => void amplitude.identify(changes)

/** Detailed events of the accounts that the operators look into, and of nobody else. */
export function targetLogger<const Data extends EventData>(
  eventName: string,
  data: Data & Told<Data>,
  userUid: string,
): void {
  if (remoteConfigRepository.getDetailedLoggingTargetUserIds().includes(userUid))
    void amplitude.logEvent(eventName, data)
}
