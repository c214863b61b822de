/** Attacks that need nothing but accounts, which are free to create. */
import { createRequire } from 'node:module'
import { updateEmail } from 'firebase/auth'
import { doc, updateDoc } from 'firebase/firestore'
import { expect, vi } from 'vitest'
import { signUp } from '#cloud/local/testing'
import { type Attempts, cloud, forbid, owner } from './people.testing'

/**
 * Ben's part, or that of a new account called his, is played in `attempts`, and each key names
 * what must not succeed.
 */
const attempts: Attempts = {
  async 'blocks her address by switching to it while he deletes his account'() {
    // The functions' own instance, which is loaded again with each cloud.
    const accounts = createRequire(import.meta.url)('firebase-admin/auth').getAuth()
    const his = await signUp(cloud, 'his@example.com')
    await accounts.updateUser(his.uid, { emailVerified: true })
    const read = accounts.getUser.bind(accounts)
    // The mock reads first and switches the address afterwards, so the caller goes on with an
    // account that still shows the former address. `read` is bound before the spy exists;
    // otherwise the mock would call itself.
    const reading = vi.spyOn(accounts, 'getUser').mockImplementation(async uid => {
      const account = await read(uid)
      await updateEmail(his.auth.currentUser!, 'unused@example.com').catch(() => {})
      return account
    })
    // Like `deleteUser`, but without its own read of the account.
    await owner.doc(`withdrawals/${his.uid}`).set({ createdAt: new Date() })
    await cloud.functions.settled()
    reading.mockRestore()
    // This sign-up is the actual check, because it needs the address to be free again.
    const hers = await signUp(cloud, 'unused@example.com')
    await Promise.all([his.leave(), hers.leave()])
  },

  async 'speaks in the name of the app'(ben) {
    const { searchname } = await ben.profile()
    const change = (changes: object) => updateDoc(doc(ben.database, ben.path), changes)
    await expect(change({ nickname: '데이밴터' })).rejects.toThrow('permission')
    // The rules accept this write, unlike the nickname. A function then puts the former search id
    // back.
    await change({ searchname: 'dayvantor' })
    await cloud.functions.settled()
    expect(await ben.profile()).toMatchObject({ searchname })
  },
}

forbid(attempts)
