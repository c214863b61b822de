/** Loads the visible week's lights, and makes the day buttons of the home's strip from them. */
import { call, delay, put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { formatDateId, startOfDay } from '#/domain/dates'
import type { DailyRetrospect } from '#/domain/diary/daily-retrospect'
import type { Language } from '#/domain/language'
import { paintLightWeek } from '#/domain/lights/light-week'
import {
  DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
  type TrafficLight,
  TrafficLightColor,
} from '#/domain/lights/traffic-light'
import { getDayOfWeek } from '#/localization/date-formats'
import { kvStorage } from '#/platform/storage'
import { TRAFFIC_LIGHTS_STORAGE_KEY } from '#/store/cache-keys'
import { serializeList } from '#/store/cache-text'
import type { RootState } from '#/store/reducers'
import {
  type emittingTrafficLights,
  type TrafficLightButton,
  trafficLightButtonsUpdated,
  trafficLightsEmitted,
  trafficLightsFetched,
} from '#/store/slices/traffic-light'
import { weekPartAnswered } from '#/store/slices/week-sync'
import { isLoading } from '#/store/status'

export function* publishTrafficLights(lights: TrafficLight[]) {
  yield* put(trafficLightsFetched(lights))
  kvStorage.set(TRAFFIC_LIGHTS_STORAGE_KEY, serializeList(lights))
}

export function* loadTrafficLights({ payload }: ReturnType<typeof emittingTrafficLights>) {
  const { userProfile, startDate, finishDate } = payload
  const { userUid } = userProfile
  const earlierGreenLightSuccessRatio = yield* call(() =>
    core.trafficLight.getEffectiveGreenLightSuccessRatio(startDate, userUid),
  )
  // Last, so that nothing can change a light between this answer and its publication.
  const trafficLights = yield* call(() =>
    core.trafficLight.list({ userUid, dateGte: startDate, dateLte: finishDate }),
  )
  yield* put(
    trafficLightsEmitted({
      trafficLights,
      userUid,
      userStartedAt: userProfile.startedAt,
      userRestStartDate: userProfile.restStartDate,
      userRestFinishDate: userProfile.restFinishDate,
      greenLightSuccessRatio:
        userProfile.greenLightSuccessRatio || DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
      earlierGreenLightSuccessRatio,
      startDate,
      finishDate,
    }),
  )
  yield* put(weekPartAnswered({ part: 'lights', isConfirmed: trafficLights.isConfirmed }))
}

export const paintTrafficLights = ({ payload }: ReturnType<typeof trafficLightsEmitted>) =>
  publishTrafficLights(paintLightWeek(payload, startOfDay(new Date())))

export function createButton(
  light: TrafficLight,
  diary: DailyRetrospect | undefined,
  language: Language,
): TrafficLightButton {
  const dateId = formatDateId(light.date)
  return {
    key: dateId,
    dateDisplay: dateId,
    dayOfWeek: getDayOfWeek(dateId, language),
    dayDisplay: String(light.date.getDate()),
    light: light.light === TrafficLightColor.off ? TrafficLightColor.empty : light.light,
    dayRatio: light.ratio || 0,
    greenLightSuccessRatio: light.greenLightSuccessRatio,
    isContentEmpty: !diary?.items.some(({ contents }) => contents),
  }
}

export function* updateTrafficLightButtons() {
  // The splash waits for the first buttons; later ones wait until a burst of changes is over.
  const status = yield* select((state: RootState) => state.trafficLight.trafficLightButtonsStatus)
  if (!isLoading(status)) yield* delay(200)
  const { user, locale, trafficLight, dailyRetrospect } = yield* select((state: RootState) => state)
  const { dailyRetrospects, isDailyRetrospectsInitialized } = dailyRetrospect
  const { trafficLights, trafficLightsStatus } = trafficLight
  if (!user.profile || !isDailyRetrospectsInitialized || isLoading(trafficLightsStatus)) return
  const diaries = new Map(dailyRetrospects.map(diary => [formatDateId(diary.date), diary]))
  yield* put(
    trafficLightButtonsUpdated(
      trafficLights.map(light =>
        createButton(light, diaries.get(formatDateId(light.date)), locale.language),
      ),
    ),
  )
}
