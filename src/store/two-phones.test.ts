import { expect, onTestFinished, test } from 'vitest'
import { signUpWithProfile } from './testing/open-store'
import { type Phone, startPhone } from './testing/phone-apart'

const MINUTE = 60_000

async function openPhones(...clockShifts: number[]): Promise<Phone[]> {
  const { userUid: uid, email } = await signUpWithProfile()
  const phones = clockShifts.map(startPhone)
  onTestFinished(() => {
    for (const phone of phones) phone.end()
  })
  await Promise.all(phones.map(phone => phone.signIn({ uid, email })))
  return phones
}

test('a group made here survives a habit added there without a network', async () => {
  const [one, other] = (await openPhones(0, 10 * MINUTE)) as [Phone, Phone]
  for (const id of ['run', 'read', 'swim']) await one.addRoutine(id)
  await expect.poll(() => other.order()).toEqual(['run', 'read', 'swim'])
  await other.leave()
  await other.addRoutine('yoga')
  await one.addGroup('morning', ['run', 'read'])
  await other.moveFirst('swim')
  await other.comeBack()
  const expected = ['swim', ['morning', 'run', 'read'], 'yoga']
  await expect.poll(() => one.order()).toEqual(expected)
  await expect.poll(() => other.order()).toEqual(expected)
  expect([...(await one.errors()), ...(await other.errors())]).toEqual([])
})
