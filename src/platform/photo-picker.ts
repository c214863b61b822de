/** One photo from the person's library. */
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import { launchImageLibraryAsync, requestMediaLibraryPermissionsAsync } from 'expo-image-picker'
import { device } from './device'
import { type PermissionAnswer, readPermission } from './permission-answer'

const QUALITY = 0.8

/** Only older Androids ask: elsewhere the system's picker hands over just the chosen photo. */
export const requestPhotoPermission = async (): Promise<PermissionAnswer> =>
  device.system === 'android'
    ? readPermission(await requestMediaLibraryPermissionsAsync())
    : 'granted'

/**
 * A square JPEG, drawn anew and so without the photo's place and time; null when the person gives
 * up. Phones let them choose the square, a browser takes the middle one.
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
