/**
 * Reads a longer period of a person's own data, only to show it. In a browser, the client handles
 * one query at a time, and caching a month takes several times as long as reading it. So these
 * reads bypass the cache, unless there are unsent writes.
 */
import { dangerouslyStartOfDayUTC } from '#/domain/dates'
import { Todo } from '#/domain/home-table/todo'
import { DEFAULT_GREEN_LIGHT_SUCCESS_RATIO, TrafficLight } from '#/domain/lights/traffic-light'
import { readRecords } from '#/domain/routines/record-lists'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { withFallback, withTimeout } from '#/domain/wait'
import { untilSent } from '#/platform/unsent-count'
import { type Answer, asAnswer } from './answers'
import { core } from './core'
import { readInTime } from './records'

interface Bounds {
  userUid: string
  dateGte: Date
  dateLte: Date
}

type Client = typeof import('#/platform/uncached-documents')

const LONGEST_SENDING = 1_000
/** Without an answer after this time, the client's cache is asked as well. */
const HEAD_START = 3_000

/** Fails offline, and while there are unsent writes, which only the client's cache contains. */
async function readUncached<Result>(ask: (client: Client) => Promise<Result>): Promise<Result> {
  const [client] = await Promise.all([
    import('#/platform/uncached-documents'),
    withTimeout(LONGEST_SENDING, untilSent()),
  ])
  return ask(client)
}

const askBoth = <Result>(
  ask: (client: Client) => Promise<Result>,
  askStored: () => Promise<Result>,
): Promise<Result> =>
  withFallback(
    HEAD_START,
    readUncached(ask).catch(() => undefined),
    askStored,
  )

const within = ({ where }: Client, { dateGte, dateLte }: Bounds) => [
  where('date', '>=', dangerouslyStartOfDayUTC(dateGte)),
  where('date', '<=', dangerouslyStartOfDayUTC(dateLte)),
]

/** Like `core.routineRecord.listByUserId` for the owner, but the records may not be cached. */
export const listPeriodRecords = (bounds: Bounds): Promise<Answer<RoutineRecord>> =>
  askBoth(
    async client => {
      const { collectionGroup, database, getDocs, orderBy, query, where } = client
      const own = where('userUid', '==', bounds.userUid)
      const records = collectionGroup(database, 'private_routine_records')
      const { docs } = await getDocs(
        query(records, own, ...within(client, bounds), orderBy('date', 'desc')),
      )
      const found = readRecords(RoutineRecord, docs, 'listPeriodRecords')
      return asAnswer(core.routineRecord.withEdits(found, bounds), true)
    },
    () => core.routineRecord.listByUserId(bounds, readInTime),
  )

/** Like `core.todo.list` for the owner, but the to-dos may not be cached. */
export const listPeriodTodos = (bounds: Bounds): Promise<Answer<Todo>> =>
  askBoth(
    async client => {
      const { collection, database, getDocs, orderBy, query } = client
      const todos = collection(database, `users/${bounds.userUid}/private_todos`)
      const { docs } = await getDocs(
        query(todos, ...within(client, bounds), orderBy('date', 'asc')),
      )
      return asAnswer(core.todo.withEdits(readRecords(Todo, docs, 'listPeriodTodos'), bounds), true)
    },
    () => core.todo.list(bounds, readInTime),
  )

const DAYS_OF_WEEK = 7

/** A week's lights, and the threshold for green when the week began. */
export const readLightWeek = (week: Bounds): Promise<[Answer<TrafficLight>, number]> =>
  askBoth(
    async client => {
      const { collection, database, getDocs, limit, orderBy, query, where } = client
      const { userUid, dateGte, dateLte } = week
      const newest = query(
        collection(database, `users/${userUid}/traffic_lights`),
        where('date', '<=', dangerouslyStartOfDayUTC(dateLte)),
        orderBy('date', 'desc'),
        // At most one light per day, and the last one before the week, for its threshold.
        limit(DAYS_OF_WEEK + 1),
      )
      const found = readRecords(TrafficLight, (await getDocs(newest)).docs, 'readLightWeek')
      const lights = found.filter(({ date }) => date >= dateGte).reverse()
      const inForce = found.find(({ date }) => date <= dateGte)?.greenLightSuccessRatio
      return [
        asAnswer(core.trafficLight.withEdits(lights, week), true),
        inForce || DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
      ]
    },
    () => readStoredLightWeek(week),
  )

/** Like `readLightWeek`, but through the client's cache. */
export function readStoredLightWeek(week: Bounds): Promise<[Answer<TrafficLight>, number]> {
  const lights = core.trafficLight.list(week, readInTime)
  const ratio = core.trafficLight.getEffectiveGreenLightSuccessRatio(week.dateGte, week.userUid)
  // Only lights that the cloud has confirmed need the threshold.
  const standIn = lights.then(({ isConfirmed }) =>
    isConfirmed ? ratio : DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
  )
  return Promise.all([lights, Promise.race([ratio, standIn])])
}
