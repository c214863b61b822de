/*
 * Checks what a sign-out leaves on the device and that the next person can work there. Switching
 * the network off tells the device's copies from the cloud's, since an offline list can show
 * nothing but the cache.
 */
import { expect, test } from 'vitest'
import { database, disableNetwork, enableNetwork, waitForPendingWrites } from '#/platform/documents'
import { core } from './core'
import { become, signUp } from './testing/people'
import { todoOf } from './testing/samples'

const listTodos = (userUid: string) => core.todo.list({ userUid })

test("a sign-out removes the person's documents from the device, but no unsent ones", async () => {
  const kim = await signUp()
  const unsent = todoOf(kim.uid, '2024-03-05', 'Call Mina')
  await disableNetwork(database)
  // Not awaited: without a network, the write stays pending until the cloud confirms it.
  core.todo.set(unsent)
  await core.auth.signOut()

  // Somebody else's sign-out must not delete Kim's unsent to-do either.
  await signUp()
  await core.auth.signOut()
  await become(kim)
  expect(await listTodos(kim.uid)).toHaveLength(1)
  await enableNetwork(database)
  await waitForPendingWrites(database)

  await core.auth.signOut()
  await become(kim)
  await disableNetwork(database)
  // Empty offline but found online: the sent to-do has left the device, not the cloud.
  expect(await listTodos(kim.uid)).toEqual([])
  await enableNetwork(database)
  expect(await listTodos(kim.uid)).toMatchObject([{ title: 'Call Mina' }])
})

test('the next person on the device can find and follow people', async () => {
  const kim = await signUp()
  await core.auth.signOut()
  const lee = await signUp()
  expect(await core.user.getBySearchname('nobody')).toEqual([])
  const follow = { followerUserUid: lee.uid, followingUserUid: kim.uid }
  await core.user.addFollowing(follow)
  expect(await core.user.getFollowingByIds(follow)).toMatchObject(follow)
})
