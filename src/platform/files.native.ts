import {
  connectStorageEmulator,
  getDownloadURL,
  getStorage,
  putFile,
  ref,
} from '@react-native-firebase/storage'
import { cloudApp } from './cloud-app.native'
import { settings } from './settings'

const storage = getStorage(cloudApp)

if (settings.localCloud) {
  connectStorageEmulator(storage, settings.localCloud.host, settings.localCloud.services)
}

export async function uploadFile(uri: string, path: string): Promise<void> {
  await putFile(ref(storage, path), uri)
}

export const getDownloadUrl = (path: string): Promise<string> => getDownloadURL(ref(storage, path))
