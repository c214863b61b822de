import { formatDateId } from '#/domain/dates'
import { lastEdits } from '#/domain/last-edits'
import { day, instant, recordClass, type StoredValues, withDefault } from '#/domain/record'
import { asListOf, asText, emoji, isMap, text } from '#/domain/typed-fields'

/** One answer of a diary. The label is the question and identifies the template's item. */
export interface DailyRetrospectItem {
  label: string
  contents: string
  enabled: boolean
  /** Hidden from other users. */
  secret: boolean
  isAppliedInSecretRetrospectCount: boolean
}

const parseQuestion = ({ label, enabled }: StoredValues) => ({
  label: asText(label),
  enabled: enabled === true,
})

const parseAnswers = (stored: unknown) =>
  asListOf(isMap)(stored).map(
    item =>
      ({ ...item, ...parseQuestion(item), contents: asText(item.contents) }) as DailyRetrospectItem,
  )

const counted = () => withDefault<boolean>(false)

export class DailyRetrospect extends recordClass({
  readError: 'no_data',
  id: (given, { date }) => given ?? formatDateId(date),
  fields: {
    date: day(),
    /** An emoji for the day's mood. */
    icon: emoji(),
    isAppliedInRetrospectCount: counted(),
    isAppliedInStatisticsRetrospectCount: counted(),
    items: withDefault<DailyRetrospectItem[]>([], parseAnswers),
    userUid: text(),
    lastEdits: lastEdits(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {
  generateId(): string {
    return formatDateId(this.date)
  }

  /** What others can read: all questions, but no secret answers. */
  override publicData() {
    const items = this.items.map(item => (item.secret ? { ...item, contents: '' } : item))
    return { ...this.data(), items }
  }
}

export interface DailyRetrospectTemplateItem {
  label: string
  /** Asked in new diaries. */
  enabled: boolean
}

/** The questions of a user's diary, in order. */
export class DailyRetrospectTemplate extends recordClass({
  readError: 'no_data',
  fields: {
    items: withDefault<DailyRetrospectTemplateItem[]>([], stored =>
      asListOf(isMap)(stored).map(parseQuestion),
    ),
    userUid: text(),
    lastEdits: lastEdits(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {}

/** Always stored in Korean. Screens show them translated. */
export const DEFAULT_TEMPLATE_LABELS = ['루틴회고', '오늘 가장 좋았던 일', '나에게 한마디']

/** Every account starts with this template, and gets it again when its diaries are reset. */
export function createDefaultDiaryTemplate(userUid: string): DailyRetrospectTemplate {
  const now = new Date()
  const items = DEFAULT_TEMPLATE_LABELS.map(label => ({ label, enabled: true }))
  return new DailyRetrospectTemplate({ userUid, items, createdAt: now, updatedAt: now })
}

export const hasAnswer = ({ items }: DailyRetrospect): boolean =>
  items.some(({ contents }) => contents !== '')
