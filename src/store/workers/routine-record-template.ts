import { call, put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { pickFields } from '#/domain/changes'
import { startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { syncAlarmTimezoneOffset } from '#/domain/routines/alarm-time'
import { COPIED_SETTINGS, type RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { inBackground } from '#/platform/background'
import { reportError } from '#/platform/diagnostics'
import { keepTimeZones } from '#/services/time-zones'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { ROUTINE_RECORD_TEMPLATES_STORAGE_KEY } from '#/store/cache-keys'
import type { RootState } from '#/store/reducers'
import { routineRecordUpdated } from '#/store/slices/routine-record'
import {
  emittingRawRoutineRecordTemplates,
  type RoutineEdit,
  rawRoutineRecordTemplatesEmitted,
  routineRecordTemplatesFetched,
  routineRecordTemplateUpdated,
  serializedRoutineRecordTemplatesFetched,
} from '#/store/slices/routine-record-template'
import { weekPartAnswered } from '#/store/slices/week-sync'
import { takingEvery, takingLatest } from '#/store/watch'
import { holdRecords } from './routine-record'
import { VersionList } from './versions'

const { routineRecord, routineRecordTemplate } = core

export const routineVersions = new VersionList<RoutineRecordTemplate>({
  Kind: RoutineRecordTemplate,
  storageKey: ROUTINE_RECORD_TEMPLATES_STORAGE_KEY,
  repository: routineRecordTemplate,
  ownerOf: version => version.routineId,
  listOf: (routineId, bounds) => routineRecordTemplate.list({ ...bounds, routineId }),
  held: state => state.routineRecordTemplate.rawRoutineRecordTemplates,
  emitted: rawRoutineRecordTemplatesEmitted,
  fetched: routineRecordTemplatesFetched,
})

/** Alarms keep their local time of day when the phone has travelled. */
function keepAlarmTimes(versions: RoutineRecordTemplate[], isConfirmed: boolean) {
  const now = new Date()
  const timeZones = keepTimeZones(now)
  const synced = versions.map(version => syncAlarmTimezoneOffset(version, now, timeZones))
  const moved = synced.filter(({ updated }) => updated).map(({ template }) => template)
  if (isConfirmed && moved.length > 0)
    inBackground(routineRecordTemplate.bulkUpdate(moved, ['alarmTime', 'alarmOffset']))
  return synced.map(({ template }) => template)
}

/** Only a routine that is done a number of times a week has days to skip. Their memos stay. */
function* clearSkips(week: readonly RoutineRecord[]) {
  const { skip, empty } = RoutineRecordStatus
  for (const record of week.filter(({ status }) => status === skip))
    yield* put(routineRecordUpdated({ record: record.copyWith({ status: empty }) }))
}

/** The days of the span take over the settings; their results and memos are not touched. */
function* editRoutine(edit: RoutineEdit) {
  const { currentTemplate: current, currentTemplates: versions, updateParams, from, to } = edit
  const { userUid, routineId } = current
  const now = new Date()
  const alarmOffset = 'alarmTime' in updateParams ? now.getTimezoneOffset() : current.alarmOffset
  const edited = current.copyWith({ ...updateParams, alarmOffset, updatedAt: now })
  const rewrite = (record: RoutineRecord) =>
    record.copyWith(pickFields(edited, [...COPIED_SETTINGS, 'updatedAt']))
  const { saved } = yield* routineVersions.edit({ current, versions, edited, from, to })
  const held = yield* select((state: RootState) => state.routineRecord.rawRoutineRecords)
  const isEdited = (record: RoutineRecord) =>
    record.routineId === routineId && record.date >= startOfDay(from) && record.date <= to
  const rewritten = held.filter(isEdited).map(rewrite)
  yield* holdRecords(rewritten)
  if (current.recurrenceTimes && !edited.recurrenceTimes) yield* clearSkips(rewritten)

  // For the phone's own copies. The server goes over all days when the version arrives.
  const rewriteStored = async () => {
    const span = { userUid, routineId, dateGte: from, dateLte: to }
    const stored = await routineRecord.listKnown(span)
    await routineRecord.bulkUpdate(stored.map(rewrite), COPIED_SETTINGS)
  }
  try {
    yield* call(() => Promise.all([saved, rewriteStored()]))
  } catch (error) {
    reportError(error, 'routineRecordTemplate Network I/O Error')
  }
  refreshAppWidgets()
}

export function* routineRecordTemplateWorker() {
  yield takingLatest([emittingRawRoutineRecordTemplates], function* ({ payload }) {
    const isConfirmed = yield* routineVersions.load(payload.routineIds, payload, keepAlarmTimes)
    yield* put(weekPartAnswered({ part: 'versions', isConfirmed }))
  })
  yield takingLatest([rawRoutineRecordTemplatesEmitted], () => routineVersions.combine())
  yield takingLatest([serializedRoutineRecordTemplatesFetched], ({ payload }) =>
    routineVersions.hydrate(payload),
  )
  yield takingEvery([routineRecordTemplateUpdated], ({ payload }) => editRoutine(payload))
}
