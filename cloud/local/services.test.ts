/*
 * Runs the local cloud's services against real client libraries, plain HTTP requests and raw
 * sockets. One cloud serves the whole file, and tests stay apart by signing up their own people.
 * The cases cover presence, access to the account list, missing indexes and picture uploads, both
 * whole and in pieces. Many of them pair an accepted request with a refused one that differs in a
 * single detail, so a failure points at the rule concerned.
 */
import { once } from 'node:events'
import {
  connectDatabaseEmulator,
  getDatabase,
  goOffline,
  onDisconnect,
  ref,
  serverTimestamp,
  set,
} from 'firebase/database'
import { collection, collectionGroup, getDocs, orderBy, query, where } from 'firebase/firestore'
import {
  connectStorageEmulator,
  ref as fileAt,
  getDownloadURL,
  getStorage,
  uploadBytes,
} from 'firebase/storage'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { picturePlaces } from '#/domain/people/picture-address'
import { openDatabase } from './database'
import { type RunningCloud, startLocalCloud } from './main'
import { signUp } from './testing'

/**
 * Shared by all tests and assigned before the first one runs. Data that a test leaves behind stays
 * visible to the later ones.
 */
let cloud: RunningCloud
beforeAll(async () => {
  cloud = await startLocalCloud()
})
afterAll(() => cloud.close())

test('a profile shows whether the person is online, even after a lost connection', async () => {
  const mia = await signUp(cloud)
  const documents = openDatabase(cloud)
  const profile = documents.doc(`users/${mia.uid}`)
  await profile.set({ userUid: mia.uid })
  // Reads the profile document and not the presence value, so it also covers the step that copies
  // the state into the profile.
  const isOnline = async () => (await profile.get()).get('isOnline')

  const presence = getDatabase(mia.auth.app, 'https://local.firebaseio.com')
  connectDatabaseEmulator(presence, cloud.localCloud.host, cloud.localCloud.services)
  const status = ref(presence, `status/${mia.uid}`)
  // The wish for the end is registered before going online, so that a connection lost in between
  // still leaves an offline state. The server keeps it in memory and fills in the time only when
  // the socket closes.
  await onDisconnect(status).set({ state: 'offline', lastChanged: serverTimestamp() })
  await set(status, { state: 'online', lastChanged: serverTimestamp() })
  // The profile changes some time after the presence write is confirmed, so the test polls.
  await expect.poll(isOnline).toBe(true)
  // Refused because of the path, which does not match the signed-in uid. The value is not examined
  // at all.
  await expect(set(ref(presence, 'status/somebody'), {})).rejects.toThrow('PERMISSION_DENIED')
  // The time 1 is valid, as it lies between zero and now. The extra field alone causes the
  // refusal.
  await expect(set(status, { state: 'online', lastChanged: 1, more: 'x' })).rejects.toThrow(
    'PERMISSION_DENIED',
  )
  // Closing the connection makes the server store the value registered above, without a further
  // request from the client.
  goOffline(presence)
  await expect.poll(isOnline).toBe(false)
  await documents.terminate()
})

test('a bad message on the presence socket closes only that connection', async () => {
  const mia = await signUp(cloud)
  const request = (a: string, b: object) => JSON.stringify({ t: 'd', d: { r: 1, a, b } })
  const signIn = request('auth', { cred: await mia.auth.currentUser!.getIdToken() })
  // The first case exceeds the limit of 64 × 1024 = 65,536 bytes, which raises a socket error. The
  // second ends with text that is not JSON, so parsing throws and the server closes the socket.
  for (const messages of [
    ['x'.repeat(100_000)],
    [signIn, request('o', { p: `status/${mia.uid}` }), '{{'],
  ]) {
    const socket = new WebSocket(`ws://127.0.0.1:${cloud.localCloud.services}/.ws`)
    // The server speaks first, so its greeting shows that the connection is ready for messages.
    await once(socket, 'message')
    for (const message of messages) socket.send(message)
    await once(socket, 'close')
  }
  // Another sign-up succeeds only if the process survived both sockets.
  await (await signUp(cloud)).leave()
})

test('a page cannot pose as a function to list the accounts', async () => {
  const accounts = `http://127.0.0.1:${cloud.localCloud.services}/identitytoolkit.googleapis.com/v1/projects/${cloud.projectId}/accounts:batchGet`
  const ask = async (headers: Record<string, string>) => (await fetch(accounts, { headers })).status
  expect(await ask({ authorization: 'Bearer owner' })).toBe(200)
  // The first of these tokens was accepted just above. Only the origin header, which browsers add,
  // makes the difference.
  for (const authorization of ['Bearer owner', 'bearer OWNER', 'Bearer ya29.x'])
    expect(await ask({ authorization, origin: 'http://localhost:3000' })).toBe(403)
})

test('a query without an index fails, as it would when hosted', async () => {
  const { database, uid, leave } = await signUp(cloud)
  const users = query(collection(database, 'users'), where('language', '==', 'ko'))
  const records = query(collectionGroup(database, 'routine_records'), where('userUid', '==', uid))
  const ofRoutine = collection(database, 'users', uid, 'routines', 'a', 'routine_records')
  // Each pair holds a query and whether it is served. The direction counts: the same two fields
  // work in descending order and fail in ascending order. The tuple types from "as const" keep the
  // query and the flag apart.
  const cases = [
    [query(users, where('job', '==', 'baker')), true],
    [query(users, orderBy('accRoutineSuccessCount', 'desc')), true],
    [query(users, orderBy('accRoutineSuccessCount', 'asc')), false],
    [query(users, where('lastOnline', '>', new Date())), false],
    [query(records, orderBy('date', 'desc')), true],
    [records, false],
    [query(ofRoutine, orderBy('date', 'desc')), true],
    [query(ofRoutine, where('status', '==', 'success')), true],
    [query(ofRoutine, orderBy('title')), false],
  ] as const
  for (const [source, isServed] of cases) {
    if (isServed) await getDocs(source)
    else await expect(getDocs(source)).rejects.toThrow('requires an index')
  }
  await leave()
})

test('a picture is kept until the person uploads another one', async () => {
  const mia = await signUp(cloud)
  const files = getStorage(mia.auth.app, 'gs://local')
  connectStorageEmulator(files, cloud.localCloud.host, cloud.localCloud.services)
  const [first, second] = picturePlaces(mia.uid)
  const picture = fileAt(files, first)
  // Byte 255 never occurs in UTF-8, so a server that handled the body as text would return
  // different bytes.
  const content = new Uint8Array([13, 10, 45, 45, 0, 255])
  // Each call writes to the same place, so the second upload replaces the first.
  const upload = async (content: Uint8Array) => {
    await uploadBytes(picture, content, { contentType: 'image/png' })
    return getDownloadURL(picture)
  }
  const former = await upload(new Uint8Array([1]))
  const answer = await fetch(await upload(content))
  expect(answer.headers.get('content-type')).toBe('image/png')
  expect(new Uint8Array(await answer.arrayBuffer())).toEqual(content)
  // The first address carries the token of the replaced picture and stops working.
  expect((await fetch(former)).status).toBe(403)
  // The place is allowed for this person, so the refusal comes from the content type.
  const page = uploadBytes(fileAt(files, second), content, { contentType: 'text/html' })
  await expect(page).rejects.toThrow('storage/unauthorized')
})

test('a mobile device can upload a picture in pieces, and send a piece again', async () => {
  const mia = await signUp(cloud)
  const authorization = `Firebase ${await mia.auth.currentUser!.getIdToken()}`
  const folder = `http://127.0.0.1:${cloud.localCloud.services}/v0/b/local/o`
  const command = (text: string) => ({ 'X-Goog-Upload-Command': text })

  // Starts an upload and returns a function that sends commands to the address the server gave for
  // it. Without further arguments, a command goes out with offset 0 and no body, which suits a
  // query.
  async function begin(headers: Record<string, string>) {
    const name = encodeURIComponent(picturePlaces(mia.uid)[0])
    const answer = await fetch(`${folder}/${name}?uploadType=resumable&name=${name}`, {
      method: 'POST',
      headers: { ...headers, ...command('start'), 'content-type': 'application/json' },
      body: JSON.stringify({ contentType: 'image/png' }),
    })
    expect(await answer.text()).toBe('')
    const address = answer.headers.get('X-Goog-Upload-URL')!
    return (text: string, offset = 0, piece?: number[]) =>
      fetch(address, {
        method: 'PUT',
        headers: { ...headers, ...command(text), 'X-Goog-Upload-Offset': String(offset) },
        body: piece && new Uint8Array(piece),
      })
  }

  // Starting without a token succeeds. The refusal comes only when the upload is finalized.
  const stranger = await begin({})
  expect((await stranger('upload, finalize', 0, [1])).status).toBe(403)

  const send = await begin({ authorization })
  await send('upload', 0, [1, 2])
  // A repeated piece at the same offset must replace the first copy. The size received below is
  // therefore 2 and not 4.
  await send('upload', 0, [1, 2])
  const state = await send('query')
  expect(state.headers.get('X-Goog-Upload-Status')).toBe('active')
  expect(state.headers.get('X-Goog-Upload-Size-Received')).toBe('2')
  const end = await send('upload, finalize', 2, [3])
  expect(end.headers.get('X-Goog-Upload-Status')).toBe('final')
  const { name, size, downloadTokens } = await end.json()
  // Two bytes and one more make three. The size arrives as a string.
  expect(size).toBe('3')
  const picture = await fetch(
    `${folder}/${encodeURIComponent(name)}?alt=media&token=${downloadTokens}`,
  )
  expect(new Uint8Array(await picture.arrayBuffer())).toEqual(new Uint8Array([1, 2, 3]))
})
