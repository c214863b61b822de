/*
 * Tells whether the given person is in the user's block list, and offers the two actions that
 * change this through setBlocked and confirm it with a toast.
 */
import type { UserProfile } from '#/domain/people/user-profile'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { setBlocked } from '#/store/change-profile'
import { useAppSelector, useAppStore } from '#/store/hooks'

/** Blocked people disappear from the lists of people. */
export function useUserBlock({ userUid, nickname }: UserProfile) {
  const store = useAppStore()
  const navigateToHome = useNavigateToHome()
  // Without a profile, or without a list in it, nobody counts as blocked.
  const blocked = useAppSelector(({ user }) => user.profile?.blockedUserUids) ?? []
  return {
    isCurrentPeerBlocked: blocked.includes(userUid),
    // Leaves for home after blocking, whereas unblocking stays on the current screen.
    blockCurrentPeer() {
      setBlocked(store, userUid, true)
      notify({ icon: null, text: t('USE_BLOCK_USER_TOAST_BLOCK_TEXT', { nickname }) })
      navigateToHome()
    },
    unblockCurrentPeer() {
      setBlocked(store, userUid, false)
      notify({ icon: null, text: t('USE_BLOCK_USER_TOAST_UNBLOCK_TEXT') })
    },
  }
}
