/*
 * Plays the first day of thirty pupils against the cloud functions and checks the totals
 * afterwards. Pupils write and call through their own signed-in connection, while the final checks
 * read through `owner`. Order matters: profiles exist before invitations are accepted, and each
 * round of following and cheering settles before the next begins.
 */
import { doc, setDoc } from 'firebase/firestore'
import { expect, test } from 'vitest'
import { blankPrivates } from '#/domain/people/user-profile'
import { inventProfile } from '#cloud/local/lives/profile'
import { signUp } from '#cloud/local/testing'
import { cloud, owner, times } from './people.testing'

type Pupil = Awaited<ReturnType<typeof signUp>>

async function join(name: string): Promise<Pupil> {
  const email = `${name}@school.example`
  const pupil = await signUp(cloud, email)
  // The lookup finds nobody yet, because the profile is stored only afterwards.
  expect(await pupil.call('getUserByEmail', { email })).toEqual({ user: null })
  const profile = inventProfile(pupil.uid, { nickname: name, shieldGreenLightStreakCount: null })
  await setDoc(doc(pupil.database, 'users', pupil.uid), { ...profile.data(), ...blankPrivates })
  return pupil
}

async function befriend({ uid, database, call }: Pupil, other: string): Promise<void> {
  await setDoc(doc(database, `user_followers/${uid}-${other}`), {
    ...{ ...times(), followerUserUid: uid, followingUserUid: other },
  })
  await call('checkReactionsLeft', { userUid: other })
  await setDoc(doc(database, `notifications/${uid}-${other}`), {
    ...{ ...times(), type: 'reaction', from: uid, to: other, content: '👏', title: '' },
    ...{ isRead: false, silent: false, visible: false },
  })
}

test('a class of thirty joins, follows, cheers and invites each other on its first day', {
  timeout: 120_000,
}, async () => {
  const pupils = await Promise.all(Array.from({ length: 30 }, (_, i) => join(`pupil${i}`)))
  // Pairs each pupil with the one `distance` places further on, wrapping at the end: place 28 at
  // distance 3 gives 31 % 30 = 1. Distances 1 to 29 thus cover each ordered pair once and never
  // pair a pupil with themselves.
  const neighbours = (distance: number) =>
    pupils.map((pupil, place) => ({ pupil, other: pupils[(place + distance) % 30]!.uid }))
  const accepted = neighbours(1).map(({ pupil, other }) =>
    pupil.call('incrementInviteeCountVer2', { inviteeUserUid: pupil.uid, inviterUserUid: other }),
  )
  expect(await Promise.all(accepted)).toEqual(Array(30).fill(true))
  for (let distance = 1; distance < 30; distance += 1) {
    await Promise.all(neighbours(distance).map(({ pupil, other }) => befriend(pupil, other)))
    await cloud.functions.settled()
  }

  const inbox = owner.collection('notifications').where('visible', '==', true)
  const cheers = await inbox.where('type', '==', 'reaction').count().get()
  // Each pupil cheers 29 others, which makes 870. They were stored with `visible: false`, so an
  // unprocessed cheer is not counted.
  expect(cheers.data().count).toBe(30 * 29)
  const profiles = await owner.getAll(...pupils.map(({ uid }) => owner.doc(`users/${uid}`)))
  expect(profiles.map(profile => profile.get('inviteeCount'))).toEqual(Array(30).fill(1))
  await Promise.all(pupils.map(pupil => pupil.leave()))
})
