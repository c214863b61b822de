/*
 * Writes a reaction as a notification for another person, stores it and confirms it with a toast.
 * The text is composed first; creation and tracking then run in the background, while the limit
 * check started by the caller picks the toast. The toast therefore does not wait for the
 * notification to be stored.
 */
import { core } from '#/data/core'
import { Notification, NotificationType } from '#/domain/people/notifications'
import type { UserProfile } from '#/domain/people/user-profile'
import { wait, waitAtMost } from '#/domain/wait'
import { isFollowing } from '#/features/social/following'
import { loadTranslator, t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { trackEvent } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { isSpent, notifyNetworkFailure } from '#/services/network-failure'
import { RouteName } from '#/services/routes'
import type { AppStore } from '#/store/create-store'

/**
 * The code tells the two apart by the key that is present, so an object should carry just one.
 */
export type Reaction = { emoji: string } | { message: string }

/** The `fromWhere` of a home that was opened from a received reaction. */
const FROM_INBOX = '리액션'
const TOAST_DELAY = 500

export const loadWordsOf = (peer: UserProfile) => loadTranslator(peer.language)

/** Written in the receiver's language. */
async function writeReaction(sender: UserProfile, peer: UserProfile, reaction: Reaction) {
  // If this fails, `sendReaction` rejects before anything is created or shown.
  const say = await loadWordsOf(peer)
  const { nickname } = sender
  const now = new Date()
  return new Notification({
    ...('emoji' in reaction
      ? {
          title: nickname,
          content: say('REACTION_MODAL_FORMAT_REACTION_MESSAGE', { nickname, ...reaction }),
        }
      : {
          title: say('REACTION_MODAL_FORMAT_REACTION_TITLE', { nickname }),
          content: `: ${reaction.message}`,
        }),
    to: peer.userUid,
    from: sender.userUid,
    type: NotificationType.Reaction,
    silent: false,
    visible: true,
    isRead: false,
    extra: { navigationRoute: RouteName.Notification },
    createdAt: now,
    updatedAt: now,
  })
}

/** `refusal` resolves to an error if the daily limit for messages to this person is used up. */
export async function sendReaction(
  { getState }: AppStore,
  peer: UserProfile,
  reaction: Reaction,
  refusal: Promise<unknown>,
  fromWhere?: string,
): Promise<void> {
  const sender = getState().user.profile
  // Without a loaded profile the reaction is dropped, with no toast.
  if (!sender) return
  const message = await writeReaction(sender, peer, reaction)

  // Reads the state again after the lookup has answered, so `ToIsFollowing` reflects a follow made
  // in the meantime.
  async function track(sender: UserProfile): Promise<void> {
    const follow = { followerUserUid: peer.userUid, followingUserUid: sender.userUid }
    const isFollowed = (await core.user.getFollowingByIds(follow)) !== null
    trackEvent({
      eventName: EventNames.send_reaction,
      data: {
        From: sender.userUid,
        To: peer.userUid,
        FromIsFollowing: formatBoolean(isFollowed),
        ToIsFollowing: formatBoolean(isFollowing(getState(), peer.userUid)),
        ReactionContent: 'message' in reaction ? reaction.message : '',
        Reply: formatBoolean(fromWhere === FROM_INBOX),
      },
    })
  }
  // Tracking is chained to the creation, so a reaction that could not be stored is not counted.
  inBackground(core.notification.create(message).then(() => track(sender)))

  // Shows the same message in every other case, so that blocked people do not notice the block.
  const [failure] = await Promise.all([waitAtMost(TOAST_DELAY, refusal), wait(TOAST_DELAY)])
  // Any other value, be it a normal answer or a different error, falls through to the usual toast.
  // An answer after 100 ms is still held back until 500 ms have passed, because `wait` runs
  // alongside.
  if (isSpent(failure)) return notifyNetworkFailure(failure)
  const key =
    'emoji' in reaction
      ? 'REACTION_MODAL_SUBMIT_TOAST_CUSTOM_TEXT'
      : 'REACTION_MODAL_SUBMIT_TOAST_TEXT'
  notify({ text: t(key, { nickname: peer.nickname, ...reaction }), delay: 2_000 })
}
