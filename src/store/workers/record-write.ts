import { call, delay, race } from 'typed-redux-saga'
import { core } from '#/data/core'
import { formatDateId } from '#/domain/dates'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { inBackground } from '#/platform/background'
import { amplitudeInstance, logDatadogEvent, targetLogger } from '#/services/analytics'
import { unlessSecret } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'

const LONGEST_WAIT = 5_000

/** What logs may hold of a record: nothing that its owner wrote, when it is secret. */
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

export interface RecordChange {
  record: RoutineRecord
  fields: readonly string[]
  /** The phone knows of the day's document. */
  isStored: boolean
}

async function isWritten({ record, fields, isStored }: RecordChange): Promise<boolean> {
  try {
    await core.routineRecord.change(record, fields, isStored)
    return true
  } catch (reason) {
    const data = { ...logFieldsOf(record), reason: String(reason) }
    void amplitudeInstance.logEvent('routineRecordRepository.set-onrejected', data)
    return false
  }
}

/**
 * Stores a record and never fails. The client keeps a late write and goes on trying; meanwhile the
 * record also takes the way over the server function, which knows which of the two is newer.
 */
export function* writeRecord(change: RecordChange) {
  const { record, fields } = change
  targetLogger('routineRecordRepository-set', logFieldsOf(record), record.userUid)
  const { written } = yield* race({ written: call(isWritten, change), late: delay(LONGEST_WAIT) })
  if (written) return
  inBackground(core.functions.setRoutineRecord(record, fields), 'Failed to set routine record')
  const data = logFieldsOf(record)
  void logDatadogEvent({ eventName: EventNames.set_write_to_cloud, data })
  void amplitudeInstance.logEvent('routineRecordRepository.set-write-to-cloud', data)
}
