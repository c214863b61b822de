/** Code updates between releases, from a simulated update server. */
import { act, cleanupAsync, render, renderHook, waitFor } from '@testing-library/react-native/pure'
import { fetchUpdateAsync, reloadAsync } from 'expo-updates'
import { AppState, type AppStateStatus } from 'react-native'
import { ErrorBoundary } from '#/app/error-boundary'
import { useCodePush } from '#/app/use-code-push'
import { core } from '#/data/core'

// Each check finds an update. Downloading and restarting are Jest functions, so the tests can
// count their calls.
jest.mock('expo-updates', () => ({
  isEnabled: true,
  checkForUpdateAsync: async () => ({ isAvailable: true }),
  addUpdatesStateChangeListener: () => ({ remove() {} }),
  fetchUpdateAsync: jest.fn(async () => ({ isNew: true })),
  reloadAsync: jest.fn(async () => {}),
}))

/**
 * Throws while rendering, because an error boundary does not catch errors from event handlers or
 * asynchronous code.
 */
const Broken = () => {
  throw new Error('This release is broken.')
}

afterEach(async () => {
  await cleanupAsync()
  jest.restoreAllMocks()
})

test('a release that crashes at its start downloads the next one', async () => {
  jest.spyOn(console, 'error').mockImplementation()
  render(
    <ErrorBoundary>
      <Broken />
    </ErrorBoundary>,
  )
  await waitFor(() => expect(fetchUpdateAsync).toHaveBeenCalledTimes(1))
})

test('an update restarts the app on a return from the background, not from Control Centre', async () => {
  jest.spyOn(core.auth, 'getCurrentUserUid').mockReturnValue('somebody')
  // The spy still calls the real method, but records its arguments, from which `pass` takes the
  // listeners.
  const listen = jest.spyOn(AppState, 'addEventListener')
  renderHook(useCodePush)
  await waitFor(() => expect(listen).toHaveBeenCalled())
  // Gives one state to all listeners before the next, as the system would.
  const pass = (states: AppStateStatus[]) =>
    act(async () => {
      for (const state of states) for (const [, listener] of listen.mock.calls) listener(state)
    })

  // Control Centre makes the app inactive without sending it to the background, so this must not
  // restart it. The sequence with 'background' must, exactly once.
  await pass(['inactive', 'active'])
  expect(reloadAsync).not.toHaveBeenCalled()
  await pass(['inactive', 'background', 'active'])
  expect(reloadAsync).toHaveBeenCalledTimes(1)
})
