import { put, select } from 'typed-redux-saga'
import { DailyRetrospect } from '#/domain/daily-retrospect'
import { startOfDay } from '#/domain/dates'
import { buildWeekDailyRetrospects } from '#/domain/diary-week'
import { kvStorage } from '#/platform/storage'
import { DAILY_RETROSPECTS_STORAGE_KEY } from '#/store/cache-keys'
import { deserializeList, serializeList } from '#/store/cache-text'
import type { RootState } from '#/store/reducers'
import {
  dailyRetrospectsEmitted,
  dailyRetrospectsFetched,
  dailyRetrospectTemplateFetched,
  serializedDailyRetrospectsFetched,
} from '#/store/slices/daily-retrospect'
import { takingLatest, throttling } from '#/store/watch'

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

function* hydrate({ payload }: ReturnType<typeof serializedDailyRetrospectsFetched>) {
  yield* put(dailyRetrospectsFetched(deserializeList(DailyRetrospect, payload)))
}

export function* dailyRetrospectWorker() {
  yield throttling(300, [dailyRetrospectsEmitted, dailyRetrospectTemplateFetched], publishWeek)
  yield takingLatest([serializedDailyRetrospectsFetched], hydrate)
}
