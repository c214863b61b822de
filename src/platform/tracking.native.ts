import { applicationId, getIosIdForVendorAsync } from 'expo-application'
import {
  getAdvertisingId,
  getTrackingPermissionsAsync,
  isAvailable,
  type PermissionResponse,
  requestTrackingPermissionsAsync,
} from 'expo-tracking-transparency'
import { Platform } from 'react-native'
import type { AdvertisingIds, TrackingStatus } from './tracking-types'

const statusOf = ({ status }: PermissionResponse): TrackingStatus =>
  status === 'undetermined' ? 'not-determined' : status

export const getTrackingStatus = async (): Promise<TrackingStatus> =>
  isAvailable() ? statusOf(await getTrackingPermissionsAsync()) : 'unavailable'

export const requestTracking = async (): Promise<TrackingStatus> =>
  isAvailable() ? statusOf(await requestTrackingPermissionsAsync()) : 'unavailable'

function readAdvertisingId(): string {
  try {
    return getAdvertisingId() ?? ''
  } catch {
    // Android phones without Google's services have no id.
    return ''
  }
}

export const getAdvertisingIds = async (): Promise<AdvertisingIds> =>
  Platform.OS === 'android'
    ? { GAID: readAdvertisingId(), packageName: applicationId ?? '' }
    : { idfa: readAdvertisingId(), ifv: (await getIosIdForVendorAsync()) ?? '' }
