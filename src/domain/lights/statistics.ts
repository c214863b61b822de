import { lastEdits, type Stamped, withEdits } from '#/domain/last-edits'
import { instant, instantOrNow, plain, recordClass, withDefault } from '#/domain/record'

/** The counters of a user. Each document is named after its counter. */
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

/** One counter of one user. */
export class Statistics extends recordClass({
  readError: 'no_data',
  fields: {
    name: plain<StatisticsName>(),
    userUid: plain<string>(),
    value: withDefault<number>(0),
    lastEdits: lastEdits(),
    /** Ids of those it has counted last. Each counts once. */
    routines: withDefault<string[]>([]),
    createdAt: instantOrNow(),
    updatedAt: instant(),
  },
}) {}

export interface Count {
  userUid: string
  name: StatisticsName
  /** One, unless given. */
  value?: number
  /** The ids of what it counts, if another phone or a later tap can count the same once more. */
  routines?: readonly string[]
}

/** Phones hear of each other long before, and a longer list would weigh on every read. */
const MOST_ROUTINES = 100

function add(counter: Statistics, { value = 1, routines }: Count): Statistics {
  const counted = counter.routines
  const added = routines?.filter(id => !counted.includes(id)) ?? []
  return counter.copyWith({
    value: counter.value + value * (routines ? added.length : 1),
    routines: [...added, ...counted].slice(0, MOST_ROUTINES),
  })
}

/** The counter with those counts that it lacks. Without one there is nothing to take away from. */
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
