import { Goal } from '#/domain/routines/goal'
import { inBackground } from '#/platform/background'
import { addDoc, deleteDoc, setDoc, type Unsubscribe } from '#/platform/documents'
import { reported } from './calls'
import { collectionAt, documentAt, listen, writeAll } from './records'

/** A goal gets its id from the database: change it only as the listener has delivered it. */
export class GoalRepository {
  /** Returns at once. */
  set(goal: Goal): void {
    inBackground(addDoc(this.getCollection(goal.userUid), goal.data()), 'GoalRepository.set')
  }

  update(goal: Goal): Promise<void> {
    const write = setDoc(this.document(goal), goal.data(), { merge: true })
    return reported('GoalRepository.update', write)
  }

  bulkUpdate(goals: Goal[]): Promise<void> {
    return writeAll('GoalRepository.bulkUpdate', goals, (batch, goal) =>
      batch.set(this.document(goal), goal.data(), { merge: true }),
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
