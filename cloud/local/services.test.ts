import {
  connectDatabaseEmulator,
  getDatabase,
  goOffline,
  onDisconnect,
  ref,
  serverTimestamp,
  set,
} from 'firebase/database'
import {
  connectStorageEmulator,
  ref as fileAt,
  getDownloadURL,
  getStorage,
  uploadBytes,
} from 'firebase/storage'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openDatabase } from './database'
import { type RunningCloud, startLocalCloud } from './main'
import { signUp } from './testing'

let cloud: RunningCloud
beforeAll(async () => {
  cloud = await startLocalCloud()
})
afterAll(() => cloud.close())

test('a profile says who is in the app, also after a lost connection', async () => {
  const mia = await signUp(cloud)
  const documents = openDatabase(cloud)
  const profile = documents.doc(`users/${mia.uid}`)
  await profile.set({ userUid: mia.uid })
  const isOnline = async () => (await profile.get()).get('isOnline')

  const presence = getDatabase(mia.auth.app, 'https://local.firebaseio.com')
  connectDatabaseEmulator(presence, cloud.localCloud.host, cloud.localCloud.services)
  const status = ref(presence, `status/${mia.uid}`)
  await onDisconnect(status).set({ state: 'offline', lastChanged: serverTimestamp() })
  await set(status, { state: 'online', lastChanged: serverTimestamp() })
  await expect.poll(isOnline).toBe(true)
  await expect(set(ref(presence, 'status/somebody'), {})).rejects.toThrow('PERMISSION_DENIED')
  goOffline(presence)
  await expect.poll(isOnline).toBe(false)
  await documents.terminate()
})

test('a picture is kept under its name once and for all', async () => {
  const mia = await signUp(cloud)
  const files = getStorage(mia.auth.app, 'gs://local')
  connectStorageEmulator(files, cloud.localCloud.host, cloud.localCloud.services)
  const picture = fileAt(files, 'media/1_profile-image')
  const content = new Uint8Array([13, 10, 45, 45, 0, 255])
  const upload = () => uploadBytes(picture, content, { contentType: 'image/png' })
  await upload()
  const answer = await fetch(await getDownloadURL(picture))
  expect(answer.headers.get('content-type')).toBe('image/png')
  expect(new Uint8Array(await answer.arrayBuffer())).toEqual(content)
  await expect(upload()).rejects.toThrow('storage/unauthorized')
  const page = uploadBytes(fileAt(files, 'media/2_profile-image'), content, {
    contentType: 'text/html',
  })
  await expect(page).rejects.toThrow('storage/unauthorized')
})
