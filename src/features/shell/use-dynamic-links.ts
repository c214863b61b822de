/** Handles links to the app's website: invitations and campaign events. */
import { useEffect } from 'react'
import { safeParseJSON } from '#/domain/json'
import { type Inviter, readDynamicLink } from '#/domain/people/invitation-link'
import { inBackground } from '#/platform/background'
import { installLink } from '#/platform/install-link'
import { getInitialUrl, onUrl } from '#/platform/links'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import type { AppStore } from '#/store/create-store'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { inviterInfoUpdated } from '#/store/slices/user'

/** Keeps the inviter across restarts until the new person has a profile. */
const INVITER_KEY = 'inviterInfo'

function handleLink({ dispatch }: AppStore, address: string | null): void {
  const { eventName, inviter } = readDynamicLink(address ?? '')
  if (eventName) trackEvent({ eventName })
  if (!inviter) return
  kvStorage.set(INVITER_KEY, JSON.stringify(inviter))
  dispatch(inviterInfoUpdated(inviter))
}

async function handleLaunch(store: AppStore): Promise<void> {
  const waiting = safeParseJSON<Inviter>(kvStorage.getString(INVITER_KEY))
  if (waiting) store.dispatch(inviterInfoUpdated(waiting))
  handleLink(store, await getInitialUrl())
  handleLink(store, await installLink.fetch())
}

/** Runs in the root component, because these links also matter before the sign-in. */
export function useDynamicLinks(): void {
  const store = useAppStore()
  const isInviterSpent = useAppSelector(({ user }) =>
    Boolean(user.profile && user.inviterInfo.userUid),
  )
  useEffect(() => {
    inBackground(handleLaunch(store), 'useDynamicLinks')
    return onUrl(address => handleLink(store, address))
  }, [store])
  useEffect(() => {
    if (isInviterSpent) kvStorage.delete(INVITER_KEY)
  }, [isInviterSpent])
}
