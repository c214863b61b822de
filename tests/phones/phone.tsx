/** Starts the whole app as on a phone, and fails tests on anything that would break there. */
import { format } from 'node:util'
import {
  act,
  cleanupAsync,
  configure,
  fireEvent,
  render,
  screen,
  waitFor,
} from '@testing-library/react-native/pure'
import { getDefaultStore } from 'jotai'
import { KeyboardAvoidingView, Platform } from 'react-native'
import type { ReactTestInstance } from 'react-test-renderer'
import '#/app/entry'
import { Root } from '#/app/root'
import { preloadScreens } from '#/app/route-screen'
import { wait } from '#/domain/wait'
import { signInWithEmailAndPassword } from '#/platform/accounts'
import { recentErrors } from '#/platform/diagnostics'
import { settings } from '#/platform/settings'
import { uuid } from '#/platform/uuid'
import { dismissOwn, modalityQueueAtom } from '#/services/modality'
import { navigationRef } from '#/services/navigation'
import { RouteName } from '#/services/routes'

// Home's dialogs can appear at any moment and hide the screens from accessibility queries.
configure({ asyncUtilTimeout: 30_000, defaultIncludeHiddenElements: true })

const complaints = new Set<string>()

/**
 * Expected warnings: the app updates outside `act` when the cloud responds, its routes carry
 * records on purpose, and a mocked scroll view has no native node for sortable lists to follow.
 */
const harmless = /act\(|Non-serializable values|not initialized in useScrollOffset/
for (const level of ['warn', 'error'] as const)
  console[level] = (...values) => {
    const text = format(...values)
    if (!harmless.test(text)) complaints.add(text.slice(0, 1_000))
  }

afterEach(() => {
  const failures = recentErrors
    .splice(0)
    .map(({ label, error }) => `${label}: ${error.stack}`.slice(0, 1_000))
  const found = [...complaints, ...failures]
  complaints.clear()
  expect(found).toEqual([])
})

// Pending work must finish before Jest unloads the modules.
afterAll(async () => {
  await cleanupAsync()
  await wait(500)
})

interface Surroundings {
  isInText?: boolean
  /** A parent already avoids the keyboard. */
  hasRoom?: boolean
  isInOverlay?: boolean
}

/**
 * Finds what breaks on a phone: HTML elements, text outside a text component, header buttons without
 * content, and nested views that avoid the keyboard, which cause an endless layout loop.
 */
function inspect(node: ReactTestInstance | string, around: Surroundings = {}): string {
  if (typeof node === 'string') {
    if (!around.isInText && node) complaints.add(`Text outside a text component: "${node}"`)
    return node
  }
  const element: string = typeof node.type === 'string' ? node.type : ''
  if (/^[a-z]/.test(element)) complaints.add(`HTML element <${element}>`)
  const leavesRoom = node.type === KeyboardAvoidingView
  if (leavesRoom && around.hasRoom) complaints.add('Nested views that avoid the keyboard')
  const isModal = element.includes('Modal')
  if (isModal && around.isInOverlay) complaints.add('A modal that iOS cannot present')
  const within: Surroundings = {
    isInText: element ? element.includes('Text') : around.isInText,
    // A modal has its own layout.
    hasRoom: leavesRoom || (around.hasRoom && !isModal),
    isInOverlay: around.isInOverlay || element === 'RNSFullWindowOverlay',
  }
  const contents = node.children.map(child => inspect(child, within)).join('')
  const isHeaderSide =
    element === 'RNSScreenStackHeaderSubview' && /left|right/.test(node.props.type)
  if (Platform.OS === 'ios' && isHeaderSide && /^(View)*$/.test(contents))
    complaints.add('An empty button in the header from iOS 26 on')
  return element + contents
}

const LOOK_EVERY = 150
const MOST_LOOKS = 30

/** Inspects the screen until it has loaded and no longer changes. */
export async function settle(): Promise<void> {
  let before = ''
  for (let look = 0, stillLooks = 0; look < MOST_LOOKS && stillLooks < 2; look++) {
    await act(() => wait(LOOK_EVERY))
    const shown = inspect(screen.UNSAFE_root)
    const isLoading = shown.includes('ActivityIndicator')
    stillLooks = shown === before && !isLoading ? stillLooks + 1 : 0
    before = shown
  }
}

interface Place {
  pageX: number
  pageY: number
}

/** A press without a place comes from a screen reader. */
export const press = (element: ReactTestInstance, place?: Place) =>
  void fireEvent.press(element, { currentTarget: element, nativeEvent: { ...place } })

/** Closes all dialogs, because Home's would keep later ones waiting in the queue. */
export function dismissModals({ but }: { but?: string } = {}): void {
  for (const { key } of getDefaultStore().get(modalityQueueAtom))
    if (key !== but) act(() => void dismissOwn(key))
}

/** Starts the app unless it is running. Restarts it after a screen has crashed it. */
export async function startApp(): Promise<void> {
  if (navigationRef.isReady()) return
  await cleanupAsync()
  await preloadScreens([RouteName.Intro, RouteName.IntroSignIn, RouteName.Main, RouteName.Home])
  render(<Root />)
  await waitFor(() => expect(navigationRef.isReady()).toBe(true))
  await waitFor(() =>
    expect(Object.values(RouteName)).toContain(navigationRef.getCurrentRoute()?.name),
  )
}

/** Signs in to a new account with weeks of sample data. Returns its user id. */
export async function signInToLivedInDay(): Promise<string> {
  const email = `${uuid()}@example.com`
  const { host, services } = settings.localCloud!
  const answer = await fetch(`http://${host}:${services}/lived-in-day`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ email }),
  })
  await signInWithEmailAndPassword(email, 'secret12')
  return (await answer.json()).uid
}

export const waitForHome = () => screen.findByText(/Screens off/)
