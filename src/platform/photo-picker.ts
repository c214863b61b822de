/** Picks one photo from the user's library. */
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import { launchImageLibraryAsync, requestMediaLibraryPermissionsAsync } from 'expo-image-picker'
import { device } from './device'
import { type PermissionAnswer, readPermission } from './permission-answer'

const QUALITY = 0.8

/** Only old Android versions ask. Elsewhere, the system's picker shares just the chosen photo. */
export const requestPhotoPermission = async (): Promise<PermissionAnswer> =>
  device.system === 'android'
    ? readPermission(await requestMediaLibraryPermissionsAsync())
    : 'granted'

/**
 * A square JPEG, or null if the user cancels. Encoding it again removes the photo's place and time.
 * In native apps, the user chooses the square. Browsers use the middle of the photo.
 */
export async function pickSquarePhoto(size: number): Promise<string | null> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: 'images',
    allowsEditing: true,
    aspect: [1, 1],
    shape: 'oval',
  })
  if (!assets?.[0]) return null
  const { uri, width, height } = assets[0]
  const side = Math.min(width, height)
  const corner = {
    originX: Math.floor((width - side) / 2),
    originY: Math.floor((height - side) / 2),
  }
  const square = await ImageManipulator.manipulate(uri)
    .crop({ ...corner, width: side, height: side })
    .resize({ width: size, height: size })
    .renderAsync()
  return (await square.saveAsync({ format: SaveFormat.JPEG, compress: QUALITY })).uri
}
