import { put, select } from 'typed-redux-saga'
import { startOfDay } from '#/domain/dates'
import { DailyRetrospect } from '#/domain/diary/daily-retrospect'
import { buildWeekDailyRetrospects } from '#/domain/diary/diary-week'
import { kvStorage } from '#/platform/storage'
import { DAILY_RETROSPECTS_STORAGE_KEY } from '#/store/cache-keys'
import { serializeList } from '#/store/cache-text'
import type { RootState } from '#/store/reducers'
import {
  dailyRetrospectsEmitted,
  dailyRetrospectsFetched,
  dailyRetrospectTemplateFetched,
  serializedDailyRetrospectsFetched,
} from '#/store/slices/daily-retrospect'
import { throttling } from '#/store/watch'
import { hydrating } from './hydrating'

function* publishWeek() {
  const { home, dailyRetrospect } = yield* select((state: RootState) => state)
  const { rawDailyRetrospects, dailyRetrospects, dailyRetrospectTemplate } = dailyRetrospect
  // Until the cloud has answered the cached diaries count: a blank one must not hide a written one.
  const stored = rawDailyRetrospects ?? dailyRetrospects
  const isKnown = rawDailyRetrospects !== null || dailyRetrospects.length > 0
  if (!dailyRetrospectTemplate || !isKnown) return
  const week = buildWeekDailyRetrospects({
    stored,
    template: dailyRetrospectTemplate,
    startDate: home.startDate,
    finishDate: home.finishDate,
    today: startOfDay(new Date()),
  })
  yield* put(dailyRetrospectsFetched(week))
  kvStorage.set(DAILY_RETROSPECTS_STORAGE_KEY, serializeList(week))
}

export function* dailyRetrospectWorker() {
  yield throttling(300, [dailyRetrospectsEmitted, dailyRetrospectTemplateFetched], publishWeek)
  yield hydrating(serializedDailyRetrospectsFetched, DailyRetrospect, dailyRetrospectsFetched)
}
