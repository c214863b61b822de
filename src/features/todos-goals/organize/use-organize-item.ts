/*
 * Supplies the list of today's routines and groups for reordering, and sends the new order to the
 * store. Data comes from two places: what Home already holds, which is available at once, and a
 * fresh load from the cloud. useOrganizeItem picks one of them on each render until holdStill
 * freezes the current one, and submitOrganizeItem then reports the new order against that same
 * source. The members of a group being edited live in a shared atom, so that other components can
 * read and change them too.
 */
import { atom, useAtom } from 'jotai'
import { useState } from 'react'
import { shallowEqual } from 'react-redux'
import { areConfirmed } from '#/data/answers'
import { core } from '#/data/core'
import { type GroupMarker, isGroupMarker } from '#/domain/home-table/home-table'
import { isUnknownOrder } from '#/domain/home-table/order-template'
import { mapOrganizeOrderIdsToDataOrderIds } from '#/domain/home-table/organize'
import type { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import { listOrganizeItems, type OrderSources } from '#/domain/home-table/organize-list'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import type { RootState } from '#/store/reducers'
import { orderChanged } from '#/store/slices/order'
import { useLoad } from '#/ui/screen/use-load'

/** The members of the group that is being created or edited, in order. */
export const groupingInfosAtom = atom<OrganizeItemInfo[]>([])

/** Home's data, or undefined if it does not contain today's routines and order. */
function selectHeld(state: RootState): OrderSources | undefined {
  const { selectedDate, currentDate, startDate } = state.home
  // Home's data counts only if the selected day is today or later and startDate is not after
  // today. With today on the 11th, a selected 10th gives undefined, and so does a startDate of the
  // 16th.
  if (selectedDate < currentDate || startDate > currentDate) return
  if (isUnknownOrder(state.order.selectedOrderTemplate)) return
  // This object is new on every call, so the hook compares it with shallowEqual. Keep each field a
  // direct reference into the state: an array built here would differ each time and cause needless
  // renders.
  return {
    routines: state.routine.routines,
    routineVersions: state.routineRecordTemplate.rawRoutineRecordTemplates,
    groups: state.routineGroupOwner.routineGroupOwners,
    groupVersions: state.routineGroupOwnerTemplate.rawRoutineGroupOwnerTemplates,
    orderedIds: state.order.selectedOrderTemplate.orderedIds,
  }
}

async function load(userUid: string, targetDate: Date) {
  // The answers are unpacked by position below, so the two lists must change together. Open and
  // ending routines come from separate queries and are joined afterwards, as are the groups.
  const answers = await Promise.all([
    core.routine.listAllByNullFinishDate({ userUid }),
    core.routine.listAllByFinishDate({ userUid, targetDate }),
    core.routineRecordTemplate.listAll({ userUid }),
    core.routineGroupOwner.listAllByNullFinishDate({ userUid }),
    core.routineGroupOwner.listByFinishDate({ userUid, targetDate }),
    core.routineGroupOwnerTemplate.listAll({ userUid }),
    core.orderTemplate.listLatestByDate(userUid, targetDate),
  ])
  const [open, ending, routineVersions, openGroups, endingGroups, groupVersions, orders] = answers
  const isConfirmed = areConfirmed(answers)
  // Without an order, no group would be shown.
  if (!isConfirmed && orders.length === 0) throw new Error('unavailable: the order is not known')
  // An empty order gets this far only when the answers are confirmed, and it then becomes an empty
  // id list.
  return {
    routines: [...open, ...ending],
    routineVersions,
    groups: [...openGroups, ...endingGroups],
    groupVersions,
    orderedIds: orders.at(0)?.orderedIds ?? [],
    isConfirmed,
  }
}

/** Today's routines and groups in order, first from the store and then from the cloud. */
export function useOrganizeItem() {
  const dispatch = useAppDispatch()
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const today = useAppSelector(({ home }) => home.currentDate)
  const held = useAppSelector(selectHeld, shallowEqual)
  // The key contains today's time, so each day has its own load.
  const {
    value: loaded,
    status,
    refresh,
  } = useLoad(`order ${today.getTime()}`, async () => (userUid ? load(userUid, today) : undefined))
  const [edited, setEdited] = useState<OrderSources>()
  // The frozen list wins, then a confirmed cloud answer, then Home's data, and an unconfirmed
  // answer comes last. So an unconfirmed load does not replace what Home holds, but is still shown
  // when Home holds nothing usable.
  const sources = edited ?? (loaded?.isConfirmed ? loaded : (held ?? loaded))
  const itemInfos = sources ? listOrganizeItems(sources, today) : []
  const [groupingInfos, setGroupingInfos] = useAtom(groupingInfosAtom)

  // A failure is reported only when there is nothing to show. If Home's data is on screen, a
  // failed load stays silent.
  return {
    itemInfos,
    isVisibleIndicator: !sources,
    hasFailed: !sources && status === 'failed',
    refresh,
    /** Freezes the list at the first edit, so that other devices no longer change it. */
    holdStill: () => setEdited(sources),
    submitOrganizeItem(items: readonly (OrganizeItemInfo | GroupMarker)[]): void {
      if (!userUid) return
      // Group markers are kept as they are, and every other item is reduced to its id.
      const ids = items.map(item => (isGroupMarker(item) ? item : item.id))
      // The former order comes from the same sources as the list on screen. After holdStill, that
      // is the order from which the edit began.
      dispatch(
        orderChanged({
          userUid,
          formerOrderIds: sources?.orderedIds ?? [],
          changedOrderIds: mapOrganizeOrderIdsToDataOrderIds(ids),
        }),
      )
    },
    groupingInfos,
    setGroupingInfos,
  }
}
