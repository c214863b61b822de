import { lastEdits, type Stamped, withEdits } from '#/domain/last-edits'
import { instant, instantOrNow, plain, recordClass, withDefault } from '#/domain/record'

/** A user's counters, and the ids of their documents. */
export enum StatisticsName {
  routineSuccessOrRestCount = 'routineSuccessOrRestCount',
  shortMemoCount = 'shortMemoCount',
  longMemoCount = 'longMemoCount',
  routineCount = 'routineCount',
  deletedRoutineCount = 'deletedRoutineCount',
  secretRoutineCount = 'secretRoutineCount',
  dailyRetrospectCount = 'dailyRetrospectCount',
  customDailyRetrospectCount = 'customDailyRetrospectCount',
  secretDailyRetrospectCount = 'secretDailyRetrospectCount',
  recurrenceByDaysRoutineCount = 'recurrenceByDaysRoutineCount',
  recurrenceByTimesRoutineCount = 'recurrenceByTimesRoutineCount',
  userRestUseCount = 'userRestUseCount',
  trafficLightGreenCount = 'trafficLightGreenCount',
  inviteeCount = 'inviteeCount',
  performCount = 'performCount',
}

export class Statistics extends recordClass({
  readError: 'no_data',
  fields: {
    name: plain<StatisticsName>(),
    userUid: plain<string>(),
    value: withDefault<number>(0),
    lastEdits: lastEdits(),
    /** The most recently counted ids, so that none is counted twice. */
    routines: withDefault<string[]>([]),
    createdAt: instantOrNow(),
    updatedAt: instant(),
  },
}) {}

export interface Count {
  userUid: string
  name: StatisticsName
  /** 1 by default. */
  value?: number
  /** The ids of what is counted, if another device or a later tap could count it again. */
  routines?: readonly string[]
}

/** Enough for devices that are offline for a while. A longer list would slow down every read. */
const MOST_ROUTINES = 100

function add(counter: Statistics, { value = 1, routines }: Count): Statistics {
  const counted = counter.routines
  const added = routines?.filter(id => !counted.includes(id)) ?? []
  return counter.copyWith({
    value: counter.value + value * (routines ? added.length : 1),
    routines: [...added, ...counted].slice(0, MOST_ROUTINES),
  })
}

/** Applies the missing counts. A new counter cannot start with a negative value. */
export function withCounts(
  stored: Statistics | undefined,
  counts: readonly Stamped<Count>[],
): Statistics | undefined {
  const { userUid, name } = counts[0]!.edit
  const updatedAt = new Date()
  const counter = stored ?? new Statistics({ userUid, name, createdAt: updatedAt, updatedAt })
  const next = withEdits(counter, counts, (former, lacking) =>
    lacking.reduce(add, former.copyWith({ updatedAt })),
  )
  return stored || next.value > 0 ? next : undefined
}
