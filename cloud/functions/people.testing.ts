/** For tests: starts a cloud for each test file and adds people with some history. */
import type { Firestore } from '@google-cloud/firestore'
import { afterAll, afterEach, beforeAll, test } from 'vitest'
import { addDays, formatDateId, startOfDay } from '#/domain/dates'
import { setClock } from '#cloud/local/clock'
import { openDatabase, storeDocuments } from '#cloud/local/database'
import { type LifeSketch, liveThrough } from '#cloud/local/lives'
import { inventProfile, type ProfileChanges } from '#cloud/local/lives/profile'
import { type RunningCloud, startLocalCloud } from '#cloud/local/main'
import { signUp } from '#cloud/local/testing'

/**
 * Assigned in `beforeAll`, so it can be used inside tests and hooks but not while a test file is
 * loading.
 */
export let cloud: RunningCloud
/** Bypasses the access rules. */
export let owner: Firestore
beforeAll(async () => {
  cloud = await startLocalCloud()
  owner = openDatabase(cloud)
})
// Keeps a clock that one test has set from reaching the next.
afterEach(() => setClock(null))
afterAll(async () => {
  // The client disconnects before the cloud that it talks to shuts down.
  await owner.terminate()
  await cloud.close()
})

export const water = { icon: '💧', title: 'Drink water', memos: ['Two glasses'] }

/**
 * Signs up a new person and stores ten days of history for them. `changes` replaces whole
 * properties: passing `routines` drops `water` instead of adding to it.
 */
export async function settleDown(changes: Partial<LifeSketch> = {}, profile: ProfileChanges = {}) {
  const person = await signUp(cloud)
  const life = liveThrough({
    profile: inventProfile(person.uid, profile),
    days: 10,
    diligence: 1,
    routines: [water],
    ...changes,
  })
  await storeDocuments(owner, life)
  const path = `users/${person.uid}`
  return {
    ...person,
    path,
    routine: `${path}/routines/${person.uid}-routine-0`,
    // Reads the stored profile again on each call, so a test sees what the functions have changed
    // since.
    profile: async () => (await owner.doc(path).get()).data()!,
    /** The person's collections that are not empty, at any depth. */
    async remains(): Promise<string[]> {
      // The second to last segment of a document's path is its collection: `users/a/routines/b`
      // gives `routines`. Only collections that occur in the invented life are searched.
      const names = [...new Set([...life.keys()].map(key => key.split('/').at(-2)!))]
      const kept = await Promise.all(
        names.map(async name => {
          const { docs } = await owner.collectionGroup(name).get()
          // The group query finds documents of everybody. The slash on both sides lets the profile
          // itself match, but keeps `users/ab` from matching `users/abc`.
          return docs.some(({ ref }) => `${ref.path}/`.startsWith(`${path}/`)) ? [name] : []
        }),
      )
      return kept.flat().sort()
    },
  }
}

const today = () => startOfDay(new Date())
/**
 * `idOf(-1)` is yesterday. The current day is determined on each call and not once on import.
 */
export const idOf = (distance: number) => formatDateId(addDays(today(), distance))
export const times = () => ({ createdAt: new Date(), updatedAt: new Date() })

export type Person = Awaited<ReturnType<typeof settleDown>>
/** Things that Ben tries to do to Mia. Each key completes a test name that begins with "nobody". */
export type Attempts = Record<string, (ben: Person, mia: Person) => Promise<void>>

/**
 * Runs each attempt as its own test with two new people. The attempt has to contain the
 * expectations, because nothing is checked here.
 */
export const forbid = (attempts: Attempts) =>
  test.each(Object.keys(attempts))('nobody %s', async attempt => {
    const [mia, ben] = [await settleDown({}, { nickname: 'Mia' }), await settleDown()]
    await owner.doc(`push_tokens/${mia.uid}`).set({ userUid: mia.uid, isActive: true })
    // Storing the two lives can trigger functions. Their work has to finish before the messages
    // are emptied, or late ones would look like results of the attempt.
    await cloud.functions.settled()
    cloud.messages.length = 0
    await attempts[attempt]!(ben, mia)
    await Promise.all([mia.leave(), ben.leave()])
  })
