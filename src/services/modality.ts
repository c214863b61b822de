/**
 * The queue of everything that is shown above the screens: modals, tutorials and toasts.
 * `ModalityProvider` in app/ renders at most one entry at a time.
 */
import { atom, getDefaultStore } from 'jotai'
import type { ReactElement } from 'react'
import { afterInteractions, onNextFrame } from '#/platform/schedule'
import { isTyping } from '#/platform/window'
import { currentRouteNameAtom } from './current-route'
import type { RouteName } from './routes'

/** Names of mascot icons, for code that cannot render elements. */
export type MascotIcon =
  | 'PelkoDefaultIcon'
  | 'PelkoWarnIcon'
  | 'PelkoCheerIcon'
  | 'PelkoPromiseIcon'
  | 'PelkoGoodIcon'
  | 'PelkoCelebrateIcon'
  | 'PelkoTeachIcon'

export interface ToastOptions {
  key: string
  text: string | ReactElement
  icon?: MascotIcon | ReactElement | null
  type?: 'error'
  /** Shown on the right. A press also closes the toast. */
  link?: { label: string; onPress(): void }
  /** How long the toast is shown, in milliseconds. The default is 1,000. */
  delay?: number | null
}

/** Screens pass an element. Code that cannot render elements passes the name of a modal in app/. */
export type ModalityBody =
  ReactElement | { toast: ToastOptions } | { modal: 'AlarmSettingPermissionModal' }

export interface ModalityEntry {
  /** A new entry is dropped if its key is already in the queue, unless `distinct` is false. */
  key: string
  body: ModalityBody
  /** 1 for a modal, 3 for a toast. */
  priority: 1 | 3
  /** "time" closes the entry `duration` milliseconds after it has appeared. */
  dismiss?: 'interaction' | 'time'
  duration?: number
  distinct?: boolean
  /** Drops the entry if the queue has one that is not optional. */
  isOptional?: boolean
  /** Renders the entry in a layer over the whole window. Otherwise, the body positions itself. */
  absoluteFill?: boolean
  /**
   * For entries that the user has not asked for. They wait until this route (null: any route) is on
   * the screen and nobody is typing.
   */
  route?: RouteName | null
  /** Covers the screen while some work is in progress. The work itself removes the entry. */
  isWork?: boolean
}

export interface QueuedEntry extends ModalityEntry {
  duration: number
  /** Milliseconds since 1970, unique for every entry. */
  timestamp: number
}

const MODAL = 1
const TOAST = 3
const DEFAULT_DURATION = 2_000
const TOAST_DURATION = 1_000

export const modalityQueueAtom = atom<QueuedEntry[]>([])

const findDrawn = (queue: QueuedEntry[], route: string | null): QueuedEntry | undefined =>
  queue.find(entry => !entry.route || entry.route === route)

/** The visible entry: the first one that can be shown on the current route. */
export const drawnEntryAtom = atom(get =>
  findDrawn(get(modalityQueueAtom), get(currentRouteNameAtom)),
)

/** A new entry replaces a toast. Behind a modal, new modals queue up and new toasts are dropped. */
function insert(queue: QueuedEntry[], entry: QueuedEntry): QueuedEntry[] {
  if (entry.distinct !== false && queue.some(({ key }) => key === entry.key)) return queue
  const [head] = queue
  if (head && !head.isOptional && entry.isOptional) return queue
  if (head?.priority !== MODAL) return [entry]
  return entry.priority === MODAL ? [...queue, entry] : queue
}

const store = getDefaultStore()
let lastTimestamp = 0

const WRITING_PAUSE = 1_000
/** Keys of entries that wait until the user stops typing. */
const heldBack = new Set<string>()

function comeBack(entry: ModalityEntry): void {
  if (heldBack.delete(entry.key)) enqueue(entry)
}

function enqueue(entry: ModalityEntry): void {
  if (entry.route !== undefined && isTyping()) {
    heldBack.add(entry.key)
    setTimeout(comeBack, WRITING_PAUSE, entry)
    return
  }
  lastTimestamp = Math.max(Date.now(), lastTimestamp + 1)
  const queued = { duration: DEFAULT_DURATION, ...entry, timestamp: lastTimestamp }
  store.set(modalityQueueAtom, queue => insert(queue, queued))
}

/** Shows an entry after the current interactions and animations. */
export const pushModal = (entry: ModalityEntry): void => afterInteractions(() => enqueue(entry))

/** Removes the visible entry or, if there is none, the first one in the queue. */
export function dismissModal(): void {
  const drawn = store.get(drawnEntryAtom)
  store.set(modalityQueueAtom, queue =>
    drawn ? queue.filter(({ key }) => key !== drawn.key) : queue.slice(1),
  )
}

/** Removes only this entry. Returns false if it was already gone, as after a double press. */
export function dismissOwn(key: string): boolean {
  heldBack.delete(key)
  const queue = store.get(modalityQueueAtom)
  const rest = queue.filter(entry => entry.key !== key)
  store.set(modalityQueueAtom, rest)
  return rest.length < queue.length
}

/** For a change of user. Only entries that cover ongoing work stay. */
export function dismissAll(): void {
  heldBack.clear()
  store.set(modalityQueueAtom, queue => queue.filter(({ isWork }) => isWork))
}

/** Called by the renderer when an entry's time is over. */
export const removeEntry = ({ timestamp }: QueuedEntry): void =>
  store.set(modalityQueueAtom, queue => queue.filter(entry => entry.timestamp !== timestamp))

let toastCount = 0

type Message = Omit<ToastOptions, 'key'>

/** Creates a toast's entry. With a `key`, the toast is not repeated while it is visible. */
export const toast = ({
  key = `toast_${toastCount++}`,
  ...options
}: Message & { key?: string }): ModalityEntry => ({
  key,
  body: { toast: { key, ...options } },
  priority: TOAST,
  dismiss: 'time',
  duration: options.delay ?? TOAST_DURATION,
  absoluteFill: false,
})

/** Shows an entry on the next frame, without waiting for animations. For responses to a press. */
export const showModal = (entry: ModalityEntry): void => onNextFrame(() => enqueue(entry))

/** Shows a toast about a success or a failure. The same toast can be repeated immediately. */
export const notify = ({ icon = 'PelkoDefaultIcon', ...options }: Message): void =>
  showModal(toast({ icon, ...options }))

/** Creates the entry of a modal that covers the window until it is closed. */
export const dialog = (
  key: string,
  body: ModalityBody,
  route?: RouteName | null,
): ModalityEntry => ({
  key,
  body,
  route,
  priority: MODAL,
  dismiss: 'interaction',
  absoluteFill: true,
})

/**
 * Shows a dialog on the next frame or, with a `route`, once that route is visible. `close` removes
 * only this dialog. It returns false if the dialog was already gone, as after a double press.
 */
export function showDialog(
  key: string,
  render: (close: () => boolean) => ReactElement,
  route?: RouteName,
): void {
  const body = render(() => dismissOwn(key))
  showModal(dialog(key, body, route))
}

const modality = { pushModal, dismissModal }

export const useModality = () => modality
