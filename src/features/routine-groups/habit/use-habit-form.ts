/*
 * Holds the values of the habit sheet and turns a save into entries of the group form's draft,
 * which lives in Jotai atoms. openHabit decides once whether the habit is new, waiting to be
 * created or already stored, and that decides the path of a save: queueNew puts a payload for
 * creation, queueEdit an edit of the stored versions. Both give back the member to show, which
 * save puts into groupingInfosAtom before it calls onSaved.
 */
import { getDefaultStore } from 'jotai'
import { useRef, useState } from 'react'
import { core } from '#/data/core'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import { getPlannedSeconds } from '#/domain/routines/group-run'
import { Routine } from '#/domain/routines/routine'
import { isNameless, replaceIconInTitle } from '#/domain/routines/routine-form'
import { DEFAULT_ICON } from '#/domain/routines/routine-record-template'
import { getSchedule, readChoices } from '#/domain/routines/routine-settings'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { openEnd, pickChangedSettings } from '#/domain/routines/version-edit'
import { askForVersions } from '#/features/routine-editing/ask-for-versions'
import { useSheetChoices } from '#/features/routine-editing/form-choices'
import {
  deferredCreateRoutinePayloadsAtom,
  deferredModifyHabitPayloadsAtom,
  timerInfoAtom,
} from '#/features/routine-groups/draft'
import { groupingInfosAtom } from '#/features/todos-goals/organize/use-organize-item'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notifyNetworkFailure } from '#/services/network-failure'
import { useAppStore } from '#/store/hooks'
import { makeRoutine } from '#/store/make-routine'
import type { RootState } from '#/store/reducers'

/**
 * The store that Jotai hooks use when no Provider surrounds them, so this draft is shared with
 * components that read the same atoms through hooks.
 */
const atoms = getDefaultStore()

/** Replaces the item with the same id, or appends a new one. */
const put = <Item extends { id: string }>(items: Item[], item: Item): Item[] =>
  items.some(({ id }) => id === item.id)
    ? items.map(other => (other.id === item.id ? item : other))
    : [...items, item]

/** Opens a new habit, an unsaved one from the group form's draft, or a stored one. */
function openHabit({ user, home, routineRecordTemplate }: RootState, item?: OrganizeItemInfo) {
  const id = item?.id ?? Routine.generateId()
  const userUid = user.profile?.userUid ?? ''
  const today = home.currentDate
  const pending = atoms.get(deferredCreateRoutinePayloadsAtom).find(habit => habit.id === id)
  // A habit still waiting for creation has no stored routine to edit. Leaving this undefined sends
  // its save to queueNew, which replaces the waiting payload.
  const stored = pending ? undefined : item
  const heldVersions = routineRecordTemplate.routineRecordTemplates[id] ?? []
  const version = getEffectiveTemplate({ allTemplates: heldVersions, selectedDate: today })
  const queued = atoms.get(deferredModifyHabitPayloadsAtom)[id]
  // Lays an edit from an earlier visit over the stored version, so that a reopened sheet shows
  // what was last entered and not what is stored.
  const settings = pending ?? version?.copyWith(queued?.updateParams ?? {})
  return {
    id,
    userUid,
    today,
    stored,
    heldVersions,
    queued: queued?.updateParams,
    settings,
    getVersions: stored && askForVersions(core.routineRecordTemplate, { userUid, routineId: id }),
    choices: settings ? readChoices(settings) : { recurrenceStartedAt: today },
    // The store has no version of a routine that starts after the visible week.
    knowsSchedule: !item || !!settings,
  }
}

/** The state of the habit sheet. Saving only changes the group form's draft. */
export function useHabitForm(item: OrganizeItemInfo | undefined, onSaved: () => void) {
  const store = useAppStore()
  // The initializer runs once, so later changes in the store neither reset the form nor move its
  // today.
  const [habit] = useState(() => openHabit(store.getState(), item))
  const { id, userUid, today, stored } = habit
  const choices = useSheetChoices(habit.choices)
  const [title, setTitle] = useState(item?.title ?? `${DEFAULT_ICON} `)
  const [icon, setIcon] = useState(item?.icon ?? DEFAULT_ICON)
  const [seconds, setSeconds] = useState(() => getPlannedSeconds(atoms.get(timerInfoAtom), id))
  // A ref, because a second press can come before the next render. It is reset only after a
  // failure, since a success ends the sheet.
  const isSaving = useRef(false)

  const queueNew = (): OrganizeItemInfo => {
    const payload = makeRoutine({ id, userUid, title, icon, ...getSchedule(choices) })
    atoms.set(deferredCreateRoutinePayloadsAtom, payloads => put(payloads, payload))
    // With an item this is another save of a waiting habit, which was counted the first time.
    if (!item)
      trackEvent({
        eventName: EventNames.save_new_routine_group_habit,
        data: { timeFilter: choices.timeFilter },
      })
    return new OrganizeItemInfo({
      ...payload,
      variant: HomeTableItemVariant.Routine,
      isFutureItem: false,
      isInGroup: true,
      createdAt: new Date(),
    })
  }

  const queueEdit = async (): Promise<OrganizeItemInfo | undefined> => {
    // A choice that habit.choices lacks is filled from the present ones, so it cannot count as a
    // change.
    const openedSchedule = getSchedule({ ...choices, ...habit.choices })
    const opened = { ...openedSchedule, title: item?.title, icon: item?.icon }
    // Spreading false adds no fields, so with an unknown schedule only title and icon are
    // compared.
    const schedule = habit.knowsSchedule && getSchedule(choices)
    const changes = pickChangedSettings(opened, { title, icon, ...schedule })
    // An edit without changes would apply today's settings to all later days.
    if (Object.keys(changes).length === 0) return stored
    const asked = await habit.getVersions?.()
    // Falls back to the versions in the store if the request gives none. If these have no version
    // for today either, the function returns undefined and save reports a network failure.
    const versions = asked?.length ? asked : habit.heldVersions
    const version = getEffectiveTemplate({ allTemplates: versions, selectedDate: today })
    if (!version) return
    // The changes are measured against what the sheet showed on opening, which already includes
    // the queued edit. That edit has to be merged in again, or it would be lost: a queued title
    // and a new icon give an edit with both.
    const edit = {
      currentTemplate: version,
      currentTemplates: versions,
      updateParams: { ...habit.queued, userUid, ...changes },
      from: today,
      to: openEnd(today),
    }
    atoms.set(deferredModifyHabitPayloadsAtom, edits => ({ ...edits, [id]: edit }))
    return stored?.copyWith({ title, icon })
  }

  const canSave = !isNameless(title)
  const save = async () => {
    if (!canSave || isSaving.current) return
    isSaving.current = true
    atoms.set(timerInfoAtom, times => ({ ...times, [id]: seconds }))
    const member = stored ? await queueEdit() : queueNew()
    if (!member) {
      isSaving.current = false
      notifyNetworkFailure()
      return
    }
    atoms.set(groupingInfosAtom, members => put(members, member))
    onSaved()
  }

  return {
    title,
    setTitle,
    icon,
    chooseIcon(chosen: string) {
      // Needs the icon from before the change to find it in the title, so title and icon have to
      // change together.
      setTitle(replaceIconInTitle(title, icon, chosen))
      setIcon(chosen)
    },
    seconds,
    setSeconds,
    timeFilter: choices.timeFilter,
    anchor: today,
    knowsSchedule: habit.knowsSchedule,
    canSave,
    save,
  }
}
