import { applyEdit, changedFields, editOf } from '#/domain/changes'
import { lastEdits } from '#/domain/last-edits'
import {
  instant,
  optionalDay,
  plain,
  type RecordValues,
  recordClass,
  withDefault,
} from '#/domain/record'
import { uuid } from '#/platform/uuid'

/** What the user wants to reach, with the routines that serve it. */
export class Goal extends recordClass({
  readError: 'no_data',
  id: given => given || uuid(),
  fields: {
    userUid: plain<string>(),
    lastEdits: lastEdits(),
    title: plain<string>(),
    /** Ids of the routines. */
    routines: withDefault<string[]>([]),
    startDate: optionalDay(),
    finishDate: optionalDay(),
    createdAt: instant(),
    updatedAt: instant(),
    /** Null while the goal is open. */
    completedAt: optionalDay(),
    /** Shown on the home screen; one goal at most. */
    isSelected: withDefault<boolean>(false),
  },
}) {
  static generateId = uuid
}

export interface GoalRoutineItem {
  id: string
  title: string
  isCompleted: boolean
}

/** A goal as screens show it: with its routines in place of their ids. */
export interface GoalWithRoutines
  extends Omit<RecordValues<typeof Goal.fields>, 'routines' | 'lastEdits'> {
  id: string
  routines: GoalRoutineItem[]
}

/** The goal on the home screen first, then the newest. */
export const orderGoals = (goals: readonly Goal[]): Goal[] =>
  [...goals].sort(
    (one, other) =>
      Number(other.isSelected) - Number(one.isSelected) || +other.createdAt - +one.createdAt,
  )

/** A goal as the person found it, and as they left it. */
export interface GoalEdit {
  before: Goal
  after: Goal
}

/**
 * All goals after an edit of one, since choosing it for the home screen takes that from another.
 * Routines come and go one by one. What the edit does not change stays the same object.
 */
export function editGoals(goals: readonly Goal[], { before, after }: GoalEdit): Goal[] {
  const fields = changedFields(before, after)
  const stored = goals.find(({ id }) => id === after.id)
  if (!stored) return [...goals]
  // A goal that is reached leaves the home screen, whichever phone completes or chooses it first.
  const isReached = (fields.includes('completedAt') ? after : stored).completedAt !== null
  const isChosen = after.isSelected && fields.includes('isSelected') && !isReached
  return goals.map(goal => {
    if (goal.id !== after.id)
      return isChosen && goal.isSelected ? goal.copyWith({ isSelected: false }) : goal
    const added = after.routines.filter(id => !before.routines.includes(id))
    const removed = before.routines.filter(id => !after.routines.includes(id))
    const routines = [...new Set([...goal.routines, ...added])].filter(id => !removed.includes(id))
    const edited = applyEdit(goal, editOf(before, after), after.updatedAt).copyWith({ routines })
    return isReached ? edited.copyWith({ isSelected: false }) : edited
  })
}
