/**
 * A service worker without offline files, for `npm start`. An export replaces it by
 * `scripts/bundler/offline-worker.js`. If it is released itself, it removes that one's files.
 */
importScripts('/push-messages.js')

async function deleteFiles() {
  for (const name of await caches.keys()) await caches.delete(name)
}

self.addEventListener('install', () => self.skipWaiting())
// Chromium may have delayed the call above (src/platform/updates.ts).
self.addEventListener('message', ({ data }) => {
  if (data === 'takeOver') self.skipWaiting()
})
self.addEventListener('activate', event => event.waitUntil(deleteFiles()))
