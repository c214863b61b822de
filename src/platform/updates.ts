/** Installs newer versions of the app's code. */
import { onAppForeground } from './app-state'
import { areRestartsHeld } from './restart-hold'
import type { UpdateRequest } from './updates-types'
import { isTyping } from './window'

/** Missing in old browsers and in some private windows. */
const serviceWorker: ServiceWorkerContainer | undefined = globalThis.navigator?.serviceWorker

/** Chromium may delay the activation of a new release until the page is left. */
const PATIENCE = 1_000

/** Activates a release that is waiting, and returns whether there was one. */
async function activateWaiting(): Promise<boolean> {
  const waiting = (await serviceWorker?.getRegistration())?.waiting
  waiting?.postMessage('takeOver')
  return Boolean(waiting)
}

/** Restarts with the newest release that the browser has cached. */
export async function restartApp(): Promise<void> {
  const hasChanged = new Promise(resolve =>
    serviceWorker?.addEventListener('controllerchange', resolve),
  )
  if (await activateWaiting())
    await Promise.race([hasChanged, new Promise(resolve => setTimeout(resolve, PATIENCE))])
  location.reload()
}

export const restartUnseen = restartApp

/** For restarts that the person asked for. Automatic restarts stay on the current screen. */
export async function restartAtHome(): Promise<void> {
  history.replaceState(null, '', '/')
  await restartApp()
}

const mayRestart = (): boolean => !isTyping() && !areRestartsHeld()

export function restartWhenFree(): void {
  if (mayRestart()) void restartApp()
  else setTimeout(restartWhenFree, 1_000)
}

// The first worker only starts to control the page that has registered it. A later one belongs to
// another release, which another tab may have activated: this page's files are then deleted.
let hasWorker = Boolean(serviceWorker?.controller)
serviceWorker?.addEventListener('controllerchange', () => {
  if (hasWorker) restartWhenFree()
  hasWorker = true
})

let waitingForReturn = false

function restartOnReturn(): void {
  if (waitingForReturn) return
  waitingForReturn = true
  onAppForeground(inFront => {
    if (inFront && mayRestart()) void restartApp()
  })
}

/** A new release is installed once all of its files are cached. */
export async function syncUpdate({ immediate, onInstalled }: UpdateRequest): Promise<void> {
  const registration = await serviceWorker?.getRegistration()
  if (!registration?.active) return
  await registration.update()
  const { installing } = registration
  if (installing)
    await new Promise(resolve =>
      installing.addEventListener('statechange', resolve, { once: true }),
    )
  if (!registration.waiting) return
  onInstalled()
  if (immediate) await activateWaiting()
  else restartOnReturn()
}

/**
 * Restarts a page that was opened right before a release: it has not cached its files yet, and the
 * server no longer has them.
 */
export async function restartIfReleaseGone(): Promise<void> {
  const own = document.querySelector<HTMLScriptElement>('script[defer][src*="/index-"]')
  if (own && (await fetch(own.src, { method: 'HEAD' })).status === 404) restartWhenFree()
}
