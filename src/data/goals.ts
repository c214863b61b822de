import { changedFields } from '#/domain/changes'
import { hasEdit, type Stamped, withStamp } from '#/domain/last-edits'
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

const readEdit = ({ before, after }: KeptEdit): GoalEdit => ({
  before: Goal.deserialize(before),
  after: Goal.deserialize(after),
})

/** An edit of one goal can change others: the edited one tells whether they have it. */
function applyEdits(goals: readonly Goal[], kept: readonly Kept<KeptEdit>[]): Goal[] {
  const joined: Stamped<GoalEdit>[] = []
  for (const { edit, ...stamp } of kept) {
    const { before, after } = readEdit(edit)
    const stored = goals.find(({ id }) => id === after.id)
    if (!stored || hasEdit(stored, stamp)) continue
    // One that goes on from the last is one with it, so what was changed back was never changed.
    const last = joined.at(-1)
    const goesOn = last && changedFields(last.edit.after, before).length === 0
    if (goesOn) joined.pop()
    joined.push({ ...stamp, edit: { before: goesOn ? last.edit.before : before, after } })
  }
  return joined.reduce<Goal[]>(
    (next, { edit, ...stamp }) =>
      editGoals(next, edit).map(goal =>
        goal.id === edit.after.id ? withStamp(goal, stamp) : goal,
      ),
    [...goals],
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
        const edited = applyEdits(stored, edits)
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
      callback(applyEdits(found, own))
    })
  }

  private getCollection(userUid: string) {
    return collectionAt(`users/${userUid}/goals`)
  }

  private document({ userUid, id }: Goal) {
    return documentAt(`users/${userUid}/goals/${id}`)
  }
}
