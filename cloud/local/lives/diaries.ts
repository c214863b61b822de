/*
 * Turns diary sketches into documents: a default template that supplies the questions, then two
 * documents for each sketch, all added to the map that the caller passes in.
 */
import { addDays } from '#/domain/dates'
import { createDefaultDiaryTemplate, DailyRetrospect } from '#/domain/diary/daily-retrospect'
import type { Documents, Lifetime } from './documents'

export interface DiarySketch {
  icon: string
  /** The answers to the default questions. */
  answers: string[]
  /**
   * Applies to every answer of the diary, not to a single one.
   */
  secret?: boolean
}

/** Writes a diary for every second day, the last one for yesterday. */
export function liveDiaries(life: Lifetime, documents: Documents, sketches: DiarySketch[]): void {
  const template = createDefaultDiaryTemplate(life.userUid)
  documents.put(`${life.path}/daily_retrospect_templates/first`, template)
  for (const [index, { icon, answers, secret = false }] of sketches.entries()) {
    // With three sketches, the first gets 1 + 2 * (0 - 3) = -5, five days ago, and the last gets 1
    // - 2 = -1, yesterday.
    const diary = new DailyRetrospect({
      ...life.base,
      date: addDays(life.today, 1 + 2 * (index - sketches.length)),
      icon,
      isAppliedInRetrospectCount: true,
      isAppliedInStatisticsRetrospectCount: true,
      items: template.items.map(({ label, enabled }, question) => ({
        label,
        enabled,
        secret,
        contents: answers[question] ?? '',
        isAppliedInSecretRetrospectCount: secret,
      })),
    })
    const path = `${life.path}/daily_retrospects/${diary.id}`
    documents.set(path, diary.publicData())
    // The full items are stored below the diary, apart from its public data.
    documents.set(`${path}/privates/items`, {
      name: 'items',
      value: diary.items,
      userUid: life.userUid,
      dailyRetrospectId: diary.id,
    })
  }
}
