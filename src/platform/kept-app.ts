/** The app's own files, kept so that the browser opens it without a network, too. */
import { startServiceWorker } from './service-worker'

/** Every address shows this one. */
const PAGE = '/'

export const readPage = (text: string): Document =>
  new DOMParser().parseFromString(text, 'text/html')

export const scriptsOf = (page: Document): string[] =>
  Array.from(page.querySelectorAll('script[src]'), script => script.getAttribute('src') ?? '')

const addressOf = (path: string): string => new URL(path, location.origin).href

/** What has a hash in its name never changes. */
const isFixed = (address: string): boolean => /[.-][0-9a-f]{32}\./.test(address)

/** The app's files that this page has loaded. */
const loaded = new Set<string>()

if (typeof document !== 'undefined')
  new PerformanceObserver(list => {
    for (const { name } of list.getEntries())
      if (name.startsWith(location.origin) && name !== addressOf(PAGE)) loaded.add(name)
  }).observe({ type: 'resource', buffered: true })

/** Keeps the page, what it names and what has been loaded so far, in place of older files. */
export async function keepApp(): Promise<void> {
  if (!('serviceWorker' in navigator)) return
  await startServiceWorker()
  const answer = await fetch(PAGE, { cache: 'no-store' })
  const named = scriptsOf(readPage(await answer.clone().text())).map(addressOf)

  const kept = await caches.open('app')
  const held = (await kept.keys()).map(({ url }) => url)
  const add = (files: Iterable<string>) =>
    [...files].filter(file => !isFixed(file) || !held.includes(file)).map(file => kept.add(file))
  await Promise.all(add(named))
  await Promise.allSettled(add(loaded))
  await kept.put(PAGE, answer)
  const current = new Set([...named, ...loaded, addressOf(PAGE)])
  await Promise.all(held.filter(url => !current.has(url)).map(url => kept.delete(url)))
}
