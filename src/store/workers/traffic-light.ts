import { call, delay, put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { dayNumber, getDifference, startOfDay } from '#/domain/dates'
import { RoutineBadgeCounter } from '#/domain/lights/badges'
import {
  applyDayLight,
  computeWeekLights,
  type DayLightResult,
  isRestDay,
  isTakenBack,
  markDayLight,
  projectImminentLight,
} from '#/domain/lights/daily-light'
import {
  DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
  TrafficLight,
  TrafficLightColor,
} from '#/domain/lights/traffic-light'
import type { UserProfile } from '#/domain/people/user-profile'
import { inBackground } from '#/platform/background'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import {
  CONGRATULATION_TRAFFIC_LIGHT_MESSAGES,
  pickCongratulation,
} from '#/services/congratulations'
import { pushModal, toast } from '#/services/modality'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { isInWeek } from '#/store/held-days'
import { raiseFlag } from '#/store/raise-flag'
import type { RootState } from '#/store/reducers'
import { dailyRetrospectsFetched } from '#/store/slices/daily-retrospect'
import { routineRecordsFetched, routineRecordUpdated } from '#/store/slices/routine-record'
import { todoCreated, todoDeleted, todosFetched, todoUpdated } from '#/store/slices/todo'
import {
  emittingTrafficLights,
  greenLightSuccessRatioUpdated,
  serializedTrafficLightsFetched,
  trafficLightsEmitted,
  trafficLightsFetched,
} from '#/store/slices/traffic-light'
import { userProfileFetched } from '#/store/slices/user'
import { isWeekConfirmed, isWeekHeld, weekPartAnswered } from '#/store/slices/week-sync'
import { isLoading } from '#/store/status'
import { takingEvery, takingLatest } from '#/store/watch'
import { hydrating } from './hydrating'
import { sendImminentLightNotification } from './imminent-light'
import { LightGuard } from './light-guard'
import {
  loadTrafficLights,
  paintTrafficLights,
  publishTrafficLights,
  updateTrafficLightButtons,
} from './traffic-light-week'

const { green, yellow, red, off } = TrafficLightColor
/** As long as it is null, the first green day brings these. */
const FIRST_STREAK_SHIELDS = 2

/** A day that gets better with every record, and is one short of its next light. */
function nudge(held: TrafficLight, result: DayLightResult, profile: UserProfile): void {
  const isToday = dayNumber(result.date) === dayNumber(new Date())
  const isRising = (held.ratio || 0) < result.ratio
  if (!profile.retentionAlarmEnabled || !isToday || !isRising) return
  const threshold = profile.greenLightSuccessRatio || DEFAULT_GREEN_LIGHT_SUCCESS_RATIO
  const imminent = projectImminentLight(result, threshold)
  if (imminent) inBackground(sendImminentLightNotification(imminent, profile, result))
}

/** What a person and the analytics hear of a day's new light. */
function announce(held: TrafficLight, changed: TrafficLight, profile: UserProfile): void {
  const { userUid } = profile
  const data = { When: getDifference(changed.date) }
  if (held.light === red && changed.light === yellow)
    trackEvent({ eventName: EventNames.achieve_yellow_light, data })
  if (changed.light === yellow && !held.isYellowLightToastShown) {
    const praise = pickCongratulation(
      CONGRATULATION_TRAFFIC_LIGHT_MESSAGES[yellow],
      profile.nickname,
    )
    pushModal(toast({ key: `${changed.id}_yellow`, ...praise }))
    raiseFlag(profile, 'firstYellowLightComplete')
  }
  if (changed.light !== green) return
  // Analytics hear of every change of a green day, and once more when it is first celebrated.
  const achieved = { eventName: EventNames.achieve_green_light, data }
  trackEvent(achieved)
  if (!held.isGreenLightToastShown) trackEvent(achieved)
  if (profile.shieldGreenLightStreakCount === null)
    inBackground(
      core.user.updatePartial({ userUid, shieldGreenLightStreakCount: FIRST_STREAK_SHIELDS }),
    )
}

/** The lights, and the days that count for the streak or no longer do; the server counts each once. */
function write(lights: TrafficLight[], userUid: string): Promise<unknown> {
  const now = new Date()
  const counters = lights
    .filter(light => light.light === green && light.isGreenLightStreakApplied)
    .map(({ date }) => new RoutineBadgeCounter({ userUid, date, createdAt: now, updatedAt: now }))
  return Promise.all([
    core.trafficLight.bulkSet(lights, userUid),
    core.routineBadgeCounter.bulkSet(counters),
    core.routineBadgeCounter.bulkDelete(lights.filter(isTakenBack), userUid),
  ])
}

/** The visible week's items, once they are held. */
function* readWeek() {
  const state = yield* select((root: RootState) => root)
  const { home, routine, routineRecord, routineRecordTemplate, todo, trafficLight, user } = state
  const statuses = [
    routine.routinesStatus,
    routineRecordTemplate.routineRecordTemplatesStatus,
    todo.todosStatus,
  ]
  if (!user.profile || statuses.some(isLoading) || !isWeekHeld(state)) return null
  return {
    profile: user.profile,
    lights: trafficLight.trafficLights.filter(isInWeek(home)),
    records: routine.routines.flatMap(({ id }) => routineRecord.routineRecords[id] ?? []),
    todos: todo.todos,
  }
}

function* applyNewRatio({ payload }: ReturnType<typeof greenLightSuccessRatioUpdated>) {
  const { user, trafficLight } = yield* select((state: RootState) => state)
  if (!user.profile) return
  const { userUid } = user.profile
  const today = startOfDay(new Date())
  const withRatio = (light: TrafficLight) => light.copyWith({ greenLightSuccessRatio: payload })

  inBackground(core.user.updatePartial({ userUid, greenLightSuccessRatio: payload }))
  yield* put(userProfileFetched(user.profile.copyWith({ greenLightSuccessRatio: payload })))
  yield* publishTrafficLights(
    trafficLight.trafficLights.map(light => (light.date < today ? light : withRatio(light))),
  )
  const stored = yield* call(() => core.trafficLight.list({ userUid, dateGte: today }))
  for (const light of stored)
    inBackground(core.trafficLight.update(withRatio(light), ['greenLightSuccessRatio']))
  refreshAppWidgets()
}

export function* trafficLightWorker() {
  /** Cached lights only show: what another phone did since then is not in them. */
  let isWeekLoaded = false
  /** Days whose last write was refused. */
  const unsavedIds = new Set<string>()
  const guard = new LightGuard()

  function* recompute() {
    yield* delay(200)
    const week = isWeekLoaded ? yield* readWeek() : null
    if (!week) return
    const { profile, lights } = week
    const today = startOfDay(new Date())
    const results = computeWeekLights({ ...week, today })
    const isConfirmed = yield* select(isWeekConfirmed)
    if (isConfirmed) guard.weekConfirmed()
    const changed: TrafficLight[] = []
    const next = lights.map((held, index) => {
      // The cloud has turned these off; its answer comes some seconds later.
      if (isRestDay(profile, held.date))
        return held.light === off ? held : held.copyWith({ light: off, ratio: 0 })
      const result = results[index]!
      if (!guard.mayChange(held, result) && !isConfirmed) return held
      const light = applyDayLight(held, result, { user: profile, today })
      if (light === held) return held
      announce(held, light, profile)
      nudge(held, result, profile)
      const marked = markDayLight(light, today)
      changed.push(marked)
      return marked
    })
    const unsaved = next.filter(light => unsavedIds.has(light.id) && !changed.includes(light))
    const written = isConfirmed
      ? [...changed, ...unsaved]
      : changed.filter(light => guard.mayWrite(light, today))
    if (written.length === 0 && next.every((light, index) => light === lights[index])) return

    for (const { id } of written) unsavedIds.delete(id)
    write(written, profile.userUid).catch(() => {
      for (const { id } of written) unsavedIds.add(id)
    })
    const all = yield* select((state: RootState) => state.trafficLight.trafficLights)
    yield* publishTrafficLights(all.map(light => next[lights.indexOf(light)] ?? light))
  }

  yield takingLatest([emittingTrafficLights], loadTrafficLights)
  yield takingLatest([trafficLightsEmitted], function* paint(action) {
    guard.lightsLoaded(action.payload.trafficLights)
    yield* paintTrafficLights(action)
    isWeekLoaded = true
  })
  yield takingEvery(
    [routineRecordUpdated, todoCreated, todoUpdated, todoDeleted],
    function* noteTouchedDay({ payload }) {
      yield* call(() => guard.touch('record' in payload ? payload.record.date : payload.date))
    },
  )
  yield hydrating(serializedTrafficLightsFetched, TrafficLight, trafficLightsFetched)
  yield takingLatest([trafficLightsFetched, dailyRetrospectsFetched], updateTrafficLightButtons)
  yield takingLatest(
    [
      routineRecordsFetched,
      todosFetched,
      trafficLightsEmitted,
      weekPartAnswered,
      greenLightSuccessRatioUpdated,
    ],
    recompute,
  )
  yield takingLatest([greenLightSuccessRatioUpdated], applyNewRatio)
}
