import { call, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { startOfDay } from '#/domain/dates'
import { syncAlarmTimezoneOffset } from '#/domain/routines/alarm-time'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { inBackground } from '#/platform/background'
import { reportError } from '#/platform/diagnostics'
import { keepTimeZones } from '#/services/time-zones'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { ROUTINE_RECORD_TEMPLATES_STORAGE_KEY } from '#/store/cache-keys'
import type { RootState } from '#/store/reducers'
import {
  emittingRawRoutineRecordTemplates,
  type RoutineEdit,
  rawRoutineRecordTemplatesEmitted,
  routineRecordTemplatesFetched,
  routineRecordTemplateUpdated,
  serializedRoutineRecordTemplatesFetched,
} from '#/store/slices/routine-record-template'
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
function keepAlarmTimes(versions: RoutineRecordTemplate[]): RoutineRecordTemplate[] {
  const now = new Date()
  const timeZones = keepTimeZones(now)
  const synced = versions.map(version => syncAlarmTimezoneOffset(version, now, timeZones))
  const moved = synced.filter(({ updated }) => updated).map(({ template }) => template)
  if (moved.length > 0) inBackground(routineRecordTemplate.bulkSet(moved))
  return synced.map(({ template }) => template)
}

/** A day's record carries a copy of the settings in effect; its result and memos are not touched. */
function rewriterOf({ updateParams }: RoutineEdit) {
  const { title, occasion, reason, icon, category, time } = updateParams
  const { isAlarmEnabled, alarmTime, highlightColor, isSecret } = updateParams
  const settings = { title, occasion, reason, icon, category, time }
  const given = Object.entries({ ...settings, isAlarmEnabled, alarmTime, highlightColor, isSecret })
  const changes = Object.fromEntries(given.filter(([, value]) => value !== undefined))
  return (record: RoutineRecord) => record.copyWith({ ...changes, updatedAt: new Date() })
}

function* editRoutine(edit: RoutineEdit) {
  const { currentTemplate: current, currentTemplates: versions, updateParams, from, to } = edit
  const { userUid, routineId } = current
  const rewrite = rewriterOf(edit)
  const edited = current.copyWith({ ...updateParams, updatedAt: new Date() })
  const { saved } = yield* routineVersions.edit({ current, versions, edited, from, to })
  const held = yield* select((state: RootState) => state.routineRecord.rawRoutineRecords)
  const isEdited = (record: RoutineRecord) =>
    record.routineId === routineId && record.date >= startOfDay(from) && record.date <= to
  yield* holdRecords(held.filter(isEdited).map(rewrite))

  const rewriteStored = async () => {
    const span = { userUid, routineId, dateGte: from, dateLte: to }
    await routineRecord.bulkSet((await routineRecord.listByRoutineId(span)).map(rewrite))
  }
  try {
    yield* call(() => Promise.all([saved, rewriteStored()]))
  } catch (error) {
    reportError(error, 'routineRecordTemplate Network I/O Error')
  }
  refreshAppWidgets()
}

export function* routineRecordTemplateWorker() {
  yield takingLatest([emittingRawRoutineRecordTemplates], ({ payload }) =>
    routineVersions.load(payload.routineIds, payload, keepAlarmTimes),
  )
  yield takingLatest([rawRoutineRecordTemplatesEmitted], () => routineVersions.combine())
  yield takingLatest([serializedRoutineRecordTemplatesFetched], ({ payload }) =>
    routineVersions.hydrate(payload),
  )
  yield takingEvery([routineRecordTemplateUpdated], ({ payload }) => editRoutine(payload))
}
