import { formatISO } from 'date-fns/formatISO'
import {
  DailyRetrospect,
  type DailyRetrospectItem,
  DailyRetrospectTemplate,
} from '#/domain/diary/daily-retrospect'
import type { DiaryCounts } from '#/domain/lights/diary-count'
import {
  addDoc,
  deleteDoc,
  getDoc,
  getDocFromServer,
  limit,
  orderBy,
  query,
  setDoc,
  type Unsubscribe,
} from '#/platform/documents'
import { targetLogger } from '#/services/analytics'
import { type Answer, areConfirmed, asAnswer, isUnreachable, whenConfirmed } from './answers'
import { reported } from './calls'
import { isOwner } from './owner'
import { collectionAt, days, documentAt, find, list, listen, notFound, writeAll } from './records'

interface DiaryBounds {
  userUid: string
  dateGte: Date
  dateLte?: Date
}

const diaryPath = (userUid: string, id: string) => `users/${userUid}/daily_retrospects/${id}`

/** The public document lacks secret answers; the owner's full list is below it. */
const privateItemsAt = (userUid: string, id: string) =>
  documentAt(`${diaryPath(userUid, id)}/privates/items`)

/** Offline the phone may lack them: the diary then stands without, and is not confirmed. */
async function withSecretAnswers(diary: DailyRetrospect): Promise<Answer<DailyRetrospect>> {
  if (!diary.items.some(item => item.secret)) return asAnswer([diary], true)
  try {
    const entry = await getDoc(privateItemsAt(diary.userUid, diary.id))
    const items = entry.data()?.value as DailyRetrospectItem[] | undefined
    return asAnswer([items ? diary.copyWith({ items }) : diary], !entry.metadata.fromCache)
  } catch (error) {
    if (!isUnreachable(error)) throw error
    return asAnswer([diary], false)
  }
}

const LOGGED_LENGTH = 40

/** Secret answers are left out. */
function logWrite(diary: DailyRetrospect): void {
  const answers = diary.publicData().items.map(({ contents }) => contents)
  const data = {
    date: diary.generateId(),
    content: answers.join(', ').slice(0, LOGGED_LENGTH),
    createdAt: formatISO(diary.createdAt),
    updatedAt: formatISO(diary.updatedAt),
  }
  targetLogger('dailyRetrospectRepository-set', data, diary.userUid)
}

export class DailyRetrospectRepository {
  /** Replaces all answers. Screens dispatch `dailyRetrospectEdited`, which merges them first. */
  async set(diary: DailyRetrospect): Promise<DailyRetrospect> {
    const { userUid, items } = diary
    const id = diary.generateId()
    const entry = { name: 'items', value: items, userUid, dailyRetrospectId: id }
    logWrite(diary)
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

  /** With 'server' it fails without a network, where the phone's copy could be out of date. */
  async getById(
    id: string,
    userUid: string,
    source: 'default' | 'server' = 'default',
  ): Promise<DailyRetrospect | null> {
    const label = 'DailyRetrospectRepository.getById'
    const read = source === 'server' ? getDocFromServer : getDoc
    const diary = await find(label, DailyRetrospect, documentAt(diaryPath(userUid, id)), read)
    return diary && (await this.fill(userUid, asAnswer([diary], false)))[0]!
  }

  /** The diaries of a span of days; without an end, all from the first day on. */
  async list(
    bounds: DiaryBounds & { direction?: 'asc' | 'desc' },
  ): Promise<Answer<DailyRetrospect>> {
    const source = query(this.source(bounds), orderBy('date', bounds.direction ?? 'asc'))
    const diaries = await list('DailyRetrospectRepository.list', DailyRetrospect, source)
    return this.fill(bounds.userUid, diaries)
  }

  onList(callback: (diaries: Answer<DailyRetrospect>) => void, bounds: DiaryBounds): Unsubscribe {
    const label = 'dailyRetrospectRepository.onList'
    return listen(label, DailyRetrospect, this.source(bounds), callback, diaries =>
      this.fill(bounds.userUid, diaries),
    )
  }

  /** Its secret answers go with it. */
  delete(diary: DailyRetrospect): Promise<void> {
    const id = diary.generateId()
    const both = [privateItemsAt(diary.userUid, id), documentAt(diaryPath(diary.userUid, id))]
    return writeAll('DailyRetrospectRepository.delete', both, (batch, one) => batch.delete(one))
  }

  private source({ userUid, dateGte, dateLte }: DiaryBounds) {
    const diaries = collectionAt(`users/${userUid}/daily_retrospects`)
    return query(diaries, ...days('date', { from: dateGte, to: dateLte }))
  }

  private async fill(userUid: string, diaries: Answer<DailyRetrospect>) {
    if (!(await isOwner(userUid))) return diaries
    const filled = await Promise.all(diaries.map(withSecretAnswers))
    return asAnswer(filled.flat(), areConfirmed([diaries, ...filled]))
  }
}

export class DailyRetrospectTemplateRepository {
  async create(template: DailyRetrospectTemplate): Promise<DailyRetrospectTemplate> {
    const added = addDoc(this.getCollection(template.userUid), template.data())
    const { id } = await reported('DailyRetrospectTemplateRepository.create', added)
    return template.copyWith({ id })
  }

  /** Fails with "not_found" for a person who has none, with "unavailable" when that is not known. */
  async getByUserId(userUid: string): Promise<DailyRetrospectTemplate> {
    const found = await this.find(userUid)
    const failure = found.isConfirmed ? 'not_found' : 'unavailable'
    if (!found[0]) throw new Error(`${failure}: daily retrospect template with userUid ${userUid}`)
    return found[0]
  }

  /** Calls back with a list of the template, or an empty one. */
  onGetByUserId(callback: (found: Answer<DailyRetrospectTemplate>) => void, userUid: string) {
    const label = 'DailyRetrospectTemplateRepository.onGetByUserId'
    return listen(label, DailyRetrospectTemplate, this.first(userUid), callback)
  }

  /** A template made in memory has no id yet: it takes the place of the stored one, if any. */
  async update(template: DailyRetrospectTemplate): Promise<DailyRetrospectTemplate> {
    const id = template.id || (await whenConfirmed(() => this.find(template.userUid)))[0]?.id
    if (!id) return this.create(template)
    const write = setDoc(this.document(template.userUid, id), template.data(), { merge: true })
    await reported('DailyRetrospectTemplateRepository.update', write)
    return template.copyWith({ id })
  }

  async getById(id: string, userUid: string): Promise<DailyRetrospectTemplate> {
    const label = 'DailyRetrospectTemplateRepository.getById'
    const template = await find(label, DailyRetrospectTemplate, this.document(userUid, id))
    return template ?? notFound(`daily retrospect template with id ${id}, userUid ${userUid}`)
  }

  delete({ userUid, id }: DailyRetrospectTemplate): Promise<void> {
    const removal = deleteDoc(this.document(userUid, id))
    return reported('DailyRetrospectTemplateRepository.delete', removal)
  }

  private document(userUid: string, id: string) {
    return documentAt(`${this.getCollection(userUid).path}/${id}`)
  }

  private find(userUid: string): Promise<Answer<DailyRetrospectTemplate>> {
    const label = 'DailyRetrospectTemplateRepository.getByUserId'
    return list(label, DailyRetrospectTemplate, this.first(userUid))
  }

  private first(userUid: string) {
    return query(this.getCollection(userUid), limit(1))
  }

  private getCollection(userUid: string) {
    return collectionAt(`users/${userUid}/daily_retrospect_templates`)
  }
}
