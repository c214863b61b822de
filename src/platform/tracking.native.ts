import {
  getTrackingPermissionsAsync,
  isAvailable,
  type PermissionResponse,
  requestTrackingPermissionsAsync,
} from 'expo-tracking-transparency'
import type { TrackingStatus } from './tracking-types'

const statusOf = ({ status }: PermissionResponse): TrackingStatus =>
  status === 'undetermined' ? 'not-determined' : status

export const getTrackingStatus = async (): Promise<TrackingStatus> =>
  isAvailable() ? statusOf(await getTrackingPermissionsAsync()) : 'unavailable'

export const requestTracking = async (): Promise<TrackingStatus> =>
  isAvailable() ? statusOf(await requestTrackingPermissionsAsync()) : 'unavailable'
