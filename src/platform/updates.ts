/** Newer code for the installed app, fetched between releases. */
import type { UpdateRequest } from './updates-types'

export async function restartApp(): Promise<void> {
  location.reload()
}

const scriptsOf = (page: Document): string[] =>
  Array.from(page.querySelectorAll('script[src]'), script => script.getAttribute('src') ?? '')

/** A browser has newer code when the page's address now names other scripts. */
export async function syncUpdate({ immediate, onInstalled }: UpdateRequest): Promise<void> {
  const answer = await fetch(location.pathname, { cache: 'no-store' })
  if (!answer.ok) return
  const served = scriptsOf(new DOMParser().parseFromString(await answer.text(), 'text/html'))
  const running = scriptsOf(document)
  if (served.length === 0 || served.every(script => running.includes(script))) return
  onInstalled()
  if (immediate) await restartApp()
}
