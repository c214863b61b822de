import { applyEdit, changedFields, editOf } from '#/domain/changes'
import { mergeLists } from '#/domain/home-table/order-edits'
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
import type { Routine } from './routine'
import { RoutineVariant } from './routine-variant'

export class Goal extends recordClass({
  readError: 'no_data',
  id: given => given || uuid(),
  fields: {
    userUid: plain<string>(),
    lastEdits: lastEdits(),
    title: plain<string>(),
    routines: withDefault<string[]>([]),
    startDate: optionalDay(),
    finishDate: optionalDay(),
    createdAt: instant(),
    updatedAt: instant(),
    /** Null while the goal is open. */
    completedAt: optionalDay(),
    /** Shown on the home screen. Only one goal can be selected. */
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

/** A period challenge has a finish date from the start, and is only completed on that day. */
export const isCompletedOn = ({ variant, finishDate }: Routine, date: Date): boolean =>
  finishDate !== null && (variant !== RoutineVariant.PeriodChallenge || finishDate <= date)

/** A goal with its routines instead of their ids. */
export interface GoalWithRoutines
  extends Omit<RecordValues<typeof Goal.fields>, 'routines' | 'lastEdits'> {
  id: string
  routines: GoalRoutineItem[]
}

/** The selected goal first, then the newest. */
export const orderGoals = (goals: readonly Goal[]): Goal[] =>
  [...goals].sort(
    (one, other) =>
      Number(other.isSelected) - Number(one.isSelected) || +other.createdAt - +one.createdAt,
  )

export interface GoalEdit {
  before: Goal
  after: Goal
}

/**
 * Returns all goals, because selecting one deselects another. Routines are added, removed and moved
 * one by one, so that changes from other devices stay. Unchanged goals stay the same objects.
 */
export function editGoals(goals: readonly Goal[], { before, after }: GoalEdit): Goal[] {
  const fields = changedFields(before, after)
  const stored = goals.find(({ id }) => id === after.id)
  if (!stored) return [...goals]
  // A reached goal leaves the home screen, even if another device selects it at the same time.
  const isReached = (fields.includes('completedAt') ? after : stored).completedAt !== null
  const isChosen = after.isSelected && fields.includes('isSelected') && !isReached
  return goals.map(goal => {
    if (goal.id !== after.id)
      return isChosen && goal.isSelected ? goal.copyWith({ isSelected: false }) : goal
    const routines = mergeLists(goal.routines, before.routines, after.routines)
    const edited = applyEdit(goal, editOf(before, after), after.updatedAt).copyWith({ routines })
    return isReached ? edited.copyWith({ isSelected: false }) : edited
  })
}
