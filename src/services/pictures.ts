import { isProvidersPicture, isStoredPicture } from '#/domain/people/picture-address'
import { cloudApp } from '#/platform/cloud-app'
import { settings } from '#/platform/settings'

const { localCloud } = settings

const ourStorage = localCloud
  ? `http://${localCloud.host}:${localCloud.services}/v0/b/`
  : `https://firebasestorage.googleapis.com/v0/b/${cloudApp.options.storageBucket}/o/`

/** Anybody can store any address, and the image view would also take a file or a recipe. */
export const isSafePicture = (address: string): boolean =>
  address.startsWith('data:image/') ||
  (address.startsWith(ourStorage) && isStoredPicture(address)) ||
  isProvidersPicture(address)
