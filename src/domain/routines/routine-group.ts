import { formatDateId } from '#/domain/dates'
import { lastEdits } from '#/domain/last-edits'
import {
  day,
  instant,
  optionalDay,
  optionalInstant,
  recordClass,
  withDefault,
} from '#/domain/record'
import {
  asMap,
  asNumber,
  asNumberOrNull,
  asText,
  emoji,
  text,
  yesOrNo,
} from '#/domain/typed-fields'
import { uuid } from '#/platform/uuid'

/** A group of routines: who owns it and how long it runs. Its members stand in the order template. */
export class RoutineGroupOwner extends recordClass({
  readError: 'no_data: document dose not exist for RoutineGroupOwner',
  id: given => given || uuid(),
  fields: {
    userUid: text(),
    startDate: optionalDay(),
    /** Null while the group runs. */
    finishDate: optionalDay(),
    /** When its person last ended it, or began it again. */
    lifetimeSetAt: optionalInstant(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {
  static generateId = uuid
}

const flag = () => withDefault<boolean>(false)

/** A group's settings from one day on, until a later version. */
export class RoutineGroupOwnerTemplate extends recordClass({
  readError: 'no_data: document dose not exist for RoutineGroupOwnerTemplate',
  id: given => given || uuid(),
  publicProperties: [
    'userUid',
    'routineGroupOwnerId',
    'icon',
    'highlightColor',
    'validAfter',
    'isSecret',
    'isTimerEnabled',
    'isAlarmEnabled',
    'isSoundAlarm',
    'alarmTime',
    'alarmOffset',
    'timerInfo',
    'createdAt',
    'updatedAt',
  ],
  fields: {
    userUid: text(),
    routineGroupOwnerId: text(),
    lastEdits: lastEdits(),
    title: text(),
    occasion: text(),
    /** An emoji. */
    icon: emoji(),
    highlightColor: withDefault<string | null>(null, stored => asText(stored) || null),
    validAfter: day(),
    isSecret: yesOrNo(),
    /** The group can be run as a timed sequence. */
    isTimerEnabled: flag(),
    isAlarmEnabled: flag(),
    isSoundAlarm: flag(),
    /** Minutes from UTC midnight. */
    alarmTime: withDefault<number | null>(null, asNumberOrNull),
    /** The time zone offset by which `alarmTime` counts; older versions do not tell it. */
    alarmOffset: withDefault<number | null>(null, asNumberOrNull),
    /** Planned seconds by routine id. */
    timerInfo: withDefault<Record<string, number>>({}, stored =>
      Object.fromEntries(Object.entries(asMap(stored)).map(([id, time]) => [id, asNumber(time)])),
    ),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {
  /** The document's name, so that a group has one version a day; `id` may be that of a copy's origin. */
  generateId(): string {
    return formatDateId(this.validAfter)
  }
}
