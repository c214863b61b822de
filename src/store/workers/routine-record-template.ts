/*
 * Loads, combines, restores and edits the dated versions of routines, mostly by handing each
 * action to one shared VersionList. Raw versions that arrive in the store set off a combine step,
 * so loading and showing are separate. Edits take a longer path through editRoutine, which can
 * also clear skipped days among the week's records.
 */
import { select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { inBackground } from '#/platform/background'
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
import { isInWeek } from '#/store/week/dates'
import { writeRecord } from './record-write'
import { holdRecords } from './routine-record'
import { VersionList } from './versions'

const { routineRecordTemplate } = core
const { skip, empty } = RoutineRecordStatus

export const routineVersions = new VersionList<RoutineRecordTemplate>({
  Kind: RoutineRecordTemplate,
  storageKey: ROUTINE_RECORD_TEMPLATES_STORAGE_KEY,
  part: 'versions',
  repository: routineRecordTemplate,
  // Each version points to its routine through routineId, which is not the version's own id.
  owners: state => state.routine.routines,
  ownerOf: version => version.routineId,
  held: state => state.routineRecordTemplate.rawRoutineRecordTemplates,
  emitted: rawRoutineRecordTemplatesEmitted,
  fetched: routineRecordTemplatesFetched,
})

/** The edited days keep their results and memos. */
function* editRoutine(edit: RoutineEdit) {
  const { currentTemplate: current, currentTemplates: seen, from, to } = edit
  // userUid is taken out, so it is neither copied onto the version nor named among the changed
  // fields.
  const { userUid: _, ...changes } = edit.updateParams
  const edited = current.copyWith({ ...changes, updatedAt: new Date() })
  yield* routineVersions.edit({ edited, changed: Object.keys(changes), seen, from, to })
  // Only routines with a number of times a week can have skipped days. The editor has announced that
  // this week's skips will go. Their memos stay, and past days keep their lights.
  if (current.recurrenceTimes && !edited.recurrenceTimes) {
    // The state is read after the edit, so the records are the ones held at that point.
    const { home, routineRecord } = yield* select((state: RootState) => state)
    // The start is moved back to the beginning of its day. An edit from Wednesday 15:00 therefore
    // still covers a record dated Wednesday 00:00. The end is inclusive.
    const isSkipped = ({ routineId, date, status }: RoutineRecord) =>
      routineId === current.routineId && status === skip && date >= startOfDay(from) && date <= to
    for (const record of routineRecord.rawRoutineRecords.filter(isInWeek(home)).filter(isSkipped)) {
      const cleared = record.copyWith({ status: empty, updatedAt: new Date() })
      // The cleared record shows first, and its write runs in the background, so a slow connection
      // does not hold up the loop.
      yield* holdRecords([cleared])
      inBackground(writeRecord(record, cleared, []))
    }
  }
  refreshAppWidgets()
}

export function* routineRecordTemplateWorker() {
  yield takingLatest([emittingRawRoutineRecordTemplates], ({ payload }) =>
    routineVersions.load(payload.routineIds, payload),
  )
  yield takingLatest([rawRoutineRecordTemplatesEmitted], () => routineVersions.combine())
  yield takingLatest([serializedRoutineRecordTemplatesFetched], ({ payload }) =>
    routineVersions.hydrate(payload),
  )
  // Two edits in a row both have to be carried out, while a newer load may take the place of an
  // older one.
  yield takingEvery([routineRecordTemplateUpdated], ({ payload }) => editRoutine(payload))
}
