/** The external services that receive usage data. Use them through `services/analytics.ts`. */
import { silentService } from './outside-services'

export type EventData = Record<string, unknown>

export interface UserPropertyChanges {
  add?: Record<string, number>
  append?: Record<string, unknown>
  set?: Record<string, unknown>
  setOnce?: Record<string, unknown>
  unset?: string[]
}

export type Amplitude = {
  init(key: string | undefined): Promise<void>
  setUserId(id: string | null): Promise<void>
  setUserProperties(properties: Record<string, unknown>): Promise<void>
  identify(changes: UserPropertyChanges): Promise<void>
  logEvent(name: string, data?: EventData): Promise<void>
}

export type GoogleAnalytics = {
  setUserId(id: string | null): Promise<void>
  setUserProperties(properties: Record<string, unknown>): Promise<void>
  logEvent(name: string, data?: EventData): Promise<void>
  logSignUp(data: { method: string }): Promise<void>
}

export type Airbridge = {
  deviceUuid(): Promise<string>
  setUser(user: { ID: string }): Promise<void>
  track(category: string, attributes: Record<string, string>): Promise<void>
}

export interface DatadogConfiguration {
  clientToken: string | undefined
  applicationId: string | undefined
  environment: string
  site: string
  /** Percentage of sessions that are recorded. */
  sessionSamplingRate: number
  trackInteractions: boolean
  trackResources: boolean
  trackErrors: boolean
  nativeCrashReports: boolean
}

export type Datadog = {
  start(configuration: DatadogConfiguration): Promise<void>
  setUser(user: { id: string; username: string }): Promise<void>
  info(message: string, attributes?: EventData): Promise<void>
  error(message: string, stack: string): Promise<void>
  startView(route: string): Promise<void>
}

export type CrashReporting = {
  setUserId(id: string): Promise<void>
  record(error: Error, label: string): Promise<void>
}

export const amplitude = silentService<Amplitude>('amplitude')
export const googleAnalytics = silentService<GoogleAnalytics>('googleAnalytics')
export const airbridge = silentService<Airbridge>('airbridge', { deviceUuid: async () => '' })
export const datadog = silentService<Datadog>('datadog')
export const crashReporting = silentService<CrashReporting>('crashReporting')
