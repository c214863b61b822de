/** Apart from `core`, which every start loads. */
import { addDays, dangerouslyStartOfDayUTC } from '#/domain/dates'
import { DailyRetrospect, DailyRetrospectTemplate } from '#/domain/diary/daily-retrospect'
import { OrderTemplate } from '#/domain/home-table/order-template'
import { Todo } from '#/domain/home-table/todo'
import { TrafficLight } from '#/domain/lights/traffic-light'
import type { StoredPeerWeek } from '#/domain/people/peer-week'
import type { UserProfile } from '#/domain/people/user-profile'
import type { RecordKind } from '#/domain/record'
import { readRecords } from '#/domain/routines/record-lists'
import { Routine } from '#/domain/routines/routine'
import { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import type { Query, QueryConstraint } from '#/platform/passing-documents'
import { reported } from './calls'

const LABEL = 'PeerWeekRepository.get'

/** The items that any of the queries finds. */
async function read<Item>(Kind: RecordKind<Item>, ...sources: Query[]): Promise<Item[]> {
  const { getDocs } = await import('#/platform/passing-documents')
  const answers = await reported(LABEL, Promise.all(sources.map(source => getDocs(source))))
  return answers.flatMap(({ docs }) => readRecords(Kind, docs, LABEL))
}

export const peerWeekRepository = {
  /** The public copies of a week, in one round of reads. Fails for a private account, and offline. */
  async get(peer: UserProfile, startDate: Date): Promise<StoredPeerWeek> {
    const { collection, collectionGroup, database, limit, orderBy, query, where } = await import(
      '#/platform/passing-documents'
    )
    const finishDate = addDays(startDate, 6)
    const [first, last] = [startDate, finishDate].map(dangerouslyStartOfDayUTC)

    const theirs = (name: string, ...conditions: QueryConstraint[]) =>
      query(collection(database, `users/${peer.userUid}/${name}`), ...conditions)
    const belowItems = (name: string, ...conditions: QueryConstraint[]) =>
      query(collectionGroup(database, name), where('userUid', '==', peer.userUid), ...conditions)
    const running = (name: string) => [
      theirs(name, where('startDate', '<=', last), where('finishDate', '==', null)),
      theirs(name, where('finishDate', '>', first)),
    ]
    const inWeek = [where('date', '>=', first), where('date', '<=', last)]
    const begun = [where('validAfter', '<=', last), orderBy('validAfter', 'asc')]

    const reading = {
      routines: read(Routine, ...running('routines')),
      versions: read(RoutineRecordTemplate, belowItems('routine_record_templates', ...begun)),
      records: read(
        RoutineRecord,
        belowItems('routine_records', ...inWeek, orderBy('date', 'desc')),
      ),
      groups: read(RoutineGroupOwner, ...running('routine_group_owners')),
      groupVersions: read(
        RoutineGroupOwnerTemplate,
        belowItems('routine_group_owner_templates', ...begun),
      ),
      todos: read(Todo, theirs('todos', ...inWeek)),
      diaries: read(DailyRetrospect, theirs('daily_retrospects', ...inWeek)),
      diaryTemplates: read(DailyRetrospectTemplate, theirs('daily_retrospect_templates', limit(1))),
      lights: read(TrafficLight, theirs('traffic_lights', ...inWeek)),
      // One a day at most, so these reach back to the one in effect on the first day.
      orders: read(
        OrderTemplate,
        theirs('order_templates', where('date', '<=', last), orderBy('date', 'desc'), limit(7)),
      ),
    }
    return { peer, startDate, finishDate, ...(await awaitAll(reading)) }
  },
}

async function awaitAll<Table extends Record<string, Promise<unknown>>>(table: Table) {
  const entries = Object.entries(table).map(async ([name, promise]) => [name, await promise])
  return Object.fromEntries(await Promise.all(entries)) as {
    [Name in keyof Table]: Awaited<Table[Name]>
  }
}
