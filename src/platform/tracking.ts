/** The system's permission to track users across apps. Browsers have none and never ask. */
import type { AdvertisingIds, TrackingStatus } from './tracking-types'

export const getTrackingStatus = async (): Promise<TrackingStatus> => 'unavailable'

export const requestTracking = async (): Promise<TrackingStatus> => 'unavailable'

export const getAdvertisingIds = async (): Promise<AdvertisingIds> => ({ idfa: '', ifv: '' })
