import { core } from '#/data/core'
import { formatDateId } from '#/domain/dates'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { amplitudeInstance, targetLogger } from '#/services/analytics'
import { unlessSecret } from '#/services/analytics-format'

/** The fields of a record that may be logged. Texts of secret records are left out. */
export const logFieldsOf = (record: RoutineRecord) => ({
  ...unlessSecret(record, {
    title: record.title,
    shortMemo: record.shortMemo,
    longMemo: record.longMemo,
  }),
  date: formatDateId(record.date),
  status: record.status,
  createdAt: record.createdAt.toISOString(),
  updatedAt: record.updatedAt.toISOString(),
})

/** Saves the changes to a record. Never rejects. */
export async function writeRecord(
  before: RoutineRecord,
  after: RoutineRecord,
  memos: readonly string[],
): Promise<void> {
  targetLogger('routineRecordRepository-set', logFieldsOf(after), after.userUid)
  if (await core.routineRecord.edit(before, after, memos)) return
  void amplitudeInstance.logEvent('routineRecordRepository.set-onrejected', logFieldsOf(after))
}
