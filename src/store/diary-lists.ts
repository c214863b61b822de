/** Loads diaries for screens, independently of the week in the store. */
import { type Answer, asAnswer } from '#/data/answers'
import { core } from '#/data/core'
import {
  createDefaultDiaryTemplate,
  type DailyRetrospect,
  hasAnswer,
} from '#/domain/diary/daily-retrospect'
import {
  buildWeekDailyRetrospects,
  syncDailyRetrospectWithTemplate,
} from '#/domain/diary/diary-week'

interface Span {
  userUid: string
  startDate: Date
  /** If absent, there is no upper limit. */
  finishDate?: Date
}

/** Only written diaries, sorted by day. */
export async function listDiaries(span: Span): Promise<Answer<DailyRetrospect>> {
  const { userUid, startDate, finishDate } = span
  const bounds = { userUid, dateGte: startDate, dateLte: finishDate }
  const found = await core.dailyRetrospect.list(bounds)
  return asAnswer(
    found.sort((one, other) => +one.date - +other.date),
    found.isConfirmed,
  )
}

/** One diary per day. Only answered past days keep the questions that they were stored with. */
export async function listWithSync(span: Required<Span>): Promise<Answer<DailyRetrospect>> {
  const [diaries, ownTemplate] = await Promise.all([
    listDiaries(span),
    core.dailyRetrospectTemplate.getByUserId(span.userUid).catch(() => undefined),
  ])
  const template = ownTemplate ?? createDefaultDiaryTemplate(span.userUid)
  const stored = diaries.map(diary =>
    hasAnswer(diary) ? diary : syncDailyRetrospectWithTemplate(diary, template),
  )
  const days = { ...span, stored, template, isStandIn: !ownTemplate, today: new Date() }
  return asAnswer(buildWeekDailyRetrospects(days), diaries.isConfirmed)
}
