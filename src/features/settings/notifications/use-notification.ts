/*
 * Supplies the inbox in pages, with each notification joined to its sender's profile. Loading has
 * side effects while the screen is focused: unread messages are marked as read, and the first page
 * also clears the news flag in the store. That same flag triggers a refresh, either on return to
 * the screen or when news arrives while it is mounted.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useRef } from 'react'
import { core } from '#/data/core'
import type { Notification } from '#/domain/people/notifications'
import type { UserProfile } from '#/domain/people/user-profile'
import { inBackground } from '#/platform/background'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { notificationAlertDismissed } from '#/store/slices/notification'
import { useRefreshOnReturn } from '#/ui/screen/use-load'
import { usePages } from '#/ui/screen/use-pages'

export interface InboxEntry {
  notification: Notification
  /** Missing for the app's own messages and for deleted senders. */
  sender?: UserProfile
}

/** Loaded entries are marked as read, but look unread until the next visit. */
export function useNotification() {
  const dispatch = useAppDispatch()
  const navigation = useNavigation()
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const hasNews = useAppSelector(({ notification }) => notification.alertShowed)

  // The date is undefined for the first page. Whatever the request returns besides the
  // notifications and senders is passed on unchanged to usePages.
  const pages = usePages('inbox', async (after: Date | undefined) => {
    if (!userUid) return { items: [] }
    const { notifications, senders, ...page } = await core.notification.getNotifications(
      userUid,
      after,
    )
    // The inbox can be closed by now, or covered by another screen.
    if (navigation.isFocused()) {
      const unread = notifications.filter(({ isRead }) => !isRead)
      if (unread.length > 0) inBackground(core.notification.markRead(unread))
      // Only the first page holds the start of the inbox, so loading an older one says nothing
      // about news.
      if (!after) dispatch(notificationAlertDismissed())
    }
    const items = notifications.map(
      (notification): InboxEntry => ({ notification, sender: senders[notification.from ?? ''] }),
    )
    return { items, ...page }
  })

  useRefreshOnReturn(() => hasNews && pages.refresh())
  // Starts with the current value, so news that is already there on mount causes no refresh on top
  // of the first load.
  const hadNews = useRef(hasNews)
  // Gives the effect the latest refresh without making it a dependency, so the effect runs only
  // when hasNews changes.
  const refresh = useEffectEvent(pages.refresh)
  useEffect(() => {
    // Only the change from false to true refreshes. The first page sets the flag back to false,
    // and reacting to that too would load the inbox again.
    if (hasNews && !hadNews.current) refresh()
    hadNews.current = hasNews
  }, [hasNews])

  return pages
}
