export type TrackingStatus = 'not-determined' | 'granted' | 'denied' | 'unavailable'

/** What advertisers know a device by: this system's two ids, empty where they are withheld. */
export type AdvertisingIds = { GAID: string; packageName: string } | { idfa: string; ifv: string }
