/**
 * How a browser tab gets what a phone gets from its system. `#link=ADDRESS` stands for a tapped
 * link, `#push=JSON` for a tapped message. Each is handled once and taken out of the address. Any
 * other page can open such an address: it may lead to a screen, and do nothing there.
 */
export type FragmentName = 'link' | 'push'

export function takeFragment(name: FragmentName): string | null {
  if (typeof location === 'undefined') return null
  const value = new URLSearchParams(location.hash.slice(1)).get(name)
  if (value !== null) history.replaceState(history.state, '', location.pathname + location.search)
  return value
}

export function onFragment(name: FragmentName, listener: (value: string) => void): () => void {
  // From the event: another listener may have taken it out of the address already.
  const read = ({ newURL }: HashChangeEvent) => {
    takeFragment(name)
    const value = new URLSearchParams(new URL(newURL).hash.slice(1)).get(name)
    if (value !== null) listener(value)
  }
  window.addEventListener('hashchange', read)
  return () => window.removeEventListener('hashchange', read)
}
