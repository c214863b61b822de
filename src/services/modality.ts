/**
 * The one queue of everything that lies over the screens: modals, tutorials and toasts. At most one
 * entry is drawn at a time, by `ModalityProvider` in app/.
 */
import { atom, getDefaultStore } from 'jotai'
import type { ReactElement } from 'react'
import { afterInteractions, onNextFrame } from '#/platform/schedule'
import { isTyping } from '#/platform/window'
import { currentRouteNameAtom } from './current-route'
import type { RouteName } from './routes'

/** The mascots of the icon set, by name: workers cannot draw. */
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
  /** Stands at the right; a press also takes the toast away. */
  link?: { label: string; onPress(): void }
  /** Milliseconds on the screen; 1,000 without it. */
  delay?: number | null
}

/** A screen gives the element to draw; a worker names a modal that app/ knows. */
export type ModalityBody =
  ReactElement | { toast: ToastOptions } | { modal: 'AlarmSettingPermissionModal' }

export interface ModalityEntry {
  /** An entry is dropped while another with its key is queued. */
  key: string
  body: ModalityBody
  /** 1 for a modal, 3 for a toast. */
  priority: 1 | 3
  /** "time": leaves by itself, `duration` milliseconds after it began to be drawn. */
  dismiss?: 'interaction' | 'time'
  duration?: number
  distinct?: boolean
  /** Drawn in a layer over the whole window; otherwise the body places itself. */
  absoluteFill?: boolean
  /**
   * For what nobody has asked for: it waits until this route, or with null any, is on the screen, and
   * nobody is writing there.
   */
  route?: RouteName | null
  /** Covers work under way, which takes it away when it is done. */
  isWork?: boolean
}

export interface QueuedEntry extends ModalityEntry {
  duration: number
  /** Milliseconds since 1970, different for every entry. */
  timestamp: number
}

const MODAL = 1
const TOAST = 3
const DEFAULT_DURATION = 2_000
const TOAST_DURATION = 1_000

export const modalityQueueAtom = atom<QueuedEntry[]>([])

const findDrawn = (queue: QueuedEntry[], route: string | null): QueuedEntry | undefined =>
  queue.find(entry => !entry.route || entry.route === route)

/** The entry on the screen: the first that may show on the current route. */
export const drawnEntryAtom = atom(get =>
  findDrawn(get(modalityQueueAtom), get(currentRouteNameAtom)),
)

/**
 * A toast makes way for whatever comes; while a modal waits or shows, new toasts are dropped and
 * new modals queue up behind it.
 */
function insert(queue: QueuedEntry[], entry: QueuedEntry): QueuedEntry[] {
  if (entry.distinct !== false && queue.some(({ key }) => key === entry.key)) return queue
  const [head] = queue
  if (head?.priority !== MODAL) return [entry]
  return entry.priority === MODAL ? [...queue, entry] : queue
}

const store = getDefaultStore()
let lastTimestamp = 0

const WRITING_PAUSE = 1_000
/** What may not take the focus from who is writing, by key. */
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

/** From anywhere: shows once the interactions and animations under way have finished. */
export const pushModal = (entry: ModalityEntry): void => afterInteractions(() => enqueue(entry))

/** Takes away what is drawn or, when nothing is, what waits first. */
export function dismissModal(): void {
  const drawn = store.get(drawnEntryAtom)
  store.set(modalityQueueAtom, queue =>
    drawn ? queue.filter(({ key }) => key !== drawn.key) : queue.slice(1),
  )
}

/**
 * For who has put an entry there: takes away that one and nothing else. False when it had left
 * already, as at the second of two quick presses.
 */
export function dismissOwn(key: string): boolean {
  heldBack.delete(key)
  const queue = store.get(modalityQueueAtom)
  const rest = queue.filter(entry => entry.key !== key)
  store.set(modalityQueueAtom, rest)
  return rest.length < queue.length
}

/** What it says was meant for a person who has gone. */
export function dismissAll(): void {
  heldBack.clear()
  store.set(modalityQueueAtom, queue => queue.filter(({ isWork }) => isWork))
}

/** The end of an entry's time; called by what draws it. */
export const removeEntry = ({ timestamp }: QueuedEntry): void =>
  store.set(modalityQueueAtom, queue => queue.filter(entry => entry.timestamp !== timestamp))

let toastCount = 0

type Message = Omit<ToastOptions, 'key'>

/** A toast's entry. With a key of its own it is not shown again while it shows. */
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

/** For what answers a press: shows on the next frame, without waiting for animations. */
export const showModal = (entry: ModalityEntry): void => onNextFrame(() => enqueue(entry))

/** A toast that says what has been done, or why not. The same may be said again at once. */
export const notify = ({ icon = 'PelkoDefaultIcon', ...options }: Message): void =>
  showModal(toast({ icon, ...options }))

/** The entry of a modal that covers the window and stays until it is closed. */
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
 * Shows a dialog on the next frame; with a route, only on that one. `close` takes away this dialog
 * and no other, and answers false when it has gone already, as at the second of two quick presses.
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
