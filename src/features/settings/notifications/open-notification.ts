/*
 * Takes the user to whatever an inbox entry is about, and reports opened reactions to analytics.
 * The type is tested first, then the presence of a sender, so an entry that matches neither does
 * nothing. Navigation starts at once, while the tracking needs a request and runs in the
 * background, so a slow network can't delay the new screen.
 */
import { core } from '#/data/core'
import { type Notification, NotificationType, REACTION_EMOJI } from '#/domain/people/notifications'
import type { UserProfile } from '#/domain/people/user-profile'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { trackEvent } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { openWebAddress } from '#/services/web-address'
import type { InboxEntry } from './use-notification'

async function trackReaction(
  { to, content }: Notification,
  { userUid, nickname }: UserProfile,
  followings: UserProfile[],
): Promise<void> {
  // The passed list covers only the current user's followings, so the relation from the sender to
  // the receiver has to be looked up. A result of null means that there is none.
  const follow = await core.user.getFollowingByIds({
    followerUserUid: userUid,
    followingUserUid: to,
  })
  // A content outside the known emoji is replaced by a fixed label, so the text itself doesn't go
  // into the event.
  trackEvent({
    eventName: EventNames.press_received_reaction,
    data: {
      From: nickname,
      FromIsFollowing: formatBoolean(followings.some(followed => followed.userUid === userUid)),
      ToIsFollowing: formatBoolean(follow !== null),
      ReactionType: REACTION_EMOJI.includes(content)
        ? content
        : t('NOTIFICATION_CUSTOM_REACTION_LABEL'),
    },
  })
}

/** Opens the screen or web page that the inbox entry refers to, if any. */
export function openNotification(
  { notification, sender }: InboxEntry,
  followings: UserProfile[],
): void {
  const { type, extra } = notification
  // Tested before the sender, so an invitation is not tracked as a reaction even if it has one.
  // Without a userUid in its extra data, the press has no effect.
  if (type === NotificationType.InviteFriend) {
    if (extra.userUid) navigateTo(RouteName.PeerHomeScreen, { userUid: extra.userUid })
  } else if (sender) {
    navigateTo(RouteName.PeerHomeScreen, { userUid: sender.userUid, fromWhere: '리액션' })
    inBackground(trackReaction(notification, sender, followings))
  }
  // Separate from the chain above, because an entry without a sender takes neither of its branches
  // and still has to get here.
  if (type === NotificationType.Survey) inBackground(openWebAddress(extra.link), 'openWebAddress')
  if (type === NotificationType.Tip && extra.navigationRoute === RouteName.InviteFriendsScreen)
    navigateTo(RouteName.InviteFriendsScreen)
}
