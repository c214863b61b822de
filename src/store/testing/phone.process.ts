/**
 * One of the phones of `phone-apart.ts`: the app's store and listeners, with their own clock,
 * network and cache. Commands do what the screens would do, or return false if that is impossible.
 */
import { END } from 'redux-saga'
import { core } from '#/data/core'
import { hasWaitingEdits, sendWaitingEdits } from '#/data/optimistic-edits'
import { become, type Person, signUp } from '#/data/testing/people'
import { currentUser } from '#/platform/accounts'
import { recentErrors } from '#/platform/diagnostics'
import { database, disableNetwork, enableNetwork, waitForPendingWrites } from '#/platform/documents'
import { createStore } from '#/store/create-store'
import { hydrate } from '#/store/hydration'
import { startLiveData } from '#/store/live-data'
import { isAppForegroundUpdated } from '#/store/slices/app-state'
import { homeWeekStartDateChanged, selectedDateUpdated } from '#/store/slices/home'
import { userProfileCleared, userProfileFetched } from '#/store/slices/user'
import { turnDay } from '#/store/turn-day'
import { closeSettings, habitCommands } from './phone/habits'
import { held, today } from './phone/held'
import { journalCommands } from './phone/journal'
import { look } from './phone/look'
import { closeOrder, orderCommands } from './phone/orders'
import { restCommands } from './phone/rests'
import { closeForms, textCommands } from './phone/texts'
import { signUpWithProfile } from './sign-up'

let stop = () => {}
let isAway = false

/** What Home shows. */
let shown = { weekStart: today(), day: today() }

function openHome(): void {
  turnDay(held.store)
  held.store.dispatch(homeWeekStartDateChanged(shown.weekStart))
  held.store.dispatch(selectedDateUpdated(shown.day))
}

function open(): void {
  const { store, userUid } = held
  const stops = [
    startLiveData(store),
    core.user.onGetById(profile => store.dispatch(userProfileFetched(profile)), userUid),
  ]
  stop = () => {
    for (const end of stops) end()
  }
}

function close(): void {
  stop()
  closeForms()
  closeSettings()
  closeOrder()
}

const commands = {
  ...habitCommands,
  ...orderCommands,
  ...textCommands,
  ...journalCommands,
  ...restCommands,
  look,

  async signUp() {
    const { userUid, email } = await signUpWithProfile()
    return { uid: userUid, email }
  },
  async signIn(person: Person) {
    close()
    held.store.dispatch(userProfileCleared())
    await become(person)
    held.userUid = person.uid
    held.store.dispatch(userProfileFetched(await core.user.getById(person.uid)))
    open()
  },
  /** Simulates a password change elsewhere. Another person signs in before this one returns. */
  async loseSession() {
    if (isAway) return false
    const person = { uid: held.userUid, email: currentUser()!.email! }
    close()
    held.store.dispatch(userProfileCleared())
    await signUp()
    await commands.signIn(person)
    return true
  },
  async leave() {
    isAway = true
    await disableNetwork(database)
  },
  async comeBack() {
    // `enableNetwork` breaks a client that is already online.
    if (isAway) await enableNetwork(database)
    isAway = false
  },
  /** Closes and opens the app. The phone's storage stays. */
  restart() {
    close()
    // Otherwise the old workers would go on writing caches.
    held.store.dispatch(END)
    held.store = createStore()
    // A real restart loads the code again, and so the current date. Here, `openHome` sets it.
    openHome()
    hydrate(held.store)
    open()
  },
  /** Whether the cloud has all changes from this phone. */
  async isSettled() {
    await waitForPendingWrites(database)
    await sendWaitingEdits()
    return !hasWaitingEdits()
  },
  setClock(shift: number) {
    globalThis.shiftClock(shift)
  },
  /** Brings the app to the foreground, which reloads the week. */
  show(next: typeof shown) {
    shown = next
    openHome()
    held.store.dispatch(isAppForegroundUpdated(true))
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
