import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { useAppSelector } from '#/store/hooks'
import type { RootState } from '#/store/reducers'
import { isWhole } from '#/store/week/sync-state'
import { UnconfirmedNotice } from '#/ui/screen/unconfirmed-notice'

function isDayKnown(state: RootState): boolean {
  const { home, trafficLight, weekSync } = state
  if (!weekSync.isOffline || home.selectedDate >= home.currentDate) return true
  const isUnlit = trafficLight.trafficLights.some(
    ({ date, light }) => +date === +home.selectedDate && light === TrafficLightColor.empty,
  )
  return isWhole(state, home) && !isUnlit
}

/** Warns that an empty cell of a past day can be a finished habit that has not been loaded yet. */
export const PastNotice = () => <UnconfirmedNotice isConfirmed={useAppSelector(isDayKnown)} />
