import { call, delay, put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { sendWaitingEdits } from '#/data/optimistic-edits'
import { getHomeWeekStartDate, startOfDay } from '#/domain/dates'
import type { DayOfTheWeek } from '#/domain/language'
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
  currentDateUpdate,
  homeWeekStartDateChanged,
  refreshingHomeData,
  selectedDateUpdated,
} from '#/store/slices/home'
import {
  followingAdded,
  followingRemoved,
  followingsFetched,
  type Rest,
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

/** Shows the cloud's change before the profile's listener reports it. */
function* showRest(rest: Pick<UserProfile, keyof Rest>) {
  const profile = yield* select(getProfile)
  if (profile) yield* put(userProfileFetched(profile.copyWith(rest)))
}

/** If the first call fails, a second one shows whether only the answer was lost. */
async function askForEnd(rest: Parameters<typeof core.functions.finishUserRestVer2>[0]) {
  const ask = () => core.functions.finishUserRestVer2(rest)
  try {
    return (await ask()) ? 'ended' : 'was over'
  } catch {
    return (await ask()) ? 'ended' : 'ended unheard'
  }
}

function* finishRest() {
  const profile = yield* select(getProfile)
  const today = startOfDay(new Date())
  let ended: Rest | null = null
  if (profile?.restStartDate && profile.restFinishDate) {
    const { restStartDate, restFinishDate } = profile
    const rest = { restStartDate, restFinishDate }
    try {
      const answer = yield* call(askForEnd, { today, ...rest })
      // Otherwise another device may have ended this vacation and started a new one.
      if (answer === 'ended') yield* showRest({ restStartDate: null, restFinishDate: null })
      if (answer !== 'was over' && restStartDate <= today) ended = rest
    } catch (error) {
      reportError(error, 'finishUserRestVer2')
      // After the vacation's last day, the user did not ask for its end, so there is no message.
      if (restFinishDate >= today) notifyNetworkFailure(error)
    }
  }
  yield* put(userRestFinished(ended))
  refreshAppWidgets()
}

/** Ends a vacation after its last day, or as soon as there is a network after that. */
function* finishPastRest() {
  const { user, home } = yield* select((state: RootState) => state)
  const finishDate = user.profile?.restFinishDate
  if (finishDate && finishDate < home.currentDate && !user.restProgress)
    yield* put(userRestFinishRequested())
}

const PAST_REST_SHOWN = 2_000

/** Shows a toast, because a past vacation is not visible on Home, which shows today. */
function announcePastRest({ restStartDate, restFinishDate }: Rest): void {
  const format = (day: Date) =>
    formatLocaleDateString(day, 'month_2_digit_day_2_digit', getCurrentLanguage())
  const days = { startDate: format(restStartDate), restFinishDate: format(restFinishDate) }
  notify({ text: t('USER_REST_SCREEN_START_USER_REST_TOAST_TEXT', days), delay: PAST_REST_SHOWN })
}

function* startRest({ payload }: ReturnType<typeof userRestStartRequested>) {
  const today = new Date()
  try {
    const ask = () => core.functions.startUserRest({ today, ...payload })
    // The first call may have succeeded even if its answer was lost.
    yield* call(() => ask().catch(ask))
    yield* showRest(payload)
    if (payload.restFinishDate < startOfDay(today)) {
      announcePastRest(payload)
      // After that, the vacation ends, and a dialog about it replaces the toast.
      yield* delay(PAST_REST_SHOWN)
    }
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
    // Home moves to the current week only for an account's first profile, and when the first day of
    // the week changes. Otherwise users stay on the day that they are looking at.
    const { weekStartsOn } = profile
    if (weekStartsOn === shownWeekStartsOn) return
    shownWeekStartsOn = weekStartsOn
    inBackground(sendWaitingEdits())
    yield* showCurrentWeek(weekStartsOn)
  })
  yield hydrating(serializedFollowingsFetched, UserProfile, followingsFetched)
  yield takingLatest([followingsFetched, followingAdded, followingRemoved], cacheFollowings)
  yield takingLatest([userRestFinishRequested], finishRest)
  yield takingEvery([userProfileFetched, currentDateUpdate, refreshingHomeData], finishPastRest)
  yield takingLatest([userRestStartRequested], startRest)
}
