/*
 * Stores the goals of a user in the cloud and shows edits before the cloud has accepted them. An
 * edit is serialized and queued in `edits`; `apply` later replays the queue on the stored goals in
 * a transaction, while `onList` lays the waiting edits over each list it receives. Both go through
 * `applyEdits`, so the screen and the cloud follow the same rules. Adding and deleting goals
 * bypass the queue.
 */
import { changedFields } from '#/domain/changes'
import { hasEdit, type Stamped, withStamp } from '#/domain/last-edits'
import { editGoals, Goal, type GoalEdit } from '#/domain/routines/goal'
import { readRecords } from '#/domain/routines/record-lists'
import { inBackground } from '#/platform/background'
import { addDoc, deleteDoc, getDocsFromServer, type Unsubscribe } from '#/platform/documents'
import { reported } from './calls'
import { type Kept, OptimisticEdits, rewrite } from './optimistic-edits'
import { collectionAt, documentAt, listen } from './records'

/**
 * Both sides are kept, because successive edits are joined by comparing the `after` of one with
 * the `before` of the next.
 */
interface KeptEdit {
  userUid: string
  /** Serialized goals. */
  before: string
  after: string
}

const readEdit = ({ before, after }: KeptEdit): GoalEdit => ({
  before: Goal.deserialize(before),
  after: Goal.deserialize(after),
})

/** An edit can also change other goals. Only the edited goal is stamped. */
function applyEdits(goals: readonly Goal[], kept: readonly Kept<KeptEdit>[]): Goal[] {
  const joined: Stamped<GoalEdit>[] = []
  for (const { edit, ...stamp } of kept) {
    const { before, after } = readEdit(edit)
    const stored = goals.find(({ id }) => id === after.id)
    // An edit is dropped if its goal is gone or already carries its stamp, so replaying it changes
    // nothing.
    if (!stored || hasEdit(stored, stamp)) continue
    // Join successive edits, so that a change that was undone has no effect. Deselecting a goal does
    // not undo its selection, which has deselected the others.
    const last = joined.at(-1)
    const hasSelected = last?.edit.after.isSelected && !last.edit.before.isSelected
    // With Marathon → Poem → Marathon, the second edit starts where the first ended, so the two
    // become Marathon → Marathon, stamped like the second.
    const goesOn = last && !hasSelected && changedFields(last.edit.after, before).length === 0
    if (goesOn) joined.pop()
    joined.push({ ...stamp, edit: { before: goesOn ? last.edit.before : before, after } })
  }
  // Each edit works on the result of the one before. The copied array holds the same goal objects,
  // so without edits `apply` finds nothing to write.
  return joined.reduce<Goal[]>(
    (next, { edit, ...stamp }) =>
      editGoals(next, edit).map(goal =>
        goal.id === edit.after.id ? withStamp(goal, stamp) : goal,
      ),
    [...goals],
  )
}

/** The database assigns the ids, so only edit and delete goals that come from `onList`. */
export class GoalRepository {
  private readonly edits = new OptimisticEdits<KeptEdit>({
    name: 'GoalRepository.edit',
    ownerOf: ({ userUid }) => userUid,
    // The account, not the goal, is the unit, since one edit can change several goals. `apply`
    // relies on this when it takes the account from the first edit.
    thingOf: ({ userUid }) => userUid,
    apply: edits => this.apply(edits),
  })

  set(goal: Goal): void {
    inBackground(addDoc(this.getCollection(goal.userUid), goal.data()), 'GoalRepository.set')
  }

  /** Resolves to whether the cloud accepted the edit. A deleted goal stays deleted. */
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
        // `includes` compares by identity, so a goal counts as edited when `applyEdits` has
        // replaced its object.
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
      // Edits of another account may be waiting too, and must not reach this list.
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
