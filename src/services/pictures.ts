import { isProvidersPicture, isStoredPicture } from '#/domain/people/picture-address'
import { cloudApp } from '#/platform/cloud-app'
import { settings } from '#/platform/settings'

const { localCloud } = settings

const ourStorage = localCloud
  ? `http://${localCloud.host}:${localCloud.services}/v0/b/`
  : `https://firebasestorage.googleapis.com/v0/b/${cloudApp.options.storageBucket}/o/`

/** Users can store any address, and the image view also accepts files and other sources. */
export const isSafePicture = (address: string): boolean =>
  address.startsWith('data:image/') ||
  (address.startsWith(ourStorage) && isStoredPicture(address)) ||
  isProvidersPicture(address)
