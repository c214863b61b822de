import { instant, optionalDay, plain, recordClass, withDefault } from '#/domain/record'
import { uuid } from '#/platform/uuid'

/** What the user wants to reach, with the routines that serve it. */
export class Goal extends recordClass({
  readError: 'no_data',
  id: given => given || uuid(),
  fields: {
    userUid: plain<string>(),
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
  extends Pick<
    Goal,
    | 'id'
    | 'userUid'
    | 'title'
    | 'startDate'
    | 'finishDate'
    | 'createdAt'
    | 'updatedAt'
    | 'completedAt'
    | 'isSelected'
  > {
  routines: GoalRoutineItem[]
}
