/** What somebody can do to others, or to the figures, with a client of their own. */
import { updateProfile } from 'firebase/auth'
import { doc, setDoc, updateDoc } from 'firebase/firestore'
import {
  connectStorageEmulator,
  getDownloadURL,
  getStorage,
  ref,
  uploadBytes,
} from 'firebase/storage'
import { expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { Language } from '#/domain/language'
import { setClock } from '#cloud/local/clock'
import { cloud, idOf, owner, settleDown } from './people.testing'

const isStored = async (path: string) => (await owner.doc(path).get()).exists
const times = () => ({ createdAt: new Date(), updatedAt: new Date() })

test('a damaged profile does not stop the feed, and a private one leaves it at once', async () => {
  const language = Language.NB
  const [mia, ben] = [await settleDown({}, { language }), await settleDown({}, { language })]
  await updateDoc(doc(ben.database, ben.path), { timezoneOffset: 'noon', introduction: { a: 1 } })
  await setDoc(doc(ben.database, ben.path, 'privates/birthdate'), { value: { toString: 1 } })
  await cloud.functions.run('curatePeople')
  expect((await owner.doc(`peers_v2/${ben.uid}`).get()).get('introduction')).toBe('')
  const isListed = () =>
    Promise.all(['peers', 'peers_v2'].map(list => isStored(`${list}/${mia.uid}`)))
  expect(await isListed()).toEqual([true, true])

  await updateDoc(doc(mia.database, mia.path), { isPrivate: true })
  await expect.poll(isListed).toEqual([false, false])
  await Promise.all([mia.leave(), ben.leave()])
})

test("nobody reaches another's phone by naming them in a document of their own", async () => {
  const [victim, ben] = [await settleDown({}, { reactionAlarmEnabled: false }), await settleDown()]
  await owner.doc('push_tokens/victim').set({ userUid: victim.uid, isActive: true })
  // Past the rules, as if it had been stored before there were any.
  await owner.doc(ben.path).update({ userUid: victim.uid })
  await setDoc(doc(ben.database, ben.path, 'goals/decoy'), { userUid: victim.uid })
  const message = { ...times(), from: ben.uid, content: 'Boo', visible: false }
  await setDoc(doc(ben.database, 'notifications/a'), { ...message, type: 'alert', to: ben.uid })
  await setDoc(doc(ben.database, 'notifications/b'), {
    ...message,
    type: 'reaction',
    to: `${ben.uid}/goals/decoy`,
  })
  await cloud.functions.settled()
  expect(cloud.messages).toEqual([])
  await Promise.all([victim.leave(), ben.leave()])
})

test('green days count only from when the account was made, and not long after', async () => {
  const handIn = async (person: typeof newcomer, days: [id: string, date: string][]) => {
    const before = (await person.profile()).accRoutineSuccessCount
    for (const [id, date] of days) {
      const counter = { ...times(), userUid: person.uid, date: new Date(date) }
      await setDoc(doc(person.database, person.path, 'routine_badge_counters', id), counter)
    }
    await cloud.functions.settled()
    return (await person.profile()).accRoutineSuccessCount - before
  }
  const daysAt = (...distances: number[]) =>
    distances.map((day): [string, string] => [idOf(day), idOf(day)])

  // Its profile claims a hundred days.
  const newcomer = await settleDown({ routines: [], days: 100 })
  expect(await handIn(newcomer, daysAt(-99, -20, -2, 5))).toBe(0)
  expect(await handIn(newcomer, [['again', idOf(0)], ...daysAt(0)])).toBe(1)

  setClock(new Date(Date.now() + 60 * 86_400_000).toISOString())
  expect(await handIn(newcomer, daysAt(-50, -31))).toBe(0)
  expect(await handIn(newcomer, daysAt(-3))).toBe(1)
  await newcomer.leave()
})

test('who leaves takes everything of their own along, and nothing of others', async () => {
  const [mia, ben] = [await settleDown(), await settleDown()]
  const { host, services } = cloud.localCloud
  const showPicture = async (person: typeof mia, time: number) => {
    const files = getStorage(person.auth.app, 'gs://local')
    if (time % 10 === 0) connectStorageEmulator(files, host, services)
    const picture = ref(files, `media/${time}_profile-image`)
    await uploadBytes(picture, new Uint8Array([1]), { contentType: 'image/png' })
    const profileImage = await getDownloadURL(picture)
    await updateDoc(doc(person.database, person.path), { profileImage })
    await cloud.functions.settled()
    return profileImage
  }
  const pictures = [
    await showPicture(mia, 10),
    await showPicture(mia, 11),
    await showPicture(ben, 20),
  ]
  await updateDoc(doc(mia.database, mia.path), { profileImage: pictures[2] })
  await mia.call('incrementInviteeCountVer2', { inviteeUserUid: mia.uid, inviterUserUid: ben.uid })
  await updateProfile(mia.auth.currentUser!, { displayName: 'Mia' })

  const askAsOwner = async (path: string, body?: object) => {
    const headers = { authorization: 'Bearer owner', 'content-type': 'application/json' }
    const request = { method: body ? 'POST' : 'GET', headers, body: JSON.stringify(body) }
    return (await fetch(`http://${host}:${services}/${path}`, request)).json()
  }
  const readPresence = () => askAsOwner(`status/${mia.uid}.json`)
  const socket = new WebSocket(`ws://${host}:${services}/.ws`)
  const cred = await mia.auth.currentUser!.getIdToken()
  socket.on('open', () => {
    const online = { p: `status/${mia.uid}`, d: { state: 'online', lastChanged: 1 } }
    for (const d of [
      { a: 'auth', b: { cred } },
      { a: 'p', b: online },
    ])
      socket.send(JSON.stringify({ t: 'd', d }))
    socket.close()
  })
  await expect.poll(readPresence).toMatchObject({ state: 'online' })

  await mia.call('deleteUser')
  const statuses = await Promise.all(pictures.map(async address => (await fetch(address)).status))
  expect(statuses).toEqual([404, 404, 200])
  expect((await owner.collection('notifications').where('to', '==', ben.uid).get()).size).toBe(0)
  expect(await readPresence()).toBeNull()
  const accounts = `identitytoolkit.googleapis.com/v1/projects/${cloud.projectId}/accounts:lookup`
  const { users } = await askAsOwner(accounts, { localId: [mia.uid] })
  expect([users[0].disabled, users[0].displayName]).toEqual([true, undefined])

  // The phone's token is still good.
  await setDoc(doc(mia.database, mia.path, 'todos/late'), { title: 'Late' })
  setClock(new Date(Date.now() + 2 * 3_600_000).toISOString())
  await cloud.functions.run('finishWithdrawals')
  expect(
    await Promise.all([`${mia.path}/todos/late`, `withdrawals/${mia.uid}`].map(isStored)),
  ).toEqual([false, false])
  await Promise.all([mia.leave(), ben.leave()])
})

test('a country is not guessed', async () => {
  const mia = await settleDown()
  expect(await mia.call('getUserCountry')).toBeNull()
  await mia.leave()
})
