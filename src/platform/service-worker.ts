/**
 * Registers the service worker, which caches the app's files (`scripts/bundler/offline-worker.js`)
 * and shows push messages (`public/push-messages.js`).
 */
export async function startServiceWorker(): Promise<void> {
  if (!('serviceWorker' in navigator)) return
  await navigator.serviceWorker.register('/service-worker.js')
  const { active } = await navigator.serviceWorker.ready
  // It also caches the pictures and fonts that the page has already loaded.
  // `performance.getEntriesByType` would be empty under the clock of the browser tests.
  new PerformanceObserver((loaded, observer) => {
    observer.disconnect()
    const urlsToCache = loaded.getEntries().map(({ name }) => name)
    active?.postMessage({ type: 'CACHE_URLS', payload: { urlsToCache } })
  }).observe({ type: 'resource', buffered: true })
}
