import { delay, put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { dayNumber, getDifference, startOfDay } from '#/domain/dates'
import {
  type DayLightResult,
  isRestDay,
  type KnownDay,
  projectImminentLight,
  relight,
} from '#/domain/lights/daily-light'
import { FIRST_SHIELDS } from '#/domain/lights/streak-rule'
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
import { raiseFlag } from '#/store/raise-flag'
import type { RootState } from '#/store/reducers'
import { dailyRetrospectsFetched } from '#/store/slices/daily-retrospect'
import { routineRecordsFetched } from '#/store/slices/routine-record'
import { todosFetched } from '#/store/slices/todo'
import {
  emittingTrafficLights,
  greenLightSuccessRatioUpdated,
  serializedTrafficLightsFetched,
  trafficLightsEmitted,
  trafficLightsFetched,
} from '#/store/slices/traffic-light'
import { userProfileFetched } from '#/store/slices/user'
import { isLoading } from '#/store/status'
import { takingLatest } from '#/store/watch'
import { isInWeek } from '#/store/week/dates'
import {
  loadTrafficLights,
  paintTrafficLights,
  publishTrafficLights,
  updateTrafficLightButtons,
} from '#/store/week/lights'
import { isWeekConfirmed, isWeekHeld, weekPartAnswered } from '#/store/week/sync-state'
import { hydrating } from './hydrating'
import { sendImminentLightNotification } from './imminent-light'
import { changesOfGroups, TouchedDays, watchTouches } from './touched-days'

const { green, yellow, red, empty, off } = TrafficLightColor

/** A day that gets better with every record, and is one short of its next light. */
function nudge(
  held: TrafficLight,
  result: DayLightResult,
  { profile, today }: KnownDay & { profile: UserProfile },
): void {
  const isToday = dayNumber(held.date) === dayNumber(today)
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
    inBackground(core.user.updatePartial({ userUid, shieldGreenLightStreakCount: FIRST_SHIELDS }))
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
    today: home.currentDate,
    lights: trafficLight.trafficLights.filter(isInWeek(home)),
    records: routine.routines.flatMap(({ id }) => routineRecord.routineRecords[id] ?? []),
    todos: todo.todos,
    isConfirmed: isWeekConfirmed(state),
    /** Until the lights of a load come, they and the rest are as old as each other. */
    isWhole: isWeekConfirmed(state) || state.weekSync.answers.lights === null,
  }
}

function* applyNewRatio({ payload }: ReturnType<typeof greenLightSuccessRatioUpdated>) {
  const { home, user, trafficLight } = yield* select((state: RootState) => state)
  if (!user.profile) return
  const change = { greenLightSuccessRatio: payload }
  inBackground(core.user.edit(user.profile, change))
  yield* put(userProfileFetched(user.profile.copyWith(change)))
  yield* publishTrafficLights(
    trafficLight.trafficLights.map(light =>
      light.date < home.currentDate ? light : light.copyWith(change),
    ),
  )
  refreshAppWidgets()
}

const isSame = (one: TrafficLight, other: TrafficLight): boolean =>
  one.light === other.light &&
  (one.ratio || 0) === (other.ratio || 0) &&
  one.greenLightSuccessRatio === other.greenLightSuccessRatio

/** Who has begun sees red until something is done. */
const show = (light: TrafficLight, { startedAt }: UserProfile): TrafficLight =>
  light.light === empty && startedAt ? light.copyWith({ light: red }) : light

/**
 * A light changes only when the person has changed its day here. Waking, loading and midnight never
 * change one; they give a first light to days that have none.
 */
export function* trafficLightWorker() {
  const touched = new TouchedDays()
  /** Worked out before all of their week was known, and so once more when it is. */
  const unsure = new Set<number>()
  /** Those for which the cloud has a light. */
  let lit = new Set<number>()

  function* recompute() {
    yield* delay(200)
    const week = yield* readWeek()
    if (!week) return
    const { profile, lights, isConfirmed, isWhole } = week

    const relightHeld = (held: TrafficLight): TrafficLight => {
      // The cloud has turned these off; its answer comes some seconds later.
      if (isRestDay(profile, held.date))
        return held.light === off ? held : held.copyWith({ light: off, ratio: 0 })
      const day = dayNumber(held.date)
      // The first thing that a person does also tells their first day, which comes right after it.
      const touchedAt = profile.startedAt ? touched.timeOf(held.date) : undefined
      const isFirst = !touchedAt && !unsure.has(day) && !lit.has(day)
      const isOpen = touchedAt || (isConfirmed && (isFirst || unsure.has(day)))
      // What another phone has done today shows before that has handed over the light.
      const isToday = day === dayNumber(week.today)
      if (!isOpen && !(isConfirmed && isToday)) return held

      if (isOpen) touched.delete(held.date)
      if (isConfirmed) unsure.delete(day)
      else unsure.add(day)
      const relit = relight(held, touchedAt ? { ...week, today: startOfDay(touchedAt) } : week)
      if (!relit) return held
      // Of a past day without a light more may be done than the phone knows.
      const isGuess =
        !isConfirmed &&
        !isToday &&
        held.light === empty &&
        ![yellow, green].includes(relit.light.light)
      const light = relit.light.copyWith({
        ...(touchedAt && { updatedAt: touchedAt }),
        ...(isGuess && { light: empty }),
      })
      const see = (seen: TrafficLight) => (isGuess ? seen : show(seen, profile))
      const shown = see(light)
      const isChanged = !isSame(shown, held)
      // Other phones have to hear of every change, also of one that leaves the light as it was.
      if (!touchedAt && !isChanged) return held
      if (!isOpen) return shown
      if (touchedAt && isChanged) {
        announce(held, light, profile)
        nudge(held, relit.result, week)
      }
      const basis = isWhole && !isGuess ? 'day' : 'part'
      return see(core.trafficLight.edit(light, isFirst ? 'first' : basis))
    }

    const next = lights.map(relightHeld)
    if (next.every((light, index) => light === lights[index])) return
    const all = yield* select((state: RootState) => state.trafficLight.trafficLights)
    yield* publishTrafficLights(all.map(light => next[lights.indexOf(light)] ?? light))
  }

  yield takingLatest([emittingTrafficLights], loadTrafficLights)
  yield takingLatest([trafficLightsEmitted], function* paint(action) {
    lit = new Set(action.payload.trafficLights.map(({ date }) => dayNumber(date)))
    yield* paintTrafficLights(action)
  })
  yield* watchTouches(touched)
  yield hydrating(serializedTrafficLightsFetched, TrafficLight, trafficLightsFetched)
  yield takingLatest([trafficLightsFetched, dailyRetrospectsFetched], updateTrafficLightButtons)
  yield takingLatest(
    [
      routineRecordsFetched,
      todosFetched,
      trafficLightsEmitted,
      weekPartAnswered,
      greenLightSuccessRatioUpdated,
      ...changesOfGroups,
    ],
    recompute,
  )
  yield takingLatest([greenLightSuccessRatioUpdated], applyNewRatio)
}
