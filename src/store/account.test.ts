/*
 * Checks what stays and what goes when the person using the device changes: store state, stored
 * data, dialogs and unsent edits. Each test signs up new people, opens a store for the first one
 * and then dispatches `userProfileFetched` or `userProfileCleared`, the actions by which these
 * tests change accounts. The key-value storage and the dialog queue live outside the store, so
 * they are read separately and carry over from one store to the next.
 */
import { getDefaultStore } from 'jotai'
import { expect, test } from 'vitest'
import { core } from '#/data/core'
import { hasWaitingEdits, sendWaitingEdits } from '#/data/optimistic-edits'
import { SIGN_IN_HISTORY_KEY, signInHistory } from '#/data/sign-in-history'
import { become, serverDatabase } from '#/data/testing/people'
import { addDays, formatDateId } from '#/domain/dates'
import { DailyRetrospect } from '#/domain/diary/daily-retrospect'
import { DayOfTheWeek } from '#/domain/language'
import { SignInProvider } from '#/domain/people/sign-in'
import { sampleTodo } from '#/domain/testing/samples'
import { signOut } from '#/platform/accounts'
import { database, disableNetwork, enableNetwork } from '#/platform/documents'
import { kvStorage } from '#/platform/storage'
import { dialog, modalityQueueAtom, pushModal } from '#/services/modality'
import * as cacheKeys from './cache-keys'
import { startOrderTemplate, startTodoOrderTemplate } from './live-data'
import { homeWeekStartDateChanged, refreshingHomeData, selectedDateUpdated } from './slices/home'
import { routineChunkCreated } from './slices/routine'
import { userProfileCleared, userProfileFetched } from './slices/user'
import { newRoutine, openStoreOf, signUpWithProfile, today } from './testing/open-store'

/**
 * An entry of `cacheKeys` can be one key or a list of keys, hence `flat`. A missing cache reads as
 * an empty text.
 */
const readCaches = () =>
  Object.values(cacheKeys)
    .flat()
    .map(key => kvStorage.getString(key) ?? '')

test('a new account sees nothing of the previous one, not even data that was still loading', async () => {
  const former = await signUpWithProfile()
  const { userUid } = former
  await core.todo.bulkSet([sampleTodo({ userUid, date: today, title: 'Yoga at noon' })])
  const store = openStoreOf(former)
  const stops = [startOrderTemplate(store), startTodoOrderTemplate(store)]
  // Puts the state and the caches into one text, so that a single search finds leftovers in
  // either.
  const describe = () => JSON.stringify([store.getState(), readCaches()])
  store.dispatch(routineChunkCreated([newRoutine(userUid, { title: 'Yoga at dawn' })]))
  await expect.poll(describe).toContain('Yoga at noon')
  await expect.poll(() => store.getState().home.homeTableData.dataIdList).toHaveLength(2)
  expect(readCaches().join()).toContain('Yoga at dawn')

  const next = await signUpWithProfile()
  // The store still holds the former profile here, so this load belongs to the former account and
  // is under way when the profile changes.
  store.dispatch(refreshingHomeData())
  // Give the worker that loads the week time to send its requests.
  await new Promise(resolve => setTimeout(resolve, 200))
  store.dispatch(userProfileFetched(next))
  // Subscribers only hear of later changes, so the state right after the switch is recorded by
  // hand. Every later state is kept too, because old data that appears only briefly must also fail
  // the test.
  const states = [describe()]
  store.subscribe(() => states.push(describe()))
  await expect.poll(() => store.getState().home.isLoadingHomeTablePanel).toBe(false)
  expect(states.filter(state => /Yoga/.test(state) || state.includes(userUid))).toEqual([])

  // The previous account's workers have stopped.
  store.dispatch(routineChunkCreated([newRoutine(next.userUid)]))
  // One new routine must be counted once. Workers left over from the former account would react to
  // the same action.
  const counters = await core.statistics.listByUserUid(next.userUid)
  expect(counters).toMatchObject([{ name: 'routineCount', value: 1 }])

  store.dispatch(userProfileCleared())
  expect(describe()).not.toContain(next.userUid)
  for (const stop of stops) stop()
})

test('a logout clears the storage and open dialogs, but not the sign-in history', async () => {
  const former = await signUpWithProfile()
  const store = openStoreOf(former)
  signInHistory.add(SignInProvider.google)
  const atoms = getDefaultStore()
  // The order matters: `leave` writes the first two keys again each time, while the sign-in
  // history is written once and has to survive every round.
  const keys = ['recentWords', 'THEME', SIGN_IN_HISTORY_KEY]
  // Fills the storage and the dialog queue, dispatches the action and returns the keys that still
  // have a value. Nothing is awaited after the dispatch, so the clearing has to be done by the
  // time it returns.
  const leave = async (action: Parameters<typeof store.dispatch>[0]) => {
    for (const key of keys.slice(0, 2)) kvStorage.set(key, 'Yoga')
    pushModal(dialog('Yoga', { toast: { key: 'Yoga', text: 'Yoga' } }))
    // Without a dialog in the queue, the check for an empty queue below would prove nothing.
    await expect.poll(() => atoms.get(modalityQueueAtom)).toHaveLength(1)
    store.dispatch(action)
    expect(atoms.get(modalityQueueAtom)).toEqual([])
    return keys.filter(key => kvStorage.getString(key))
  }
  // A guest who signs in to an existing account keeps the theme.
  const next = userProfileFetched(await signUpWithProfile())
  expect(await leave(next)).toEqual(['THEME', SIGN_IN_HISTORY_KEY])
  expect(await leave(userProfileCleared())).toEqual([SIGN_IN_HISTORY_KEY])

  // At a start without a session, a newcomer's choices stay, but not the caches of another tab.
  for (const key of ['recentWords', 'todos']) kvStorage.set(key, 'Yoga')
  store.dispatch(userProfileCleared())
  expect([kvStorage.getString('recentWords'), kvStorage.getString('todos')]).toEqual([
    'Yoga',
    undefined,
  ])
})

test('unsent changes outlast a session, and are only sent for the same person', async () => {
  const former = await signUpWithProfile()
  const { userUid } = former
  const store = openStoreOf(former)
  // Keeps the two edits below from reaching the server. They are not awaited, since nothing can
  // confirm them while the network is off.
  await disableNetwork(database)
  const day = { userUid, date: today }
  void core.orderTemplate.edit(day, { kind: 'add', ids: ['yoga'] })
  const times = { createdAt: today, updatedAt: today }
  const before = new DailyRetrospect({ ...day, ...times, icon: '', items: [] })
  const answer = { label: 'Best', contents: 'Yoga at dawn', enabled: true, secret: false }
  const items = [{ ...answer, isAppliedInSecretRetrospectCount: false }]
  void core.dailyRetrospect.edit({ before, after: before.copyWith({ items }) })
  // The session ends before the network returns, so the edits cannot be sent in the former
  // person's name in between.
  store.dispatch(userProfileCleared())
  await signOut()
  await enableNetwork(database)

  store.dispatch(userProfileFetched(await signUpWithProfile()))
  await sendWaitingEdits()
  // The edits still exist, but they do not count as waiting for the person who is now signed in.
  expect(hasWaitingEdits()).toBe(false)
  expect(await core.orderTemplate.getByUserUid(userUid)).toEqual([])

  await become({ uid: userUid, email: former.email })
  // The same person is back, and so are the edits, which shows that they were held back rather
  // than dropped.
  expect(hasWaitingEdits()).toBe(true)
  store.dispatch(userProfileFetched(former))
  await sendWaitingEdits()
  // Read from the server's database and not through `core`, so that a change held only on the
  // device does not pass.
  const user = serverDatabase().doc(`users/${userUid}`)
  const stored = await user.collection('daily_retrospects').doc(formatDateId(today)).get()
  expect(stored.get('items')).toMatchObject([{ contents: 'Yoga at dawn' }])
  const order = await user.collection('order_templates').doc(formatDateId(today)).get()
  expect(order.get('orderedIds')).toEqual(['yoga'])
})

test('Home shows the current week at first, and when the first day of the week changes', async () => {
  const profile = (await signUpWithProfile()).copyWith({ weekStartsOn: DayOfTheWeek.Sunday })
  const store = openStoreOf(profile)
  const { startDate } = store.getState().home
  const shown = () => {
    const { home } = store.getState()
    return [home.startDate, home.selectedDate].map(formatDateId)
  }
  // `getDay` returns 0 for Sunday and 1 for Monday.
  expect(startDate.getDay()).toBe(0)

  const lastWeek = addDays(startDate, -7)
  store.dispatch(homeWeekStartDateChanged(lastWeek))
  store.dispatch(selectedDateUpdated(lastWeek))
  // The same person with the same first weekday, but another count. Such a profile update must not
  // move the user away from the week being viewed.
  store.dispatch(userProfileFetched(profile.copyWith({ accRoutineSuccessCount: 1 })))
  expect(shown()).toEqual([formatDateId(lastWeek), formatDateId(lastWeek)])

  // The week on view began on a Sunday and no longer fits, so Home returns to the current week and
  // selects today.
  store.dispatch(userProfileFetched(profile.copyWith({ weekStartsOn: DayOfTheWeek.Monday })))
  expect(store.getState().home.startDate.getDay()).toBe(1)
  expect(shown()[1]).toBe(formatDateId(today))
})
