import { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { getDocsFromCache } from '#/platform/documents'
import type { Answer } from './answers'
import { LifetimeRepository } from './lifetimes'
import { type VersionBounds, VersionRepository } from './versions'

const groupPath = (userUid: string, groupId: string) =>
  `users/${userUid}/routine_group_owners/${groupId}`

export class RoutineGroupOwnerRepository extends LifetimeRepository<RoutineGroupOwner> {
  constructor() {
    super('RoutineGroupOwnerRepository', RoutineGroupOwner, 'routine_group_owners')
  }
}

export class RoutineGroupOwnerTemplateRepository extends VersionRepository<RoutineGroupOwnerTemplate> {
  constructor() {
    super(
      {
        label: 'RoutineGroupOwnerTemplateRepository',
        Kind: RoutineGroupOwnerTemplate,
        name: 'routine_group_owner_templates',
        parent: version => groupPath(version.userUid, version.routineGroupOwnerId),
      },
      'routineGroupOwnerId',
    )
  }

  /** One group's versions, oldest first. */
  list(bounds: VersionBounds & { groupId: string }): Promise<Answer<RoutineGroupOwnerTemplate>> {
    return this.listBelow(groupPath(bounds.userUid, bounds.groupId), bounds)
  }

  /** Reads only the client's cache. */
  listKnown(
    bounds: VersionBounds & { groupId: string },
  ): Promise<Answer<RoutineGroupOwnerTemplate>> {
    return this.listBelow(groupPath(bounds.userUid, bounds.groupId), bounds, getDocsFromCache)
  }
}
