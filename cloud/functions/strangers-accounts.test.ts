/** What somebody can do with accounts alone, which are free to make. */
import { createRequire } from 'node:module'
import { updateEmail } from 'firebase/auth'
import { doc, setDoc, updateDoc } from 'firebase/firestore'
import { expect, vi } from 'vitest'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { signUp } from '#cloud/local/testing'
import { type Attempts, cloud, forbid, idOf, owner, settleDown, times } from './people.testing'

const attempts: Attempts = {
  async 'keeps her address by taking it while he leaves'() {
    // The functions' own copy, which they load anew with each cloud.
    const accounts = createRequire(import.meta.url)('firebase-admin/auth').getAuth()
    const his = await signUp(cloud, 'his@example.com')
    await accounts.updateUser(his.uid, { emailVerified: true })
    const read = accounts.getUser.bind(accounts)
    const reading = vi.spyOn(accounts, 'getUser').mockImplementation(async uid => {
      const account = await read(uid)
      await updateEmail(his.auth.currentUser!, 'unused@example.com').catch(() => {})
      return account
    })
    // As `deleteUser` does, which reads the account too.
    await owner.doc(`withdrawals/${his.uid}`).set({ createdAt: new Date() })
    await cloud.functions.settled()
    reading.mockRestore()
    const hers = await signUp(cloud, 'unused@example.com')
    await Promise.all([his.leave(), hers.leave()])
  },

  async 'leads the lists, or raises the figures, by accounts that come and go'(ben, mia) {
    const fan = await settleDown()
    const follow = ({ uid, database }: Pick<typeof ben, 'uid' | 'database'>, followed: string) =>
      setDoc(doc(database, `user_followers/${uid}-${followed}`), {
        ...{ ...times(), followerUserUid: uid, followingUserUid: followed },
      })
    await follow(fan, mia.uid)
    const count = async () => {
      for (const name of ['curatePeople', 'countAllLights']) await cloud.functions.run(name)
      const figures = [`peers/${mia.uid}`, `peers/${ben.uid}`, `global_statistics/${idOf(0)}`]
      const [hers, his, day] = await Promise.all(figures.map(path => owner.doc(path).get()))
      const followers = [hers, his].map(person => person!.get('followersCount'))
      return [...followers, day!.get('greenLightCount')]
    }
    const [, , green] = await count()
    expect(green).toBeGreaterThan(2)
    for (let i = 0; i < 3; i++) {
      const guest = await signUp(cloud)
      await follow(guest, ben.uid)
      const light = { ...times(), userUid: guest.uid, light: TrafficLightColor.green }
      const day = doc(guest.database, `users/${guest.uid}/traffic_lights/${idOf(0)}`)
      await setDoc(day, { ...light, date: new Date(idOf(0)) })
      await guest.auth.currentUser!.delete()
      await guest.leave()
    }
    expect(await count()).toEqual([1, 0, green])
    await fan.leave()
  },

  async 'speaks in the name of the app'(ben) {
    const { searchname } = await ben.profile()
    await updateDoc(doc(ben.database, ben.path), { nickname: '데이밴터', searchname: 'dayvantor' })
    await cloud.functions.settled()
    expect(await ben.profile()).toMatchObject({ nickname: '👤', searchname })
  },
}

forbid(attempts)
