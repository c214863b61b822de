import { call, put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { sendWaitingEdits } from '#/data/optimistic-edits'
import { getHomeWeekStartDate, startOfDay } from '#/domain/dates'
import type { DayOfTheWeek } from '#/domain/language'
import { StatisticsName } from '#/domain/lights/statistics'
import { UserProfile } from '#/domain/people/user-profile'
import { formatLocaleDateString } from '#/localization/date-formats'
import { getCurrentLanguage, t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { reportError } from '#/platform/diagnostics'
import { kvStorage } from '#/platform/storage'
import { notify } from '#/services/modality'
import { notifyNetworkFailure } from '#/services/network-failure'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { PEER_LIST_FOLLOWINGS_STORAGE_KEY, USER_PROFILE_STORAGE_KEY } from '#/store/cache-keys'
import { serializeList } from '#/store/cache-text'
import type { RootState } from '#/store/reducers'
import {
  homeWeekStartDateChanged,
  refreshingHomeData,
  selectedDateUpdated,
} from '#/store/slices/home'
import {
  followingAdded,
  followingRemoved,
  followingsFetched,
  serializedFollowingsFetched,
  userProfileFetched,
  userRestFinished,
  userRestFinishRequested,
  userRestStarted,
  userRestStartRequested,
} from '#/store/slices/user'
import { takingEvery, takingLatest } from '#/store/watch'
import { hydrating } from './hydrating'

const getProfile = ({ user }: RootState) => user.profile

function* showCurrentWeek(weekStartsOn: DayOfTheWeek) {
  yield* put(homeWeekStartDateChanged(getHomeWeekStartDate(weekStartsOn)))
  const { selectedDate, startDate, finishDate } = yield* select(({ home }: RootState) => home)
  if (selectedDate < startDate || selectedDate > finishDate)
    yield* put(selectedDateUpdated(startOfDay(new Date())))
}

function* cacheFollowings() {
  const followings = yield* select(({ user }: RootState) => user.followings)
  kvStorage.set(PEER_LIST_FOLLOWINGS_STORAGE_KEY, serializeList(followings))
}

type Rest = Pick<UserProfile, 'restStartDate' | 'restFinishDate'>

/** Shows a rest before the profile's own listener brings it. */
function* showRest({ restStartDate, restFinishDate }: Rest) {
  const profile = yield* select(getProfile)
  if (profile) yield* put(userProfileFetched(profile.copyWith({ restStartDate, restFinishDate })))
}

function* finishRest() {
  const profile = yield* select(getProfile)
  if (profile?.restStartDate && profile.restFinishDate) {
    const { userUid } = profile
    yield* showRest({ restStartDate: null, restFinishDate: null })
    try {
      yield* call(core.functions.finishUserRestVer2, { today: new Date() })
      inBackground(core.statistics.increment({ userUid, name: StatisticsName.userRestUseCount }))
    } catch (error) {
      reportError(error, 'finishUserRestVer2')
      notifyNetworkFailure(error)
      yield* showRest(profile)
    }
  }
  yield* put(userRestFinished())
  yield* put(refreshingHomeData())
  refreshAppWidgets()
}

/** Nothing on today's table would show that past days have become a rest. */
function announcePastRest({ restStartDate, restFinishDate }: Record<keyof Rest, Date>): void {
  const format = (day: Date) =>
    formatLocaleDateString(day, 'month_2_digit_day_2_digit', getCurrentLanguage())
  const days = { startDate: format(restStartDate), restFinishDate: format(restFinishDate) }
  notify({ text: t('USER_REST_SCREEN_START_USER_REST_TOAST_TEXT', days), delay: 2_000 })
}

function* startRest({ payload }: ReturnType<typeof userRestStartRequested>) {
  const profile = yield* select(getProfile)
  const today = new Date()
  try {
    if (profile?.restStartDate || profile?.restFinishDate)
      yield* call(core.functions.finishUserRestVer2, { today })
    yield* call(core.functions.startUserRest, { today, ...payload })
    if (payload.restFinishDate < startOfDay(today)) announcePastRest(payload)
    yield* showRest(payload)
  } catch (error) {
    reportError(error, 'startUserRest')
    notifyNetworkFailure(error)
  }
  yield* put(userRestStarted())
  yield* put(refreshingHomeData())
  refreshAppWidgets()
}

export function* userWorker() {
  let shownWeekStartsOn: DayOfTheWeek | undefined

  yield takingEvery([userProfileFetched], function* ({ payload: profile }) {
    kvStorage.set(USER_PROFILE_STORAGE_KEY, profile.serialize())
    // The home moves with an account's first profile, and when its weeks begin on another day.
    // Nothing else may take a person away from the day they are looking at.
    const { weekStartsOn } = profile
    if (weekStartsOn === shownWeekStartsOn) return
    shownWeekStartsOn = weekStartsOn
    inBackground(sendWaitingEdits())
    yield* showCurrentWeek(weekStartsOn)
  })
  yield hydrating(serializedFollowingsFetched, UserProfile, followingsFetched)
  yield takingLatest([followingsFetched, followingAdded, followingRemoved], cacheFollowings)
  yield takingLatest([userRestFinishRequested], finishRest)
  yield takingLatest([userRestStartRequested], startRest)
}
