/**
 * Two phones of one person come and go while everything is edited on both, and days pass. In the end
 * both show what the person has done (`testing/intentions.ts`), and the same as a new phone does.
 */
import type { DocumentReference } from 'firebase-admin/firestore'
import { beforeAll, expect, test, vi } from 'vitest'
import { serverDatabase } from '#/data/testing/people'
import { addDays, dangerouslyStartOfDayUTC, formatDateId } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { StatisticsName } from '#/domain/lights/statistics'
import { wait } from '#/domain/wait'
import { createChance } from './testing/chance'
import { Intentions } from './testing/intentions'
import { today } from './testing/new-items'
import type { Commands } from './testing/phone.process'
import { type Phone, startPhones } from './testing/phone-apart'
import { createSteps } from './testing/steps'

const MINUTE = 60_000
const DAY = 24 * 60 * MINUTE
/** A failure names its seed: `TWO_PHONES_SEEDS=7,8 npx vitest run --project cloud …` */
const seeds = (process.env.TWO_PHONES_SEEDS ?? '1,2,3').split(',').map(Number)
const STEPS = 120
/** A day begins before each of these. One of the phones sleeps from the first to the last. */
const MORNINGS = [45, 60, 75]

let world: Awaited<ReturnType<typeof startPhones>>
/** Those that the person has, and one on which they sign in at the end. */
let phones: [Phone, Phone]
let newPhone: Phone
/** Time goes on from one test to the next. */
let daysPassed = 0
beforeAll(async () => {
  world = await startPhones(3)
  const [one, other, last] = world.phones as [Phone, Phone, Phone]
  phones = [one, other]
  newPhone = last
  return world.end
})

/** The phone, which writes down what it is told and what came of it. */
const noting = (phone: Phone, name: string, log: string[]): Phone =>
  new Proxy(phone, {
    get:
      (_, command: keyof Commands) =>
      async (...given: never[]) => {
        const place = log.push(`${name} ${command} ${JSON.stringify(given)}`) - 1
        const result = await (phone[command] as (...given: never[]) => Promise<unknown>)(...given)
        if (result === false) log[place] += ': not known here'
        if (typeof result === 'string') log[place] += `: ${JSON.stringify(result)}`
        return result
      },
  })

async function signUp() {
  const person = await newPhone.signUp()
  const user = serverDatabase().doc(`users/${person.uid}`)
  await user.update({ startedAt: addDays(today, -30) })
  await Promise.all(phones.map(phone => phone.signIn(person)))
  return { user, person }
}

async function settle(): Promise<void> {
  for (const phone of phones) await phone.comeBack()
  const areSettled = async () =>
    (await Promise.all(phones.map(phone => phone.isSettled()))).every(Boolean)
  await expect.poll(areSettled, { timeout: 20_000 }).toBe(true)
}

/** What others can read of secret habits. */
async function listLeaks(user: DocumentReference, ids: string[]): Promise<string[]> {
  const names = ids.flatMap(id =>
    ['routine_records', 'routine_record_templates'].map(name => `routines/${id}/${name}`),
  )
  const found = await Promise.all(names.map(name => user.collection(name).get()))
  return found.flatMap(({ docs }) =>
    docs.filter(open => open.get('title') || open.get('longMemo')).map(({ ref }) => ref.path),
  )
}

/** What both phones know from the start. */
async function furnish(intended: Intentions, user: DocumentReference, start: Date) {
  const [first] = phones
  for (const id of ['a1', 'b1', 'a2', 'b2', 'a3', 'b3']) {
    await first.addHabit(id)
    intended.places[id[0]!]!.push(id)
  }
  for (const id of ['swim', 'old', 'over', 'paused']) await first.addHabit(id)
  await first.addGroup('morning', ['morning-a', 'morning-b'])
  for (const id of ['noon', 'evening']) await first.addGroup(id, [`${id}-1`, `${id}-2`])
  for (const id of ['milk', 'bread']) await first.addTodo(id, start)
  for (const title of ['Marathon', 'Poem']) await first.addGoal(title)
  await settle()
  const pause = { vacationStartDate: dangerouslyStartOfDayUTC(addDays(start, -2)) }
  await user.collection('routines').doc('paused').update(pause)
  intended.values.paused = 'paused'
}

async function playAndJudge(seed: number): Promise<void> {
  const chance = createChance(seed)
  const start = addDays(today, daysPassed)
  /** Holds all days of the playing. */
  const weekStart = addDays(start, -2)
  const intended = new Intentions()
  const doSomething = createSteps(intended, start)
  const log: string[] = []
  /** The second phone can be on a journey, a day ahead. */
  const daysAhead = [0, chance([0, 1])] as const
  const isAway = [false, false]

  const todayOn = (which: number) => addDays(today, daysPassed + daysAhead[which]!)
  const wake = async (which: number) => {
    const phone = phones[which]!
    await phone.setClock((daysPassed + daysAhead[which]!) * DAY - 10 * MINUTE * which)
    await phone.show({ weekStart, day: todayOn(which) })
  }

  const { user, person } = await signUp()
  await Promise.all(phones.map((_, which) => wake(which)))
  await furnish(intended, user, start)
  for (const [which, phone] of phones.entries()) {
    await wake(which)
    const seen = async () => intended.seenIn(await phone.look())
    await expect.poll(seen).toEqual(intended.expected())
  }

  let sleeper = -1
  // The first ten numbers are those of the habits that are there from the start.
  for (let step = 10; step < STEPS; step += 1) {
    if (step === MORNINGS[0]) {
      sleeper = chance([0, 1])
      log.push(`${'ab'[sleeper]} sleeps`)
      await phones[sleeper]!.leave()
    }
    if (MORNINGS.includes(step)) {
      const isLast = step === MORNINGS.at(-1)
      if (!isLast) daysPassed += 1
      log.push(isLast ? `${'ab'[sleeper]} wakes` : 'a new day')
      await world.setCloudClock(new Date(Date.now() + daysPassed * DAY))
      for (const which of [0, 1]) if ((which === sleeper) === isLast) await wake(which)
      if (isLast) {
        if (!isAway[sleeper]) await phones[sleeper]!.comeBack()
        sleeper = -1
      }
    }
    const which = sleeper < 0 ? chance([0, 1]) : 1 - sleeper
    const letter = (['a', 'b'] as const)[which]!
    const phone = noting(phones[which]!, `${letter}${step}`, log)
    if (chance([true, false, false, false, false, false])) {
      await (isAway[which] ? phone.comeBack() : phone.leave())
      isAway[which] = !isAway[which]
    } else {
      const days = [-1, 0].map(days => addDays(todayOn(which), days))
      const hand = {
        phone,
        letter,
        name: `${letter}${step}`,
        days,
        chance: createChance(1_000 * seed + step),
      }
      await doSomething(hand)
    }
    if (chance([true, ...Array(19)])) await wait(500)
  }
  await settle()

  const context = () => `seed ${seed}\n${log.join('\n')}`
  await newPhone.setClock((daysPassed + daysAhead[1]) * DAY)
  await newPhone.signIn(person)
  const lookAtAll = async () => {
    const all = [...phones, newPhone]
    await Promise.all(all.map(phone => phone.show({ weekStart, day: todayOn(1) })))
    await wait(1_000)
    return Promise.all(all.map(phone => phone.look()))
  }
  await vi.waitFor(
    async () => {
      const [one, other, stored] = await lookAtAll()
      expect(intended.seenIn(stored!), context()).toEqual(intended.expected())
      expect(one, context()).toEqual(stored)
      expect(other, context()).toEqual(stored)
    },
    { timeout: 15_000, interval: 500 },
  )
  await judgeDocuments(user, intended, context())
}

/** What no phone shows. */
async function judgeDocuments(user: DocumentReference, { values }: Intentions, context: string) {
  const secrets = Object.keys(values).flatMap(name => /(.+) is secret/.exec(name)?.[1] ?? [])
  await expect.poll(() => listLeaks(user, secrets), { message: context }).toEqual([])
  const { docs } = await user.collection('daily_retrospects').get()
  const counter = await user.collection('statistics').doc(StatisticsName.dailyRetrospectCount).get()
  expect(counter.get('value') ?? 0, context).toBe(docs.length)
  const counted = docs.filter(diary => diary.get('isAppliedInRetrospectCount'))
  const { accRetrospectSuccessCount } = (await user.get()).data()!
  expect(accRetrospectSuccessCount, context).toBe(counted.length)
}

for (const seed of seeds)
  test(`everything done on two phones adds up (seed ${seed})`, { timeout: 120_000 }, () =>
    playAndJudge(seed),
  )

test('the first day of a person is the earliest that any phone tells', async () => {
  const { user } = await signUp()
  await user.update({ startedAt: null })
  const [one, other] = phones
  const now = addDays(today, daysPassed)
  const [yesterday, tomorrow] = [addDays(now, -1), addDays(now, 1)]
  await one.addHabit('run')
  await settle()
  for (const [which, phone] of phones.entries()) {
    await phone.setClock((daysPassed + which) * DAY)
    await phone.show({ weekStart: yesterday, day: now })
    await expect.poll(async () => (await phone.look()).values.run).toBe('running')
  }
  await other.leave()
  expect(await one.mark('run', yesterday, RoutineRecordStatus.success)).toBe(true)
  expect(await other.mark('run', tomorrow, RoutineRecordStatus.success)).toBe(true)
  await settle()
  for (const phone of phones) {
    const findFirstDay = async () => (await phone.look()).values['first day']
    await expect.poll(findFirstDay).toBe(formatDateId(yesterday))
  }
})
