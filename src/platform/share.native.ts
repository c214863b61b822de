import { Asset, requestPermissionsAsync } from 'expo-media-library'
import { shareAsync } from 'expo-sharing'
import { Platform, Share } from 'react-native'
import SingleAppShare, { Social } from 'react-native-share'
import { type PermissionAnswer, readPermission } from './permission-answer'

export const requestSavePermission = async (): Promise<PermissionAnswer> =>
  readPermission(await requestPermissionsAsync(true))

export async function savePicture(uri: string): Promise<void> {
  await Asset.create(uri)
}

export const sharePicture = (uri: string): Promise<void> =>
  shareAsync(uri, { mimeType: 'image/jpeg' })

export const hasShareSheet: boolean = true

export async function shareText(text: string): Promise<void> {
  await Share.share({ message: text })
}

export const canShareToInstagram = Platform.OS === 'ios'

export async function shareToInstagram(uri: string): Promise<void> {
  const { id } = await Asset.create(uri)
  await SingleAppShare.shareSingle({ social: Social.Instagram, url: id, type: 'image/*' })
}
