import {
  DailyRetrospect,
  type DailyRetrospectItem,
  DailyRetrospectTemplate,
} from '#/domain/diary/daily-retrospect'
import type { DiaryCounts } from '#/domain/lights/diary-count'
import {
  addDoc,
  getDoc,
  limit,
  orderBy,
  query,
  setDoc,
  type Unsubscribe,
} from '#/platform/documents'
import { reported } from './calls'
import { isOwner } from './owner'
import { collectionAt, days, documentAt, find, list, listen, writeAll } from './records'

interface DiaryBounds {
  userUid: string
  dateGte: Date
  dateLte?: Date
}

const diaryPath = (userUid: string, id: string) => `users/${userUid}/daily_retrospects/${id}`

/** The public document lacks secret answers; the owner's full list is below it. */
const privateItemsAt = (userUid: string, id: string) =>
  documentAt(`${diaryPath(userUid, id)}/privates/items`)

async function withSecretAnswers(diary: DailyRetrospect): Promise<DailyRetrospect> {
  if (!diary.items.some(item => item.secret)) return diary
  const entry = await getDoc(privateItemsAt(diary.userUid, diary.id))
  const items = entry.data()?.value as DailyRetrospectItem[] | undefined
  return items ? diary.copyWith({ items }) : diary
}

export class DailyRetrospectRepository {
  async set(diary: DailyRetrospect): Promise<DailyRetrospect> {
    const { userUid, items } = diary
    const id = diary.generateId()
    const entry = { name: 'items', value: items, userUid, dailyRetrospectId: id }
    await writeAll(
      'DailyRetrospectRepository.set',
      [diary],
      batch => {
        batch.set(privateItemsAt(userUid, id), entry, { merge: true })
        batch.set(documentAt(diaryPath(userUid, id)), diary.publicData(), { merge: true })
      },
      2,
    )
    return diary
  }

  /**
   * Marks diaries as counted for the badge and writes the profile's new counts, both or neither.
   * Only the mark is written: the diary's form may be saving its answers right now.
   */
  markCounted(userUid: string, diaries: DailyRetrospect[], counts?: DiaryCounts): Promise<void> {
    const updatedAt = new Date()
    return writeAll('DailyRetrospectRepository.markCounted', [diaries], batch => {
      for (const diary of diaries) {
        const stored = documentAt(diaryPath(userUid, diary.generateId()))
        batch.update(stored, { isAppliedInRetrospectCount: true, updatedAt })
      }
      if (counts) batch.update(documentAt(`users/${userUid}`), { ...counts, updatedAt })
    })
  }

  async getById(id: string, userUid: string): Promise<DailyRetrospect | null> {
    const label = 'DailyRetrospectRepository.getById'
    const diary = await find(label, DailyRetrospect, documentAt(diaryPath(userUid, id)))
    return diary && (await this.fill(userUid, [diary]))[0]!
  }

  /** The diaries of a span of days; without an end, all from the first day on. */
  async list(bounds: DiaryBounds & { direction?: 'asc' | 'desc' }): Promise<DailyRetrospect[]> {
    const source = query(this.source(bounds), orderBy('date', bounds.direction ?? 'asc'))
    const diaries = await list('DailyRetrospectRepository.list', DailyRetrospect, source)
    return this.fill(bounds.userUid, diaries)
  }

  onList(callback: (diaries: DailyRetrospect[]) => void, bounds: DiaryBounds): Unsubscribe {
    const label = 'dailyRetrospectRepository.onList'
    return listen(label, DailyRetrospect, this.source(bounds), callback, diaries =>
      this.fill(bounds.userUid, diaries),
    )
  }

  private source({ userUid, dateGte, dateLte }: DiaryBounds) {
    const diaries = collectionAt(`users/${userUid}/daily_retrospects`)
    return query(diaries, ...days('date', { from: dateGte, to: dateLte }))
  }

  private async fill(userUid: string, diaries: DailyRetrospect[]): Promise<DailyRetrospect[]> {
    return (await isOwner(userUid)) ? Promise.all(diaries.map(withSecretAnswers)) : diaries
  }
}

export class DailyRetrospectTemplateRepository {
  async create(template: DailyRetrospectTemplate): Promise<DailyRetrospectTemplate> {
    const added = addDoc(this.getCollection(template.userUid), template.data())
    const { id } = await reported('DailyRetrospectTemplateRepository.create', added)
    return template.copyWith({ id })
  }

  async getByUserId(userUid: string): Promise<DailyRetrospectTemplate> {
    const template = await this.find(userUid)
    if (!template) throw new Error(`not_found: daily retrospect template with userUid ${userUid}`)
    return template
  }

  /** A template made in memory has no id yet: it takes the place of the stored one, if any. */
  async update(template: DailyRetrospectTemplate): Promise<DailyRetrospectTemplate> {
    const id = template.id || (await this.find(template.userUid))?.id
    if (!id) return this.create(template)
    const stored = documentAt(`${this.getCollection(template.userUid).path}/${id}`)
    const write = setDoc(stored, template.data(), { merge: true })
    await reported('DailyRetrospectTemplateRepository.update', write)
    return template.copyWith({ id })
  }

  private async find(userUid: string): Promise<DailyRetrospectTemplate | undefined> {
    const label = 'DailyRetrospectTemplateRepository.getByUserId'
    const first = query(this.getCollection(userUid), limit(1))
    return (await list(label, DailyRetrospectTemplate, first))[0]
  }

  private getCollection(userUid: string) {
    return collectionAt(`users/${userUid}/daily_retrospect_templates`)
  }
}
