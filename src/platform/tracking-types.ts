export type TrackingStatus = 'not-determined' | 'granted' | 'denied' | 'unavailable'
