export type TrackingStatus = 'not-determined' | 'granted' | 'denied' | 'unavailable'

/** The device's ids for advertising. Empty if the system withholds them. */
export type AdvertisingIds = { GAID: string; packageName: string } | { idfa: string; ifv: string }
