import { formatDateId } from '#/domain/dates'
import { day, instant, optionalDay, plain, recordClass, withDefault } from '#/domain/record'
import { uuid } from '#/platform/uuid'

/** A group of routines: who owns it and how long it runs. Its members stand in the order template. */
export class RoutineGroupOwner extends recordClass({
  readError: 'no_data: document dose not exist for RoutineGroupOwner',
  id: given => given || uuid(),
  fields: {
    userUid: plain<string>(),
    startDate: optionalDay(),
    /** Null while the group runs. */
    finishDate: optionalDay(),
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
  privateProperties: ['title', 'occasion'],
  fields: {
    userUid: plain<string>(),
    routineGroupOwnerId: plain<string>(),
    title: plain<string>(),
    occasion: plain<string>(),
    /** An emoji. */
    icon: plain<string>(),
    highlightColor: withDefault<string | null>(null, stored => (stored as string) || null),
    validAfter: day(),
    isSecret: plain<boolean>(),
    /** The group can be run as a timed sequence. */
    isTimerEnabled: flag(),
    isAlarmEnabled: flag(),
    isSoundAlarm: flag(),
    /** Minutes from UTC midnight. */
    alarmTime: withDefault<number | null>(null),
    /** Planned seconds by routine id. */
    timerInfo: withDefault<Record<string, number>>({}),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {
  /** The document's name, so that a group has one version a day; `id` may be that of a copy's origin. */
  generateId(): string {
    return formatDateId(this.validAfter)
  }
}
