import { call, put, select, spawn } from 'typed-redux-saga'
import { whenConfirmed } from '#/data/answers'
import { core } from '#/data/core'
import { dayNumber, startOfDay } from '#/domain/dates'
import { createDefaultDiaryTemplate, DailyRetrospect } from '#/domain/diary/daily-retrospect'
import { getRaisedCounters } from '#/domain/diary/diary-counters'
import { applyDiaryEdits, type DiaryEdit } from '#/domain/diary/diary-merge'
import { buildWeekDailyRetrospects } from '#/domain/diary/diary-week'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { DAILY_RETROSPECTS_STORAGE_KEY } from '#/store/cache-keys'
import { serializeList } from '#/store/cache-text'
import { keepWaitingDiaryEdits, readWaitingDiaryEdits, tellDiaryWritten } from '#/store/diary-edits'
import type { RootState } from '#/store/reducers'
import {
  dailyRetrospectEdited,
  dailyRetrospectsEmitted,
  dailyRetrospectsFetched,
  dailyRetrospectTemplateFetched,
  dailyRetrospectTemplateUnavailable,
  serializedDailyRetrospectsFetched,
} from '#/store/slices/daily-retrospect'
import { userProfileFetched } from '#/store/slices/user'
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
      // Until the client has answered the cached diaries count: a blank must not hide a written one.
      stored: rawDailyRetrospects
        ? applyDiaryEdits(rawDailyRetrospects, readWaitingDiaryEdits())
        : dailyRetrospects,
      template: dailyRetrospectTemplate ?? createDefaultDiaryTemplate(user.profile.userUid),
      isStandIn: !dailyRetrospectTemplate,
      startDate: home.startDate,
      finishDate: home.finishDate,
      today: startOfDay(new Date()),
    }),
  )
}

const isOn = (date: Date) => (diary: DailyRetrospect) => dayNumber(diary.date) === dayNumber(date)

function* holdEdit(edit: DiaryEdit) {
  keepWaitingDiaryEdits([...readWaitingDiaryEdits(), edit])
  const { dailyRetrospects } = yield* selectDiaries()
  if (dailyRetrospects.some(isOn(edit.after.date)))
    yield* publish(applyDiaryEdits(dailyRetrospects, [edit]))
}

/** Only a diary that the cloud has taken is counted; a refused one's edits wait for the next save. */
function* store(diary: DailyRetrospect, former: DailyRetrospect | undefined, edits: DiaryEdit[]) {
  const { userUid, date } = diary
  try {
    yield* call(() => core.dailyRetrospect.set(diary))
    for (const counter of getRaisedCounters(former, diary))
      inBackground(core.statistics.increment({ userUid, ...counter }))
    tellDiaryWritten(date, true)
  } catch {
    tellDiaryWritten(date, false)
    const { user } = yield* select((state: RootState) => state)
    if (user.profile?.userUid !== userUid) return
    keepWaitingDiaryEdits([...edits, ...readWaitingDiaryEdits()])
    yield* publishWeek()
  }
}

/** Waits for the cloud's diary of the day, and writes it back with all the day's edits. */
function* writeEdits({ userUid, date }: DailyRetrospect) {
  const day = { userUid, dateGte: date, dateLte: date }
  const stored = yield* call(() => whenConfirmed(() => core.dailyRetrospect.list(day)))
  const waiting = readWaitingDiaryEdits()
  const edits = waiting.filter(({ after }) => isOn(date)(after))
  // Another tab has written them meanwhile.
  if (edits.length === 0) return
  const [diary] = applyDiaryEdits(stored, edits)
  yield* spawn(store, diary, stored[0], edits)
  keepWaitingDiaryEdits(waiting.filter(edit => !edits.includes(edit)))
  // The listener tells it a moment later, and the week must not be built without it before that.
  const { rawDailyRetrospects: raw } = yield* selectDiaries()
  if (raw) yield* put(dailyRetrospectsEmitted([...raw.filter(held => !isOn(date)(held)), diary]))
}

export function* dailyRetrospectWorker() {
  let isWriting = false
  function* writeWaitingEdits() {
    if (isWriting) return
    isWriting = true
    try {
      for (let [edit] = readWaitingDiaryEdits(); edit; [edit] = readWaitingDiaryEdits())
        yield* writeEdits(edit.after)
    } finally {
      isWriting = false
    }
  }

  yield throttling(
    300,
    [dailyRetrospectsEmitted, dailyRetrospectTemplateFetched, dailyRetrospectTemplateUnavailable],
    publishWeek,
  )
  yield takingEvery([dailyRetrospectEdited], function* ({ payload }) {
    yield* holdEdit(payload)
    yield* writeWaitingEdits()
  })
  yield takingEvery([userProfileFetched], writeWaitingEdits)
  yield hydrating(serializedDailyRetrospectsFetched, DailyRetrospect, dailyRetrospectsFetched)
}
