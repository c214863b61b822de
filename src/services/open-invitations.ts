/*
 * Takes the user to the invitation screen, then tracks the view with `from` as its data.
 */
import { trackEvent } from './analytics'
import { EventNames } from './analytics-names'
import { navigateTo } from './navigation'
import { RouteName } from './routes'

export function openInvitations(from: string): void {
  navigateTo(RouteName.InviteFriendsScreen)
  trackEvent({ eventName: EventNames.view_invite_friends_page, data: { from } })
}
