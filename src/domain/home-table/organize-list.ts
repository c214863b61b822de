/*
 * Collects the routines and groups that can be ordered on a given day and hands them, with the
 * saved order, to `organizeItemInfos`. Each entity is first checked against its finish date, then
 * paired with the template version in effect on that day, and dropped if there is none. Items that
 * have not started yet are kept and marked as future items.
 */
import { groupBy } from '#/domain/lists'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import type { GroupMarker } from './home-table'
import type { OrderedEntry } from './order-template'
import { mapTemplateOrderIdsToOrganizeOrderIds, organizeItemInfos } from './organize'
import { OrganizeItemInfo } from './organize-item'

export interface OrderSources {
  routines: readonly Routine[]
  routineVersions: readonly RoutineRecordTemplate[]
  groups: readonly RoutineGroupOwner[]
  groupVersions: readonly RoutineGroupOwnerTemplate[]
  orderedIds: readonly OrderedEntry[]
}

/** The routines and groups that can be put in order on a day: not finished and not paused. */
export function listOrganizeItems(
  { routines, routineVersions, groups, groupVersions, orderedIds }: OrderSources,
  targetDate: Date,
): (OrganizeItemInfo | GroupMarker)[] {
  // The comparison is strict and uses exact times, so an item whose finish equals `targetDate` is
  // already left out. No finish date means it goes on.
  const goesOn = ({ finishDate }: { finishDate: Date | null }) =>
    !finishDate || finishDate > targetDate
  // Grouping the versions once avoids searching the whole list again for every routine.
  const ofRoutine = groupBy(routineVersions, ({ routineId }) => routineId)
  const ofGroup = groupBy(groupVersions, ({ routineGroupOwnerId }) => routineGroupOwnerId)

  const routineItems = routines.filter(goesOn).flatMap(routine => {
    const allTemplates = ofRoutine.get(routine.id)
    const routineRecordTemplate = getEffectiveTemplate({ allTemplates, selectedDate: targetDate })
    // A set `vacationStartDate` excludes the routine whatever its value, as it is not compared
    // with `targetDate`. The empty array makes `flatMap` skip the entry.
    if (!routineRecordTemplate || routine.vacationStartDate) return []
    return OrganizeItemInfo.fromRoutine({ routine, routineRecordTemplate, targetDate })
  })
  const groupItems = groups.filter(goesOn).flatMap(owner => {
    const allTemplates = ofGroup.get(owner.id)
    const ownerTemplate = getEffectiveTemplate({ allTemplates, selectedDate: targetDate })
    return ownerTemplate ? OrganizeItemInfo.fromGroup({ owner, ownerTemplate, targetDate }) : []
  })
  return organizeItemInfos({
    orderedIds: mapTemplateOrderIdsToOrganizeOrderIds(orderedIds),
    infos: [...routineItems, ...groupItems],
  })
}
