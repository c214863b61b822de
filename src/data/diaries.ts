import { formatISO } from 'date-fns/formatISO'
import { pickFields } from '#/domain/changes'
import { parseDateId, startOfDay } from '#/domain/dates'
import {
  DailyRetrospect,
  type DailyRetrospectItem,
  DailyRetrospectTemplate,
} from '#/domain/diary/daily-retrospect'
import { getRaisedCounters } from '#/domain/diary/diary-counters'
import {
  applyDiaryEdits,
  type DiaryEdit,
  mergeTemplate,
  type TemplateEdit,
} from '#/domain/diary/diary-merge'
import { hasEdit, readLastEdits, withEdits, withStamp } from '#/domain/last-edits'
import { raiseDiaryCounts } from '#/domain/lights/diary-count'
import { UserProfile } from '#/domain/people/user-profile'
import { readRecords } from '#/domain/routines/record-lists'
import {
  addDoc,
  type DocumentSnapshot,
  deleteDoc,
  getDoc,
  getDocFromCache,
  getDocFromServer,
  getDocsFromServer,
  limit,
  orderBy,
  query,
  type Unsubscribe,
} from '#/platform/documents'
import { targetLogger } from '#/services/analytics'
import { type Answer, areConfirmed, asAnswer, isUnreachable } from './answers'
import { reported } from './calls'
import { raiseCounter } from './counters'
import { type Kept, OptimisticEdits, rewrite } from './optimistic-edits'
import { isOwner } from './owner'
import {
  collectionAt,
  days,
  documentAt,
  find,
  list,
  listen,
  notFound,
  readInTime,
  type Writer,
  writeAll,
} from './records'

interface DiaryBounds {
  userUid: string
  dateGte: Date
  dateLte?: Date
}

const diaryPath = (userUid: string, id: string) => `users/${userUid}/daily_retrospects/${id}`

/** The public document lacks the secret answers. This one, below it, has all answers. */
const privateItemsAt = (userUid: string, id: string) =>
  documentAt(`${diaryPath(userUid, id)}/privates/items`)

/** The answers and their `lastEdits` must come from the same document. */
function withItems(diary: DailyRetrospect, entry: DocumentSnapshot | undefined): DailyRetrospect {
  const { value, lastEdits } = entry?.data() ?? {}
  const items = value as DailyRetrospectItem[] | undefined
  return items ? diary.copyWith({ items, lastEdits: readLastEdits(lastEdits) }) : diary
}

/** Offline, the secret answers may not be cached. The diary is then returned without them. */
async function withSecretAnswers(
  diary: DailyRetrospect,
  read: typeof getDoc,
): Promise<Answer<DailyRetrospect>> {
  if (!diary.items.some(item => item.secret)) return asAnswer([diary], true)
  try {
    const entry = await read(privateItemsAt(diary.userUid, diary.id))
    return asAnswer([withItems(diary, entry)], !entry.metadata.fromCache)
  } catch (error) {
    if (!isUnreachable(error)) throw error
    return asAnswer([diary], false)
  }
}

/** On a slow network, private answers that are cached do not wait for the cloud. */
const getDocAtOnce: typeof getDoc = reference =>
  getDocFromCache(reference).catch(() => getDoc(reference))

const LOGGED_LENGTH = 40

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

/** All answers are one field, so edits must be merged into the stored diary. */
interface KeptEdit {
  userUid: string
  day: string
  /** Serialized diaries. */
  before: string
  after: string
}

const readEdit = ({ before, after }: KeptEdit): DiaryEdit => ({
  before: DailyRetrospect.deserialize(before),
  after: DailyRetrospect.deserialize(after),
})

function put(writer: Writer, diary: DailyRetrospect): void {
  const { userUid, items } = diary
  const id = diary.generateId()
  const { lastEdits } = diary.data()
  const entry = { name: 'items', value: items, userUid, dailyRetrospectId: id, lastEdits }
  writer.set(privateItemsAt(userUid, id), entry, { merge: true })
  writer.set(documentAt(diaryPath(userUid, id)), diary.publicData(), { merge: true })
}

const readEdits = (kept: readonly Kept<KeptEdit>[]): Kept<DiaryEdit>[] =>
  kept.map(({ edit, ...stamp }) => ({ ...stamp, edit: readEdit(edit) }))

const edits = new OptimisticEdits<KeptEdit>({
  name: 'DailyRetrospectRepository.edit',
  ownerOf: ({ userUid }) => userUid,
  thingOf: ({ day }) => day,
  apply: applyEdits,
  keepsRefused: true,
})

/** Whether the badge counts the diary because of this edit. */
const isCounted = (before: DailyRetrospect | undefined, after: DailyRetrospect) =>
  after.isAppliedInRetrospectCount && !before?.isAppliedInRetrospectCount

const isCountedBy = ({ edit }: Kept<DiaryEdit>) => isCounted(edit.before, edit.after)

/** Writes the diary and its counters in one transaction. Otherwise it might never be counted. */
async function applyEdits(kept: Kept<KeptEdit>[]) {
  const { userUid, day } = kept[0]!.edit
  const paths = [diaryPath(userUid, day), privateItemsAt(userUid, day).path, `users/${userUid}`]
  const references = paths.map(documentAt)
  const isCounting = readEdits(kept).some(isCountedBy)
  await rewrite(
    // Profiles change often, and every change would restart the transaction.
    () => (isCounting ? references : references.slice(0, 2)),
    (transaction, found) => {
      const [open, closed, person] = paths.map(path => found.find(({ ref }) => ref.path === path))
      const [known] = readRecords(DailyRetrospect, open ? [open] : [], 'diary')
      const stored = known?.items.some(item => item.secret) ? withItems(known, closed) : known
      const next = applyDiaryEdits(stored ? [stored] : [], readEdits(kept), true)[0]!
      if (next === stored) return
      logWrite(next)
      put(transaction, next)
      for (const counter of getRaisedCounters(stored, next))
        raiseCounter(transaction, { userUid, ...counter })
      const [profile] = readRecords(UserProfile, person ? [person] : [], 'diary count')
      if (!profile || !isCounted(stored, next)) return
      // A later edit of another day can arrive first. Its stamp must stay.
      const { edit, ...stamp } = readEdits(kept).find(isCountedBy)!
      const raised = raiseCounts(profile, [edit])
      const counted = hasEdit(profile, stamp) ? raised : withStamp(raised, stamp)
      const names = ['accRetrospectSuccessCount', 'accRetrospectSuccessMaxCount', 'lastEdits']
      const counts = pickFields(counted.data(), names)
      transaction.update(person!.ref, { ...counts, updatedAt: new Date() })
    },
  )
  return references.slice(0, 2)
}

function raiseCounts(profile: UserProfile, diaries: DiaryEdit[]): UserProfile {
  const counts = raiseDiaryCounts(profile, diaries.length, diaries[0]!.after.updatedAt)
  return counts ? profile.copyWith(counts) : profile
}

const listCounting = () => readEdits(edits.waiting).filter(isCountedBy)

/** Adds the unsent diaries to the counts of the person's own profile. */
export const withWaitingCounts = (profile: UserProfile): UserProfile =>
  withEdits(
    profile,
    listCounting().filter(({ edit }) => edit.after.userUid === profile.userUid),
    raiseCounts,
  )

/** Calls back when the result of `withWaitingCounts` changes. */
export function onWaitingCounts(listener: () => void): Unsubscribe {
  let { length } = listCounting()
  return edits.onChange(() => {
    const former = length
    length = listCounting().length
    if (length !== former) listener()
  })
}

export class DailyRetrospectRepository {
  /** Resolves to whether the cloud accepted the edit. */
  edit({ before, after }: DiaryEdit): Promise<boolean> {
    return edits.add({
      userUid: after.userUid,
      day: after.generateId(),
      before: before.serialize(),
      after: after.serialize(),
    })
  }

  /** Overwrites all answers, including those from other devices. */
  async set(diary: DailyRetrospect): Promise<DailyRetrospect> {
    logWrite(diary)
    await writeAll('DailyRetrospectRepository.set', [diary], put)
    return diary
  }

  /** With 'server' it fails offline, instead of returning a stale diary from the client's cache. */
  async getById(
    id: string,
    userUid: string,
    source: 'default' | 'server' = 'default',
  ): Promise<DailyRetrospect | null> {
    const label = 'DailyRetrospectRepository.getById'
    const read = source === 'server' ? getDocFromServer : getDoc
    const diary = await find(label, DailyRetrospect, documentAt(diaryPath(userUid, id)), read)
    const day = { userUid, dateGte: parseDateId(id), dateLte: parseDateId(id) }
    const stored = diary ? [diary] : []
    return (await this.fill(day, asAnswer(stored, false)))[0] ?? null
  }

  async list(
    bounds: DiaryBounds & { direction?: 'asc' | 'desc' },
  ): Promise<Answer<DailyRetrospect>> {
    const source = query(this.source(bounds), orderBy('date', bounds.direction ?? 'asc'))
    const label = 'DailyRetrospectRepository.list'
    const diaries = await list(label, DailyRetrospect, source, readInTime)
    // If the cloud has not answered, do not wait for it again.
    return this.fill(bounds, diaries, diaries.isConfirmed ? getDoc : getDocFromCache)
  }

  onList(callback: (diaries: Answer<DailyRetrospect>) => void, bounds: DiaryBounds): Unsubscribe {
    const label = 'dailyRetrospectRepository.onList'
    return listen(label, DailyRetrospect, this.source(bounds), callback, diaries =>
      this.fill(bounds, diaries, diaries.isConfirmed ? getDoc : getDocAtOnce),
    )
  }

  delete(diary: DailyRetrospect): Promise<void> {
    const id = diary.generateId()
    const both = [privateItemsAt(diary.userUid, id), documentAt(diaryPath(diary.userUid, id))]
    return writeAll('DailyRetrospectRepository.delete', both, (batch, one) => batch.delete(one))
  }

  private source({ userUid, dateGte, dateLte }: DiaryBounds) {
    const diaries = collectionAt(`users/${userUid}/daily_retrospects`)
    return query(diaries, ...days('date', { from: dateGte, to: dateLte }))
  }

  /** Adds secret answers and unsent edits to the person's own diaries. */
  private async fill(
    { userUid, dateGte, dateLte }: DiaryBounds,
    diaries: Answer<DailyRetrospect>,
    read = getDoc,
  ): Promise<Answer<DailyRetrospect>> {
    if (!(await isOwner(userUid))) return diaries
    const isWithin = ({ edit }: Kept<DiaryEdit>) => {
      const { date, userUid: owner } = edit.after
      return owner === userUid && date >= startOfDay(dateGte) && !(dateLte && date > dateLte)
    }
    // The cloud can accept an edit during these reads. It could be missing in both lists then.
    const early = edits.waiting
    const filled = await Promise.all(diaries.map(diary => withSecretAnswers(diary, read)))
    const later = edits.waiting.filter(({ number }) => !early.some(kept => kept.number === number))
    const waiting = readEdits([...early, ...later]).filter(isWithin)
    const edited = applyDiaryEdits(filled.flat(), waiting, diaries.isConfirmed)
    return asAnswer(edited, areConfirmed([diaries, ...filled]))
  }
}

interface KeptTemplateEdit {
  userUid: string
  /** Serialized templates. */
  before: string
  after: string
}

const templatesOf = (userUid: string) => collectionAt(`users/${userUid}/daily_retrospect_templates`)

const templateEdits = new OptimisticEdits<KeptTemplateEdit>({
  name: 'DailyRetrospectTemplateRepository.edit',
  ownerOf: ({ userUid }) => userUid,
  thingOf: ({ userUid }) => userUid,
  apply: applyTemplateEdits,
})

const readTemplateEdit = ({ before, after }: KeptTemplateEdit): TemplateEdit => ({
  before: DailyRetrospectTemplate.deserialize(before),
  after: DailyRetrospectTemplate.deserialize(after),
})

const mergeTemplateEdits = (
  stored: DailyRetrospectTemplate | undefined,
  kept: Kept<KeptTemplateEdit>[],
): DailyRetrospectTemplate | undefined => {
  const edits = kept.map(({ edit, ...stamp }) => ({ ...stamp, edit: readTemplateEdit(edit) }))
  const known = stored ?? edits[0]?.edit.before.copyWith({ lastEdits: {} })
  return known && withEdits(known, edits, (template, own) => own.reduce(mergeTemplate, template))
}

async function applyTemplateEdits(kept: Kept<KeptTemplateEdit>[]) {
  const { userUid } = kept[0]!.edit
  const templates = templatesOf(userUid)
  // If there is no template yet, all devices create it under the same id.
  const own = documentAt(`${templates.path}/${userUid}`)
  await rewrite(
    async () => [own, ...(await getDocsFromServer(templates)).docs.map(({ ref }) => ref)],
    (transaction, found) => {
      const [stored] = readRecords(DailyRetrospectTemplate, found, 'diary template')
      const document = stored ? documentAt(`${templates.path}/${stored.id}`) : own
      const next = mergeTemplateEdits(stored, kept)
      if (next && next !== stored) transaction.set(document, next.data(), { merge: true })
    },
  )
  return [own]
}

export class DailyRetrospectTemplateRepository {
  async create(template: DailyRetrospectTemplate): Promise<DailyRetrospectTemplate> {
    const added = addDoc(templatesOf(template.userUid), template.data())
    const { id } = await reported('DailyRetrospectTemplateRepository.create', added)
    return template.copyWith({ id })
  }

  /** Fails with "not_found" if there is no template, and with "unavailable" if that is unknown. */
  async getByUserId(userUid: string): Promise<DailyRetrospectTemplate> {
    const found = await this.find(userUid)
    const failure = found.isConfirmed ? 'not_found' : 'unavailable'
    if (!found[0]) throw new Error(`${failure}: daily retrospect template with userUid ${userUid}`)
    return found[0]
  }

  /** Calls back with a list that contains the template or is empty. */
  onGetByUserId(callback: (found: Answer<DailyRetrospectTemplate>) => void, userUid: string) {
    const label = 'DailyRetrospectTemplateRepository.onGetByUserId'
    return listen(label, DailyRetrospectTemplate, this.first(userUid), found =>
      callback(this.withEdits(userUid, found)),
    )
  }

  /** Resolves to whether the cloud accepted the edit. */
  edit({ before, after }: TemplateEdit): Promise<boolean> {
    const { userUid } = after
    return templateEdits.add({ userUid, before: before.serialize(), after: after.serialize() })
  }

  private withEdits(
    userUid: string,
    found: Answer<DailyRetrospectTemplate>,
  ): Answer<DailyRetrospectTemplate> {
    const own = templateEdits.waiting.filter(({ edit }) => edit.userUid === userUid)
    const isKnown = found.isConfirmed || found.length > 0
    const template = isKnown ? mergeTemplateEdits(found[0], own) : undefined
    return asAnswer(template ? [template] : [], found.isConfirmed)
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
    return documentAt(`${templatesOf(userUid).path}/${id}`)
  }

  private async find(userUid: string): Promise<Answer<DailyRetrospectTemplate>> {
    const label = 'DailyRetrospectTemplateRepository.getByUserId'
    const found = await list(label, DailyRetrospectTemplate, this.first(userUid), readInTime)
    return this.withEdits(userUid, found)
  }

  private first(userUid: string) {
    return query(templatesOf(userUid), limit(1))
  }
}
