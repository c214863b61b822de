/** The users' pictures in the cloud. */
import {
  connectStorageEmulator,
  getDownloadURL,
  getStorage,
  ref,
  uploadBytes,
} from 'firebase/storage'
import { cloudApp } from './cloud-app'
import { settings } from './settings'

const storage = getStorage(cloudApp)

if (settings.localCloud) {
  connectStorageEmulator(storage, settings.localCloud.host, settings.localCloud.services)
}

/** `uri` comes from a picker or a capture: a file on a phone, a blob or data URL here. */
export async function uploadFile(uri: string, path: string): Promise<void> {
  const content = await (await fetch(uri)).blob()
  await uploadBytes(ref(storage, path), content)
}

export const getDownloadUrl = (path: string): Promise<string> => getDownloadURL(ref(storage, path))
