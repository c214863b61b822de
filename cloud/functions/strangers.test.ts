/** What a modified client can do to other people or to the statistics. */
import { createRequire } from 'node:module'
import {
  confirmPasswordReset,
  sendPasswordResetEmail,
  signInWithEmailAndPassword,
  updateProfile,
} from 'firebase/auth'
import {
  collection,
  deleteDoc,
  doc,
  getDoc,
  getDocs,
  setDoc,
  updateDoc,
  writeBatch,
} from 'firebase/firestore'
import {
  connectStorageEmulator,
  type FirebaseStorage,
  getDownloadURL,
  getStorage,
  ref,
  uploadBytes,
} from 'firebase/storage'
import { expect, onTestFinished, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { Language } from '#/domain/language'
import { picturePlaces } from '#/domain/people/picture-address'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { setClock } from '#cloud/local/clock'
import { storeDocuments } from '#cloud/local/database'
import { runByHand } from '#cloud/local/documents/client.testing'
import { Documents } from '#cloud/local/lives/documents'
import { joinCloud, signUp } from '#cloud/local/testing'
import { noInput } from './input'
import {
  type Attempts,
  cloud,
  forbid,
  idOf,
  owner,
  type Person,
  settleDown,
  times,
} from './people.testing'

/** Every document that a function reads passes through this method of its library. */
function countReads(): () => number {
  // `createRequire` loads the instance of the library that the functions use; an ordinary import
  // could yield another one. The spy sits on the prototype and thus covers existing databases too.
  // Counting starts with the call, so prepare the data before it.
  const { Firestore } = createRequire(import.meta.url)('firebase-admin/firestore')
  const reads = vi.spyOn(Firestore.prototype, 'snapshot_')
  onTestFinished(() => reads.mockRestore())
  return () => reads.mock.calls.length
}

const isStored = async (path: string) => (await owner.doc(path).get()).exists

test('green days count only if they are recent and not from before the account was created', async () => {
  // Returns by how much the success count grew. The counters are written by the person's own
  // client, so a date that the rules refuse throws, while one that the functions ignore adds 0.
  const handIn = async (person: typeof newcomer, days: [id: string, date: string][]) => {
    const before = (await person.profile()).accRoutineSuccessCount
    for (const [id, date] of days) {
      const counter = { ...times(), userUid: person.uid, date: new Date(date) }
      await setDoc(doc(person.database, person.path, 'routine_badge_counters', id), counter)
    }
    await cloud.functions.settled()
    return (await person.profile()).accRoutineSuccessCount - before
  }
  // Turns distances from today into pairs of id and date that agree with each other, as the rules
  // demand.
  const daysAt = (...distances: number[]) =>
    distances.map((day): [string, string] => [idOf(day), idOf(day)])

  // The newcomer's profile claims to be a hundred days old.
  const newcomer = await settleDown({ routines: [], days: 100 })
  // The account is new, whatever the profile says: the first three days lie before its creation,
  // and the last one is in the future.
  expect(await handIn(newcomer, daysAt(-99, -20, -2, 5))).toBe(0)
  // The id must match the date. Otherwise one green day could be handed in under many ids.
  await expect(handIn(newcomer, [['again', idOf(0)]])).rejects.toThrow('permissions')
  expect(await handIn(newcomer, daysAt(0))).toBe(1)

  // Sixty days on, the days 50 and 31 days ago lie after the creation of the account. They can now
  // fail only for being too old, while the day 3 days ago counts.
  setClock(new Date(Date.now() + 60 * 86_400_000).toISOString())
  expect(await handIn(newcomer, daysAt(-50, -31))).toBe(0)
  expect(await handIn(newcomer, daysAt(-3))).toBe(1)
  await newcomer.leave()
})

/** Uses the link in a password email. */
async function setNewPassword({ auth }: Pick<Person, 'auth'>, email: string): Promise<void> {
  // Sends the mail, then reads its code from the list that the local cloud keeps of sent codes.
  // The last entry is the newest, so two resets must not run at the same time.
  await sendPasswordResetEmail(auth, email)
  const { localCloud, projectId } = cloud
  const mails = `http://127.0.0.1:${localCloud.services}/emulator/v1/projects/${projectId}/oobCodes`
  const { oobCodes } = await (await fetch(mails)).json()
  await confirmPasswordReset(auth, oobCodes.at(-1).oobCode, 'hers123')
}

/**
 * Built on the person's own app, so uploads and downloads are subject to the rules for that
 * person.
 */
function openFiles({ auth }: Pick<Person, 'auth'>): FirebaseStorage {
  const files = getStorage(auth.app, 'gs://local')
  connectStorageEmulator(files, cloud.localCloud.host, cloud.localCloud.services)
  return files
}

/** Hosted functions still receive tokens of ended sessions. The local accounts refuse them. */
async function passToFunctions(uid: string, signedInAt: number) {
  // `doMock` is not hoisted, so it has to come before the dynamic import for `calls` to get these
  // accounts. `run` invokes the handler directly with a hand-made sign-in, which skips the local
  // check of the token. `signedInAt` is in seconds, like `auth_time`.
  const { getAuth } = createRequire(import.meta.url)('firebase-admin/auth')
  vi.doMock('./setup', () => ({ accounts: getAuth(), database: owner }))
  const { ownCall } = await import('./calls')
  const work = ownCall(noInput, async () => 'done')
  return work.run({ auth: { uid, token: { auth_time: signedInAt } } } as never)
}

const attempts: Attempts = {
  async 'learns the emoji, the emotions or the results of a secret habit'(ben, mia) {
    const date = new Date(idOf(0))
    const day = { ...times(), userUid: mia.uid, routineId: 'r', date, isSecret: true }
    const done = { emotions: ['sad'], isSuccessOrRestAppliedInAchievement: true }
    const record = new RoutineRecord({ ...day, title: 'Mood', icon: '🚭', ...done } as never)
    // The same record id exists in two collections: the private one that Mia writes and the one
    // that Ben can read.
    const path = (name: string) => `${mia.routine}/${name}/${record.id}`
    // As an older version of the app stored it.
    await owner.doc(path('routine_records')).set(record.data())
    const read = async () => (await getDoc(doc(ben.database, path('routine_records')))).data()!
    // Values that must be gone from the readable copy. It was stored complete above, so merely
    // leaving new records out would not be enough.
    const blanks = { icon: '', emotions: null, isSuccessOrRestAppliedInAchievement: null }
    // Her write to the private collection makes the functions rewrite the readable copy.
    await setDoc(doc(mia.database, path('private_routine_records')), record.data())
    await cloud.functions.settled()
    expect(await read()).toMatchObject(blanks)
  },

  async 'reads a habit that was made secret again'(ben, mia) {
    const name = 'private_routine_record_templates'
    const [first] = (await getDocs(collection(mia.database, mia.routine, name))).docs
    // A version is stored twice under the same id, privately and readably, and the app writes
    // both. The test has to do the same or the two would disagree.
    const versionAt = (id: string) =>
      ['private_routine_record_templates', 'routine_record_templates'].map(name =>
        doc(mia.database, mia.routine, name, id),
      )
    for (const version of versionAt(first!.id))
      await setDoc(version, { ...first!.data(), isSecret: true, updatedAt: new Date() })
    await cloud.functions.settled()
    // Reads as Ben, on one day before both opened versions, one between them and one after them.
    const readTitles = () =>
      Promise.all(
        [-6, -3, 0].map(async day => {
          const record = doc(ben.database, mia.routine, 'routine_records', idOf(day))
          return (await getDoc(record)).get('title')
        }),
      )
    expect(await readTitles()).toEqual(['', '', ''])

    // Two public versions, valid from 4 days and from 1 day ago, are laid over the secret one.
    const opened = [-4, -1].map(day => ({ id: idOf(day), validAfter: new Date(idOf(day)) }))
    // Both collections change in a single commit, and the functions finish before anything is
    // read.
    const change = async (write: (batch: ReturnType<typeof writeBatch>) => void) => {
      const batch = writeBatch(mia.database)
      write(batch)
      await batch.commit()
      await cloud.functions.settled()
    }
    await change(batch => {
      for (const { id, validAfter } of opened)
        for (const version of versionAt(id))
          batch.set(version, { ...first!.data(), validAfter, isSecret: false })
    })
    // Six days ago still falls under the secret version. Three days ago falls under the version
    // from day -4, and today under the one from day -1.
    expect(await readTitles()).toEqual(['', '💧 Drink water', '💧 Drink water'])
    // An edit deletes versions that it makes unnecessary.
    await change(batch => {
      for (const { id } of opened) for (const version of versionAt(id)) batch.delete(version)
    })
    // With the opened versions gone, the secret one applies to these days again, and titles that
    // were readable a moment ago have to disappear.
    expect(await readTitles()).toEqual(['', '', ''])
  },

  async 'takes her search id'(ben, mia) {
    const nameOf = async (person: Person) => (await person.profile()).searchname
    const former = await nameOf(ben)
    await updateDoc(doc(mia.database, mia.path), { searchname: 'mia' })
    await cloud.functions.settled()
    // The first id belongs to her. The second differs by a capital letter and a slash, which would
    // also split a document path. In both cases his former id has to come back.
    for (const [taken, kept] of [
      ['mia', former],
      ['Mia/', former],
    ]) {
      await updateDoc(doc(ben.database, ben.path), { searchname: taken })
      await cloud.functions.settled()
      expect(await nameOf(ben)).toBe(kept)
    }
    // An older id without a claim, taken by a new profile.
    await owner.doc('search_ids/mia').delete()
    await owner.doc(ben.path).delete()
    // His new profile copies hers, search id included. No claim protects her id at this moment, so
    // the functions have to notice the profile that already uses it, and they give him ten
    // random-looking hex digits instead.
    await owner.doc(ben.path).set({ ...(await mia.profile()), userUid: ben.uid })
    await cloud.functions.settled()
    expect(await nameOf(ben)).toMatch(/^[0-9a-f]{10}$/)

    // Once she has moved on to another id, the old one is free for him. Her write has to come
    // first.
    await updateDoc(doc(mia.database, mia.path), { searchname: 'mia_2' })
    await updateDoc(doc(ben.database, ben.path), { searchname: 'mia' })
    await cloud.functions.settled()
    expect([await nameOf(mia), await nameOf(ben)]).toEqual(['mia_2', 'mia'])
  },

  async 'breaks the feed with invalid values'(ben, mia) {
    const language = Language.NB
    for (const { path } of [ben, mia]) await owner.doc(path).update({ language })
    // Values from before the rules checked types.
    await owner.doc(ben.path).update({ timezoneOffset: 'noon', introduction: { a: 1 } })
    // An object whose `toString` is not a function throws a TypeError when it is turned into text,
    // so careless conversion would end the whole run.
    await owner.doc(`${ben.path}/privates/birthdate`).set({ value: { toString: 1 } })
    await cloud.functions.run('curatePeople')
    // His invalid introduction becomes an empty text, and Mia is still listed below: one broken
    // profile must not stop the others from being processed.
    expect((await owner.doc(`peers_v2/${ben.uid}`).get()).get('introduction')).toBe('')
    const isListed = () =>
      Promise.all(['peers', 'peers_v2'].map(list => isStored(`${list}/${mia.uid}`)))
    expect(await isListed()).toEqual([true, true])

    await updateDoc(doc(mia.database, mia.path), { isPrivate: true })
    // The lists change some time after her write, hence the polling. The next run must not bring
    // her back.
    await expect.poll(isListed).toEqual([false, false])
    await cloud.functions.run('curatePeople')
    expect(await isListed()).toEqual([false, false])
  },

  async 'finds out her number by guessing, or finds her by a number that is not hers'(ben, mia) {
    // Builds consecutive numbers of eleven digits: `numbers(1900, 1)` gives 01000001900, which is
    // Mia's.
    const numbers = (first: number, count: number) =>
      Array.from({ length: count }, (_, i) => `010${String(first + i).padStart(8, '0')}`)
    const find = (person: Pick<typeof ben, 'call'>, mobiles: string[]) =>
      person.call('initializeFollowingSuggestions', { mobiles })
    const setNumber = (id: string, value: string) =>
      setDoc(doc(mia.database, mia.path, 'privates', id), { name: 'mobile', value })
    await setNumber('mobile', '01000001900')
    // A number counts only in the document called `mobile`. The rules refuse any other id here,
    // and the owner stores one anyway to show that the search ignores it.
    await expect(setNumber('another', '01000000002')).rejects.toThrow('permissions')
    await owner.doc(`${mia.path}/privates/another`).set({ name: 'mobile', value: '01000000002' })

    const stranger = await signUp(cloud)
    await expect(find(stranger, numbers(0, 1))).rejects.toThrow('Create a profile first')
    // Only new numbers count towards the limit, in any order.
    expect(await find(ben, numbers(0, 1100))).toEqual({ size: 0 })
    expect(await find(ben, numbers(0, 1101).reverse())).toEqual({ size: 0 })
    // Covers 100 to 1999. Numbers up to 1100 are known by now, so 899 are new and bring the total
    // to 2000. Mia's is among them.
    expect(await find(ben, numbers(100, 1900))).toEqual({ size: 1 })
    // A hundred new numbers on top of 2000 are too many, while the repeated ones in the next call
    // are still answered.
    await expect(find(ben, numbers(3000, 100))).rejects.toThrow('Too many numbers')
    expect(await find(ben, numbers(1000, 1000))).toEqual({ size: 1 })
    await stranger.leave()
  },

  async 'finds her by her number after she has blocked him or become private'(ben, mia) {
    await owner.doc(`${mia.path}/privates/mobile`).set({ name: 'mobile', value: '01055550000' })
    const find = () => ben.call('initializeFollowingSuggestions', { mobiles: ['01055550000'] })
    const suggestion = `${ben.path}/following_suggestions/${mia.uid}`
    // A search also stores the people it finds as suggestions, so both the answer and the stored
    // copy have to be checked.
    expect([await find(), await isStored(suggestion)]).toEqual([{ size: 1 }, true])

    const block = doc(mia.database, mia.path, 'blocked_users', ben.uid)
    await setDoc(block, { blockedUserUid: ben.uid, createdAt: new Date() })
    // Searching again also removes the suggestion from before the block.
    expect([await find(), await isStored(suggestion)]).toEqual([{ size: 0 }, false])

    await deleteDoc(block)
    expect(await find()).toEqual({ size: 1 })
    await updateDoc(doc(mia.database, mia.path), { isPrivate: true })
    // Nobody searches at this point. Becoming private is enough to remove the copy from his
    // suggestions.
    await expect.poll(() => isStored(suggestion)).toBe(false)
    expect([await find(), await isStored(suggestion)]).toEqual([{ size: 0 }, false])
  },

  async 'pushes a shop out of the suggestions by claiming its number'(_, mia) {
    const claims = new Documents()
    // Ten profiles claim the shop's number, written with hyphens. They still match the number
    // without hyphens, so they compete with the shop.
    for (let i = 0; i < 10; i++) {
      claims.set(`users/claim${i}`, { userUid: `claim${i}`, nickname: 'Ben', ...times() })
      claims.set(`users/claim${i}/privates/mobile`, { name: 'mobile', value: '010-7777-7777' })
    }
    const claimed = { mobiles: ['01077777777'] }
    await storeDocuments(owner, claims)
    const shop = { userUid: 'shop', nickname: 'Shop', accRoutineSuccessCount: 9, ...times() }
    await owner.doc('users/shop').set(shop)
    await owner.doc('users/shop/privates/mobile').set({ name: 'mobile', value: '01077777777' })
    // Eleven profiles hold the number but three are suggested. The shop has to be one of them, and
    // its success count is what sets it apart from the claims.
    expect(await mia.call('initializeFollowingSuggestions', claimed)).toEqual({ size: 3 })
    const suggested = owner.doc(`${mia.path}/following_suggestions/shop`)
    expect((await suggested.get()).get('nickname')).toBe('Shop')
  },

  async 'receives her reminders after she has taken back the account that he created with her address'() {
    const email = 'taken@example.com'
    const { functions } = cloud
    // He has the account with her address. She has just a client for now and gets into the same
    // account by resetting the password.
    const [his, hers] = [await signUp(cloud, email), await joinCloud(cloud)]
    await owner.doc(`users/${his.uid}`).set({ userUid: his.uid, nickname: 'Mia', ...times() })
    // Registers a device with the sign-in time from the client's own token. The rules compare the
    // two, as the refused watch below shows.
    const register = async ({ auth, database }: typeof hers, token: string) => {
      const { claims } = await auth.currentUser!.getIdTokenResult()
      const device = { userUid: his.uid, token, isActive: true, signedInAt: claims.auth_time }
      await setDoc(doc(database, 'push_tokens', token), { ...device, ...times() })
    }
    // Returns the tokens of the devices that a new reminder reaches.
    const ring = async () => {
      cloud.messages.length = 0
      const reminder = { ...times(), type: 'badgeUpgrade', to: his.uid, visible: false }
      await owner.collection('notifications').add({ ...reminder, title: 'Clinic at noon' })
      await functions.settled()
      return cloud.messages.map(({ token }) => token)
    }
    await register(his, 'his')
    expect(await ring()).toEqual(['his'])

    // A minute passes so that the reset falls clearly after his sign-in. Within the same second
    // the two could not be told apart.
    setClock(new Date(Date.now() + 60_000).toISOString())
    await setNewPassword(hers, email)
    expect(await ring()).toEqual([])
    // His token stays valid for an hour.
    await expect(passToFunctions(his.uid, Date.now() / 1000 - 60)).rejects.toThrow('has ended')
    expect(await passToFunctions(his.uid, Date.now() / 1000)).toBe('done')
    // The rules still accept his tablet, because the time agrees with his old token. It must
    // nevertheless get no reminder, so the check has to happen when sending.
    await register(his, 'his-tablet')
    await signInWithEmailAndPassword(hers.auth, email, 'hers123')
    await register(hers, 'hers')
    expect(await ring()).toEqual(['hers'])
    // Claims a fresh sign-in that his token does not confirm.
    const later = { userUid: his.uid, isActive: true, signedInAt: Date.now() / 1000 }
    await expect(setDoc(doc(his.database, 'push_tokens/his-watch'), later)).rejects.toThrow()
    await Promise.all([his.leave(), hers.leave()])
  },

  async 'keeps her out of the app by deleting an account with her address'(ben) {
    const email = 'hers@example.com'
    const his = await signUp(cloud, email)
    await his.call('deleteUser')
    await cloud.functions.settled()
    const hers = await signUp(cloud, email)
    // His address was not verified, so deleting the account has to release it. Her sign-up would
    // fail otherwise, and the new id shows that she did not get his old account.
    expect(hers.uid).not.toBe(his.uid)

    // The password reset verifies her address, so the app can later tell her that she has left.
    await setNewPassword(hers, email)
    await signInWithEmailAndPassword(hers.auth, email, 'hers123')
    await hers.call('deleteUser')
    await cloud.functions.settled()
    // The verified address stays with her disabled account, in contrast to the unverified one
    // above.
    expect(await ben.call('checkAuthenticationDisabled', { email })).toEqual({ disabled: true })
    await Promise.all([his.leave(), hers.leave()])
  },

  async 'tracks her by a profile picture on his own server'(ben) {
    const show = (profileImage: string) =>
      updateDoc(doc(ben.database, ben.path), { profileImage }).then(
        () => true,
        () => false,
      )
    const fine = [
      'https://k.kakaocdn.net/dn/a/img.jpg',
      'https://lh3.googleusercontent.com/a=s96',
      'https://firebasestorage.googleapis.com/v0/b/p.appspot.com/o/media%2F1_a?alt=media&token=0-b',
    ]
    // The four try a foreign host, a permitted address inside the query, a host that merely begins
    // like a permitted one, and a path whose `..` steps lead from the bucket `ours` to the bucket
    // `evil` once a browser resolves them.
    const tracking = [
      'https://evil.example/a.png',
      'https://evil.example/?https://k.kakaocdn.net/dn/a/img.jpg',
      'https://k.kakaocdn.net.evil.example/',
      'https://firebasestorage.googleapis.com/v0/b/ours/o/../../evil/o/a.png',
    ]
    // The address is part of the comparison so that a failure names it.
    for (const address of fine) expect([address, await show(address)]).toEqual([address, true])
    for (const address of tracking) expect([address, await show(address)]).toEqual([address, false])
  },

  async 'still sees what she has removed from her profile'(_ben, mia) {
    const [first, second] = picturePlaces(mia.uid)
    const upload = async (place: string) => {
      const picture = ref(openFiles(mia), place)
      await uploadBytes(picture, new Uint8Array([1]), { contentType: 'image/png' })
      return getDownloadURL(picture)
    }
    const tell = (changes: object) => updateDoc(doc(mia.database, mia.path), changes)
    const profileImage = await upload(first)
    await tell({ profileImage, introduction: 'I live next to the station' })
    // Copies her profile to the lists of people. With the suggestion stored below there are three
    // copies to clean up.
    await cloud.functions.run('curatePeople')
    const contacts = owner.doc(`users/someone/following_suggestions/${mia.uid}`)
    await contacts.set({ userUid: mia.uid, profileImage })

    // Uploaded but not yet in her profile, like a picture that she is about to show.
    const next = await upload(second)
    await tell({ profileImage: '', introduction: '' })
    await cloud.functions.settled()
    const statuses = [profileImage, next].map(async address => (await fetch(address)).status)
    // The removed picture is gone, so its old link is dead. The other upload survives, because
    // deleting whatever the profile does not name would destroy a new picture before it is shown.
    expect(await Promise.all(statuses)).toEqual([404, 200])
    // The suggestion never had an introduction, yet gets an empty one, which shows that the copies
    // are updated from the profile.
    for (const copy of [owner.doc(`peers/${mia.uid}`), owner.doc(`peers_v2/${mia.uid}`), contacts])
      expect((await copy.get()).data()).toMatchObject({ profileImage: '', introduction: '' })
  },

  async 'fills our storage, or changes her picture'(ben, mia) {
    const files = openFiles(ben)
    const tryUpload = (name: string, size = 1) =>
      uploadBytes(ref(files, name), new Uint8Array(size), { contentType: 'image/png' }).then(
        () => true,
        () => false,
      )
    // A person has two places. Writing to the first one twice is allowed, since a new picture
    // replaces an older one.
    const [first, second] = picturePlaces(ben.uid)
    expect(await Promise.all([first, second, first].map(name => tryUpload(name)))).not.toContain(
      false,
    )
    // Mia's place, a third place under his own id, and a place without any id.
    const others = [
      picturePlaces(mia.uid)[0],
      `media/${ben.uid}/2_profile-image`,
      'media/1_profile-image',
    ]
    expect(await Promise.all(others.map(name => tryUpload(name)))).not.toContain(true)
    // With 200,000 bytes the picture is too large, although the place is his own.
    expect(await tryUpload(first, 200_000)).toBe(false)

    // A link with its token works for anybody who has it. Other people can neither obtain the link
    // nor do without the token.
    const unshown = await getDownloadURL(ref(files, second))
    expect((await fetch(unshown)).status).toBe(200)
    await expect(getDownloadURL(ref(openFiles(mia), second))).rejects.toThrow('storage/')
    expect((await fetch(unshown.replace(/&token=.*/, ''))).status).toBe(403)
    await ben.call('deleteUser')
    await cloud.functions.settled()
    // His profile does not mention this picture, so deletion has to go through his places and not
    // follow the profile.
    expect((await fetch(unshown)).status).toBe(404)
  },

  async 'slows down the cloud by editing a habit with many versions'(ben) {
    const versions = new Documents()
    const template = (
      await owner.collection(`${ben.routine}/private_routine_record_templates`).get()
    ).docs[0]!
    // Sixty daily versions, from 1 January to 29 February 2000, all older than the one edited
    // below.
    for (let i = 1; i <= 60; i++) {
      const validAfter = new Date(Date.UTC(2000, 0, i))
      const id = validAfter.toISOString().slice(0, 10)
      const version = { ...template.data(), validAfter, isSecret: true }
      versions.set(`${ben.routine}/private_routine_record_templates/${id}`, version)
    }
    await storeDocuments(owner, versions)
    await cloud.functions.settled()
    // Starts after the preparation, whose own reads would otherwise count.
    const reads = countReads()
    await updateDoc(doc(ben.database, template.ref.path), { title: 'Walk', isSecret: true })
    await cloud.functions.settled()
    const days = await owner.collection(`${ben.routine}/routine_records`).get()
    expect(days.docs.map(day => day.get('isSecret'))).toEqual(Array(days.size).fill(true))
    expect(days.size).toBeGreaterThan(5)
    // Reading the sixty old versions anew for each day would take at least ten times as many. The
    // check for more than five days keeps this limit from being met by doing nothing.
    expect(reads()).toBeLessThan(6 * days.size)
  },

  async 'reads what her second device writes after her private account was deleted'(ben, mia) {
    await updateDoc(doc(mia.database, mia.path), { isPrivate: true, searchname: 'mia_left' })
    await cloud.functions.settled()
    await mia.call('deleteUser')
    await cloud.functions.settled()
    // Deleting the account also gives up her claim to the search id.
    expect(await isStored('search_ids/mia_left')).toBe(false)
    // The device's token is still valid.
    const late = doc(mia.database, mia.path, 'todos/late')
    // The write itself succeeds. Her profile, which said that she is private, is gone by now, so a
    // missing profile must not count as a public one.
    await setDoc(late, { ...times(), title: 'Dentist' })
    await expect(getDoc(doc(ben.database, late.path))).rejects.toThrow('permissions')
  },

  async 'makes a function run out of memory by storing too much'(ben) {
    const { Query } = createRequire(import.meta.url)('firebase-admin/firestore')
    const readAll = Query.prototype.get
    const pages: number[] = []
    // A regular function, because the mock has to pass on the query it was called on as `this`. It
    // notes the size of each result.
    const reading = vi.spyOn(Query.prototype, 'get').mockImplementation(async function (
      this: unknown,
    ) {
      const found = await readAll.call(this)
      pages.push(found.size)
      return found
    })
    onTestFinished(() => reading.mockRestore())
    const much = new Documents()
    // 400 to-dos and 400 records of today, which the two calls below have to remove. The to-dos
    // are even without fields.
    for (let i = 0; i < 400; i++) {
      much.set(`${ben.path}/private_todos/t${i}`, {})
      const day = { userUid: ben.uid, date: new Date(idOf(0)) }
      much.set(`${ben.routine}/private_routine_records/r${i}`, day)
    }
    await storeDocuments(owner, much)
    await ben.call('resetTodos')
    await ben.call('startUserRest', { today: idOf(0), startDate: idOf(0), finishDate: idOf(0) })
    const left = [...much.keys()].map(isStored)
    expect(await Promise.all(left)).not.toContain(true)
    // No single query may return 200 documents or more, so the 400 must be worked through in
    // portions.
    expect(Math.max(...pages)).toBeLessThan(200)
    // A long list in the request itself is refused before it can cause work.
    const routineIds = Array.from({ length: 100_000 }, (_, i) => `${i}`)
    await expect(ben.call('bulkDeleteRoutines', { routineIds })).rejects.toThrow('at most')
  },

  async 'delays her reminders'(ben, mia) {
    setClock('2029-01-02T11:00:00Z')
    const noon = { isAlarmEnabled: true, alarmTime: 720, alarmOffset: 0 }
    const groups = Array.from({ length: 60 }, (_, i) => `group${i}`)
    // Ben's order lists 60 groups with 100 ids each, 6000 in total, and no documents are stored
    // for those ids.
    const orderedIds = groups.map(id =>
      JSON.stringify([id, ...Array.from({ length: 100 }, (_, i) => `${id}-${i}`)]),
    )
    const day = { ...times(), userUid: ben.uid, date: new Date('2029-01-01') }
    const everything = new Documents()
    everything.set(`${ben.path}/order_templates/2029-01-01`, { ...day, orderedIds })
    for (const id of groups) {
      const group = `${ben.path}/routine_group_owners/${id}`
      everything.set(group, { ...day, startDate: day.date, finishDate: null })
      everything.set(`${group}/private_routine_group_owner_templates/2029-01-01`, {
        ...{ ...day, ...noon, validAfter: day.date, title: id, routineGroupOwnerId: id },
      })
    }
    everything.set(`${mia.path}/private_todos/lunch`, {
      ...{ ...times(), ...noon, date: new Date('2029-01-02'), title: 'Lunch' },
    })
    // With an offset of 0, the alarm time of 720 minutes is noon in UTC for both, so his groups
    // and her to-do are due in the same minute.
    for (const { path } of [ben, mia]) await owner.doc(path).update({ timezoneOffset: 0 })
    await storeDocuments(owner, everything)
    await cloud.functions.settled()
    setClock('2029-01-02T12:00:00Z')
    const reads = countReads()
    await cloud.functions.run('sendReminders')
    // Her reminder arrives, and his groups without any stored routines send nothing.
    expect(cloud.messages.map(({ notification }) => notification!.title)).toEqual([' Lunch'])
    // More than 60 reads prove that his groups were really looked at, and fewer than 2000 that the
    // 6000 listed ids were not fetched one by one.
    expect(reads()).toBeGreaterThan(60)
    expect(reads()).toBeLessThan(2000)
  },

  async 'makes a small request read a thousand documents'(ben, mia) {
    const blocks = new Documents()
    for (let i = 0; i < 300; i++)
      blocks.set(`users/enemy${i}/blocked_users/${ben.uid}`, { blockedUserUid: ben.uid })
    await storeDocuments(owner, blocks)
    await cloud.functions.settled()
    const reads = countReads()
    const met = { userUids: [mia.uid, 'enemy7', 'enemy299'] }
    expect(await ben.call('leaveOutBlockers', met)).toEqual([mia.uid])
    // 300 people have blocked him. The number of reads must follow the three ids in the request,
    // not the number of blocks.
    expect(reads()).toBeLessThan(10)

    const address = { project: cloud.projectId, httpPort: cloud.localCloud.documents }
    // The database would have to go through the skipped documents, so a small query could cost a
    // million reads. The client library for browsers offers no offset, hence the request by hand.
    const far = { from: [{ collectionId: 'users' }], offset: 1_000_000 }
    expect(await runByHand(address, ben.uid, far)).toBe(403)
  },
}

forbid(attempts)

test('lights of days in the far future are not read', async () => {
  setClock('2030-01-02T13:00:00Z')
  const mia = await settleDown({ routines: [] }, { timezoneOffset: 0 })
  const later = new Documents()
  // A thousand days in a row, starting on 31 December 2099, because day 0 of January is the last
  // day of the previous month.
  for (let i = 0; i < 1000; i++) {
    const date = new Date(Date.UTC(2100, 0, i))
    const id = date.toISOString().slice(0, 10)
    later.set(`${mia.path}/traffic_lights/${id}`, { userUid: mia.uid, date, light: 'off' })
  }
  await storeDocuments(owner, later)
  await cloud.functions.settled()
  // A streak that the run has to end, since no green days follow in the week that passes.
  await owner.doc(mia.path).update({ greenLightStreakCount: 3, accRoutineSuccessCount: 30 })

  setClock('2030-01-09T13:00:00Z')
  const reads = countReads()
  await cloud.functions.run('closeAllDays')
  expect((await mia.profile()).greenLightStreakCount).toBe(0)
  // The lower limit proves that the counter sees the run at all. The upper one would be broken by
  // reading the thousand lights.
  expect(reads()).toBeGreaterThan(2)
  expect(reads()).toBeLessThan(1000)
  await mia.leave()
})

test('invalid ids are refused, and odd email addresses cause no internal error', async () => {
  const mia = await settleDown()
  // A slash, a path step, a reserved name, two ids over 1500 bytes, half a surrogate pair,
  // nothing, and a number. The limit counts bytes: 501 Korean letters take 3 each in UTF-8, which
  // makes 1503.
  const ids = ['a/b', '..', '__a__', 'a'.repeat(1501), '가'.repeat(501), 'a\ud800', '', 1]
  const calls: [name: string, field: string][] = [
    ['deleteRoutine', 'routineId'],
    ['deleteRoutineGroupOwner', 'ownerId'],
    ['getSignInProviderId', 'uid'],
  ]
  for (const [name, field] of calls)
    for (const id of ids)
      await expect(mia.call(name, { [field]: id }), `${name} ${id}`).rejects.toMatchObject({
        code: 'functions/invalid-argument',
      })
  // A normal answer or a refusal with a fitting code are both fine. Only an internal error fails,
  // because it would mean that an exception went unhandled.
  for (const email of ['a@b', 'a@b..c', `${'a'.repeat(2000)}@b.co`, '가@나.다'])
    for (const name of ['getUserByEmail', 'checkAuthenticationDisabled'])
      expect(await mia.call(name, { email }).catch(({ code }) => code)).not.toBe(
        'functions/internal',
      )
  await mia.leave()
})

test('deleting an account deletes all data of that person and of nobody else', async () => {
  const [mia, ben] = [await settleDown(), await settleDown()]
  const { host, services } = cloud.localCloud
  // Uploads to one of the person's two places and shows the picture in the profile, as the app
  // does. Returns the link, so that it can be fetched after the deletion.
  const showPicture = async (person: typeof mia, place: 0 | 1) => {
    const picture = ref(openFiles(person), picturePlaces(person.uid)[place])
    await uploadBytes(picture, new Uint8Array([1]), { contentType: 'image/png' })
    const profileImage = await getDownloadURL(picture)
    await updateDoc(doc(person.database, person.path), { profileImage })
    return profileImage
  }
  const pictures = [await showPicture(mia, 0), await showPicture(mia, 1), await showPicture(ben, 0)]
  // Her profile now points to Ben's picture. If deletion followed the address in the profile, it
  // would remove his.
  await updateDoc(doc(mia.database, mia.path), { profileImage: pictures[2] })
  // Leaves a message from her in Ben's inbox, which also has to disappear with her.
  await mia.call('incrementInviteeCountVer2', { inviteeUserUid: mia.uid, inviterUserUid: ben.uid })
  await updateProfile(mia.auth.currentUser!, { displayName: 'Mia' })

  // The local services accept "owner" as a token with full rights. Without a body the request is a
  // GET, because `JSON.stringify(undefined)` gives undefined.
  const askAsOwner = async (path: string, body?: object) => {
    const headers = { authorization: 'Bearer owner', 'content-type': 'application/json' }
    const request = { method: body ? 'POST' : 'GET', headers, body: JSON.stringify(body) }
    return (await fetch(`http://${host}:${services}/${path}`, request)).json()
  }
  const readPresence = () => askAsOwner(`status/${mia.uid}.json`)
  // Speaks the protocol of the realtime database directly: first the sign-in with her token, then
  // the write. In the other order the write would be made by nobody.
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
  // The socket reports nothing back to the test, so it waits until the status can be read.
  // Otherwise its absence after the deletion would prove nothing.
  await expect.poll(readPresence).toMatchObject({ state: 'online' })

  await mia.call('deleteUser')
  await cloud.functions.settled()
  const statuses = await Promise.all(pictures.map(async address => (await fetch(address)).status))
  // Both of her pictures are gone, also the one that her profile no longer showed, and Ben's is
  // still there.
  expect(statuses).toEqual([404, 404, 200])
  expect((await owner.collection('notifications').where('to', '==', ben.uid).get()).size).toBe(0)
  expect(await readPresence()).toBeNull()
  const accounts = `identitytoolkit.googleapis.com/v1/projects/${cloud.projectId}/accounts:lookup`
  const { users } = await askAsOwner(accounts, { localId: [mia.uid] })
  // The account is kept but disabled, and the name in it has been cleared.
  expect([users[0].disabled, users[0].displayName]).toEqual([true, undefined])

  // The device's token is still valid.
  await setDoc(doc(mia.database, mia.path, 'todos/late'), { title: 'Late' })
  // Two hours exceed the hour for which a token can outlive its session, so nothing can be written
  // after this cleanup. It removes the late to-do and then has no more use for the entry in
  // `withdrawals`.
  setClock(new Date(Date.now() + 2 * 3_600_000).toISOString())
  await cloud.functions.run('finishWithdrawals')
  expect(
    await Promise.all([`${mia.path}/todos/late`, `withdrawals/${mia.uid}`].map(isStored)),
  ).toEqual([false, false])
  await Promise.all([mia.leave(), ben.leave()])
})

test('the network reveals the country, or nothing', async () => {
  const { host, services } = cloud.localCloud
  // Sends the request without the client library, because the country comes from a header that the
  // hosting network normally sets. The body is the form in which a callable function expects an
  // empty input.
  const ask = async (country: string) => {
    const headers = { 'content-type': 'application/json', 'x-appengine-country': country }
    const address = `http://${host}:${services}/${cloud.projectId}/us-central1/getUserCountry`
    return (await fetch(address, { method: 'POST', headers, body: '{"data":null}' })).json()
  }
  expect(await ask('JP')).toEqual({ result: 'Japan' })
  // A code that stands for no country gives null and not an error or the bare code.
  expect(await ask('ZZ')).toEqual({ result: null })
})
