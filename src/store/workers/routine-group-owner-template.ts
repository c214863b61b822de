import { core } from '#/data/core'
import { RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { changedSettings } from '#/domain/routines/version-edit'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { ROUTINE_GROUP_OWNER_TEMPLATES_STORAGE_KEY } from '#/store/cache-keys'
import {
  emittingRawRoutineGroupOwnerTemplates,
  rawRoutineGroupOwnerTemplatesEmitted,
  routineGroupOwnerTemplatesFetched,
  routineGroupOwnerTemplateUpdated,
  serializedRoutineGroupOwnerTemplatesFetched,
} from '#/store/slices/routine-group-owner-template'
import { takingEvery, takingLatest } from '#/store/watch'
import { VersionList } from './versions'

export const groupVersions = new VersionList<RoutineGroupOwnerTemplate>({
  Kind: RoutineGroupOwnerTemplate,
  storageKey: ROUTINE_GROUP_OWNER_TEMPLATES_STORAGE_KEY,
  repository: core.routineGroupOwnerTemplate,
  owners: state => state.routineGroupOwner.routineGroupOwners,
  ownerOf: version => version.routineGroupOwnerId,
  held: state => state.routineGroupOwnerTemplate.rawRoutineGroupOwnerTemplates,
  emitted: rawRoutineGroupOwnerTemplatesEmitted,
  fetched: routineGroupOwnerTemplatesFetched,
})

function* editGroup({
  currentTemplate,
  currentTemplates: seen,
  updateParams,
  from,
  to,
}: ReturnType<typeof routineGroupOwnerTemplateUpdated>['payload']) {
  const edited = currentTemplate.copyWith({ ...updateParams, updatedAt: new Date() })
  const changed = changedSettings(currentTemplate.data(), edited.data())
  yield* groupVersions.edit({ edited, changed, seen, from, to })
  refreshAppWidgets()
}

export function* routineGroupOwnerTemplateWorker() {
  yield takingLatest([emittingRawRoutineGroupOwnerTemplates], ({ payload }) =>
    groupVersions.load(payload.groupIds, payload),
  )
  yield takingLatest([rawRoutineGroupOwnerTemplatesEmitted], () => groupVersions.combine())
  yield takingLatest([serializedRoutineGroupOwnerTemplatesFetched], ({ payload }) =>
    groupVersions.hydrate(payload),
  )
  yield takingEvery([routineGroupOwnerTemplateUpdated], ({ payload }) => editGroup(payload))
}
