/**
 * One person edits everything on two phones, which go offline and online for several days. In the
 * end, both phones and a new one show everything that was done (`testing/intentions.ts`).
 */
import type { DocumentReference } from 'firebase-admin/firestore'
import { beforeAll, expect, test, vi } from 'vitest'
import { addDays, dangerouslyStartOfDayUTC, formatDateId } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { StatisticsName } from '#/domain/lights/statistics'
import { wait } from '#/domain/wait'
import { createChance } from './testing/chance'
import { Intentions } from './testing/intentions'
import type { Phone } from './testing/phone-apart'
import { createSteps } from './testing/steps'
import { noting, seeds, startTwoPhones } from './testing/two-phones'

/** The first ten numbers belong to the habits that exist from the start. */
const FIRST_STEP = 10
const LAST_STEP = 120
/** The steps at which one phone falls asleep, days begin, and the phone wakes up. */
const [FALLS_ASLEEP, MORNINGS, WAKES] = [45, [50, 65], 75]

let life: Awaited<ReturnType<typeof startTwoPhones>>
beforeAll(async () => {
  life = await startTwoPhones()
  return life.end
})

/** The number of habits that neither phone rearranges. */
const OTHER_HABITS = 10

/** Creates what both phones know from the start. */
async function furnish(intended: Intentions, user: DocumentReference) {
  const [first] = life.phones
  for (const id of ['a1', 'b1', 'a2', 'b2', 'a3', 'b3']) {
    await first.addHabit(id)
    intended.places[id[0]!]!.push(id)
  }
  for (const id of ['swim', 'old', 'over', 'paused']) await first.addHabit(id)
  await first.addGroup('morning', ['morning-a', 'morning-b'])
  for (const id of ['noon', 'evening']) await first.addGroup(id, [`${id}-1`, `${id}-2`])
  for (const id of ['milk', 'bread']) await first.addTodo(id, life.today())
  for (const title of ['Marathon', 'Poem']) await first.addGoal(title)
  await life.settle()
  const pause = { vacationStartDate: dangerouslyStartOfDayUTC(addDays(life.today(), -2)) }
  await user.collection('routines').doc('paused').update(pause)
  intended.values.paused = 'paused'
}

/** Checks that Home shows the stored order immediately, not only after the next change. */
async function judgeHome(phone: Phone, letters: string[], intended: Intentions, message: string) {
  const findRows = async () => {
    const shown = await phone.look()
    const { places } = intended.seenIn(shown)
    const ids = shown.order.flat()
    return {
      rows: shown.rows.filter(id => ids.includes(id)),
      stored: ids.filter(id => shown.rows.includes(id)),
      places: letters.map(letter => places[letter as 'a' | 'b']),
    }
  }
  const places = letters.map(letter => intended.places[letter])
  await vi.waitFor(
    async () => {
      const found = await findRows()
      expect(found, message).toEqual({ rows: found.stored, stored: found.stored, places })
    },
    { timeout: 5_000, interval: 100 },
  )
}

/** Checks documents that no screen shows. */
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

/** Checks that each habit is counted only once as begun or ended, even if both phones ended it. */
async function judgeCounters(
  user: DocumentReference,
  { places, gone }: Intentions,
  context: string,
) {
  const own = Object.values(places)
    .flat()
    .flatMap(entry => (typeof entry === 'string' ? entry : entry.slice(1)))
  const { docs } = await user.collection('routines').get()
  const finished = docs.filter(habit => habit.get('finishDate'))
  const ended = finished.length + (gone.includes('old') ? 1 : 0)
  const counters = await user.collection('statistics').get()
  const found = Object.fromEntries(counters.docs.map(one => [one.id, one.get('value')]))
  const begun = own.length + OTHER_HABITS
  expect(found.routineCount, context).toBe(begun - ended)
  expect(found.deletedRoutineCount ?? 0, context).toBe(ended)
}

/** Finds texts of secret habits that others can read. */
async function listLeaks(user: DocumentReference, ids: string[]): Promise<string[]> {
  const names = ids.flatMap(id =>
    ['routine_records', 'routine_record_templates'].map(name => `routines/${id}/${name}`),
  )
  const found = await Promise.all(names.map(name => user.collection(name).get()))
  return found.flatMap(({ docs }) =>
    docs.filter(open => open.get('title') || open.get('longMemo')).map(({ ref }) => ref.path),
  )
}

async function playAndJudge(seed: number): Promise<void> {
  const { phones, newPhone, today } = life
  const chance = createChance(seed)
  const log: string[] = []
  const intended = new Intentions()
  const doSomething = createSteps(intended, today())
  /** Includes all days of the test. */
  const weekStart = addDays(today(), -2)
  /** The second phone can be in another time zone. */
  const daysAhead = [0, chance([0, 1])]
  const wake = (which: number) => life.wake(phones[which]!, weekStart, daysAhead[which])

  const { user, person } = await life.signUp()
  await wake(0)
  await furnish(intended, user)
  for (const [which, phone] of phones.entries()) {
    await wake(which)
    const seen = async () => intended.seenIn(await phone.look())
    await expect.poll(seen).toEqual(intended.expected())
  }

  const isAway = [false, false]
  const sleeper = chance([0, 1])
  for (let step = FIRST_STEP; step < LAST_STEP; step += 1) {
    if (step === FALLS_ASLEEP) {
      log.push(`${'ab'[sleeper]} sleeps`)
      await phones[sleeper]!.leave()
    }
    if (MORNINGS.includes(step)) {
      log.push('a new day')
      await life.beginDay()
      await wake(1 - sleeper)
    }
    if (step === WAKES) {
      log.push(`${'ab'[sleeper]} wakes`)
      await wake(sleeper)
      if (!isAway[sleeper]) await phones[sleeper]!.comeBack()
    }
    const isAsleep = step >= FALLS_ASLEEP && step < WAKES
    const which = isAsleep ? 1 - sleeper : chance([0, 1])
    const letter = (['a', 'b'] as const)[which]!
    const phone = noting(phones[which]!, `${letter}${step}`, log)
    if (chance([true, false, false, false, false, false])) {
      await (isAway[which] ? phone.comeBack() : phone.leave())
      isAway[which] = !isAway[which]
    } else {
      const now = addDays(today(), daysAhead[which]!)
      await doSomething({
        phone,
        letter,
        name: `${letter}${step}`,
        days: [addDays(now, -1), now],
        chance: createChance(1_000 * seed + step),
      })
    }
    if (chance([true, ...Array(19)])) await wait(500)
  }
  await life.settle()

  const context = () => `seed ${seed}\n${log.join('\n')}`
  for (const [which, phone] of phones.entries()) {
    // Changes made on a phone that is a day ahead are valid from that day on.
    const letters = which < daysAhead[1]! ? [] : ['a', 'b']
    await judgeHome(phone, letters, intended, context())
  }
  await newPhone.signIn(person)
  const lookAtAll = async () => {
    const all = [...phones, newPhone]
    await Promise.all(all.map(phone => life.wake(phone, weekStart, daysAhead[1])))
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
  await judgeCounters(user, intended, context())
}

for (const seed of seeds)
  test(`everything done on two phones adds up (seed ${seed})`, { timeout: 240_000 }, () =>
    playAndJudge(seed),
  )

test("a person's first day is the earliest one that any phone reports", async () => {
  const { phones, today } = life
  const { user } = await life.signUp()
  await user.update({ startedAt: null })
  const [one, other] = phones
  const [yesterday, tomorrow] = [addDays(today(), -1), addDays(today(), 1)]
  await one.addHabit('run')
  await life.settle()
  for (const [which, phone] of phones.entries()) {
    await life.wake(phone, yesterday, which)
    const day = `run on ${formatDateId(which === 0 ? yesterday : tomorrow)}`
    await expect.poll(async () => (await phone.look()).values[day]).toBeDefined()
  }
  await other.leave()
  expect(await one.mark('run', yesterday, RoutineRecordStatus.success)).toBe(true)
  expect(await other.mark('run', tomorrow, RoutineRecordStatus.success)).toBe(true)
  await life.settle()
  for (const phone of phones) {
    const findFirstDay = async () => (await phone.look()).values['first day']
    await expect.poll(findFirstDay).toBe(formatDateId(yesterday))
  }
})
