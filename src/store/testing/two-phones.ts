/** One person with two phones, over several days. */
import { expect } from 'vitest'
import { serverDatabase } from '#/data/testing/people'
import { addDays } from '#/domain/dates'
import { today as firstDay } from './new-items'
import type { Commands } from './phone.process'
import { type Phone, startPhones } from './phone-apart'

const DAY = 24 * 60 * 60_000

/** Repeat failed seeds with `TWO_PHONES_SEEDS=7,8 npx vitest run --project cloud …`. */
export const seeds = (process.env.TWO_PHONES_SEEDS ?? '1,2,3').split(',').map(Number)

export async function startTwoPhones() {
  const { phones, setCloudClock, end } = await startPhones(3)
  const [one, other, newPhone] = phones as [Phone, Phone, Phone]
  let daysPassed = 0

  return {
    phones: [one, other] as const,
    /** Has no local data. */
    newPhone,
    end,
    /** The date in the cloud, which never goes back. */
    today: () => addDays(firstDay, daysPassed),
    async beginDay() {
      daysPassed += 1
      await setCloudClock(new Date(Date.now() + daysPassed * DAY))
    },
    /** Brings the app to the foreground on the current day, which can differ between time zones. */
    async wake(phone: Phone, weekStart: Date, daysAhead = 0) {
      await phone.setClock((daysPassed + daysAhead) * DAY)
      await phone.show({ weekStart, day: addDays(firstDay, daysPassed + daysAhead) })
    },
    /** Replaces the previous account on all phones. */
    async signUp() {
      const person = await newPhone.signUp()
      const user = serverDatabase().doc(`users/${person.uid}`)
      await user.update({ startedAt: addDays(firstDay, -30) })
      // A failed test can have left them offline.
      for (const phone of [one, other]) await phone.comeBack()
      await Promise.all([one, other].map(phone => phone.signIn(person)))
      return { user, person }
    },
    /** Waits until the cloud has all changes from both phones. */
    async settle() {
      for (const phone of [one, other]) await phone.comeBack()
      const areSettled = async () => (await one.isSettled()) && (await other.isSettled())
      await expect.poll(areSettled, { timeout: 20_000 }).toBe(true)
    },
  }
}

/** Wraps a phone to log its commands and their results. */
export const noting = (phone: Phone, name: string, log: string[]): Phone =>
  new Proxy(phone, {
    get:
      (_, command: keyof Commands) =>
      async (...given: never[]) => {
        const place = log.push(`${name} ${command} ${JSON.stringify(given)}`) - 1
        const result = await (phone[command] as (...given: never[]) => Promise<unknown>)(...given)
        if (result === false) log[place] += ': impossible'
        if (typeof result === 'string') log[place] += `: ${JSON.stringify(result)}`
        return result
      },
  })
