import { dangerouslyStartOfDayUTC, formatDateId } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { readRecords } from '#/domain/routines/record-lists'
import { Routine } from '#/domain/routines/routine'
import { RESULT_FIELDS, RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { RoutineRetrospect } from '#/domain/routines/routine-retrospect'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import {
  collectionGroup,
  database,
  deleteDoc,
  getDoc,
  type getDocs,
  getDocsFromCache,
  limit,
  orderBy,
  query,
  setDoc,
  where,
} from '#/platform/documents'
import type { Answer } from './answers'
import { reported } from './calls'
import { LifetimeRepository } from './lifetimes'
import { count, days, documentAt, find, list, notFound } from './records'
import { TwinRepository } from './twins'
import { type VersionBounds, VersionRepository } from './versions'

const routinePath = (userUid: string, routineId: string) => `users/${userUid}/routines/${routineId}`

export class RoutineRepository extends LifetimeRepository<Routine> {
  constructor() {
    super('RoutineRepository', Routine, 'routines')
  }

  activeRoutineCount(userUid: string): Promise<number> {
    const unfinished = query(this.getCollection(userUid), where('finishDate', '==', null))
    return count(this.label('activeRoutineCount'), unfinished)
  }

  /** Which of a goal's routines are over; a period challenge is only so from its last day on. */
  async getGoalRoutines(userUid: string, routineIds: string[], date: Date) {
    const label = this.label('getIsCompleted')
    const snapshots = await Promise.all(
      routineIds.map(id => reported(label, getDoc(this.getDocument(userUid, id)))),
    )
    const stored = snapshots.filter(snapshot => snapshot.exists())
    return readRecords(Routine, stored, label).map(({ id, variant, finishDate }) => {
      const isOver = variant !== RoutineVariant.PeriodChallenge || (finishDate ?? date) <= date
      return { id, isCompleted: Boolean(finishDate) && isOver }
    })
  }
}

interface RecordBounds {
  userUid: string
  dateGte: Date
  dateLte?: Date
}

export class RoutineRecordRepository extends TwinRepository<RoutineRecord> {
  constructor() {
    super({
      label: 'RoutineRecordRepository',
      Kind: RoutineRecord,
      name: 'routine_records',
      parent: record => routinePath(record.userUid, record.routineId),
      documentId: record => formatDateId(record.date),
      merge: true,
    })
  }

  /**
   * Writes the changed fields of a day. Where the phone knows of no document, the day's settings go
   * along to make one, but no result or memo that another phone may have written meanwhile.
   */
  change(record: RoutineRecord, fields: readonly string[], isStored: boolean): Promise<void> {
    const settings = Object.keys(RoutineRecord.fields).filter(name => !RESULT_FIELDS.includes(name))
    const write = isStored
      ? this.writeFields([record], fields, 'update')
      : this.writeFields([record], [...settings, ...fields], 'merge')
    return reported(this.label('set'), write)
  }

  /** One routine's records by day. */
  async listByRoutineId(
    bounds: RecordBounds & { routineId: string; direction?: 'asc' | 'desc' },
    read?: typeof getDocs,
  ): Promise<Answer<RoutineRecord>> {
    const { userUid, routineId, dateGte, dateLte, direction = 'asc' } = bounds
    const copies = await this.copies(userUid, routinePath(userUid, routineId))
    const conditions = [...days('date', { from: dateGte, to: dateLte }), orderBy('date', direction)]
    return list(this.label('listByRoutineId'), RoutineRecord, query(copies, ...conditions), read)
  }

  /** Those that the phone knows, without a word from the cloud. */
  listKnown(bounds: RecordBounds & { routineId: string }): Promise<Answer<RoutineRecord>> {
    return this.listByRoutineId(bounds, getDocsFromCache)
  }

  /** All the user's records, newest first. */
  async listByUserId(
    bounds: RecordBounds & { dateLte: Date; limit?: number },
  ): Promise<Answer<RoutineRecord>> {
    const { userUid, dateGte, dateLte } = bounds
    const conditions = [
      ...days('date', { from: dateGte, to: dateLte }),
      orderBy('date', 'desc'),
      ...(bounds.limit ? [limit(bounds.limit)] : []),
    ]
    const copies = await this.allCopies(userUid)
    return list(this.label('listByUserId'), RoutineRecord, query(copies, ...conditions))
  }

  getRecordFromServer(id: string, routineId: string, userUid: string) {
    return this.findOnServer(userUid, routinePath(userUid, routineId), id)
  }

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
    super({
      label: 'RoutineRecordTemplateRepository',
      Kind: RoutineRecordTemplate,
      name: 'routine_record_templates',
      parent: version => routinePath(version.userUid, version.routineId),
    })
  }

  /** One routine's versions, oldest first. */
  list(bounds: VersionBounds & { routineId: string }): Promise<Answer<RoutineRecordTemplate>> {
    return this.listBelow(routinePath(bounds.userUid, bounds.routineId), bounds)
  }

  /** Those that the phone knows, without a word from the cloud. */
  listKnown(bounds: VersionBounds & { routineId: string }): Promise<Answer<RoutineRecordTemplate>> {
    const path = routinePath(bounds.userUid, bounds.routineId)
    return this.listBelow(path, bounds, getDocsFromCache)
  }

  getFromServer(id: string, routineId: string, userUid: string) {
    return this.findOnServer(userUid, routinePath(userUid, routineId), id)
  }

  /** The titles that a goal's routines have on a day. */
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
  /** The memos of all the user's routines for one week. */
  listByDate(week: Week): Promise<RoutineRetrospect[]> {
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
    return memo ?? notFound(`habit retrospect with id ${id}, userUid ${userUid}`)
  }

  async getByDate(week: Week & { routineId: string }): Promise<RoutineRetrospect> {
    const memo = (await this.listByDate(week)).find(({ routineId }) => routineId === week.routineId)
    return memo ?? notFound(`habit retrospect with ${JSON.stringify(week)}`)
  }

  async set(memo: RoutineRetrospect): Promise<RoutineRetrospect> {
    const write = setDoc(this.document(memo), memo.data(), { merge: true })
    await reported('RoutineRetrospectRepository.set', write)
    return memo.copyWith({ id: memo.generateId() })
  }

  delete(memo: RoutineRetrospect): Promise<void> {
    return reported('RoutineRetrospectRepository.delete', deleteDoc(this.document(memo)))
  }

  private document(memo: RoutineRetrospect) {
    const routine = routinePath(memo.userUid, memo.routineId)
    return documentAt(`${routine}/routine_retrospects/${memo.generateId()}`)
  }
}
