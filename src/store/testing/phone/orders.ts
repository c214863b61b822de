/** Commands for the order of habits and groups. */
import { addDays } from '#/domain/dates'
import { findGroup } from '#/domain/home-table/order-edits'
import { isUnknownOrder, type OrderedEntry } from '#/domain/home-table/order-template'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { orderChanged } from '#/store/slices/order'
import {
  routineGroupDeleted,
  routineGroupFinished,
  routineGroupOwnerCreated,
  routineGroupTermination,
} from '#/store/slices/routine-group-owner'
import { routineGroupOwnerTemplateUpdated } from '#/store/slices/routine-group-owner-template'
import { newGroup } from '#/store/testing/new-items'
import { habitCommands } from './habits'
import { getState, held, heldOrder, today } from './held'

const nameOf = (entry: OrderedEntry) => [entry].flat()[0]!

/** If the screen for reordering is open, the order that it opened with. */
let opened: readonly OrderedEntry[] | undefined

/** Does nothing until the phone has loaded an order. */
function arrange(change: (order: readonly OrderedEntry[]) => OrderedEntry[] | false): boolean {
  if (isUnknownOrder(getState().order.selectedOrderTemplate)) return false
  const formerOrderIds = opened ?? heldOrder()
  const changedOrderIds = change(formerOrderIds)
  if (!changedOrderIds) return false
  opened = undefined
  held.store.dispatch(orderChanged({ userUid: held.userUid, formerOrderIds, changedOrderIds }))
  return true
}

export const orderCommands = {
  openOrder() {
    opened = heldOrder()
  },
  /** A new group with new habits. */
  addGroup(id: string, members: string[]) {
    for (const member of members) habitCommands.addHabit(member)
    opened = undefined
    return orderCommands.group(id, members)
  },
  /** Groups single habits, at the place of the first one. */
  group: (id: string, members: string[]) =>
    arrange(order => {
      if (!members.every(member => order.includes(member))) return false
      held.store.dispatch(routineGroupOwnerCreated({ ...newGroup(held.userUid, id), id }))
      return order.flatMap((entry): OrderedEntry[] => {
        if (entry === members[0]) return [[id, ...members]]
        return members.includes(String(entry)) ? [] : [entry]
      })
    }),
  /** Moves an entry behind another one, or to the top. */
  move: (id: string, behind: string | null) =>
    arrange(order => {
      const from = order.findIndex(entry => nameOf(entry) === id)
      const others = order.toSpliced(from, 1)
      const place = behind === null ? 0 : others.findIndex(entry => nameOf(entry) === behind) + 1
      const isKnown = from >= 0 && (behind === null || place > 0)
      // If two neighbours swap places, it is unclear which one was moved.
      if (!isKnown || Math.abs(place - from) < 2) return false
      return others.toSpliced(place, 0, order[from]!)
    }),
  /** Moves a member out of its group, to the place behind the group. */
  takeOut: (id: string, member: string) =>
    arrange(order => {
      const group = findGroup(order, id)
      if (!group?.includes(member)) return false
      return order.flatMap(entry =>
        entry === group ? [group.filter(one => one !== member), member] : [entry],
      )
    }),
  endGroup(id: string, how: 'ungroup' | 'finish' | 'delete') {
    const owner = getState().routineGroupOwner.routineGroupOwners.find(one => one.id === id)
    if (!owner || owner.finishDate || !findGroup(heldOrder(), id)) return false
    opened = undefined
    const ending = { owner, finishDate: today() }
    if (how === 'delete') held.store.dispatch(routineGroupDeleted(owner))
    else if (how === 'finish') held.store.dispatch(routineGroupFinished(ending))
    else held.store.dispatch(routineGroupTermination(ending))
    return true
  },
  setTimer(id: string, member: string, seconds: number) {
    const versions = getState().routineGroupOwnerTemplate.routineGroupOwnerTemplates[id] ?? []
    const version = getEffectiveTemplate({ allTemplates: versions, selectedDate: today() })
    if (!version) return false
    held.store.dispatch(
      routineGroupOwnerTemplateUpdated({
        currentTemplate: version,
        currentTemplates: versions,
        updateParams: { timerInfo: { ...version.timerInfo, [member]: seconds } },
        from: today(),
        to: addDays(today(), 3650),
      }),
    )
    return true
  },
}

export const closeOrder = () => {
  opened = undefined
}
