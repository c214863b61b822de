/**
 * One's own lists of a period that is only looked at. A browser's client answers one question after
 * the other, with some ten transactions for each, and takes several times as long to store a month as
 * to read it. So they pass the phone's copies whenever that loses nothing.
 */
import { dangerouslyStartOfDayUTC } from '#/domain/dates'
import { Todo } from '#/domain/home-table/todo'
import { DEFAULT_GREEN_LIGHT_SUCCESS_RATIO, TrafficLight } from '#/domain/lights/traffic-light'
import { readRecords } from '#/domain/routines/record-lists'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { waitAtMost, withTimeout } from '#/domain/wait'
import { untilSent } from '#/platform/unsent-count'
import { type Answer, asAnswer } from './answers'
import { core } from './core'

interface Bounds {
  userUid: string
  dateGte: Date
  dateLte: Date
}

type Client = typeof import('#/platform/passing-documents')

const LONGEST_SENDING = 1_000
/** On a network that swallows requests, the phone's copies are asked after this long. */
const HEAD_START = 3_000

/** Fails offline, and while a write is unsent: only the phone's copies show that. */
async function pass<Result>(ask: (client: Client) => Promise<Result>): Promise<Result> {
  const [client] = await Promise.all([
    import('#/platform/passing-documents'),
    withTimeout(LONGEST_SENDING, untilSent()),
  ])
  return ask(client)
}

async function askBoth<Result>(
  ask: (client: Client) => Promise<Result>,
  askStored: () => Promise<Result>,
): Promise<Result> {
  const passing = pass(ask).catch(() => undefined)
  const early = await waitAtMost(HEAD_START, passing)
  if (early) return early
  const stored = askStored()
  return Promise.race([stored, passing.then(late => late ?? stored)])
}

const within = ({ where }: Client, { dateGte, dateLte }: Bounds) => [
  where('date', '>=', dangerouslyStartOfDayUTC(dateGte)),
  where('date', '<=', dangerouslyStartOfDayUTC(dateLte)),
]

/** Answers as `core.routineRecord.listByUserId` does for the owner, but may leave no copies. */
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
    () => core.routineRecord.listByUserId(bounds),
  )

/** The same for `core.todo.list`. */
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
    () => core.todo.list(bounds),
  )

const DAYS_OF_WEEK = 7

/** A week's lights, and the threshold in force when it began. */
export const readLightWeek = (week: Bounds): Promise<[Answer<TrafficLight>, number]> =>
  askBoth(
    async client => {
      const { collection, database, getDocs, limit, orderBy, query, where } = client
      const { userUid, dateGte, dateLte } = week
      const newest = query(
        collection(database, `users/${userUid}/traffic_lights`),
        where('date', '<=', dangerouslyStartOfDayUTC(dateLte)),
        orderBy('date', 'desc'),
        // A day has one at most.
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

/** The same, with copies on the phone. */
export const readStoredLightWeek = (week: Bounds): Promise<[Answer<TrafficLight>, number]> =>
  Promise.all([
    core.trafficLight.list(week),
    core.trafficLight.getEffectiveGreenLightSuccessRatio(week.dateGte, week.userUid),
  ])
