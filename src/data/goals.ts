import { editGoals, Goal, type GoalEdit } from '#/domain/routines/goal'
import { readRecords } from '#/domain/routines/record-lists'
import { inBackground } from '#/platform/background'
import { addDoc, deleteDoc, getDocsFromServer, type Unsubscribe } from '#/platform/documents'
import { reported } from './calls'
import { KeptEdits, rewrite } from './kept-edits'
import { collectionAt, documentAt, listen } from './records'

interface KeptEdit {
  userUid: string
  /** Cache texts of the goal. */
  before: string
  after: string
}

const change = (goals: readonly Goal[], { before, after }: KeptEdit): Goal[] =>
  editGoals(goals, { before: Goal.deserialize(before), after: Goal.deserialize(after) })

/** A goal gets its id from the database: change it only as the listener has delivered it. */
export class GoalRepository {
  private readonly edits = new KeptEdits<KeptEdit>({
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

  private async apply(edits: KeptEdit[]) {
    const goals = this.getCollection(edits[0]!.userUid)
    await rewrite(
      async () => (await getDocsFromServer(goals)).docs.map(({ ref }) => ref),
      (transaction, found) => {
        const stored = readRecords(Goal, found, 'GoalRepository.edit')
        const edited = edits.reduce<Goal[]>(change, stored)
        for (const goal of edited.filter(next => !stored.includes(next)))
          transaction.update(this.document(goal), goal.data())
      },
    )
    return documentAt(`${goals.path}/any`)
  }

  delete(goal: Goal): Promise<void> {
    return reported('GoalRepository.delete', deleteDoc(this.document(goal)))
  }

  onList(callback: (goals: Goal[]) => void, { userUid }: { userUid: string }): Unsubscribe {
    const goals = this.getCollection(userUid)
    return listen('goalRepository.onList', Goal, goals, found => {
      const own = this.edits.waiting.filter(edit => edit.userUid === userUid)
      callback(own.reduce<Goal[]>(change, found))
    })
  }

  private getCollection(userUid: string) {
    return collectionAt(`users/${userUid}/goals`)
  }

  private document({ userUid, id }: Goal) {
    return documentAt(`users/${userUid}/goals/${id}`)
  }
}
