/*
 * Stores routines and what hangs below them: daily records, versions and weekly notes. A list of
 * records has two layers, what the query found and the edits that still wait on this device, so a
 * day that was just filled shows up before the cloud has it. Filling runs in transactions that
 * read the routine and the days first, and a day with a result keeps it. Counts go straight to a
 * query and leave out the second layer.
 */
import { dangerouslyStartOfDayUTC, formatDateId, parseDateId, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { chunkArray } from '#/domain/lists'
import { isCompletedOn } from '#/domain/routines/goal'
import { readCachedRecords, readRecords } from '#/domain/routines/record-lists'
import { Routine } from '#/domain/routines/routine'
import { hasResult } from '#/domain/routines/routine-days'
import { keyOfRecord, NOTHING_RECORDED, RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { RoutineRetrospect } from '#/domain/routines/routine-retrospect'
import {
  collectionGroup,
  database,
  deleteDoc,
  getDoc,
  getDocsFromCache,
  limit,
  orderBy,
  query,
  setDoc,
  where,
} from '#/platform/documents'
import { type Answer, asAnswer } from './answers'
import { reported } from './calls'
import { ItemRepository } from './items'
import { LifetimeRepository } from './lifetimes'
import { OptimisticEdits, rewrite } from './optimistic-edits'
import type { OrderTemplateRepository } from './orders'
import { count, days, documentAt, find, list, notFound, type Read } from './records'
import { type VersionBounds, VersionRepository } from './versions'

const routinePath = (userUid: string, routineId: string) => `users/${userUid}/routines/${routineId}`

export class RoutineRepository extends LifetimeRepository<Routine> {
  constructor(private readonly orders: OrderTemplateRepository) {
    super('RoutineRepository', Routine, 'routines')
  }

  /**
   * Lays the ends that wait in the order templates over the stored routines, each on the result of
   * the one before. Say an end has the members a and b and the day 2024-03-05: a has no finish
   * date and gets that day, while b, finished on 2024-03-01, keeps its own.
   */
  protected override withEdits(routines: readonly Routine[]): readonly Routine[] {
    return this.orders.listWaitingEnds().reduce((left, { members, finishDay }) => {
      // The check for an existing date also settles two dated ends for one routine: the first sets
      // the date, and the second finds it set.
      const isEnding = ({ id, finishDate }: Routine) => !finishDate && members.includes(id)
      // Without a finish day the members leave the list altogether, finished ones included.
      if (finishDay === null) return left.filter(({ id }) => !members.includes(id))
      const finishDate = parseDateId(finishDay)
      return left.map(routine => (isEnding(routine) ? routine.copyWith({ finishDate }) : routine))
    }, routines)
  }

  activeRoutineCount(userUid: string): Promise<number> {
    // Matches only documents that store the field as null; one that lacks the field is not
    // counted.
    const unfinished = query(this.getCollection(userUid), where('finishDate', '==', null))
    return count(this.label('activeRoutineCount'), unfinished)
  }

  /**
   * Reads the routines by id, all at the same time, and works out completion on the client. Ids
   * without a document drop out, so the answer has to be matched by `id`, not by position.
   */
  async getGoalRoutines(userUid: string, routineIds: string[], date: Date) {
    const label = this.label('getIsCompleted')
    const snapshots = await Promise.all(
      routineIds.map(id => reported(label, getDoc(this.getDocument(userUid, id)))),
    )
    const stored = snapshots.filter(snapshot => snapshot.exists())
    return readRecords(Routine, stored, label).map(routine => ({
      id: routine.id,
      isCompleted: isCompletedOn(routine, date),
    }))
  }
}

interface RecordBounds {
  userUid: string
  dateGte: Date
  dateLte?: Date
}

/** Few enough for a transaction on an iPhone (see `rewrite`). */
const DAYS_AT_ONCE = 20

export class RoutineRecordRepository extends ItemRepository<RoutineRecord> {
  /** Serialized records, to be stored unless the day already has a result. */
  private readonly fillings = new OptimisticEdits<string[]>({
    name: 'RoutineRecordRepository.fillDays',
    // The records of one filling share their user, so the first is enough. If none can be read,
    // the owner is an empty string.
    ownerOf: texts => readCachedRecords(RoutineRecord, texts.slice(0, 1))[0]?.userUid ?? '',
    thingOf: ([first]) => first ?? '',
    apply: kept => this.applyFilling(kept.flatMap(({ edit }) => edit)),
  })

  constructor() {
    const table = {
      label: 'RoutineRecordRepository',
      Kind: RoutineRecord,
      name: 'routine_records',
      parent: ({ userUid, routineId }: RoutineRecord) => routinePath(userUid, routineId),
      // The day is the id, so a second record for 5 March 2024 goes to the same document,
      // `2024-03-05`, instead of adding another.
      documentId: ({ date }: RoutineRecord) => formatDateId(date),
      merge: true,
    }
    super(table, day => day.copyWith(NOTHING_RECORDED))
  }

  /** Stores records of one routine, except on days that already have a result. */
  async fillDays(records: readonly RoutineRecord[]): Promise<void> {
    // An empty filling must not be queued, because `applyFilling` takes the routine from the first
    // record.
    if (records.length > 0) await this.fillings.add(records.map(record => record.serialize()))
  }

  /** Filled days that the cloud may not have yet. */
  private listFillings(): RoutineRecord[] {
    return readCachedRecords(
      RoutineRecord,
      this.fillings.waiting.flatMap(({ edit }) => edit),
    )
  }

  /**
   * Stores the records in groups, each in its own transaction and one after the other: 45 days
   * make groups of 20, 20 and 5. If a group fails, the earlier ones stay stored, and another run
   * skips their days that have a result by then. Expects records of one routine, since the path
   * comes from the first.
   */
  private async applyFilling(texts: string[]) {
    const records = readCachedRecords(RoutineRecord, texts)
    const routine = documentAt(this.table.parent(records[0]!))
    const closedOf = (record: RoutineRecord) => this.references(record).closed
    for (const chunk of chunkArray(records, DAYS_AT_ONCE))
      await rewrite(
        () => [routine, ...chunk.map(closedOf)],
        (transaction, found) => {
          // The routine was asked for first, so it comes first if it was found. If anything else
          // is in its place, the days are not stored.
          const [owner, ...days] = found
          if (owner?.ref.path !== routine.path) return
          // Built from what the transaction itself has read, so a result stored since the filling
          // was queued is seen here and wins.
          const recorded = new Set(
            readRecords(RoutineRecord, days, this.label('fillDays'))
              .filter(hasResult)
              .map(record => closedOf(record).path),
          )
          for (const record of chunk)
            if (!recorded.has(closedOf(record).path)) this.putBoth(transaction, record)
        },
      )
    return [routine]
  }

  /**
   * Merges found records with waiting edits. Say the query found 5 March with a result and 6 March
   * without one, and 5, 6 and 7 March wait to be filled: 5 March stays as found, 6 March is
   * replaced by the filled record, and 7 March is added. `withWaiting` then brings in the other
   * edits.
   */
  withEdits(
    found: readonly RoutineRecord[],
    { userUid, routineId, dateGte, dateLte }: RecordBounds & { routineId?: string },
  ): RoutineRecord[] {
    // Repeats the query's conditions for records that never went through the query. With `dateGte`
    // at 15:00, a record dated at the start of that day still belongs to the list.
    const isAsked = (record: RoutineRecord) =>
      record.userUid === userUid &&
      (!routineId || record.routineId === routineId) &&
      record.date >= startOfDay(dateGte) &&
      !(dateLte && record.date > dateLte)
    const recorded = new Set(found.filter(hasResult).map(keyOfRecord))
    const filled = this.listFillings().filter(record => !recorded.has(keyOfRecord(record)))
    const days = new Set(filled.map(keyOfRecord))
    const others = found.filter(record => !days.has(keyOfRecord(record)))
    // Fillings wait for all routines and dates, so only those inside the bounds may join the list.
    return this.withWaiting([...others, ...filled.filter(isAsked)], isAsked)
  }

  async listByRoutineId(
    bounds: RecordBounds & { routineId: string; direction?: 'asc' | 'desc' },
    read?: Read,
  ): Promise<Answer<RoutineRecord>> {
    const { userUid, routineId, dateGte, dateLte, direction = 'asc' } = bounds
    const copies = await this.copies(userUid, routinePath(userUid, routineId))
    const conditions = [...days('date', { from: dateGte, to: dateLte }), orderBy('date', direction)]
    const source = query(copies, ...conditions)
    const found = await list(this.label('listByRoutineId'), RoutineRecord, source, read)
    // `withEdits` returns a plain array, so the `isConfirmed` mark has to be carried over from
    // `found`.
    return asAnswer(this.withEdits(found, bounds), found.isConfirmed)
  }

  /** Reads only the client's cache. */
  listKnown(bounds: RecordBounds & { routineId: string }): Promise<Answer<RoutineRecord>> {
    return this.listByRoutineId(bounds, getDocsFromCache)
  }

  /** Records of all routines, newest first. */
  async listByUserId(
    bounds: RecordBounds & { dateLte: Date; limit?: number },
    read?: Read,
  ): Promise<Answer<RoutineRecord>> {
    const { userUid, dateGte, dateLte } = bounds
    const conditions = [
      ...days('date', { from: dateGte, to: dateLte }),
      orderBy('date', 'desc'),
      ...(bounds.limit ? [limit(bounds.limit)] : []),
    ]
    const copies = await this.allCopies(userUid)
    const found = await list(
      this.label('listByUserId'),
      RoutineRecord,
      query(copies, ...conditions),
      read,
    )
    // `withEdits` appends records that only have unsent edits.
    const records = this.withEdits(found, bounds).sort((one, other) => +other.date - +one.date)
    return asAnswer(records, found.isConfirmed)
  }

  getRecordFromServer(id: string, routineId: string, userUid: string) {
    return this.findOnServer(userUid, routinePath(userUid, routineId), id)
  }

  /**
   * Counts in the copies that the signed-in person gets. A secret success therefore counts for its
   * owner but not for others, whose copy has an empty status.
   */
  async successCount(routineId: string, userUid: string): Promise<number> {
    const copies = await this.copies(userUid, routinePath(userUid, routineId))
    const successes = query(copies, where('status', '==', RoutineRecordStatus.success))
    return count(this.label('successCount'), successes)
  }

  successCountOfInterval(userUid: string, start: Date, end: Date): Promise<number> {
    return this.countOfInterval('successCountOfInterval', RoutineRecordStatus.success, {
      userUid,
      dateGte: start,
      dateLte: end,
    })
  }

  restCountOfInterval(userUid: string, start: Date, end: Date): Promise<number> {
    return this.countOfInterval('restCountOfInterval', RoutineRecordStatus.rest, {
      userUid,
      dateGte: start,
      dateLte: end,
    })
  }

  private async countOfInterval(
    method: string,
    status: RoutineRecordStatus,
    { userUid, dateGte, dateLte }: RecordBounds,
  ): Promise<number> {
    const copies = await this.allCopies(userUid)
    const conditions = [
      where('status', '==', status),
      ...days('date', { from: dateGte, to: dateLte }),
    ]
    return count(this.label(method), query(copies, ...conditions))
  }
}

export class RoutineRecordTemplateRepository extends VersionRepository<RoutineRecordTemplate> {
  constructor() {
    super(
      {
        label: 'RoutineRecordTemplateRepository',
        Kind: RoutineRecordTemplate,
        name: 'routine_record_templates',
        parent: version => routinePath(version.userUid, version.routineId),
      },
      'routineId',
    )
  }

  /** One routine's versions, oldest first. */
  list(
    bounds: VersionBounds & { routineId: string },
    read?: Read,
  ): Promise<Answer<RoutineRecordTemplate>> {
    return this.listBelow(routinePath(bounds.userUid, bounds.routineId), bounds, read)
  }

  /** Reads only the client's cache. */
  listKnown(bounds: VersionBounds & { routineId: string }): Promise<Answer<RoutineRecordTemplate>> {
    const path = routinePath(bounds.userUid, bounds.routineId)
    return this.listBelow(path, bounds, getDocsFromCache)
  }

  getFromServer(id: string, routineId: string, userUid: string) {
    return this.findOnServer(userUid, routinePath(userUid, routineId), id)
  }

  /**
   * Looks up the version of each routine that applies on `date`. Routines without one are left
   * out, so three ids can give two titles. The returned `id` is the routine's, not the version's.
   */
  async getRoutinesForGoal(
    routineIds: string[],
    userUid: string,
    date: Date,
  ): Promise<{ id: string; title: string }[]> {
    const versions = await Promise.all(
      routineIds.map(routineId =>
        this.effectiveBelow(
          this.label('getRoutines'),
          routinePath(userUid, routineId),
          userUid,
          date,
        ),
      ),
    )
    return versions.flatMap(version =>
      version ? [{ id: version.routineId, title: version.title }] : [],
    )
  }
}

interface Week {
  userUid: string
  startDate: Date
  finishDate: Date
}

export class RoutineRetrospectRepository {
  /** The weekly notes of all the user's routines. */
  listByDate(week: Week): Promise<RoutineRetrospect[]> {
    // Searches the notes below all routines at once, and the filter on `userUid` limits them to
    // one person. A note matches only if both of its dates equal these UTC day starts exactly; a
    // week that merely overlaps does not.
    const memos = query(
      collectionGroup(database, 'routine_retrospects'),
      where('userUid', '==', week.userUid),
      where('startDate', '==', dangerouslyStartOfDayUTC(week.startDate)),
      where('finishDate', '==', dangerouslyStartOfDayUTC(week.finishDate)),
    )
    return list('RoutineRetrospectRepository.listByDate', RoutineRetrospect, memos)
  }

  async getById(id: string, routineId: string, userUid: string): Promise<RoutineRetrospect> {
    const stored = documentAt(`${routinePath(userUid, routineId)}/routine_retrospects/${id}`)
    const memo = await find('RoutineRetrospectRepository.getById', RoutineRetrospect, stored)
    // `notFound` does not return, so callers get a note or an error, never null.
    return memo ?? notFound(`habit retrospect with id ${id}, userUid ${userUid}`)
  }

  async getByDate(week: Week & { routineId: string }): Promise<RoutineRetrospect> {
    const memo = (await this.listByDate(week)).find(({ routineId }) => routineId === week.routineId)
    return memo ?? notFound(`habit retrospect with ${JSON.stringify(week)}`)
  }

  /**
   * Merging leaves stored fields alone that `data()` does not contain. The returned copy carries
   * the id under which the note was stored.
   */
  async set(memo: RoutineRetrospect): Promise<RoutineRetrospect> {
    const write = setDoc(this.document(memo), memo.data(), { merge: true })
    await reported('RoutineRetrospectRepository.set', write)
    return memo.copyWith({ id: memo.generateId() })
  }

  delete(memo: RoutineRetrospect): Promise<void> {
    return reported('RoutineRetrospectRepository.delete', deleteDoc(this.document(memo)))
  }

  /**
   * The id comes from `generateId()`, not from `memo.id`, so writing and deleting reach the same
   * document only if the memo generates the same id both times.
   */
  private document(memo: RoutineRetrospect) {
    const routine = routinePath(memo.userUid, memo.routineId)
    return documentAt(`${routine}/routine_retrospects/${memo.generateId()}`)
  }
}
