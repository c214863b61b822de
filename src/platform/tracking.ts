/** The system's permission to follow people across apps. A browser has none and is never asked. */
export type TrackingStatus = 'not-determined' | 'granted' | 'denied' | 'unavailable'

export const getTrackingStatus = async (): Promise<TrackingStatus> => 'unavailable'

export const requestTracking = async (): Promise<TrackingStatus> => 'unavailable'
