/** Whom a person has blocked: people come and go one by one, on whatever phone. */
import { UserProfile } from '#/domain/people/user-profile'
import { readRecords } from '#/domain/routines/record-lists'
import { KeptEdits, rewrite } from './kept-edits'
import { documentAt } from './records'

interface Block {
  userUid: string
  blocked: string
  isBlocked: boolean
}

const edits = new KeptEdits<Block>({
  name: 'blockUser',
  thingOf: ({ userUid }) => userUid,
  async apply(blocks) {
    const profile = documentAt(`users/${blocks[0]!.userUid}`)
    await rewrite(
      () => [profile],
      (transaction, found) => {
        const [person] = readRecords(UserProfile, found, 'blockUser')
        const blockedUserUids = person && change(person.blockedUserUids, blocks)
        if (person) transaction.update(profile, { blockedUserUids, updatedAt: new Date() })
      },
    )
    return profile
  },
})

const change = (blocked: readonly string[], blocks: readonly Block[]): string[] =>
  blocks.reduce<string[]>(
    (list, block) => [
      ...list.filter(uid => uid !== block.blocked),
      ...(block.isBlocked ? [block.blocked] : []),
    ],
    [...blocked],
  )

export const blockUser = (block: Block): Promise<boolean> => edits.add(block)

/** One's own profile with the blocks that are still to be sent. */
export function withWaitingBlocks(profile: UserProfile): UserProfile {
  const waiting = edits.waiting.filter(({ userUid }) => userUid === profile.userUid)
  return waiting.length === 0
    ? profile
    : profile.copyWith({ blockedUserUids: change(profile.blockedUserUids, waiting) })
}
