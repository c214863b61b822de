/*
 * Defines the record of a to-do and the enums for its time of day and status. The options given to
 * `recordClass` list the fields with their readers and name the properties that are public. Stored
 * times are parsed one by one, and a stored value that is not a list becomes all three times of
 * day.
 */
import { parserOf } from '#/domain/enums'
import { lastEdits } from '#/domain/last-edits'
import { day, instant, plain, recordClass, withDefault } from '#/domain/record'
import {
  asNumberOrNull,
  asTextOrNull,
  emoji,
  numericOrNull,
  text,
  texts,
  yesOrNo,
} from '#/domain/typed-fields'
import { uuid } from '#/platform/uuid'

export enum TodoTime {
  Morning = 'morning',
  Day = 'day',
  Night = 'night',
}

export enum TodoStatus {
  disabled = 'disabled',
  success = 'success',
  empty = 'empty',
  /** The status in the public copy of a secret to-do. */
  private = '',
}

/**
 * Also applied to each entry of a stored `time` list.
 */
export const parseTodoTime = parserOf(TodoTime, TodoTime.Day)
export const parseTodoStatus = parserOf(TodoStatus, TodoStatus.empty)

/**
 * `publicProperties` leaves out the title, memos, reason and status, so adding a name there widens
 * what is public.
 */
export class Todo extends recordClass({
  readError: 'no_data: document dose not exist for Todo',
  // An empty id is replaced too, not just a missing one.
  id: given => given || uuid(),
  publicProperties: [
    'userUid',
    'date',
    'isAlarmEnabled',
    'isSecret',
    'time',
    'highlightColor',
    'createdAt',
    'updatedAt',
  ],
  fields: {
    userUid: text(),
    date: day(),
    isAlarmEnabled: yesOrNo(),
    /** The alarm covers the whole screen. */
    isSoundAlarm: withDefault<boolean>(false),
    /** Minutes after midnight UTC. */
    alarmTime: numericOrNull(),
    /** The time zone offset used for `alarmTime`. Older versions of the app omit it. */
    alarmOffset: withDefault<number | null>(null, asNumberOrNull),
    icon: emoji(),
    isSecret: yesOrNo(),
    reason: text(),
    occasion: text(),
    title: text(),
    category: texts(),
    time: plain<TodoTime[]>(stored =>
      Array.isArray(stored) ? stored.map(parseTodoTime) : Object.values(TodoTime),
    ),
    longMemo: text(),
    shortMemo: text(),
    retrospect: text(),
    status: plain<TodoStatus>(parseTodoStatus),
    lastEdits: lastEdits(),
    highlightColor: withDefault<string | null>(null, asTextOrNull),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {
  static generateId = uuid

  isHighlightColorEnable(): boolean {
    // Both null and an empty text mean that there is no highlight.
    return Boolean(this.highlightColor)
  }
}
