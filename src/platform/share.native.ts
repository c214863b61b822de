import { Asset, requestPermissionsAsync } from 'expo-media-library'
import { shareAsync } from 'expo-sharing'
import { Platform, Share } from 'react-native'
import SingleAppShare, { Social } from 'react-native-share'
import type { SavePermission } from './share-types'

export async function requestSavePermission(): Promise<SavePermission> {
  const { granted, canAskAgain } = await requestPermissionsAsync(true)
  if (granted) return 'granted'
  return canAskAgain ? 'denied' : 'blocked'
}

export async function savePicture(uri: string): Promise<void> {
  await Asset.create(uri)
}

export const sharePicture = (uri: string): Promise<void> =>
  shareAsync(uri, { mimeType: 'image/jpeg' })

export async function shareText(text: string): Promise<void> {
  await Share.share({ message: text })
}

export const canShareToInstagram = Platform.OS === 'ios'

export async function shareToInstagram(uri: string): Promise<void> {
  await SingleAppShare.shareSingle({ social: Social.Instagram, url: uri, type: 'image/*' })
}
