/** What a person does on one phone shows on the other that stands open. */
import { beforeAll, expect, test } from 'vitest'
import { startTwoPhones } from './testing/two-phones'

let life: Awaited<ReturnType<typeof startTwoPhones>>
beforeAll(async () => {
  life = await startTwoPhones()
  return life.end
})

test('a group, and each time of its timer', { timeout: 60_000 }, async () => {
  const [phone, laptop] = life.phones
  await life.signUp()
  for (const which of life.phones) await life.wake(which, life.today())
  for (const id of ['run', 'read']) await phone.addHabit(id)
  const rows = async () => (await laptop.look()).rows
  await expect.poll(rows).toEqual(['run', 'read'])
  await phone.group('morning', ['run', 'read'])
  await expect.poll(rows).toContain('morning')
  for (const seconds of [120, 180]) {
    await phone.setTimer('morning', 'run', seconds)
    await expect.poll(async () => (await laptop.look()).values['timer of run']).toBe(seconds)
  }
})
