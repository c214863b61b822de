/** The system's permission to follow people across apps. A browser has none and is never asked. */
import type { AdvertisingIds, TrackingStatus } from './tracking-types'

export const getTrackingStatus = async (): Promise<TrackingStatus> => 'unavailable'

export const requestTracking = async (): Promise<TrackingStatus> => 'unavailable'

export const getAdvertisingIds = async (): Promise<AdvertisingIds> => ({ idfa: '', ifv: '' })
