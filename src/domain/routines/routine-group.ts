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

/** A group of routines. Its members are stored in the order template. */
export class RoutineGroupOwner extends recordClass({
  readError: 'no_data: document dose not exist for RoutineGroupOwner',
  id: given => given || uuid(),
  fields: {
    userUid: text(),
    startDate: optionalDay(),
    /** Null while the group runs. */
    finishDate: optionalDay(),
    /** When the person last ended or restarted it. */
    lifetimeSetAt: optionalInstant(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {
  static generateId = uuid
}

const flag = () => withDefault<boolean>(false)

/** A group's settings from one day on, until the next version. */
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
    icon: emoji(),
    highlightColor: withDefault<string | null>(null, stored => asText(stored) || null),
    validAfter: day(),
    isSecret: yesOrNo(),
    isTimerEnabled: flag(),
    isAlarmEnabled: flag(),
    isSoundAlarm: flag(),
    /** Minutes after midnight UTC. */
    alarmTime: withDefault<number | null>(null, asNumberOrNull),
    /** The time zone offset used for `alarmTime`. Older versions of the app omit it. */
    alarmOffset: withDefault<number | null>(null, asNumberOrNull),
    /** Planned seconds by routine id. */
    timerInfo: withDefault<Record<string, number>>({}, stored =>
      Object.fromEntries(Object.entries(asMap(stored)).map(([id, time]) => [id, asNumber(time)])),
    ),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {
  /** The document's id: a group has one version per day. A copy keeps the `id` of its original. */
  generateId(): string {
    return formatDateId(this.validAfter)
  }
}
