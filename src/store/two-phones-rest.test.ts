/** The start or end of a vacation on one device is not undone by a device that missed it. */
import { beforeAll, expect, test } from 'vitest'
import { addDays, formatDateId } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { wait } from '#/domain/wait'
import { startTwoPhones } from './testing/two-phones'

let life: Awaited<ReturnType<typeof startTwoPhones>>
beforeAll(async () => {
  life = await startTwoPhones()
  return life.end
})

const span = (first: Date, last: Date) => `${formatDateId(first)} to ${formatDateId(last)}`

test('a phone that was offline does not end a vacation that it has not loaded', {
  timeout: 90_000,
}, async () => {
  const [phone, laptop] = life.phones
  const { user } = await life.signUp()
  const start = life.today()
  const wake = (which: typeof phone) => life.wake(which, start)
  const findBooked = (which: typeof phone) => async () => (await which.lookAtRest()).booked
  for (const which of life.phones) await wake(which)
  const [first, second] = [
    [start, addDays(start, 1)],
    [addDays(start, 3), addDays(start, 9)],
  ] as const
  await laptop.startRest(...first)
  await expect.poll(findBooked(phone)).toBe(span(...first))
  await phone.leave()

  for (let day = 0; day < 3; day += 1) await life.beginDay()
  await wake(laptop)
  await expect
    .poll(() => laptop.lookAtRest())
    .toMatchObject({ booked: null, ended: span(...first) })
  await laptop.startRest(...second)
  await expect.poll(findBooked(laptop)).toBe(span(...second))

  await life.beginDay()
  await wake(phone)
  await expect.poll(async () => (await phone.lookAtRest()).isBusy).toBe(false)
  await phone.comeBack()
  await expect.poll(findBooked(phone)).toBe(span(...second))
  expect(await phone.lookAtRest()).toMatchObject({ ended: null })
  expect((await user.get()).get('restFinishDate')).not.toBeNull()
  const off = user.collection('traffic_lights').where('light', '==', 'off')
  expect((await off.get()).size).toBe(2 + 7)
})

test('the light of a vacation day stays off, whatever was done elsewhere', {
  timeout: 90_000,
}, async () => {
  const [phone, laptop] = life.phones
  const { user } = await life.signUp()
  const start = life.today()
  const wakeBoth = async () => {
    for (const which of life.phones) await life.wake(which, start)
  }
  await wakeBoth()
  await phone.addHabit('run')
  await life.settle()
  const knowsHabit = async () => (await laptop.look()).values.run
  await expect.poll(knowsHabit).toBe('running')

  await phone.leave()
  expect(await phone.mark('run', start, RoutineRecordStatus.success)).toBe(true)
  const lightOn = (which: typeof phone) => async () =>
    (await which.look()).values[`light of ${formatDateId(start)}`]
  await expect.poll(lightOn(phone)).toBe('green')
  await laptop.startRest(start, addDays(start, 2))
  await expect.poll(lightOn(laptop)).toBe('off')
  await life.settle()
  await expect.poll(lightOn(phone)).toBe('off')
  await phone.saveSettings('run', { title: 'Run far' }, false)
  await life.settle()

  for (let day = 0; day < 3; day += 1) await life.beginDay()
  await wakeBoth()
  for (const which of life.phones)
    await expect.poll(async () => (await which.lookAtRest()).booked).toBeNull()
  // Give the phones time to compute all lights.
  await wait(1_000)
  await life.settle()
  for (const which of life.phones) expect(await lightOn(which)()).toBe('off')
  const stored = await user.collection('traffic_lights').doc(formatDateId(start)).get()
  expect(stored.data()).toMatchObject({ light: 'off' })
})
