/**
 * Works beside the pages: opens the app without a network, and shows push messages when no page is in
 * front, too.
 */

// The page that has started it as well, from then on.
self.addEventListener('activate', event => event.waitUntil(self.clients.claim()))

/** For this long a start waits for the network. */
const PATIENCE = 3_000

/** The page came without the network, whatever the browser says of it: so do its files. */
let isCutOff = false

/** What `kept-app.ts` has kept stands in for what the network does not bring. */
async function openPage(request) {
  const coming = fetch(request)
  const late = new Promise(resolve => setTimeout(resolve, PATIENCE))
  const page = await Promise.race([coming, late]).catch(() => undefined)
  isCutOff = !page
  return page ?? (await caches.match('/')) ?? coming
}

const loadFile = request => fetch(request).catch(() => caches.match(request.url))

self.addEventListener('fetch', event => {
  const { method, mode, url } = event.request
  if (method !== 'GET' || !url.startsWith(self.location.origin)) return
  if (mode === 'navigate') event.respondWith(openPage(event.request))
  // With a network files come faster without a detour.
  else if (isCutOff || !navigator.onLine) event.respondWith(loadFile(event.request))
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
