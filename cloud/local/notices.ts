/*
 * Stores a welcome notice for each pairing of two platforms and three languages, six in all. The
 * texts come from one table, and the documents differ only in language and platform.
 */
import { addDays } from '#/domain/dates'
import { Language } from '#/domain/language'
import { Notice } from '#/domain/people/notice'
import type { Documents } from './lives/documents'

const texts: [Language, shortTitle: string, longTitle: string][] = [
  [Language.KO, '달성 칸을 꾹 누르면 메모할 수 있어요', '쉬는 날도 같은 곳에서 기록해요 🌱'],
  [Language.EN, 'Tip: hold a check box to add a memo', 'You can mark a day of rest there, too 🌱'],
  [Language.JA, 'チェック欄の長押しでメモを残せます', 'お休みも同じ場所で記録できます 🌱'],
]

/** Each platform reads only its own notices. */
export function putNotices(documents: Documents): void {
  // One moment is shared by all notices, so they are equally old and expire together, 30 days
  // later.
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
      // The path is built from platform and language alone, so a repeated call addresses the same
      // six documents.
      documents.put(`notices/welcome-${platform}-${language}`, notice)
    }
  }
}
