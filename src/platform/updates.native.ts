import { reloadAppAsync } from 'expo'
import {
  addUpdatesStateChangeListener,
  checkForUpdateAsync,
  fetchUpdateAsync,
  isEnabled,
  reloadAsync,
} from 'expo-updates'
import { onAppForeground } from './app-state'
import { areRestartsHeld } from './restart-hold'
import { noteRestart } from './restart-note'
import type { UpdateRequest } from './updates-types'

/** For restarts before anything is shown. A link or message that launched the app still opens. */
export const restartUnseen = (): Promise<void> => (isEnabled ? reloadAsync() : reloadAppAsync())

export function restartApp(): Promise<void> {
  noteRestart()
  return restartUnseen()
}

export const restartAtHome = restartApp

/** Native builds contain all of their files. */
export const restartIfReleaseGone = async (): Promise<void> => {}

let waitingForReturn = false

function restartOnReturn(): void {
  if (waitingForReturn) return
  waitingForReturn = true
  onAppForeground(inFront => {
    if (inFront && !areRestartsHeld()) void restartApp()
  })
}

export async function syncUpdate(request: UpdateRequest): Promise<void> {
  if (!isEnabled || !(await checkForUpdateAsync()).isAvailable) return
  request.onProgress(0)
  const progress = addUpdatesStateChangeListener(({ context }) =>
    request.onProgress(context.downloadProgress),
  )
  try {
    if (!(await fetchUpdateAsync()).isNew) return
  } finally {
    progress.remove()
  }
  request.onInstalled()
  // Nobody is signed in, so the link or message that launched the app is still to be opened.
  if (request.immediate) await restartUnseen()
  else restartOnReturn()
}
