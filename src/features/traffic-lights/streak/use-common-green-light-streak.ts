/*
 * Turns this week's lights and the used shields into the seven-day row's data, keeps it in the
 * store and returns it from there. A change of language, lights or shields builds the row again.
 */
import { useAtomValue } from 'jotai'
import { useLayoutEffect } from 'react'
import { shallowEqual } from 'react-redux'
import { getTrafficLightsStreak } from '#/domain/lights/streak-progress'
import { capitalize } from '#/domain/texts'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import {
  type GreenLightStreakDay,
  oneWeekGreenLightStreakUpdated,
} from '#/store/slices/traffic-light'
import { isInWeek } from '#/store/week/dates'

/** Updates and returns the marks of the week row on the streak screens. */
export function useCommonGreenLightStreak(): GreenLightStreakDay[] {
  const dispatch = useAppDispatch()
  const language = useAtomValue(languageAtom)
  // The filter makes a new array on each run. Comparing the elements keeps the old array if
  // nothing in it changed; otherwise the dispatch below would change lights, run the effect again
  // and never come to rest.
  const lights = useAppSelector(
    ({ trafficLight, home }) => trafficLight.trafficLights.filter(isInWeek(home)),
    shallowEqual,
  )
  const usedShields = useAppSelector(({ trafficLight }) => trafficLight.usedStreakShieldInfos)

  // Runs before the first paint, which would otherwise show the row of the last visit.
  useLayoutEffect(() => {
    const days = getTrafficLightsStreak(lights, usedShields).map(day => ({
      key: day.date.toISOString(),
      isSuccess: day.status === 'success',
      dayOfWeek: capitalize(formatLocaleDateString(day.date, 'weekday_short', language)),
      isUsedShield: day.isUsedShield,
    }))
    // The names are stored already translated, which is why language is a dependency.
    dispatch(oneWeekGreenLightStreakUpdated(days))
  }, [dispatch, language, lights, usedShields])

  return useAppSelector(({ trafficLight }) => trafficLight.oneWeekGreenLightStreak)
}
