/**
 * Two phones of one person, with clocks that differ, come and go while everything is edited on both.
 * In the end both show the same, as a new phone does, and nothing that was done is missing.
 */
import type { DocumentReference } from 'firebase-admin/firestore'
import { beforeAll, expect, test, vi } from 'vitest'
import { core } from '#/data/core'
import { serverDatabase } from '#/data/testing/people'
import { addDays, dangerouslyStartOfDayUTC, formatDateId } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { TodoStatus } from '#/domain/home-table/todo'
import { StatisticsName } from '#/domain/lights/statistics'
import { Goal } from '#/domain/routines/goal'
import { wait } from '#/domain/wait'
import { signUpWithProfile, today } from './testing/open-store'
import type { Commands } from './testing/phone.process'
import { type Phone, startPhone } from './testing/phone-apart'

const MINUTE = 60_000
const DAY = 24 * 60 * MINUTE
/** A failure names its seed: `TWO_PHONES_SEEDS=7,8 npx vitest run --project cloud …` */
const seeds = (process.env.TWO_PHONES_SEEDS ?? '1,2,3').split(',').map(Number)
const STEPS = 120

let phones: Phone[]
let newPhone: Phone
beforeAll(() => {
  phones = [startPhone(-10 * MINUTE), startPhone(DAY)]
  newPhone = startPhone()
  return () => {
    for (const phone of [...phones, newPhone]) phone.end()
  }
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
        return result
      },
  })

/** Chooses the same for the same seed. */
function createChance(seed: number) {
  let state = seed * 7_919
  return <Item>(items: readonly Item[]): Item => {
    state = (state * 1_103_515_245 + 12_345) % 2 ** 31
    return items[Math.floor((state / 2 ** 31) * items.length)]!
  }
}

/** Each phone's own days: the second one is a day ahead. */
const daysOf = (phone: number) => [-1, 0].map(days => addDays(today, days + phone))
/** From here on everything holds that either phone has done. */
const tomorrow = addDays(today, 1)

async function signUp() {
  const { userUid, email } = await signUpWithProfile()
  const user = serverDatabase().doc(`users/${userUid}`)
  await user.update({ startedAt: addDays(today, -30) })
  for (const title of ['Marathon', 'Poem'])
    core.goal.set(new Goal({ userUid, title, createdAt: today, updatedAt: today }))
  return { user, person: { uid: userUid, email } }
}

type Shown = Awaited<ReturnType<Phone['look']>>
/** What has to be there in the end, by what a failure calls it. */
type Facts = Map<string, (shown: Shown) => boolean | undefined>
type Step = (phone: Phone, which: number, name: string) => Promise<unknown>

function createSteps(chance: ReturnType<typeof createChance>, facts: Facts): Record<string, Step> {
  const habits = ['run', 'read', 'swim']
  const groups: string[] = []
  const todos = ['milk']
  const goals = ['Marathon', 'Poem']
  facts.set('every habit has its place once', ({ order }) =>
    habits.every(id => id === 'swim' || order.flat().filter(placed => placed === id).length === 1),
  )
  const dayOf = (which: number) => chance(daysOf(which))
  const findDay = ({ routines }: Shown, id: string, day: Date) =>
    routines[id]?.days.find(text => text.startsWith(formatDateId(day)))
  const settleDay = async (phone: Phone, day: Date, how: 'tick' | 'rest') => {
    const id = chance(habits)
    const status = how === 'tick' ? RoutineRecordStatus.success : RoutineRecordStatus.rest
    if (await phone[how](id, day))
      facts.set(`what became of ${id} on ${formatDateId(day)}`, shown =>
        findDay(shown, id, day)?.includes(` ${status} `),
      )
  }

  return {
    async addHabit(phone, _, name) {
      await phone.addRoutine(name)
      habits.push(name)
      facts.set(`${name} has its place`, ({ order }) => order.flat().includes(name))
    },
    async addGroup(phone, _, name) {
      const members = [`${name}-1`, `${name}-2`]
      await phone.addGroup(name, members)
      facts.set(`${name} with its members`, ({ order }) =>
        order.some(entry => String(entry) === String([name, ...members])),
      )
    },
    async groupNeighbours(phone, _, name) {
      const members = [...new Set([chance(habits), chance(habits)])]
      if (await phone.groupTogether(name, members)) groups.push(name)
    },
    async takeOut(phone) {
      if (await phone.takeOut('morning', 'morning-0'))
        facts.set('morning-0 stands by itself', ({ order }) => order.includes('morning-0'))
    },
    ungroup: phone => phone.endGroup(chance(groups), 'ungroup'),
    finishGroup: phone => phone.endGroup('evening', 'finish'),
    deleteGroup: phone => phone.endGroup('noon', 'delete'),
    async setTimer(phone, which, name) {
      const seconds = Number(name.slice(1)) + 1
      if (await phone.setTimer('morning', `morning-${which}`, seconds))
        facts.set(
          `the time of morning-${which}`,
          ({ timers }) => timers.morning?.[`morning-${which}`] === seconds,
        )
    },
    moveFirst: phone => phone.moveFirst(chance(habits)),
    moveUp: phone => phone.moveUp(chance(habits)),
    pause: phone => phone.pause('swim'),
    openForm: phone => phone.openForm(chance(habits)),
    async saveForm(phone, which, name) {
      const id = chance(habits)
      // Of one setting that both change the last one holds.
      const setting = which === 0 ? 'title' : 'occasion'
      if (await phone.saveForm(id, { [setting]: name }, chance([true, false])))
        facts.set(`the ${setting} of ${id}`, ({ routines }) => routines[id]?.[setting] === name)
    },
    async makeSecret(phone) {
      const id = chance(habits)
      if (await phone.saveForm(id, { isSecret: true }, true))
        facts.set(`${id} is secret`, ({ routines }) => routines[id]?.isSecret)
    },
    tick: (phone, which) => settleDay(phone, dayOf(which), 'tick'),
    // On a day that the other phone does not reach: of a tick and a rest the last one holds.
    rest: (phone, which) => settleDay(phone, addDays(today, which === 0 ? -1 : 1), 'rest'),
    async writeMemo(phone, which, name) {
      const [id, day] = [chance(habits), dayOf(which)]
      if (await phone.writeMemo(id, day, name))
        facts.set(`${id} has the memo ${name}`, shown => findDay(shown, id, day)?.includes(name))
    },
    async tickPaused(phone) {
      const [first] = daysOf(0)
      if (await phone.tick('paused', first!))
        facts.set('paused is done on a day of its pause', shown =>
          findDay(shown, 'paused', first!)?.includes(RoutineRecordStatus.success),
        )
    },
    async resume(phone) {
      if (await phone.resume('paused'))
        facts.set('paused goes on, and the other days of its pause are no failures', shown => {
          const missed = findDay(shown, 'paused', addDays(today, -2))
          return !shown.routines.paused?.isPaused && missed?.includes(RoutineRecordStatus.disabled)
        })
    },
    async tickWhatEnds(phone, which) {
      for (const id of ['old', 'over']) await phone.tick(id, dayOf(which))
      await phone.tickTodo('bread')
    },
    async finishHabit(phone) {
      if (await phone.finishRoutine('over'))
        facts.set('over has ended', ({ routines }) => routines.over?.isOver)
    },
    async deleteOld(phone) {
      if (await phone.deleteRoutine('old'))
        facts.set('old is gone', ({ routines, order }) => !routines.old && !order.includes('old'))
    },
    async addTodo(phone, which, name) {
      await phone.addTodo(name, dayOf(which))
      todos.push(name)
      facts.set(`the todo ${name}`, shown => name in shown.todos)
    },
    async tickTodo(phone) {
      const id = chance(todos)
      if (await phone.tickTodo(id))
        facts.set(`${id} is done`, shown => shown.todos[id]?.status === TodoStatus.success)
    },
    async deleteTodo(phone) {
      if (await phone.deleteTodo('bread'))
        facts.set(
          'bread is gone',
          ({ todos, todoOrder }) => !todos.bread && !todoOrder.includes('bread'),
        )
    },
    async writeTodoMemo(phone, _, name) {
      const id = chance(todos)
      if (await phone.writeTodoMemo(id, name))
        facts.set(`${id} has the memo ${name}`, shown => shown.todos[id]?.longMemo.includes(name))
    },
    async addToGoal(phone, _, name) {
      const title = chance(goals)
      if (await phone.addToGoal(title, name))
        facts.set(`${title} has ${name}`, shown => shown.goals[title]?.routines.includes(name))
    },
    async pinGoal(phone) {
      if (await phone.pinGoal(chance(goals)))
        facts.set(
          'one goal is pinned',
          shown => Object.values(shown.goals).filter(({ isSelected }) => isSelected).length === 1,
        )
    },
    async writeDiary(phone, which, name) {
      const [day, question] = [dayOf(which), chance([0, 1])]
      if (await phone.writeDiary(day, question, name))
        facts.set(`the diary has ${name}`, ({ diaries }) =>
          diaries[formatDateId(day)]?.some(answer => answer.includes(name)),
        )
    },
    async addQuestion(phone, _, name) {
      if (await phone.addQuestion(name))
        facts.set(`the question ${name}`, ({ questions }) => questions?.includes(name))
    },
    async deleteQuestion(phone) {
      if (await phone.deleteQuestion('루틴회고'))
        facts.set('a deleted question is gone', ({ questions }) => !questions?.includes('루틴회고'))
    },
    loseSession: phone => phone.loseSession(),
    async block(phone, _, name) {
      await phone.block(name)
      facts.set(`${name} is blocked`, ({ blocked }) => blocked?.includes(name))
    },
    async countDiary(phone, which) {
      await phone.countDiary(dayOf(which))
    },
    restart: phone => phone.restart(),
    show: phone => phone.show(),
    wait: () => wait(chance([10, 100, 500])),
  }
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

async function playAndCompare(seed: number): Promise<void> {
  const chance = createChance(seed)
  const facts: Facts = new Map()
  const steps = createSteps(chance, facts)
  const { user, person } = await signUp()
  await Promise.all(phones.map(phone => phone.signIn(person)))
  const [first] = phones as [Phone, Phone]
  for (const id of ['run', 'read', 'swim', 'old', 'over', 'paused']) await first.addRoutine(id)
  for (const id of ['morning', 'noon', 'evening']) await first.addGroup(id, [`${id}-0`, `${id}-1`])
  for (const id of ['milk', 'bread']) await first.addTodo(id, today)
  await settle()
  const pause = { vacationStartDate: dangerouslyStartOfDayUTC(addDays(today, -2)) }
  await user.collection('routines').doc('paused').update(pause)
  for (const phone of phones) {
    await phone.show()
    await expect.poll(async () => Object.keys((await phone.look()).routines)).toHaveLength(12)
  }

  const isAway = [false, false]
  const log: string[] = []
  for (let step = 0; step < STEPS; step += 1) {
    const which = chance([0, 1])
    const name = `${'ab'[which]}${step}`
    const phone = noting(phones[which]!, name, log)
    if (chance([true, false, false, false, false, false])) {
      await (isAway[which] ? phone.comeBack() : phone.leave())
      isAway[which] = !isAway[which]
    } else await steps[chance(Object.keys(steps))]!(phone, which, name)
  }
  await settle()

  await newPhone.signIn(person)
  const look = async () => {
    const all = [...phones, newPhone]
    await Promise.all(all.map(phone => phone.show(tomorrow)))
    await wait(1_000)
    return Promise.all(all.map(phone => phone.look()))
  }
  const context = () => `seed ${seed}\n${log.join('\n')}`
  await vi.waitFor(
    async () => {
      const [one, other, cloud] = await look()
      expect(one, context()).toEqual(cloud)
      expect(other, context()).toEqual(cloud)
      const missing = [...facts].filter(([, isThere]) => !isThere(cloud!)).map(([fact]) => fact)
      expect(missing, context()).toEqual([])
    },
    { timeout: 15_000, interval: 500 },
  )

  const { routines, diaries, diaryCount } = await newPhone.look()
  const secrets = Object.keys(routines).filter(id => routines[id]?.isSecret)
  await expect.poll(() => listLeaks(user, secrets), { message: context() }).toEqual([])
  const counter = await user.collection('statistics').doc(StatisticsName.dailyRetrospectCount).get()
  expect(counter.get('value') ?? 0, context()).toBe(Object.keys(diaries).length)
  const { docs } = await user.collection('daily_retrospects').get()
  const counted = docs.filter(diary => diary.get('isAppliedInRetrospectCount'))
  expect(diaryCount, context()).toBe(counted.length)
}

for (const seed of seeds)
  test(`everything done on two phones adds up (seed ${seed})`, { timeout: 120_000 }, () =>
    playAndCompare(seed),
  )

test('the first day of a person is the earliest that any phone tells', async () => {
  const { user, person } = await signUp()
  await user.update({ startedAt: null })
  const [one, other] = phones as [Phone, Phone]
  await Promise.all(phones.map(phone => phone.signIn(person)))
  await one.addRoutine('run')
  await settle()
  for (const phone of phones) {
    await phone.show()
    await expect
      .poll(async () => (await phone.look()).routines)
      .toMatchObject({ run: { days: { length: 7 } } })
  }
  await other.leave()
  const yesterday = addDays(today, -1)
  expect(await one.tick('run', yesterday)).toBe(true)
  expect(await other.tick('run', tomorrow)).toBe(true)
  await settle()
  for (const phone of phones)
    await expect.poll(async () => (await phone.look()).startedAt).toBe(formatDateId(yesterday))
})
