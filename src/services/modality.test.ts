/*
 * Exercises the queue rules of modals and toasts through the default jotai store, which the
 * queue's own code also uses. Entries are pushed, fake timers carry them into the queue, and the
 * tests then compare the queued keys or the drawn one. The current route and a mocked `isTyping`
 * decide what may show and what has to wait.
 */
import { getDefaultStore } from 'jotai'
import { beforeEach, expect, test, vi } from 'vitest'
import { currentRouteNameAtom } from './current-route'
import {
  dismissAll,
  dismissModal,
  dismissOwn,
  drawnEntryAtom,
  type ModalityEntry,
  modalityQueueAtom,
  pushModal,
  removeEntry,
  toast,
} from './modality'
import { RouteName } from './routes'

/**
 * `vi.mock` is moved above the imports, so the mock it uses must be hoisted too.
 */
const isTyping = vi.hoisted(() => vi.fn(() => false))
vi.mock('#/platform/window', () => ({ isTyping }))

const store = getDefaultStore()
const drawn = () => store.get(drawnEntryAtom)?.key
const queued = () => store.get(modalityQueueAtom).map(({ key }) => key)

/**
 * Leaving out `route` marks an entry the user asked for, which does not wait for typing to stop.
 * Null means any route, but such an entry does wait.
 */
const modal = (key: string, route?: RouteName | null): ModalityEntry => ({
  key,
  body: { modal: 'AlarmSettingPermissionModal' },
  priority: 1,
  dismiss: 'interaction',
  route,
})
const aToast = (key: string) => toast({ key, text: key })
const optional = (key: string) => ({ ...aToast(key), isOptional: true })

function push(...entries: ModalityEntry[]): void {
  for (const entry of entries) pushModal(entry)
  vi.runAllTimers()
}

// The store outlives each test, so queue and route are set anew. `isTyping` is not reset here: a
// test that turns it on must turn it off again.
beforeEach(() => {
  vi.useFakeTimers()
  store.set(modalityQueueAtom, [])
  store.set(currentRouteNameAtom, RouteName.Statistics)
})

test.each<[string, ModalityEntry[], string[]]>([
  ['a toast makes way for the next', [aToast('a'), aToast('b')], ['b']],
  [
    'an optional toast replaces only optional ones',
    [optional('a'), optional('b'), aToast('c'), optional('d')],
    ['c'],
  ],
  ['an optional toast makes way for the next', [optional('a'), optional('b')], ['b']],
  ['a toast makes way for a modal', [aToast('a'), modal('b')], ['b']],
  ['a modal lets no toast through', [modal('a'), aToast('b')], ['a']],
  ['modals wait for each other', [modal('a'), modal('b')], ['a', 'b']],
  ['a key is queued once', [modal('a'), modal('b'), modal('a')], ['a', 'b']],
  [
    'a modal for another route also keeps toasts out',
    [modal('a', RouteName.Home), aToast('b')],
    ['a'],
  ],
])('%s', (_, entries, expected) => {
  push(...entries)
  expect(queued()).toEqual(expected)
})

test('an entry shows only on its own route, and dismissing removes the visible one', () => {
  // 'home' is first in the queue but belongs to another route, so 'anywhere' is drawn and
  // dismissed before it.
  push(modal('home', RouteName.Home), modal('anywhere'))
  expect(drawn()).toBe('anywhere')
  dismissModal()
  expect(drawn()).toBeUndefined()

  store.set(currentRouteNameAtom, RouteName.Home)
  expect(drawn()).toBe('home')

  store.set(currentRouteNameAtom, RouteName.Statistics)
  // Nothing is drawn on this route, so dismissModal falls back to dropping the first entry in the
  // queue.
  dismissModal()
  expect(queued()).toEqual([])
})

test('closing an entry twice does not close the one behind it', () => {
  push(modal('menu'), modal('news'))
  expect([dismissOwn('menu'), dismissOwn('menu')]).toEqual([true, false])
  expect(queued()).toEqual(['news'])
})

test("a toast's timeout removes only that toast", () => {
  push(aToast('a'))
  const first = store.get(drawnEntryAtom)!
  push(aToast('b'))
  // Removal goes by timestamp. 'b' has already replaced 'a', so the old entry matches nothing.
  removeEntry(first)
  expect(drawn()).toBe('b')
  expect(toast({ key: 'c', text: '', delay: 0 }).duration).toBe(0)
})

test('while the user types, only modals that they have asked for appear', () => {
  isTyping.mockReturnValue(true)
  for (const entry of [modal('welcome', null), modal('question')]) pushModal(entry)
  // A held entry checks again every 1,000 ms, so time is advanced by a fixed amount; running all
  // timers would not end while `isTyping` stays true.
  vi.advanceTimersByTime(10_000)
  expect(queued()).toEqual(['question'])

  isTyping.mockReturnValue(false)
  vi.runAllTimers()
  expect(queued()).toEqual(['question', 'welcome'])
})

test.each([
  ['its screen closes', () => dismissOwn('welcome')],
  ['the user logs out', dismissAll],
])('a modal that waits for the user to stop typing is dropped when %s', (_, dismiss) => {
  isTyping.mockReturnValue(true)
  pushModal(modal('welcome', RouteName.Statistics))
  vi.advanceTimersByTime(10_000)
  // Both ways of dismissing forget the held key, so the pending timer finds nothing to bring back.
  dismiss()
  isTyping.mockReturnValue(false)
  vi.runAllTimers()
  expect(queued()).toEqual([])
})
