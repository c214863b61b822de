/**
 * One of a person's phones, for `phone-apart.ts`: the app's store with its listeners, and a clock,
 * a network and copies of its own.
 */
import { core } from '#/data/core'
import { hasWaitingEdits } from '#/data/kept-edits'
import { become } from '#/data/testing/people'
import type { OrderedEntry } from '#/domain/home-table/order-template'
import { recentErrors } from '#/platform/diagnostics'
import { database, disableNetwork, enableNetwork, waitForPendingWrites } from '#/platform/documents'
import { createStore } from '#/store/create-store'
import { hydrate } from '#/store/hydration'
import { startLiveData } from '#/store/live-data'
import { orderChanged } from '#/store/slices/order'
import { routineCreated } from '#/store/slices/routine'
import { routineGroupOwnerCreated } from '#/store/slices/routine-group-owner'
import { todoCreated } from '#/store/slices/todo'
import { userProfileFetched } from '#/store/slices/user'
import { newGroup, newRoutine, newTodo, today } from './new-items'

let store = createStore()
let stop = () => {}
let userUid = ''

const heldOrder = () => store.getState().order.selectedOrderTemplate.orderedIds

function open(): void {
  const stops = [
    startLiveData(store),
    core.user.onGetById(profile => store.dispatch(userProfileFetched(profile)), userUid),
  ]
  stop = () => {
    for (const end of stops) end()
  }
}

export const commands = {
  async signIn(person: { uid: string; email: string }) {
    await become(person)
    userUid = person.uid
    store.dispatch(userProfileFetched(await core.user.getById(userUid)))
    open()
  },
  async leave() {
    await disableNetwork(database)
  },
  async comeBack() {
    await enableNetwork(database)
  },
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

  addRoutine(id: string) {
    store.dispatch(routineCreated(newRoutine(userUid, { id, title: id })))
  },
  addTodo(id: string) {
    store.dispatch(todoCreated(newTodo(userUid, id, today)))
  },
  addGroup(id: string, members: string[]) {
    store.dispatch(routineGroupOwnerCreated({ ...newGroup(userUid, id), id }))
    const others = heldOrder().filter(entry => !members.includes(String(entry)))
    const changedOrderIds = [...others, [id, ...members]]
    store.dispatch(orderChanged({ userUid, changedOrderIds }))
  },
  moveFirst(id: string) {
    const others = heldOrder().filter(entry => entry !== id)
    store.dispatch(orderChanged({ userUid, changedOrderIds: [id, ...others] }))
  },

  order: (): OrderedEntry[] => heldOrder(),
  errors: () => recentErrors.map(({ label, error }) => `${label}: ${error.message}`),
}

export type Commands = typeof commands

process.on('message', async ({ turn, name, given }: { turn: number; name: string; given: [] }) => {
  try {
    const run = commands[name as keyof Commands] as (...given: unknown[]) => unknown
    process.send!({ turn, result: await run(...given) })
  } catch (error) {
    process.send!({ turn, error: String(error) })
  }
})
