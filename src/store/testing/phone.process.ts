/**
 * One of a person's phones, for `phone-apart.ts`: the app's store with its listeners, and a clock,
 * a network and copies of its own. What it is told to do it does as the screens would. Where it does
 * not know what it is told about, it does nothing and answers false.
 */

import { core } from '#/data/core'
import { hasWaitingEdits } from '#/data/kept-edits'
import { become, signUp } from '#/data/testing/people'
import { addDays, firstDay, formatDateId, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { findGroup } from '#/domain/home-table/order-edits'
import { TodoStatus } from '#/domain/home-table/todo'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import type { RoutineSettings } from '#/domain/routines/routine-settings'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { pickChangedSettings } from '#/domain/routines/version-edit'
import { currentUser } from '#/platform/accounts'
import { recentErrors } from '#/platform/diagnostics'
import { database, disableNetwork, enableNetwork, waitForPendingWrites } from '#/platform/documents'
import { setBlocked } from '#/store/change-profile'
import { createStore } from '#/store/create-store'
import { editDiary } from '#/store/edit-diary'
import { editGoal } from '#/store/edit-goal'
import { hydrate } from '#/store/hydration'
import { startLiveData } from '#/store/live-data'
import { isAppForegroundUpdated } from '#/store/slices/app-state'
import { dailyRetrospectTemplateFetched } from '#/store/slices/daily-retrospect'
import { homeWeekStartDateChanged, selectedDateUpdated } from '#/store/slices/home'
import { orderChanged } from '#/store/slices/order'
import {
  routineCreated,
  routineDeleted,
  routineFinished,
  routineVacationFinished,
  routineVacationStarted,
} from '#/store/slices/routine'
import {
  routineGroupDeleted,
  routineGroupFinished,
  routineGroupOwnerCreated,
  routineGroupTermination,
} from '#/store/slices/routine-group-owner'
import { routineGroupOwnerTemplateUpdated } from '#/store/slices/routine-group-owner-template'
import { routineRecordUpdated } from '#/store/slices/routine-record'
import { routineRecordTemplateUpdated } from '#/store/slices/routine-record-template'
import { todoCreated, todoDeleted, todoUpdated } from '#/store/slices/todo'
import { userProfileCleared, userProfileFetched } from '#/store/slices/user'
import { isWeekConfirmed } from '#/store/slices/week-sync'
import { newGroup, newRoutine, newTodo } from './new-items'

let store = createStore()
let stop = () => {}
let userUid = ''
let isAway = false
const forms = new Map<string, RoutineRecordTemplate>()

const today = () => startOfDay(new Date())
const getState = () => store.getState()
const heldOrder = () => getState().order.selectedOrderTemplate.orderedIds
const findRoutine = (id: string) => getState().routine.routines.find(held => held.id === id)
const findTodo = (id: string) => getState().todo.todos.find(held => held.id === id)
const versionsOf = (id: string) => getState().routineRecordTemplate.routineRecordTemplates[id] ?? []
const findVersion = (id: string, selectedDate = today()) =>
  getEffectiveTemplate({ allTemplates: versionsOf(id), selectedDate })
const findDay = (id: string, date: Date) =>
  getState().routineRecord.routineRecords[id]?.find(record => +record.date === +date)

function open(): void {
  const stops = [
    startLiveData(store),
    core.user.onGetById(profile => store.dispatch(userProfileFetched(profile)), userUid),
  ]
  stop = () => {
    for (const end of stops) end()
  }
}

function record(id: string, date: Date, change: (day: RoutineRecord) => object): boolean {
  const before = findDay(id, date)
  if (!before || !findRoutine(id)) return false
  const next = before.copyWith({ ...change(before), updatedAt: new Date() })
  store.dispatch(routineRecordUpdated({ record: next, before }))
  return true
}

const write = (text: string, word: string) => `${text} ${word}`.trim()

export const commands = {
  async signIn(person: { uid: string; email: string }) {
    stop()
    store.dispatch(userProfileCleared())
    forms.clear()
    await become(person)
    userUid = person.uid
    store.dispatch(userProfileFetched(await core.user.getById(userUid)))
    open()
  },
  /** The password was changed elsewhere, and somebody else has used the phone meanwhile. */
  async loseSession() {
    if (isAway) return false
    const person = { uid: userUid, email: currentUser()!.email! }
    stop()
    store.dispatch(userProfileCleared())
    await signUp()
    await commands.signIn(person)
    return true
  },
  async leave() {
    isAway = true
    await disableNetwork(database)
  },
  async comeBack() {
    // A client that is online already would break.
    if (isAway) await enableNetwork(database)
    isAway = false
  },
  /** The app is closed and opened again; what the phone keeps stays. */
  restart() {
    stop()
    store = createStore()
    hydrate(store)
    open()
  },
  /** Everything that was done here has reached the cloud. */
  async isSettled() {
    await waitForPendingWrites(database)
    return !hasWaitingEdits()
  },
  /** Takes the app to the front, which loads the week anew. */
  show(day = today()) {
    store.dispatch(homeWeekStartDateChanged(addDays(day, -4)))
    store.dispatch(selectedDateUpdated(day))
    store.dispatch(isAppForegroundUpdated(true))
  },

  addRoutine(id: string) {
    store.dispatch(routineCreated(newRoutine(userUid, { id, title: id })))
    return true
  },
  deleteRoutine(id: string) {
    if (!findRoutine(id)) return false
    store.dispatch(routineDeleted({ routineId: id }))
    return true
  },
  finishRoutine(id: string) {
    const routine = findRoutine(id)
    if (!routine || routine.finishDate) return false
    const ending = { finishDate: today(), updatedAt: new Date() }
    store.dispatch(routineFinished(routine.copyWith(ending)))
    return true
  },
  addGroup(id: string, members: string[]) {
    for (const member of members) commands.addRoutine(member)
    return commands.groupTogether(id, members)
  },
  /** Where the first of them stands. */
  groupTogether(id: string, members: string[]) {
    if (!members.every(member => heldOrder().includes(member))) return false
    store.dispatch(routineGroupOwnerCreated({ ...newGroup(userUid, id), id }))
    const changedOrderIds = heldOrder().flatMap(entry => {
      if (entry === members[0]) return [[id, ...members]]
      return members.includes(String(entry)) ? [] : [entry]
    })
    store.dispatch(orderChanged({ userUid, changedOrderIds }))
    return true
  },
  /** The one above takes its place. */
  moveUp(id: string) {
    const order = heldOrder()
    const place = order.indexOf(id)
    if (place < 1) return false
    const changedOrderIds = order.with(place, order[place - 1]!).with(place - 1, id)
    store.dispatch(orderChanged({ userUid, changedOrderIds }))
    return true
  },
  takeOut(id: string, member: string) {
    const group = findGroup(heldOrder(), id)
    if (!group?.includes(member)) return false
    const changedOrderIds = heldOrder().flatMap(entry =>
      entry === group ? [group.filter(held => held !== member), member] : [entry],
    )
    store.dispatch(orderChanged({ userUid, changedOrderIds }))
    return true
  },
  endGroup(id: string, how: 'ungroup' | 'finish' | 'delete') {
    const owner = getState().routineGroupOwner.routineGroupOwners.find(held => held.id === id)
    if (!owner || owner.finishDate || !findGroup(heldOrder(), id)) return false
    const ending = { owner, finishDate: today() }
    if (how === 'delete') store.dispatch(routineGroupDeleted(owner))
    else if (how === 'finish') store.dispatch(routineGroupFinished(ending))
    else store.dispatch(routineGroupTermination(ending))
    return true
  },
  setTimer(id: string, member: string, seconds: number) {
    const versions = getState().routineGroupOwnerTemplate.routineGroupOwnerTemplates[id] ?? []
    const version = getEffectiveTemplate({ allTemplates: versions, selectedDate: today() })
    if (!version) return false
    store.dispatch(
      routineGroupOwnerTemplateUpdated({
        currentTemplate: version,
        currentTemplates: versions,
        updateParams: { timerInfo: { ...version.timerInfo, [member]: seconds } },
        from: today(),
        to: addDays(today(), 3650),
      }),
    )
    return true
  },
  moveFirst(id: string) {
    if (!heldOrder().includes(id)) return false
    const others = heldOrder().filter(entry => entry !== id)
    store.dispatch(orderChanged({ userUid, changedOrderIds: [id, ...others] }))
    return true
  },
  /** The form stays open: what it saves later was read now. */
  openForm(id: string) {
    const version = findVersion(id)
    if (version) forms.set(id, version)
    return Boolean(version)
  },
  saveForm(id: string, changes: Partial<RoutineSettings>, isForAllDays: boolean) {
    const currentTemplate = findVersion(id)
    const opened = forms.get(id) ?? currentTemplate
    if (!currentTemplate || !opened || !findRoutine(id)) return false
    forms.delete(id)
    const settings = { ...(opened as RoutineSettings), ...changes }
    const changed = pickChangedSettings(opened, settings)
    // Saved as it is, a form would give all its days what it shows.
    if (Object.keys(changed).length === 0) return false
    const updateParams = { userUid, ...changed }
    const [from, to] = [isForAllDays ? firstDay() : today(), addDays(today(), 3650)]
    const edit = { currentTemplate, currentTemplates: versionsOf(id), updateParams, from, to }
    store.dispatch(routineRecordTemplateUpdated(edit))
    return true
  },
  tick: (id: string, date: Date) =>
    record(id, date, () => ({ status: RoutineRecordStatus.success })),
  rest: (id: string, date: Date) => record(id, date, () => ({ status: RoutineRecordStatus.rest })),
  writeMemo: (id: string, date: Date, word: string) =>
    record(id, date, ({ longMemo }) => ({ longMemo: write(longMemo, word) })),
  pause(id: string) {
    const routine = findRoutine(id)
    if (!routine || routine.vacationStartDate) return false
    store.dispatch(routineVacationStarted(routine.copyWith({ vacationStartDate: today() })))
    return true
  },
  resume(id: string) {
    const [routine, routineRecordTemplate] = [findRoutine(id), findVersion(id)]
    if (!routine?.vacationStartDate || !routineRecordTemplate) return false
    store.dispatch(routineVacationFinished({ routine, routineRecordTemplate }))
    return true
  },

  addTodo(id: string, date: Date) {
    store.dispatch(todoCreated(newTodo(userUid, id, date)))
    return true
  },
  tickTodo(id: string) {
    const todo = findTodo(id)
    if (todo) store.dispatch(todoUpdated(todo.copyWith({ status: TodoStatus.success }), todo))
    return Boolean(todo)
  },
  deleteTodo(id: string) {
    const todo = findTodo(id)
    if (todo) store.dispatch(todoDeleted(todo))
    return Boolean(todo)
  },
  writeTodoMemo(id: string, word: string) {
    const todo = findTodo(id)
    if (!todo) return false
    store.dispatch(todoUpdated(todo.copyWith({ longMemo: write(todo.longMemo, word) }), todo))
    return true
  },

  addToGoal(title: string, routineId: string) {
    const goal = getState().goal.goals.find(held => held.title === title)
    if (goal) editGoal(store, goal.id, { routines: [...goal.routines, routineId] })
    return Boolean(goal)
  },
  pinGoal(title: string) {
    const goal = getState().goal.goals.find(held => held.title === title)
    if (goal) editGoal(store, goal.id, { isSelected: true })
    return Boolean(goal)
  },

  writeDiary(date: Date, question: number, word: string) {
    const { dailyRetrospects } = getState().dailyRetrospect
    const before = dailyRetrospects.find(diary => +diary.date === +date)
    if (!before?.items[question]) return false
    const items = before.items.map((item, index) =>
      index === question ? { ...item, contents: write(item.contents, word) } : item,
    )
    const after = before.copyWith({ items, isAppliedInStatisticsRetrospectCount: true })
    void editDiary(store, { before, after })
    return true
  },
  countDiary(date: Date) {
    const diary = getState().dailyRetrospect.rawDailyRetrospects?.find(held => +held.date === +date)
    if (!diary || diary.isAppliedInRetrospectCount) return false
    const after = diary.copyWith({ isAppliedInRetrospectCount: true, updatedAt: new Date() })
    void editDiary(store, { before: diary, after })
    return true
  },

  addQuestion(label: string) {
    const before = getState().dailyRetrospect.dailyRetrospectTemplate
    if (!before) return false
    const after = before.copyWith({ items: [...before.items, { label, enabled: true }] })
    store.dispatch(dailyRetrospectTemplateFetched(after))
    void core.dailyRetrospectTemplate.edit({ before, after })
    return true
  },
  deleteQuestion(label: string) {
    const before = getState().dailyRetrospect.dailyRetrospectTemplate
    if (!before?.items.some(item => item.label === label)) return false
    const after = before.copyWith({ items: before.items.filter(item => item.label !== label) })
    store.dispatch(dailyRetrospectTemplateFetched(after))
    void core.dailyRetrospectTemplate.edit({ before, after })
    return true
  },
  block: (uid: string) => setBlocked(store, uid, true),

  /** What the person sees, without what is each phone's own. */
  look() {
    const { routine, routineRecord, todo, todoOrder, goal, dailyRetrospect, user } = getState()
    const { selectedDate } = getState().home
    return {
      isLoaded: isWeekConfirmed(getState()),
      order: heldOrder(),
      todoOrder: todoOrder.selectedTodoOrderTemplate.orderedIds,
      timers: Object.fromEntries(
        Object.entries(getState().routineGroupOwnerTemplate.routineGroupOwnerTemplates).map(
          ([id, versions]) => [id, versions.at(-1)?.timerInfo],
        ),
      ),
      questions: dailyRetrospect.dailyRetrospectTemplate?.items.map(({ label }) => label),
      blocked: user.profile?.blockedUserUids,
      startedAt: user.profile?.startedAt && formatDateId(user.profile.startedAt),
      diaryCount: user.profile?.accRetrospectSuccessCount,
      routines: Object.fromEntries(
        routine.routines.map(({ id, vacationStartDate, finishDate }) => {
          const { title, occasion, isSecret } = findVersion(id, selectedDate) ?? {}
          const days = (routineRecord.routineRecords[id] ?? []).map(
            day => `${formatDateId(day.date)} ${day.status} ${day.longMemo}`,
          )
          const [isPaused, isOver] = [Boolean(vacationStartDate), Boolean(finishDate)]
          return [id, { title, occasion, isSecret, isPaused, isOver, days }]
        }),
      ),
      todos: Object.fromEntries(
        todo.todos.map(({ id, status, longMemo }) => [id, { status, longMemo }]),
      ),
      goals: Object.fromEntries(
        goal.goals.map(({ title, routines, isSelected }) => [title, { routines, isSelected }]),
      ),
      diaries: Object.fromEntries(
        (dailyRetrospect.rawDailyRetrospects ?? []).map(({ id, items }) => [
          id,
          items.map(({ contents }) => contents),
        ]),
      ),
    }
  },
  errors: () => recentErrors.map(({ label, error }) => `${label}: ${error.message}`),
}

export type Commands = typeof commands

process.on('message', async ({ turn, name, given }: { turn: number; name: string; given: [] }) => {
  try {
    const run = commands[name as keyof Commands] as (...given: unknown[]) => unknown
    process.send!({ turn, result: await run(...given) })
  } catch (error) {
    process.send!({ turn, error: error instanceof Error ? error.stack : String(error) })
  }
})
