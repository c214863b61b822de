import { hasEdit, withStamp } from '#/domain/last-edits'
import { editGoals, Goal, type GoalEdit } from '#/domain/routines/goal'
import { readRecords } from '#/domain/routines/record-lists'
import { inBackground } from '#/platform/background'
import { addDoc, deleteDoc, getDocsFromServer, type Unsubscribe } from '#/platform/documents'
import { reported } from './calls'
import { type Kept, OptimisticEdits, rewrite } from './optimistic-edits'
import { collectionAt, documentAt, listen } from './records'

interface KeptEdit {
  userUid: string
  /** Cache texts of the goal. */
  before: string
  after: string
}

/** An edit of one goal can change others: the edited one tells whether they have it. */
function applyEdit(goals: readonly Goal[], { edit, ...stamp }: Kept<KeptEdit>): Goal[] {
  const [before, after] = [edit.before, edit.after].map(text => Goal.deserialize(text)) as [
    Goal,
    Goal,
  ]
  const isEdited = ({ id }: Goal) => id === after.id
  const stored = goals.find(isEdited)
  if (!stored || hasEdit(stored, stamp)) return [...goals]
  return editGoals(goals, { before, after }).map(goal =>
    isEdited(goal) ? withStamp(goal, stamp) : goal,
  )
}

/** A goal gets its id from the database: change it only as the listener has delivered it. */
export class GoalRepository {
  private readonly edits = new OptimisticEdits<KeptEdit>({
    name: 'GoalRepository.edit',
    ownerOf: ({ userUid }) => userUid,
    thingOf: ({ userUid }) => userUid,
    apply: edits => this.apply(edits),
  })

  /** Returns at once. */
  set(goal: Goal): void {
    inBackground(addDoc(this.getCollection(goal.userUid), goal.data()), 'GoalRepository.set')
  }

  /** Tells whether the cloud has taken it. A goal that was deleted stays deleted. */
  edit({ before, after }: GoalEdit): Promise<boolean> {
    const { userUid } = after
    return this.edits.add({ userUid, before: before.serialize(), after: after.serialize() })
  }

  private async apply(edits: Kept<KeptEdit>[]) {
    const goals = this.getCollection(edits[0]!.edit.userUid)
    await rewrite(
      async () => (await getDocsFromServer(goals)).docs.map(({ ref }) => ref),
      (transaction, found) => {
        const stored = readRecords(Goal, found, 'GoalRepository.edit')
        const edited = edits.reduce<Goal[]>(applyEdit, stored)
        for (const goal of edited.filter(next => !stored.includes(next)))
          transaction.update(this.document(goal), goal.data())
      },
    )
    return [documentAt(`${goals.path}/any`)]
  }

  delete(goal: Goal): Promise<void> {
    return reported('GoalRepository.delete', deleteDoc(this.document(goal)))
  }

  onList(callback: (goals: Goal[]) => void, { userUid }: { userUid: string }): Unsubscribe {
    const goals = this.getCollection(userUid)
    return listen('goalRepository.onList', Goal, goals, found => {
      const own = this.edits.waiting.filter(({ edit }) => edit.userUid === userUid)
      callback(own.reduce<Goal[]>(applyEdit, found))
    })
  }

  private getCollection(userUid: string) {
    return collectionAt(`users/${userUid}/goals`)
  }

  private document({ userUid, id }: Goal) {
    return documentAt(`users/${userUid}/goals/${id}`)
  }
}
