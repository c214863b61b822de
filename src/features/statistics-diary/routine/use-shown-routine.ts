/*
 * Finds a routine and its title, first in the store and otherwise through core. Both ways end in
 * join, so they give the same shape.
 */
import { useState } from 'react'
import { core } from '#/data/core'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { useAppStore } from '#/store/hooks'
import { type Load, useLoad } from '#/ui/screen/use-load'

export interface ShownRoutine {
  routine: Routine
  title: string
}

/**
 * Gives undefined if the routine is missing or no template applies on the date, so callers get a
 * full pair or nothing.
 */
function join(
  routine: Routine | null | undefined,
  allTemplates: readonly RoutineRecordTemplate[] | undefined,
  selectedDate: Date,
): ShownRoutine | undefined {
  const version = getEffectiveTemplate({ allTemplates, selectedDate })
  return routine && version ? { routine, title: version.title } : undefined
}

/**
 * A routine and its title on the given day. A link can open a routine that is not in Home's data.
 * Such a routine is loaded first.
 */
export function useShownRoutine(id: string, day: Date): Load<ShownRoutine | undefined> {
  const { getState } = useAppStore()
  // Read once in the initializer and not through a selector, so the result stays the same while
  // the component is mounted.
  const [held] = useState(() => {
    const { routine, routineRecordTemplate } = getState()
    const found = routine.routines.find(item => item.id === id)
    return found && join(found, routineRecordTemplate.routineRecordTemplates[id], day)
  })
  const loaded = useLoad(id, async () => {
    if (held) return held
    const userUid = getState().user.profile?.userUid ?? ''
    const [routine, versions] = await Promise.all([
      core.routine.find(userUid, id),
      core.routineRecordTemplate.list({ userUid, routineId: id }),
    ])
    return join(routine, versions, day)
  })
  // The load settles later even when it just returns the held value, so the status is set here to
  // avoid a loading state on the first render.
  return held ? { ...loaded, status: 'loaded', value: held } : loaded
}
