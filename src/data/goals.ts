import { pickFields } from '#/domain/changes'
import { Goal } from '#/domain/routines/goal'
import { inBackground } from '#/platform/background'
import { addDoc, deleteDoc, type Unsubscribe } from '#/platform/documents'
import { reported } from './calls'
import { collectionAt, documentAt, listen, updateFields, writeAll } from './records'

/** A goal gets its id from the database: change it only as the listener has delivered it. */
export class GoalRepository {
  /** Returns at once. */
  set(goal: Goal): void {
    inBackground(addDoc(this.getCollection(goal.userUid), goal.data()), 'GoalRepository.set')
  }

  /** Writes only the named fields, and does not bring back a goal that was deleted. */
  update(goal: Goal, fields: readonly string[]): Promise<void> {
    return updateFields(
      'GoalRepository.update',
      this.document(goal),
      pickFields(goal.data(), fields),
    )
  }

  bulkUpdate(goals: Goal[], fields: readonly string[]): Promise<void> {
    return writeAll('GoalRepository.bulkUpdate', goals, (batch, goal) =>
      batch.update(this.document(goal), pickFields(goal.data(), fields)),
    )
  }

  delete(goal: Goal): Promise<void> {
    return reported('GoalRepository.delete', deleteDoc(this.document(goal)))
  }

  onList(callback: (goals: Goal[]) => void, { userUid }: { userUid: string }): Unsubscribe {
    return listen('goalRepository.onList', Goal, this.getCollection(userUid), callback)
  }

  private getCollection(userUid: string) {
    return collectionAt(`users/${userUid}/goals`)
  }

  private document({ userUid, id }: Goal) {
    return documentAt(`users/${userUid}/goals/${id}`)
  }
}
