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
    createdAt: instantOrNow(),
    updatedAt: instant(),
  },
}) {}
