/**
 * Gives a browser tab what a phone gets from its system. `#link=ADDRESS` stands for a tapped link,
 * `#push=JSON` for a tapped message. Each is handled once and removed from the address. Any other
 * page can open such an address, so it can lead to a screen but never trigger an action.
 */
export type FragmentName = 'link' | 'push'

export function takeFragment(name: FragmentName): string | null {
  if (typeof location === 'undefined') return null
  const value = new URLSearchParams(location.hash.slice(1)).get(name)
  if (value !== null) history.replaceState(history.state, '', location.pathname + location.search)
  return value
}

export function onFragment(name: FragmentName, listener: (value: string) => void): () => void {
  // Read the event, since another listener may already have removed the fragment.
  const read = ({ newURL }: HashChangeEvent) => {
    takeFragment(name)
    const value = new URLSearchParams(new URL(newURL).hash.slice(1)).get(name)
    if (value !== null) listener(value)
  }
  window.addEventListener('hashchange', read)
  return () => window.removeEventListener('hashchange', read)
}
