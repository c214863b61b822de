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
/** The thresholds that people can choose. */
export const GREEN_LIGHT_SUCCESS_RATIOS = [0.5, 0.6, 0.7, 0.8] as const

const flag = () => withDefault<boolean>(false)

/** One day's light, computed on the device from the day's records and to-dos. */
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
    /** The completed share of the day. Rests count half. */
    ratio: withDefault<number | null>(null, stored =>
      Number.isFinite(stored) ? (stored as number) : null,
    ),
    /** The threshold for green. The threshold for yellow is a third of it. */
    greenLightSuccessRatio: withDefault<number>(DEFAULT_GREEN_LIGHT_SUCCESS_RATIO),
    /** The server was told that the day is green. */
    isGreenLightStreakApplied: flag(),
    /** Two copies of a day's light are equal if their `lastEdits` are equal. */
    lastEdits: lastEdits(),
  },
}) {
  /** Curated profiles contain lights as maps. */
  static fromMap(stored: StoredValues): TrafficLight {
    return TrafficLight.from({ id: stored.id as string, ref: { path: '' }, data: () => stored })
  }

  generateId(date: Date = this.date): string {
    return formatDateId(date)
  }
}

/** How many people reached a yellow or green light on a day. */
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
