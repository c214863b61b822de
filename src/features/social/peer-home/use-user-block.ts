import type { UserProfile } from '#/domain/people/user-profile'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { changeProfile } from '#/store/change-profile'
import { useAppSelector, useAppStore } from '#/store/hooks'

/** A block is an id in one's own profile; the lists of people leave it out. */
export function useUserBlock({ userUid, nickname }: UserProfile) {
  const store = useAppStore()
  const navigateToHome = useNavigateToHome()
  const blocked = useAppSelector(({ user }) => user.profile?.blockedUserUids) ?? []
  const others = blocked.filter(uid => uid !== userUid)
  return {
    isCurrentPeerBlocked: blocked.includes(userUid),
    blockCurrentPeer() {
      changeProfile(store, { blockedUserUids: [...others, userUid] })
      notify({ icon: null, text: t('USE_BLOCK_USER_TOAST_BLOCK_TEXT', { nickname }) })
      navigateToHome()
    },
    unblockCurrentPeer() {
      changeProfile(store, { blockedUserUids: others })
      notify({ icon: null, text: t('USE_BLOCK_USER_TOAST_UNBLOCK_TEXT') })
    },
  }
}
