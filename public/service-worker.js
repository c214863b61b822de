/**
 * Works beside the pages: opens the app without a network, and shows push messages when no page is in
 * front, too.
 */

// The page that has started it as well, from then on.
self.addEventListener('activate', event => event.waitUntil(self.clients.claim()))

/** For this long a start waits for the network. */
const PATIENCE = 3_000

/** What `kept-app.ts` has kept stands in for a file of the app that the network does not bring. */
async function load(request) {
  const isPage = request.mode === 'navigate'
  const coming = fetch(request)
  const late = new Promise(resolve => isPage && setTimeout(resolve, PATIENCE))
  const answer = await Promise.race([coming, late]).catch(() => undefined)
  return answer ?? (await caches.match(isPage ? '/' : request.url)) ?? coming
}

self.addEventListener('fetch', event => {
  const { method, url } = event.request
  if (method === 'GET' && url.startsWith(self.location.origin))
    event.respondWith(load(event.request))
})

/** @param {{ notification: NotificationOptions & { title?: string }, data?: object }} message */
const show = ({ notification: { title = '', ...options }, data }) =>
  self.registration.showNotification(title, {
    ...options,
    data: { notification: { title, body: options.body }, data },
  })

/** The browser's history keeps the address: it names the place, and none of the message's words. */
function addressOf({ data }) {
  const { navigationRoute, userUid, isEndOfMonthModalOpen } = JSON.parse(data?.extra ?? '{}')
  const extra = JSON.stringify({ navigationRoute, userUid, isEndOfMonthModalOpen })
  const { amplitudeEventParams } = data ?? {}
  return `/#push=${encodeURIComponent(JSON.stringify({ data: { extra, amplitudeEventParams } }))}`
}

async function open(message) {
  const [page] = await self.clients.matchAll({ type: 'window', includeUncontrolled: true })
  if (!page) {
    await self.clients.openWindow(addressOf(message))
    return
  }
  page.postMessage({ openedPush: message })
  await page.focus()
}

self.addEventListener('push', event => event.waitUntil(show(event.data.json())))
// From the page, which hears the local cloud's outbox. The accounts' client posts here as well.
self.addEventListener('message', event => {
  if (event.data.notification) event.waitUntil(show(event.data))
})
self.addEventListener('notificationclick', event => {
  event.notification.close()
  event.waitUntil(open(event.notification.data))
})
