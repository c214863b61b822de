/** Installs newer versions of the app's code. */
import { mayRestart } from './restart-hold'
import type { SyncUpdate } from './updates-types'

/** Missing in old browsers and in some private windows. */
const serviceWorker: ServiceWorkerContainer | undefined = globalThis.navigator?.serviceWorker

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

/**
 * Restarts with the newest release that the browser has cached. Its worker takes over once the old
 * one has answered all requests. A reload before that would bring back the old release.
 */
export async function restartApp(): Promise<void> {
  const waiting = (await serviceWorker?.getRegistration())?.waiting
  if (!waiting) return location.reload()
  // No worker controls a page after a hard reload.
  hasWorker = true
  waiting.postMessage('takeOver')
}

export const restartUnseen = restartApp

/** For restarts that the person asked for. Automatic restarts stay on the current screen. */
export async function restartAtHome(): Promise<void> {
  history.replaceState(null, '', '/')
  await restartApp()
}

/** A new release is installed once all of its files are cached. */
export const syncUpdate: SyncUpdate = async () => {
  const registration = await serviceWorker?.getRegistration()
  if (!registration?.active) return false
  await registration.update()
  const { installing } = registration
  if (installing)
    await new Promise(resolve =>
      installing.addEventListener('statechange', resolve, { once: true }),
    )
  return Boolean(registration.waiting)
}

/**
 * Restarts a page that was opened right before a release: it has not cached its files yet, and the
 * server no longer has them.
 */
export async function restartIfReleaseGone(): Promise<void> {
  const own = document.querySelector<HTMLScriptElement>('script[defer][src*="/index-"]')
  if (own && (await fetch(own.src, { method: 'HEAD' })).status === 404) restartWhenFree()
}
