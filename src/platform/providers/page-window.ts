const CLOSED_CHECK_INTERVAL = 300

/** Shows a page in a new window until it answers. Null if the user closes it. */
export function askPage(address: string): Promise<string | null> {
  const query = new URLSearchParams({ returnTo: window.location.origin })
  const popup = window.open(`${address}?${query}`, '_blank', 'popup,width=420,height=720')
  if (!popup) return Promise.reject(new Error('The browser has blocked the window.'))

  return new Promise(resolve => {
    const finish = (answer: string | null) => {
      clearInterval(timer)
      window.removeEventListener('message', onMessage)
      popup.close()
      resolve(answer)
    }
    const onMessage = ({ source, origin, data }: MessageEvent) => {
      if (source === popup && origin === new URL(address).origin) finish(data)
    }
    const timer = setInterval(() => popup.closed && finish(null), CLOSED_CHECK_INTERVAL)
    window.addEventListener('message', onMessage)
  })
}
