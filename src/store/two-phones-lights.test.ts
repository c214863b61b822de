/**
 * One person uses two phones for some days, during which either can be asleep. Every day keeps the
 * light that the person has earned, and its place in the streak.
 */
import type { DocumentReference } from 'firebase-admin/firestore'
import { beforeAll, expect, test, vi } from 'vitest'
import { addDays, daysBetween, formatDateId } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { TodoStatus } from '#/domain/home-table/todo'
import { wait } from '#/domain/wait'
import { createChance } from './testing/chance'
import { DayMarks, type Mark } from './testing/day-marks'
import { noting, seeds, startTwoPhones } from './testing/two-phones'

const DAYS = 6
const STEPS_PER_DAY = 12
/** On this day, one habit is added and another deleted, while both phones are up to date. */
const DAY_OF_CHANGE = 3

const { success, rest, empty } = RoutineRecordStatus
const statuses = { done: success, rest, open: empty }

let life: Awaited<ReturnType<typeof startTwoPhones>>
beforeAll(async () => {
  life = await startTwoPhones()
  return life.end
})

const listIds = async (user: DocumentReference, name: string) =>
  (await user.collection(name).get()).docs.map(({ id }) => id)

async function playAndJudge(seed: number): Promise<void> {
  const { phones, newPhone, today } = life
  const chance = createChance(seed)
  const log: string[] = []
  // Each phone ticks its own habits, because the order of changes on two phones is not certain.
  const days = new DayMarks(['a1', 'a2', 'b1', 'b2'])
  const firstDay = today()
  const todos: { id: string; date: Date }[] = []
  const wake = (which: number) => life.wake(phones[which]!, addDays(today(), -4))
  /** Wakes both phones first, so that they know the date. */
  async function settle() {
    for (const which of [0, 1]) await wake(which)
    await life.settle()
  }

  let rest: [Date, Date] | null = null
  /** Sometimes starts, changes or ends a vacation. After its last day, it ends automatically. */
  async function planRest(which: number) {
    const phone = noting(phones[which]!, 'ab'[which]!, log)
    if (rest && rest[1] < today()) rest = null
    const booked = rest?.map(formatDateId).join(' to ') ?? null
    const findRest = async () => (await phones[which]!.lookAtRest()).booked
    await expect.poll(findRest, { message: log.join('\n') }).toBe(booked)
    const plan = chance(['none', 'none', 'none', 'start', 'finish'])
    if (plan === 'none') return
    const first = addDays(today(), chance([0, 0, 1]))
    rest = plan === 'start' ? [first, addDays(first, chance([0, 1, 2]))] : null
    await (rest ? phone.startRest(...rest) : phone.finishRest())
    days.rest(today(), rest ? daysBetween(...rest) : [])
    await expect.poll(async () => (await phone.lookAtRest()).isBusy).toBe(false)
  }

  const { user, person } = await life.signUp()
  await wake(0)
  for (const id of days.habits) await phones[0].addHabit(id)
  await life.settle()

  /** For how many more days each phone is asleep. */
  const nights = [0, 0]
  const isAway = [false, false]
  for (let day = 0; day < DAYS; day += 1) {
    if (day > 0) await life.beginDay()
    log.push(`${formatDateId(today())} begins`)
    if (day === DAY_OF_CHANGE) {
      nights.fill(0)
      isAway.fill(false)
      await settle()
      // Days that were changed offline are computed again after the cloud has answered.
      for (const which of [0, 1]) await wake(which)
      await wait(500)
      for (const phone of phones)
        await expect.poll(async () => (await phone.look()).isLoaded).toBe(true)
      await wait(500)
      await life.settle()
      await phones[0].addHabit('a3')
      days.addHabit('a3', today())
      await phones[1].deleteHabit('b2')
      days.deleteHabit('b2', today())
      await life.settle()
    }
    for (const which of [0, 1]) {
      const phone = phones[which]!
      nights[which] = Math.max(0, nights[which]! - 1)
      if (nights[which] > 0) continue
      if (nights[1 - which] === 0 && chance([true, false, false])) {
        nights[which] = chance([1, 2, 3])
        log.push(`${'ab'[which]} sleeps for ${nights[which]} days`)
        await phone.leave()
      } else {
        await wake(which)
        if (!isAway[which]) await phone.comeBack()
        const knows = async (id: string) => (await phone.look()).values[id] === 'running'
        const areKnown = async () => (await Promise.all(days.habits.map(knows))).every(Boolean)
        await expect.poll(areKnown).toBe(true)
      }
    }
    const awake = [0, 1].filter(which => nights[which] === 0)
    const online = awake.filter(which => !isAway[which])
    if (online.length > 0) await planRest(chance(online))
    for (let step = 0; step < STEPS_PER_DAY; step += 1) {
      const which = chance(awake)
      const letter = 'ab'[which]!
      const name = `${letter}${day}${step}`
      const phone = noting(phones[which]!, name, log)
      const date = chance(day > 0 ? [addDays(today(), -1), today(), today()] : [today()])
      const mark = chance<Mark>(['done', 'done', 'done', 'done', 'rest', 'open'])
      // Older days no longer count for the streak.
      const isOwn = ({ id, date }: (typeof todos)[number]) =>
        id.startsWith(letter) && date >= addDays(today(), -1)
      const todo = chance([undefined, ...todos.filter(isOwn)])
      const steps = {
        async markHabit() {
          const id = chance(days.habits.filter(habit => habit.startsWith(letter)))
          if (await phone.mark(id, date, statuses[mark])) days.mark(date, id, mark)
        },
        async addTodo() {
          await phone.addTodo(name, date)
          todos.push({ id: name, date })
          days.mark(date, name, 'open')
        },
        async markTodo() {
          const next = mark === 'open' ? mark : 'done'
          const status = next === 'open' ? TodoStatus.empty : TodoStatus.success
          if (todo && (await phone.markTodo(todo.id, status))) days.mark(todo.date, todo.id, next)
        },
        async comeOrGo() {
          await (isAway[which] ? phone.comeBack() : phone.leave())
          isAway[which] = !isAway[which]
        },
        restart: () => phone.restart(),
      }
      const { markHabit, markTodo, ...others } = steps
      await chance([markHabit, markHabit, markHabit, markTodo, ...Object.values(others)])()
    }
  }
  await settle()
  await newPhone.signIn(person)

  const context = () => `seed ${seed}\n${log.join('\n')}`
  const played = Array.from({ length: DAYS }, (_, day) => formatDateId(addDays(firstDay, day)))
  const expected = Object.fromEntries(played.map(day => [day, days.lightOn(day)]))
  const green = played.filter(day => expected[day] === 'green')
  await vi.waitFor(
    async () => {
      for (const phone of [...phones, newPhone]) {
        await life.wake(phone, addDays(today(), -6))
        const { values } = await phone.look()
        const seen = Object.fromEntries(played.map(day => [day, values[`light of ${day}`]]))
        expect(seen, context()).toEqual(expected)
      }
      expect(await listIds(user, 'routine_badge_counters'), context()).toEqual(green)
      expect(await listIds(user, 'green_days'), context()).toEqual(green)
      expect((await user.get()).get('accRoutineSuccessCount'), context()).toBe(green.length)
    },
    { timeout: 15_000, interval: 500 },
  )
}

for (const seed of seeds)
  test(`a day keeps the light that was earned on it (seed ${seed})`, { timeout: 240_000 }, () =>
    playAndJudge(seed),
  )
