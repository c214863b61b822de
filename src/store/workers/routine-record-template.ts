import { put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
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
import { takingEvery, takingLatest } from '#/store/watch'
import { VersionList } from './versions'

const { routineRecordTemplate } = core

export const routineVersions = new VersionList<RoutineRecordTemplate>({
  Kind: RoutineRecordTemplate,
  storageKey: ROUTINE_RECORD_TEMPLATES_STORAGE_KEY,
  part: 'versions',
  repository: routineRecordTemplate,
  owners: state => state.routine.routines,
  ownerOf: version => version.routineId,
  held: state => state.routineRecordTemplate.rawRoutineRecordTemplates,
  emitted: rawRoutineRecordTemplatesEmitted,
  fetched: routineRecordTemplatesFetched,
})

/** The edited days keep their results and memos. */
function* editRoutine(edit: RoutineEdit) {
  const { currentTemplate: current, currentTemplates: seen, from, to } = edit
  const { userUid: _, ...changes } = edit.updateParams
  const edited = current.copyWith({ ...changes, updatedAt: new Date() })
  yield* routineVersions.edit({ edited, changed: Object.keys(changes), seen, from, to })
  // Only routines with a number of times a week can have skipped days. Their memos stay.
  if (current.recurrenceTimes && !edited.recurrenceTimes) {
    const { skip, empty } = RoutineRecordStatus
    const held = yield* select((state: RootState) => state.routineRecord.rawRoutineRecords)
    const isSkipped = ({ routineId, date, status }: RoutineRecord) =>
      routineId === current.routineId && status === skip && date >= startOfDay(from) && date <= to
    for (const record of held.filter(isSkipped))
      yield* put(routineRecordUpdated({ record: record.copyWith({ status: empty }) }))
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
  yield takingEvery([routineRecordTemplateUpdated], ({ payload }) => editRoutine(payload))
}
