import { put, select } from 'typed-redux-saga'
import { dayNumber, startOfDay } from '#/domain/dates'
import { createDefaultDiaryTemplate, DailyRetrospect } from '#/domain/diary/daily-retrospect'
import { type DiaryEdit, showDiaryEdit } from '#/domain/diary/diary-merge'
import { buildWeekDailyRetrospects } from '#/domain/diary/diary-week'
import { kvStorage } from '#/platform/storage'
import { DAILY_RETROSPECTS_STORAGE_KEY } from '#/store/cache-keys'
import { serializeList } from '#/store/cache-text'
import type { RootState } from '#/store/reducers'
import {
  dailyRetrospectEdited,
  dailyRetrospectsEmitted,
  dailyRetrospectsFetched,
  dailyRetrospectTemplateFetched,
  dailyRetrospectTemplateUnavailable,
  serializedDailyRetrospectsFetched,
} from '#/store/slices/daily-retrospect'
import { takingEvery, throttling } from '#/store/watch'
import { hydrating } from './hydrating'

const selectDiaries = () => select((state: RootState) => state.dailyRetrospect)

function* publish(week: DailyRetrospect[]) {
  yield* put(dailyRetrospectsFetched(week))
  kvStorage.set(DAILY_RETROSPECTS_STORAGE_KEY, serializeList(week))
}

function* publishWeek() {
  const { home, user } = yield* select((state: RootState) => state)
  const { rawDailyRetrospects, dailyRetrospects, dailyRetrospectTemplate, isTemplateUnavailable } =
    yield* selectDiaries()
  const isKnown = rawDailyRetrospects !== null || dailyRetrospects.length > 0
  if (!user.profile || !isKnown || !(dailyRetrospectTemplate || isTemplateUnavailable)) return
  yield* publish(
    buildWeekDailyRetrospects({
      // Until the week has loaded, use cached diaries. Empty ones could hide written ones.
      stored: rawDailyRetrospects ?? dailyRetrospects,
      template: dailyRetrospectTemplate ?? createDefaultDiaryTemplate(user.profile.userUid),
      isStandIn: !dailyRetrospectTemplate,
      startDate: home.startDate,
      finishDate: home.finishDate,
      today: startOfDay(new Date()),
    }),
  )
}

/** Only updates the screen. The repository saves the edit. */
function* showEdit(edit: DiaryEdit) {
  const { rawDailyRetrospects: raw, dailyRetrospects } = yield* selectDiaries()
  if (raw) yield* put(dailyRetrospectsEmitted(showDiaryEdit(raw, edit)))
  const isShown = dailyRetrospects.some(
    ({ date }) => dayNumber(date) === dayNumber(edit.after.date),
  )
  if (isShown) yield* publish(showDiaryEdit(dailyRetrospects, edit))
}

export function* dailyRetrospectWorker() {
  yield throttling(
    300,
    [dailyRetrospectsEmitted, dailyRetrospectTemplateFetched, dailyRetrospectTemplateUnavailable],
    publishWeek,
  )
  yield takingEvery([dailyRetrospectEdited], ({ payload }) => showEdit(payload))
  yield hydrating(serializedDailyRetrospectsFetched, DailyRetrospect, dailyRetrospectsFetched)
}
