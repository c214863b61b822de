/** Opens every route of the app, with the parameters from `tests/samples.ts`. */
import { act } from '@testing-library/react-native/pure'
import { preloadScreens } from '#/app/route-screen'
import { screens } from '#/app/screens'
import { core } from '#/data/core'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { userProfileFetched } from '#/store/slices/user'
import { store } from '#/store/store'
import { inventParams, type MadeByTheApp, signedOutRoutes } from '../samples'
import { dismissModals, settle, signInToLivedInDay, startApp, waitForHome } from './phone'
import { readDay, samples } from './samples'

const routes = Object.entries(RouteName).filter(([, name]) => name in screens)

const isMadeByTheApp = (name: RouteName): name is MadeByTheApp => name in samples

function getParams(name: RouteName) {
  const day = readDay(store.getState())
  if (isMadeByTheApp(name)) return samples[name](day)
  return inventParams(day.profile?.userUid ?? '', day.today)[name]
}

async function visit(name: RouteName, from: RouteName): Promise<void> {
  // Loaded here first, because the app would hide the reason for a failure.
  await screens[name]?.()
  await preloadScreens([name])
  await startApp()
  act(() => navigateTo(from))
  dismissModals()
  // The navigator logs an error for an unknown route, which fails the test.
  act(() => navigateTo(name, getParams(name)))
  await settle()
}

beforeAll(startApp)

describe('signed out:', () => {
  test.each(routes.filter(([, name]) => signedOutRoutes.includes(name)))('%s', (_, name) =>
    visit(name, RouteName.IntroSignIn),
  )
})

describe('signed in:', () => {
  beforeAll(async () => {
    const profile = await core.user.getById(await signInToLivedInDay())
    act(() => void store.dispatch(userProfileFetched(profile)))
    await waitForHome()
  })

  test.each(routes.filter(([, name]) => !signedOutRoutes.includes(name)))('%s', (_, name) =>
    visit(name, RouteName.Home),
  )
})
