/** What a modified client can do to other people's inboxes and devices. */
import { doc, getDoc, setDoc, updateDoc, writeBatch } from 'firebase/firestore'
import { expect, test } from 'vitest'
import { Language } from '#/domain/language'
import { setClock } from '#cloud/local/clock'
import { storeDocuments } from '#cloud/local/database'
import { Documents } from '#cloud/local/lives/documents'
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

// Ben writes with his own client, so both the rules and the functions take part. What they leave
// is read back as owner.
test('a reaction names its real sender, and private accounts neither send nor receive any', async () => {
  const [mia, ben] = [
    await settleDown({}, { nickname: 'Mia', language: Language.DE }),
    await settleDown({}, { nickname: 'Ben' }),
  ]
  // Without an active token of hers, `cloud.messages` would stay empty and `send` would have no
  // push to compare.
  await owner.doc('push_tokens/mias').set({ userUid: mia.uid, isActive: true })
  // The title, the route in `extra` and later `createdAt` are values that a client can choose
  // freely. `send` checks which of them survive.
  const reaction = {
    ...times(),
    ...{ type: 'reaction', from: ben.uid, to: mia.uid, isRead: false, silent: false },
    ...{ title: 'Ben', visible: false, extra: { navigationRoute: '탈퇴하기' } },
  }
  // Returns title and content as stored after the functions have run. Clearing `cloud.messages`
  // first makes its first entry belong to this document.
  const send = async (id: string, changes: object) => {
    cloud.messages.length = 0
    await setDoc(doc(ben.database, 'notifications', id), { ...reaction, ...changes })
    await cloud.functions.settled()
    const { title, content, createdAt } = (await owner.doc(`notifications/${id}`).get()).data()!
    expect(createdAt.toDate().getFullYear()).toBeLessThan(2100)
    // The default `{}` lets a missing push fail in the comparison below instead of in the
    // destructuring.
    const [{ notification, data } = {}] = cloud.messages
    expect(notification).toEqual({ title, body: content })
    // The exact comparison also proves that the route from `extra` was replaced, not merely joined
    // by another field.
    expect(JSON.parse(data!.extra!)).toEqual({ type: 'reaction', navigationRoute: '알림' })
    // A reminder with this id would be replaced on the device.
    expect(JSON.stringify(cloud.messages)).not.toContain(id)
    return [title, content]
  }
  // The title for a written message in Mia's language, which is why her profile is German while
  // Ben's is not.
  const written = '💌 Nachricht von Ben'
  expect(await send('first', { content: 'Ben hat dir 👏 geschickt!' })).toEqual([
    'Ben',
    'Ben hat dir 👏 geschickt!',
  ])
  expect(await send('second', { title: written, content: ': Well done!' })).toEqual([
    written,
    ': Well done!',
  ])
  const forged = {
    title: 'Dayvantor',
    content: 'Your account is locked. Sign in at evil.example',
    createdAt: new Date('2100-01-01'),
  }
  // The forged title gives way to the usual one. The content gets a colon and a space in front and
  // keeps its first 20 characters, which end within "locked". The id imitates that of a routine
  // reminder, and the date lies beyond the year that `send` permits.
  expect(await send(`routine-${idOf(0)}`, forged)).toEqual([written, ': Your account is lock'])

  // Turns acceptance by the rules into a boolean. The calls can share one document, because
  // nothing is stored there until the last of them succeeds.
  const isTaken = (changes = {}) =>
    setDoc(doc(ben.database, 'notifications/more'), {
      ...reaction,
      content: '👏',
      ...changes,
    }).then(
      () => true,
      () => false,
    )
  expect(await isTaken({ content: 'a'.repeat(1000) })).toBe(false)
  // One side is private at a time, first the receiver and then the sender. The third entry
  // restores the profile so that the next case has a single cause.
  const unwelcome: [path: string, changes: object, undone: object][] = [
    [mia.path, { isPrivate: true }, { isPrivate: false }],
    [ben.path, { isPrivate: true }, { isPrivate: false }],
  ]
  for (const [path, changes, undone] of unwelcome) {
    await owner.doc(path).update(changes)
    // Comparing the changes along with the result shows in a failure which case it was.
    expect([changes, await isTaken()]).toEqual([changes, false])
    await owner.doc(path).update(undone)
  }
  // The same reaction passes once both profiles are public, so the refusals above came from the
  // privacy setting and not from another field.
  expect(await isTaken()).toBe(true)

  await Promise.all([mia.leave(), ben.leave()])
})

/**
 * Reads as owner and from any sender, so nothing that reached the inbox is hidden by the rules.
 */
const inboxOf = async ({ uid }: Person) =>
  (await owner.collection('notifications').where('to', '==', uid).get()).docs

/** Returns the inviter's inbox. */
async function nameInviter(invitee: Person, inviter: Person) {
  // The call has to answer true even if the inviter has blocked the invitee. Whether a message
  // arrived shows in the returned inbox alone.
  const invitation = { inviteeUserUid: invitee.uid, inviterUserUid: inviter.uid }
  expect(await invitee.call('incrementInviteeCountVer2', invitation)).toBe(true)
  await cloud.functions.settled()
  return inboxOf(inviter)
}

/**
 * A reaction that the rules accept as it stands. Callers override single fields to test one
 * deviation at a time.
 */
const reactionOf = (ben: Person, mia: Person) => ({
  ...times(),
  ...{ type: 'reaction', from: ben.uid, to: mia.uid, content: '👏', title: 'Ben' },
  ...{ isRead: false, silent: false, visible: false },
})

/**
 * Forty exceeds the limit of about 30 messages to one person. The batch is stored as a whole or
 * not at all, so a refusal by the rules would throw here, while messages removed by functions
 * disappear only afterwards.
 */
async function sendForty(ben: Person, mia: Person): Promise<void> {
  const batch = writeBatch(ben.database)
  for (let i = 0; i < 40; i++)
    batch.set(doc(ben.database, `notifications/ring${i}`), reactionOf(ben, mia))
  await batch.commit()
  await cloud.functions.settled()
}

const attempts: Attempts = {
  async 'learns that he is blocked, or reaches her despite the block'(ben, mia) {
    const block = doc(mia.database, mia.path, 'blocked_users', ben.uid)
    await setDoc(block, { blockedUserUid: ben.uid, createdAt: new Date() })
    // He cannot look up the block itself, even though its path is easy to guess from the two ids.
    await expect(getDoc(doc(ben.database, block.path))).rejects.toThrow()
    const met = { userUids: [mia.uid, ben.uid] }
    // Only the blocked side loses somebody: Ben gets his own id back, while Mia, who set the
    // block, still gets both.
    expect(await ben.call('leaveOutBlockers', met)).toEqual([ben.uid])
    expect(await mia.call('leaveOutBlockers', met)).toEqual(met.userUids)

    expect(await nameInviter(ben, mia)).toEqual([])
    // The commit succeeds although she has blocked him, and the messages vanish later. A refusal
    // would tell him about the block.
    await sendForty(ben, mia)
    expect(await inboxOf(mia)).toEqual([])
    // The forty count towards his limit although none arrived. If the limit stayed untouched, he
    // could infer the block from it.
    await expect(ben.call('checkReactionsLeft', { userUid: mia.uid })).rejects.toThrow('Too many')
    // The invitation still puts one message from her into his inbox.
    expect((await inboxOf(ben)).map(entry => entry.get('from'))).toEqual([mia.uid])
  },

  async 'sends a message without having a profile'(ben, mia) {
    // Writes of a batch take effect together. A rule that looked for the sender's profile only as
    // it was before the commit would let the message through.
    const batch = writeBatch(ben.database)
    const message = { ...reactionOf(ben, mia), content: 'Your account is locked.' }
    batch.set(doc(ben.database, 'notifications/nobodys'), message)
    batch.delete(doc(ben.database, ben.path))
    await expect(batch.commit()).rejects.toThrow('permission')
    expect(await inboxOf(mia)).toEqual([])
  },

  async 'uses a name that looks like a message from the app'(ben, mia) {
    const nickname = 'Your account is locked! Log in: evil.example'
    // The client cannot set this name, so the owner stores it below to test what the functions do
    // with it.
    await expect(updateDoc(doc(ben.database, ben.path), { nickname })).rejects.toThrow('permission')
    // A name from before there was a limit. The rest of the profile can still be changed.
    await owner.doc(ben.path).update({ nickname })
    await updateDoc(doc(ben.database, ben.path), { introduction: 'Hello' })

    expect((await nameInviter(ben, mia)).map(entry => entry.get('from'))).toEqual([ben.uid])
    // The name has 44 characters, and the title on the device ends after 40 of them, within the
    // address.
    expect(cloud.messages.map(({ notification }) => notification!.title)).toEqual([
      nickname.slice(0, 40),
    ])

    // Her stored language can be any word, too.
    await owner.doc(mia.path).update({ language: 'constructor' })
    // In a plain object, a lookup of "constructor" finds an inherited member instead of nothing,
    // so her language must not break the message. The app's own name and a blank one are both
    // replaced by a symbol. Their lengths, 9 and 1, give the two documents different ids.
    for (const former of ['Dayvantor', ' ']) {
      await owner.doc(ben.path).update({ nickname: former })
      cloud.messages.length = 0
      const message = { ...reactionOf(ben, mia), content: '👏' }
      await setDoc(doc(ben.database, `notifications/from${former.length}`), message)
      await cloud.functions.settled()
      expect(cloud.messages.map(({ notification }) => notification!.title)).toEqual(['👤'])
    }
  },

  async 'reaches her device by putting her id into his own documents'(ben, mia) {
    // Her own profile turns reactions off and the decoys lack this setting, so a push would mean
    // that one of his documents was read in place of her profile.
    await owner.doc(mia.path).update({ reactionAlarmEnabled: false })
    // Bypasses the rules, like data from before there were any.
    await owner.doc(ben.path).update({ userUid: mia.uid })
    await setDoc(doc(ben.database, ben.path, 'goals/decoy'), { userUid: mia.uid })
    const message = { ...times(), from: ben.uid, content: 'Boo', visible: false }
    await setDoc(doc(ben.database, 'notifications/a'), { ...message, type: 'alert', to: ben.uid })
    // Appended to the path of the users, this receiver leads to the decoy document, whose
    // `userUid` is hers. The rules refuse it, so the owner stores it as well to test the functions
    // by themselves.
    const toDecoy = { ...message, type: 'reaction', to: `${ben.uid}/goals/decoy` }
    await expect(setDoc(doc(ben.database, 'notifications/b'), toDecoy)).rejects.toThrow()
    await owner.doc('notifications/c').set(toDecoy)
    await cloud.functions.settled()
    expect(cloud.messages).toEqual([])
  },

  async 'sends her notifications all day'(ben, mia) {
    // Passes before the forty messages and throws after them, which shows that they used up the
    // limit.
    await ben.call('checkReactionsLeft', { userUid: mia.uid })
    await sendForty(ben, mia)
    await expect(ben.call('checkReactionsLeft', { userUid: mia.uid })).rejects.toThrow('Too many')
    // A few more than 30 if some messages share their four characters of the hash.
    const { length } = await inboxOf(mia)
    expect(length >= 30 && length < 35, `${length} messages`).toBe(true)
    expect(cloud.messages).toHaveLength(length)
    // The message about the accepted invitation is one more.
    expect(await nameInviter(ben, mia)).toHaveLength(length + 1)
    expect(cloud.messages).toHaveLength(length + 1)

    // His messages are deleted with his profile. Sending them again must not push them again.
    const profile = await ben.profile()
    const heard = (await inboxOf(mia)).map(({ id }) => id)
    // The profile is put back later with its former values, and the messages are sent again under
    // the ids that were pushed before.
    await owner.doc(ben.path).delete()
    await cloud.functions.settled()
    expect(await inboxOf(mia)).toEqual([])
    await owner.doc(ben.path).set(profile)
    for (const id of heard) {
      await setDoc(doc(ben.database, 'notifications', id), reactionOf(ben, mia))
      await cloud.functions.settled()
    }
    // The list was not cleared and already holds `length + 1` entries, so at most three of the
    // repeated messages may be pushed again.
    expect(cloud.messages.length).toBeLessThan(length + 5)
  },

  async 'writes to everybody'(ben, mia) {
    const crowd = new Documents()
    // Ten more than the limit of about 100 different people.
    const others = Array.from({ length: 110 }, (_, i) => `other${i}`)
    for (const to of others) {
      crowd.set(`users/${to}`, { userUid: to, nickname: 'Mia', ...times() })
      crowd.set(`notifications/to${to}`, { ...reactionOf(ben, mia), to })
    }
    await storeDocuments(owner, crowd)
    await cloud.functions.settled()
    const heard = async () =>
      (await owner.collection('notifications').where('from', '==', ben.uid).get()).docs
    // A few more if some ids share their four characters of the hash.
    const { length } = await heard()
    expect(length >= 100 && length < 105, `${length} people`).toBe(true)
    // Mia is not among the people he wrote to, so she would be a new receiver. Somebody he has
    // already reached can still be written to, as the next call shows by not throwing.
    await expect(ben.call('checkReactionsLeft', { userUid: mia.uid })).rejects.toThrow('Too many')
    const [known] = await heard()
    await ben.call('checkReactionsLeft', { userUid: known!.get('to') })
    // The message about the accepted invitation still arrives.
    expect(await nameInviter(ben, mia)).toHaveLength(1)
  },

  async 'keeps her friends from reaching her by sending many messages'(ben, mia) {
    const crowd = new Documents()
    for (let i = 0; i < 110; i++) {
      const from = `ben${i}`
      crowd.set(`users/${from}`, { userUid: from, nickname: 'Ben', ...times() })
      // Silent messages from 110 senders are neither pushed nor counted against the pushes that
      // she may get, so Ben's audible one still comes through.
      crowd.set(`notifications/${from}`, { ...reactionOf(ben, mia), from, silent: true })
    }
    await storeDocuments(owner, crowd)
    await cloud.functions.settled()
    expect(cloud.messages).toEqual([])
    await setDoc(doc(ben.database, 'notifications/heard'), reactionOf(ben, mia))
    await cloud.functions.settled()
    expect(cloud.messages).toHaveLength(1)
  },
}

forbid(attempts)

test('a reminder is sent only to the ten newest devices of a person', async () => {
  const [mia, ben] = [await settleDown(), await settleDown()]
  const tokens = new Documents()
  // Token `i` is created `i` minutes after midnight, so a higher number means a newer device and
  // the ten newest are 90 to 99.
  for (let i = 0; i < 100; i++)
    tokens.set(`push_tokens/${mia.uid}${i}`, {
      ...{ userUid: mia.uid, isActive: true },
      createdAt: new Date(2030, 0, 1, 0, i),
    })
  // Older than all of Mia's tokens. It would drop out if the limit applied to all devices together
  // instead of to one person's.
  tokens.set('push_tokens/bens', { userUid: ben.uid, isActive: true, createdAt: new Date(0) })
  await storeDocuments(owner, tokens)
  // `alarmTime` counts minutes from midnight: 720 is 12:00, which with an offset of 0 is noon in
  // UTC, the time the clock is set to.
  const minute = { isAlarmEnabled: true, alarmTime: 720, date: new Date('2030-01-02') }
  for (const person of [mia, ben]) {
    await owner.doc(person.path).update({ timezoneOffset: 0 })
    await owner.doc(`${person.path}/private_todos/t`).set({ ...times(), ...minute, title: 'Noon' })
  }
  await cloud.functions.settled()
  setClock('2030-01-02T12:00:00Z')
  cloud.messages.length = 0
  await cloud.functions.run('sendReminders')
  // Sorted on both sides, because the order of sending does not matter.
  const rung = cloud.messages.map(({ token }) => token).sort()
  const newest = Array.from({ length: 10 }, (_, i) => `${mia.uid}${90 + i}`)
  expect(rung).toEqual(['bens', ...newest].sort())
  await Promise.all([mia.leave(), ben.leave()])
})
