import { reloadAppAsync } from 'expo'
import {
  addUpdatesStateChangeListener,
  checkForUpdateAsync,
  fetchUpdateAsync,
  isEnabled,
  reloadAsync,
} from 'expo-updates'
import { noteRestart } from './restart-note'
import type { SyncUpdate } from './updates-types'

/** For restarts before anything is shown. A link or message that launched the app still opens. */
export const restartUnseen = (): Promise<void> => (isEnabled ? reloadAsync() : reloadAppAsync())

export function restartApp(): Promise<void> {
  noteRestart()
  return restartUnseen()
}

export const restartAtHome = restartApp

/** Native builds contain all of their files. */
export const restartIfReleaseGone = async (): Promise<void> => {}

export const syncUpdate: SyncUpdate = async onProgress => {
  if (!isEnabled || !(await checkForUpdateAsync()).isAvailable) return false
  onProgress(0)
  const progress = addUpdatesStateChangeListener(({ context }) =>
    onProgress(context.downloadProgress),
  )
  try {
    return (await fetchUpdateAsync()).isNew
  } finally {
    progress.remove()
  }
}
