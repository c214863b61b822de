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
import { readLastEdits, withEdits } from '#/domain/last-edits'
import { raiseDiaryCounts } from '#/domain/lights/diary-count'
import { UserProfile } from '#/domain/people/user-profile'
import { readRecords } from '#/domain/routines/record-lists'
import {
  addDoc,
  type DocumentSnapshot,
  deleteDoc,
  getDoc,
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
  type Writer,
  writeAll,
} from './records'

interface DiaryBounds {
  userUid: string
  dateGte: Date
  dateLte?: Date
}

const diaryPath = (userUid: string, id: string) => `users/${userUid}/daily_retrospects/${id}`

/** The public document lacks secret answers; the owner's full list is below it. */
const privateItemsAt = (userUid: string, id: string) =>
  documentAt(`${diaryPath(userUid, id)}/privates/items`)

/** With what the edits have made of them, so that the answers tell which of those they contain. */
function withItems(diary: DailyRetrospect, entry: DocumentSnapshot | undefined): DailyRetrospect {
  const { value, lastEdits } = entry?.data() ?? {}
  const items = value as DailyRetrospectItem[] | undefined
  return items ? diary.copyWith({ items, lastEdits: readLastEdits(lastEdits) }) : diary
}

/** Offline the phone may lack them: the diary then stands without, and is not confirmed. */
async function withSecretAnswers(diary: DailyRetrospect): Promise<Answer<DailyRetrospect>> {
  if (!diary.items.some(item => item.secret)) return asAnswer([diary], true)
  try {
    const entry = await getDoc(privateItemsAt(diary.userUid, diary.id))
    return asAnswer([withItems(diary, entry)], !entry.metadata.fromCache)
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

/** A diary's answers are one field, so its edits are merged into what is stored by then. */
interface KeptEdit {
  userUid: string
  day: string
  /** Cache texts of the diary. */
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

/** Whether a diary is counted for the badge with this. */
const isCounted = (before: DailyRetrospect | undefined, after: DailyRetrospect) =>
  after.isAppliedInRetrospectCount && !before?.isAppliedInRetrospectCount

const isCountedBy = ({ edit }: Kept<DiaryEdit>) => isCounted(edit.before, edit.after)

/** A diary and all that counts it are written together, or it would never be counted. */
async function applyEdits(kept: Kept<KeptEdit>[]) {
  const { userUid, day } = kept[0]!.edit
  const paths = [diaryPath(userUid, day), privateItemsAt(userUid, day).path, `users/${userUid}`]
  const references = paths.map(documentAt)
  const isCounting = readEdits(kept).some(isCountedBy)
  await rewrite(
    // A profile changes all the time, and would begin the transaction again.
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
      const counted = countDiaries(profile, readEdits(kept).filter(isCountedBy).slice(0, 1))
      if (counted === profile) return
      const names = ['accRetrospectSuccessCount', 'accRetrospectSuccessMaxCount', 'lastEdits']
      const counts = pickFields(counted.data(), names)
      transaction.update(person!.ref, { ...counts, updatedAt: new Date() })
    },
  )
  return references.slice(0, 2)
}

/** The profile with those diaries that it does not count yet. */
const countDiaries = (profile: UserProfile, kept: Kept<DiaryEdit>[]): UserProfile =>
  withEdits(profile, kept, (person, diaries) => {
    const counts = raiseDiaryCounts(person, diaries.length, diaries[0]!.after.updatedAt)
    return counts ? person.copyWith(counts) : person
  })

const listCounting = () => readEdits(edits.waiting).filter(isCountedBy)

/** One's own profile with the diaries that are still to be counted. */
export const withWaitingCounts = (profile: UserProfile): UserProfile =>
  countDiaries(
    profile,
    listCounting().filter(({ edit }) => edit.after.userUid === profile.userUid),
  )

/** Calls back when `withWaitingCounts` has another answer. */
export function onWaitingCounts(listener: () => void): Unsubscribe {
  let { length } = listCounting()
  return edits.onChange(() => {
    const former = length
    length = listCounting().length
    if (length !== former) listener()
  })
}

export class DailyRetrospectRepository {
  /** Tells whether the cloud has taken it. */
  edit({ before, after }: DiaryEdit): Promise<boolean> {
    return edits.add({
      userUid: after.userUid,
      day: after.generateId(),
      before: before.serialize(),
      after: after.serialize(),
    })
  }

  /** Replaces all answers, whatever other phones have written. */
  async set(diary: DailyRetrospect): Promise<DailyRetrospect> {
    logWrite(diary)
    await writeAll('DailyRetrospectRepository.set', [diary], put, 2)
    return diary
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
    const day = { userUid, dateGte: parseDateId(id), dateLte: parseDateId(id) }
    const stored = diary ? [diary] : []
    return (await this.fill(day, asAnswer(stored, false)))[0] ?? null
  }

  /** The diaries of a span of days; without an end, all from the first day on. */
  async list(
    bounds: DiaryBounds & { direction?: 'asc' | 'desc' },
  ): Promise<Answer<DailyRetrospect>> {
    const source = query(this.source(bounds), orderBy('date', bounds.direction ?? 'asc'))
    return this.fill(bounds, await list('DailyRetrospectRepository.list', DailyRetrospect, source))
  }

  onList(callback: (diaries: Answer<DailyRetrospect>) => void, bounds: DiaryBounds): Unsubscribe {
    const label = 'dailyRetrospectRepository.onList'
    return listen(label, DailyRetrospect, this.source(bounds), callback, diaries =>
      this.fill(bounds, diaries),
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

  /** One's own diaries with the secret answers, and with the edits that are still to be sent. */
  private async fill(
    { userUid, dateGte, dateLte }: DiaryBounds,
    diaries: Answer<DailyRetrospect>,
  ): Promise<Answer<DailyRetrospect>> {
    if (!(await isOwner(userUid))) return diaries
    const isWithin = ({ edit }: Kept<DiaryEdit>) => {
      const { date, userUid: owner } = edit.after
      return owner === userUid && date >= startOfDay(dateGte) && !(dateLte && date > dateLte)
    }
    // One that is taken by the cloud meanwhile is in neither the answer nor the later list.
    const early = edits.waiting
    const filled = await Promise.all(diaries.map(withSecretAnswers))
    const later = edits.waiting.filter(({ number }) => !early.some(kept => kept.number === number))
    const waiting = readEdits([...early, ...later]).filter(isWithin)
    const edited = applyDiaryEdits(filled.flat(), waiting, diaries.isConfirmed)
    return asAnswer(edited, areConfirmed([diaries, ...filled]))
  }
}

interface KeptTemplateEdit {
  userUid: string
  /** Cache texts of the template. */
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
  // Who has none makes one under a name that another phone would choose too.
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
    return listen(label, DailyRetrospectTemplate, this.first(userUid), found =>
      callback(this.withEdits(userUid, found)),
    )
  }

  /** Tells whether the cloud has taken it. */
  edit({ before, after }: TemplateEdit): Promise<boolean> {
    const { userUid } = after
    return templateEdits.add({ userUid, before: before.serialize(), after: after.serialize() })
  }

  /** With the edits that are still to be sent. */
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
    return this.withEdits(userUid, await list(label, DailyRetrospectTemplate, this.first(userUid)))
  }

  private first(userUid: string) {
    return query(templatesOf(userUid), limit(1))
  }
}
