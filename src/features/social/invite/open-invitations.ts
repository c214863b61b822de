import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'

export function openInvitations(from: string): void {
  navigateTo(RouteName.InviteFriendsScreen)
  trackEvent({ eventName: EventNames.view_invite_friends_page, data: { from } })
}
