import { formatDateId } from '#/domain/dates'
import { parserOf } from '#/domain/enums'
import { lastEdits } from '#/domain/last-edits'
import { day, instant, plain, recordClass, type StoredValues, withDefault } from '#/domain/record'
import { numeric, text } from '#/domain/typed-fields'

export enum TrafficLightColor {
  green = 'green',
  yellow = 'yellow',
  red = 'red',
  empty = 'empty',
  off = 'off',
}

export const DEFAULT_GREEN_LIGHT_SUCCESS_RATIO = 0.6
/** Those that a person can choose. */
export const GREEN_LIGHT_SUCCESS_RATIOS = [0.5, 0.6, 0.7, 0.8] as const

const flag = () => withDefault<boolean>(false)

/** One day's light, worked out on the phone from that day's records and todos. */
export class TrafficLight extends recordClass({
  readError: 'no_data',
  id: (given, { date }) => given ?? formatDateId(date),
  fields: {
    date: day(),
    light: plain(parserOf(TrafficLightColor, TrafficLightColor.empty)),
    restRecordCount: numeric(),
    successRecordCount: numeric(),
    totalRecordCount: numeric(),
    isYellowLightToastShown: flag(),
    isGreenLightToastShown: flag(),
    isMorningRoutineCompleted: flag(),
    isDayRoutineCompleted: flag(),
    isNightRoutineCompleted: flag(),
    userUid: text(),
    createdAt: instant(),
    updatedAt: instant(),
    /** How much of the day is done, rests counting half. */
    ratio: withDefault<number | null>(null, stored =>
      Number.isFinite(stored) ? (stored as number) : null,
    ),
    /** The share that turned this day green; yellow is a third of it. */
    greenLightSuccessRatio: withDefault<number>(DEFAULT_GREEN_LIGHT_SUCCESS_RATIO),
    /** The day was handed to the server as a green one. */
    isGreenLightStreakApplied: flag(),
    /** Two lights of a day that have the same here are the same. */
    lastEdits: lastEdits(),
  },
}) {
  /** Curated profiles carry lights as maps within their own document. */
  static fromMap(stored: StoredValues): TrafficLight {
    return TrafficLight.from({ id: stored.id as string, ref: { path: '' }, data: () => stored })
  }

  generateId(date: Date = this.date): string {
    return formatDateId(date)
  }
}

/** All users' lights of one day. */
export class GlobalStatistics extends recordClass({
  readError: 'no_data',
  fields: {
    date: day(),
    yellowLightCount: numeric(),
    greenLightCount: numeric(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {}
