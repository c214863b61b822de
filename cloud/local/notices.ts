import { addDays } from '#/domain/dates'
import { Language } from '#/domain/language'
import { Notice } from '#/domain/people/notice'
import type { Documents } from './lives/documents'

const texts: [Language, shortTitle: string, longTitle: string][] = [
  [Language.KO, '처음 오셨나요?', '하루에 하나씩, 작은 루틴부터 시작해 보세요 🌱'],
  [Language.EN, 'New here?', 'Start with one small routine a day 🌱'],
  [Language.JA, 'はじめてですか？', '一日ひとつ、小さな習慣から始めましょう 🌱'],
]

/** Each platform looks for its own. */
export function putNotices(documents: Documents): void {
  const now = new Date()
  for (const platform of ['ios', 'android'] as const) {
    for (const [language, shortTitle, longTitle] of texts) {
      const notice = new Notice({
        shortTitle,
        longTitle,
        link: undefined,
        imageUrl: undefined,
        type: 'banner',
        language,
        platform: [platform],
        expiresAt: addDays(now, 30),
        createdAt: now,
        updatedAt: now,
      })
      documents.put(`notices/welcome-${platform}-${language}`, notice)
    }
  }
}
