/**
 * A service worker without offline files, for `npm start`. An export replaces it with
 * `scripts/bundler/offline-worker.js`, whose cached files this one deletes.
 */
importScripts('/push-messages.js')

async function deleteFiles() {
  for (const name of await caches.keys()) await caches.delete(name)
}

self.addEventListener('install', () => self.skipWaiting())
self.addEventListener('activate', event => event.waitUntil(deleteFiles()))
