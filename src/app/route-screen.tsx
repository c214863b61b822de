import { type ComponentType, useEffect, useState } from 'react'
import { wait } from '#/domain/wait'
import { reportError } from '#/platform/diagnostics'
import { restartIfReleaseGone } from '#/platform/updates'
import type { ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { Loading, LoadingFailed } from '#/ui/screen/loaded'
import { nextScreens, screens } from './screens'
import { SplashScreen } from './splash-screen'

type AnyScreen = ComponentType<ScreenProps<RouteName>>

const loaded = new Map<RouteName, AnyScreen>()

async function loadScreen(name: RouteName): Promise<void> {
  const module = await screens[name]?.()
  // The cast is safe, because the type of `screens` gives each screen its route's parameters.
  if (module) loaded.set(name, module.default as AnyScreen)
}

/** Loads screens before they are opened. If this fails, they load when they are opened. */
export const preloadScreens = (names: RouteName[]): Promise<unknown> =>
  Promise.allSettled(names.filter(name => !loaded.has(name)).map(loadScreen))

/** Lets the current screen load its pictures and data first. */
const HEAD_START = 1_000

async function loadNextScreens(name: RouteName): Promise<void> {
  await wait(HEAD_START)
  for (const next of nextScreens[name] ?? []) await preloadScreens([next])
}

const USUAL_LOAD = 500
const LONGEST_LOAD = 10_000

export function RouteScreen(props: ScreenProps<RouteName>) {
  const { name } = props.route
  const [Screen, setScreen] = useState(() => loaded.get(name))
  const [isSlow, setIsSlow] = useState(false)
  const [hasFailed, setHasFailed] = useState(false)
  const isWaiting = !Screen && !hasFailed

  useEffect(() => {
    if (!isWaiting) return
    const timers = [
      setTimeout(() => setIsSlow(true), USUAL_LOAD),
      // If the screen still arrives after this, it replaces the error.
      setTimeout(() => setHasFailed(true), LONGEST_LOAD),
    ]
    loadScreen(name).then(
      () => setScreen(() => loaded.get(name)),
      error => {
        reportError(error, `Loading the screen ${name}`)
        setHasFailed(true)
        restartIfReleaseGone().catch(() => {})
      },
    )
    return () => timers.forEach(clearTimeout)
  }, [isWaiting, name])

  const isReady = Boolean(Screen)
  useEffect(() => {
    if (isReady) void loadNextScreens(name)
  }, [isReady, name])

  if (Screen) return <Screen {...props} />
  // On the first visit, the splash screen stays until the intro has loaded.
  if (isWaiting && name === RouteName.Intro) return <SplashScreen />
  if (isWaiting) return isSlow && <Loading />
  // In a browser without a network, a screen that was never opened may not be available.
  return <LoadingFailed onRetry={() => setHasFailed(false)} />
}
