/** The part of the service worker that shows push messages, even while no page is open. */

// Without this, the worker would not control the page that has registered it.
self.addEventListener('activate', event => event.waitUntil(self.clients.claim()))

/** @param {{ notification: NotificationOptions & { title?: string }, data?: object }} message */
const show = ({ notification: { title = '', ...options }, data }) =>
  self.registration.showNotification(title, {
    ...options,
    data: { notification: { title, body: options.body }, data },
  })

/** The address stays in the browser's history, so it must not contain the message's text. */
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
// The page forwards messages from the local cloud. Its other messages are for the offline worker.
self.addEventListener('message', event => {
  if (event.data.notification) event.waitUntil(show(event.data))
})
self.addEventListener('notificationclick', event => {
  event.notification.close()
  event.waitUntil(open(event.notification.data))
})
