/** Changes on one device show on another one where the app is open. */
import { beforeAll, expect, test } from 'vitest'
import { formatDateId } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { wait } from '#/domain/wait'
import { startTwoPhones } from './testing/two-phones'

const { success, empty } = RoutineRecordStatus

let life: Awaited<ReturnType<typeof startTwoPhones>>
beforeAll(async () => {
  life = await startTwoPhones()
  return life.end
})

test('a new group and each change of its timer show on another device', async () => {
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

test('everything that was done offline shows on another device', async () => {
  const [phone, laptop] = life.phones
  const { user } = await life.signUp()
  const today = life.today()
  for (const which of life.phones) await life.wake(which, today)
  const habits = ['run', 'read', 'swim']
  for (const id of habits) await phone.addHabit(id)
  await expect.poll(async () => (await laptop.look()).rows).toEqual(habits)
  await life.settle()

  await phone.leave()
  await phone.addTodo('milk', today)
  await wait(1_000)
  for (const id of ['run', 'read']) await phone.mark(id, today, success)
  await wait(1_000)
  await phone.comeBack()
  const marks = async () => {
    const { values } = await laptop.look()
    return habits.map(id => values[`${id} on ${formatDateId(today)}`])
  }
  await expect.poll(marks, { timeout: 10_000 }).toEqual([success, success, empty])
  await laptop.mark('swim', today, success)
  await life.settle()
  const light = user.collection('traffic_lights').doc(formatDateId(today))
  await expect.poll(async () => (await light.get()).get('ratio')).toBe(3 / 4)
})

test('the later of two changes wins, whichever arrives first', async () => {
  const [phone, laptop] = life.phones
  await life.signUp()
  for (const which of life.phones) await life.wake(which, life.today())
  const habits = ['run', 'read', 'swim', 'walk', 'cook']
  for (const id of habits) await phone.addHabit(id)
  await expect.poll(async () => (await laptop.look()).rows).toEqual(habits)
  await life.settle()

  await laptop.leave()
  await laptop.setProfile({ introduction: 'Older', job: 'Baker' })
  await laptop.move('swim', null)
  await wait(10)
  await phone.setProfile({ introduction: 'Newer' })
  await phone.move('swim', 'cook')
  await phone.isSettled()
  await life.settle()
  for (const which of life.phones)
    await expect
      .poll(async () => {
        const { rows, values } = await which.look()
        return [rows, values.introduction, values.job]
      })
      .toEqual([['run', 'read', 'walk', 'cook', 'swim'], 'Newer', 'Baker'])
})
