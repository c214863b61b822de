import equal from 'fast-deep-equal'
import { pickFields } from '#/domain/changes'
import { dangerouslyStartOfDayUTC, formatDateId } from '#/domain/dates'
import { parseRoutineRecordStatus, RoutineRecordStatus } from '#/domain/enums'
import { lastEdits } from '#/domain/last-edits'
import { day, instant, plain, recordClass, withDefault } from '#/domain/record'
import { asTexts, emoji, numeric, numericOrNull, text, texts, yesOrNo } from '#/domain/typed-fields'
import { highlightColor } from './highlight-color'
import { RoutineRecordTemplate, routineTimes } from './routine-record-template'

const defaultEmotions: string[] = []

/**
 * One day of one routine: its result, and a copy of that day's settings. Because of the copy, the
 * day keeps its title, icon and colour after later edits.
 */
export class RoutineRecord extends recordClass({
  readError: 'no_data: document dose not exist for routineRecord',
  id: (given, record) => given ?? formatDateId(record.date),
  publicProperties: [
    'userUid',
    'routineId',
    'templateId',
    'date',
    'isAlarmEnabled',
    'isSecret',
    'order',
    'time',
    'highlightColor',
    'createdAt',
    'updatedAt',
  ],
  fields: {
    userUid: text(),
    routineId: text(),
    templateId: text(),
    date: day(),
    isAlarmEnabled: yesOrNo(),
    alarmTime: numericOrNull(),
    icon: emoji(),
    isSecret: yesOrNo(),
    occasion: text(),
    reason: text(),
    title: text(),
    category: texts(),
    order: numeric(),
    time: routineTimes(),
    highlightColor: highlightColor(),
    longMemo: withDefault<string>(''),
    /** Can also be the score of a condition check, a tracked number or a time "HH:mm". */
    shortMemo: withDefault<string>(''),
    status: plain<RoutineRecordStatus>(parseRoutineRecordStatus),
    emotions: withDefault(defaultEmotions, asTexts),
    lastEdits: lastEdits(),
    isSuccessOrRestAppliedInAchievement: withDefault<boolean>(false),
    isShortMemoAppliedInAchievement: withDefault<boolean>(false),
    isLongMemoAppliedInAchievement: withDefault<boolean>(false),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {
  /** Server functions expect the day as UTC midnight, the cache as local midnight. */
  override serialize(isDateUTC = false): string {
    return isDateUTC
      ? this.copyWith({ date: dangerouslyStartOfDayUTC(this.date) }).serialize()
      : super.serialize()
  }

  isHighlightColorEnable(): boolean {
    return Boolean(this.highlightColor)
  }
}

export const NOTHING_RECORDED = {
  status: RoutineRecordStatus.empty,
  shortMemo: '',
  longMemo: '',
  emotions: defaultEmotions,
  isSuccessOrRestAppliedInAchievement: false,
  isShortMemoAppliedInAchievement: false,
  isLongMemoAppliedInAchievement: false,
  lastEdits: {},
}

/** Unique across all routines. The id of a record is only its date. */
export const keyOfRecord = ({ routineId, id }: RoutineRecord): string => `${routineId}/${id}`

/** Fields that are neither settings nor results. */
const PLACE = ['userUid', 'routineId', 'templateId', 'date', 'order', 'createdAt', 'updatedAt']
const content = Object.keys(RoutineRecord.fields).filter(
  name => !PLACE.includes(name) && name !== 'lastEdits',
)

/** Copied from the version in effect, and again whenever that version is edited. */
export const COPIED_SETTINGS = content.filter(name => name in RoutineRecordTemplate.fields)

/** What a person records. Documents can lack any of these fields: each has a default. */
export const RESULT_FIELDS = content.filter(name => !COPIED_SETTINGS.includes(name))

/** Copies the version's settings to the record. Returns the same object if nothing changes. */
export function withSettings(record: RoutineRecord, version: object): RoutineRecord {
  const settings = pickFields(version, COPIED_SETTINGS)
  const isSame = ([name, value]: [string, unknown]) =>
    equal(value, record[name as keyof RoutineRecord])
  return Object.entries(settings).every(isSame) ? record : record.copyWith(settings)
}
