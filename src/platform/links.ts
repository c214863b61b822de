/** Addresses that open the app, and addresses that the app opens. */
import { onFragment, takeFragment } from './fragment'

/** Links to the app's own site may invite somebody, or name a campaign. A reload repeats neither. */
function takeSiteLink(): string | null {
  if (typeof location === 'undefined') return null
  const { href, pathname, search } = location
  const [start] = pathname.split('invitation')
  if (start === pathname && !search.includes('amp_event')) return null
  history.replaceState(history.state, '', start)
  return href
}

const initialUrl = takeFragment('link') ?? takeSiteLink()

/** The path of the page at the start, which names a screen (`services/addresses.ts`). */
export const initialPath: string = globalThis.location?.pathname ?? '/'

/** Where this very app can be opened; a phone's has no such place. */
export const ownOrigin: string | undefined = globalThis.location?.origin

/** The address that launched the app, if one did. */
export const getInitialUrl = async (): Promise<string | null> => initialUrl

/** Every further address that the system hands to the running app. */
export const onUrl = (listener: (url: string) => void): (() => void) => onFragment('link', listener)

/** For addresses of our own. What people typed goes through `services/web-address.ts`. */
export async function openUrl(url: string): Promise<void> {
  window.open(url, '_blank', 'noopener')
}

/** The app's page in the system's settings; a browser has none. */
export const hasAppSettings: boolean = false
export const openAppSettings = async (): Promise<void> => {}
