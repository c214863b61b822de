/**
 * The service worker of an export. It caches a whole release and serves the app from there. The
 * next release is cached beside it, and waits until a page activates it or the last page is closed.
 */
import '../../public/push-messages'
import { createHandlerBoundToURL, precacheAndRoute } from 'workbox-precaching'
import { NavigationRoute, registerRoute } from 'workbox-routing'
import { CacheFirst, StaleWhileRevalidate } from 'workbox-strategies'

const { files, languages } = RELEASE

precacheAndRoute(files)
// The app has no pages in these folders. Addresses below `/__/` belong to the hosting service.
const denylist = [/^\/(__|_expo|assets|fonts)\//]
registerRoute(new NavigationRoute(createHandlerBoundToURL('/'), { denylist }))

const isOwn =
  (folder, type) =>
  ({ sameOrigin, url }) =>
    sameOrigin && url.pathname.startsWith(folder) && url.pathname.endsWith(type)
registerRoute(isOwn('/assets/', '.png'), new CacheFirst({ cacheName: 'pictures' }))
registerRoute(isOwn('/fonts/', '.woff2'), new StaleWhileRevalidate({ cacheName: 'fonts' }))

// A language gets a cache on its first use in this browser. New releases then include its files.
for (const [language, paths] of Object.entries(languages))
  registerRoute(({ url }) => paths.includes(url.pathname), new CacheFirst({ cacheName: language }))

async function fetchLanguages() {
  for (const [language, paths] of Object.entries(languages))
    if (await caches.has(language)) await (await caches.open(language)).addAll(paths)
}

/** Without a limit, pictures that a release has replaced would stay forever. */
const MOST_PICTURES = 150

async function deleteOldFiles() {
  const deleteFrom = async (name, choose) => {
    const cache = await caches.open(name)
    for (const request of choose(await cache.keys())) await cache.delete(request)
  }
  await deleteFrom('pictures', kept => kept.slice(0, -MOST_PICTURES))
  for (const [language, paths] of Object.entries(languages))
    if (await caches.has(language))
      await deleteFrom(language, kept =>
        kept.filter(({ url }) => !paths.includes(new URL(url).pathname)),
      )
}

self.addEventListener('install', event => event.waitUntil(fetchLanguages()))
self.addEventListener('activate', event => event.waitUntil(deleteOldFiles()))
self.addEventListener('message', ({ data }) => {
  if (data === 'takeOver') self.skipWaiting()
})
