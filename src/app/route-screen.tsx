import { type ComponentType, useEffect, useState } from 'react'
import { wait } from '#/domain/wait'
import { reportError } from '#/platform/diagnostics'
import type { ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { LoadingFailed } from '#/ui/screen/loaded'
import { nextScreens, screens } from './screens'
import { SplashScreen } from './splash-screen'

type AnyScreen = ComponentType<ScreenProps<RouteName>>

const loaded = new Map<RouteName, AnyScreen>()

export async function loadScreen(name: RouteName): Promise<void> {
  const module = await screens[name]?.()
  // The table ties each screen to its own route's parameters.
  if (module) loaded.set(name, module.default as AnyScreen)
}

/** Loads screens before they are opened; one that cannot be had now is asked for again then. */
export const preloadScreens = (names: RouteName[]): Promise<unknown> =>
  Promise.allSettled(names.filter(name => !loaded.has(name)).map(loadScreen))

/** The screen just opened comes first, with its pictures and data. */
const HEAD_START = 1_000

async function loadNextScreens(name: RouteName): Promise<void> {
  await wait(HEAD_START)
  for (const next of nextScreens[name] ?? []) await preloadScreens([next])
}

/** Draws any route: its screen, once that is loaded. */
export function RouteScreen(props: ScreenProps<RouteName>) {
  const { name } = props.route
  const [Screen, setScreen] = useState(() => loaded.get(name))
  const [hasFailed, setHasFailed] = useState(false)
  const isWaiting = !Screen && !hasFailed

  useEffect(() => {
    if (!isWaiting) return
    loadScreen(name).then(
      () => setScreen(() => loaded.get(name)),
      error => {
        reportError(error, `Loading the screen ${name}`)
        setHasFailed(true)
      },
    )
  }, [isWaiting, name])

  const isReady = Boolean(Screen)
  useEffect(() => {
    if (isReady) void loadNextScreens(name)
  }, [isReady, name])

  if (Screen) return <Screen {...props} />
  // On a first visit the splash stays until there is something to see.
  if (isWaiting) return name === RouteName.Intro ? <SplashScreen /> : null
  // In a browser without a network a screen that was never opened cannot be had.
  return <LoadingFailed onRetry={() => setHasFailed(false)} />
}
