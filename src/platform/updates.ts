/** Newer code for the installed app, fetched between releases. */
import { onAppForeground } from './app-state'
import { readPage, scriptsOf } from './kept-app'
import { areRestartsHeld } from './restart-hold'
import type { UpdateRequest } from './updates-types'
import { isTyping } from './window'

export async function restartApp(): Promise<void> {
  location.reload()
}

export const restartUnseen = restartApp

/** What a person has asked for ends at the first screen; a restart by itself keeps the page's. */
export async function restartAtHome(): Promise<void> {
  history.replaceState(null, '', '/')
  location.reload()
}

let waitingForReturn = false

function restartOnReturn(): void {
  if (waitingForReturn) return
  waitingForReturn = true
  onAppForeground(inFront => {
    if (!inFront || isTyping() || areRestartsHeld()) return
    // Looks once more: without a network the page could not be loaded.
    const look = syncUpdate({ immediate: true, onProgress() {}, onInstalled() {} })
    look.catch(() => {})
  })
}

/** A browser has newer code when the page now names other scripts. */
export async function syncUpdate({ immediate, onInstalled }: UpdateRequest): Promise<void> {
  const answer = await fetch('/', { cache: 'no-store' })
  if (!answer.ok) return
  const served = scriptsOf(readPage(await answer.text()))
  const running = scriptsOf(document)
  if (served.length === 0 || served.every(script => running.includes(script))) return
  onInstalled()
  if (immediate) await restartApp()
  else restartOnReturn()
}
