/*
 * Holds the state of the group form and works out whether it is complete and has changes. The
 * plain values live in React state, while members, times and unsaved routines live in atoms that
 * other parts of the editor share. On opening, the draft gets the version's times, and the members
 * follow once the order contains them. Changes are found by comparing the current state with the
 * opened one.
 */
import equal from 'fast-deep-equal'
import { getDefaultStore, useAtomValue, useSetAtom } from 'jotai'
import { useEffectEvent, useLayoutEffect, useState } from 'react'
import { getGroupCandidates, getGroupMembers } from '#/domain/home-table/group-members'
import type { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import { getPlannedSeconds, type TimerInfo } from '#/domain/routines/group-run'
import type { RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { useFormChoices } from '#/features/routine-editing/form-choices'
import {
  deferredCreateRoutinePayloadsAtom,
  deferredModifyHabitPayloadsAtom,
  timerInfoAtom,
} from '#/features/routine-groups/draft'
import {
  groupingInfosAtom,
  useOrganizeItem,
} from '#/features/todos-goals/organize/use-organize-item'
import { type GroupFormValues, getInitialValues } from './values'

const idsOf = (members: readonly OrganizeItemInfo[]) => members.map(({ id }) => id)

/** Puts the stored times into the draft, and clears the draft when the form closes. */
function useDraft(version?: RoutineGroupOwnerTemplate): void {
  // A layout effect runs before the screen is painted, so times left from an earlier form are not
  // seen. A new group starts with an empty record.
  useLayoutEffect(() => {
    const atoms = getDefaultStore()
    atoms.set(timerInfoAtom, version?.timerInfo ?? {})
    return () => {
      atoms.set(groupingInfosAtom, [])
      atoms.set(deferredCreateRoutinePayloadsAtom, [])
      atoms.set(deferredModifyHabitPayloadsAtom, {})
    }
  }, [version])
}

/** The state of the group form. A new group has no version. */
export function useGroupForm(version?: RoutineGroupOwnerTemplate) {
  const ownerId = version?.routineGroupOwnerId
  // Kept from the first render as the fixed side of the comparison in isUntouched.
  const [opened] = useState(() => getInitialValues(version))
  const [values, setValues] = useState(opened)
  const { occasion } = useFormChoices({ occasion: version?.occasion ?? '' })
  const order = useOrganizeItem()
  const { itemInfos, groupingInfos: members, setGroupingInfos: setMembers } = order
  const setNewRoutines = useSetAtom(deferredCreateRoutinePayloadsAtom)
  const timerInfo = useAtomValue(timerInfoAtom)
  const hasEditedHabits = Object.keys(useAtomValue(deferredModifyHabitPayloadsAtom)).length > 0
  useDraft(version)

  const storedMembers = getGroupMembers(itemInfos, ownerId)
  // A string compares by value: two separate arrays with the ids a and b both give "a,b", so the
  // effect below does not run again.
  const storedIds = idsOf(storedMembers).join()
  // Reads the latest order without being a dependency. With stored members [a, b], held members
  // [a, c] and an order that lacks c, the result is [a, b, c]: a is not doubled and the new c
  // stays.
  const takeStoredMembers = useEffectEvent(() =>
    // Keeps habits that were created while the order was loading.
    setMembers(held => [
      ...storedMembers,
      ...held.filter(
        ({ id }) => !itemInfos.some(item => typeof item !== 'string' && item.id === id),
      ),
    ]),
  )
  // Depends on the ids, so that reloading an order with the same members keeps the edits.
  useLayoutEffect(() => {
    // Without stored members, as in a new group or before the order has loaded, the held members
    // are left alone.
    if (storedIds) takeStoredMembers()
  }, [storedIds])

  // Compares planned seconds instead of the raw records, so a member without a stored time does
  // not look edited. Both sides use the current members, and added or removed ones are caught by
  // the id lists.
  const listSeconds = (times: TimerInfo) => members.map(({ id }) => getPlannedSeconds(times, id))
  const isUntouched =
    !hasEditedHabits &&
    equal(
      [values, occasion, idsOf(members), listSeconds(timerInfo)],
      [opened, version?.occasion, idsOf(storedMembers), listSeconds(version?.timerInfo ?? {})],
    )

  return {
    values,
    // Merges into the latest state, so callers pass only the fields that change.
    set: (changes: Partial<GroupFormValues>) => setValues(held => ({ ...held, ...changes })),
    occasion,
    order,
    members,
    setMembers(edited: OrganizeItemInfo[]) {
      order.holdStill()
      setMembers(edited)
    },
    candidates: getGroupCandidates(itemInfos, ownerId).filter(
      ({ id }) => !idsOf(members).includes(id),
    ),
    // A routine created in this form must also leave the draft, or saveHabits would still create
    // it.
    removeMember({ id }: OrganizeItemInfo) {
      order.holdStill()
      setMembers(held => held.filter(member => member.id !== id))
      setNewRoutines(held => held.filter(routine => routine.id !== id))
    },
    isComplete: members.length > 0 && values.title !== '',
    hasChanges: !version || !isUntouched,
  }
}

export type GroupForm = ReturnType<typeof useGroupForm>
