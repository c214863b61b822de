/*
 * Shows the inbox as a list that loads page by page. The entries come from useNotification,
 * NotificationItem draws them, and a press goes to openNotification. That function is no hook and
 * can't read the store itself, so the screen selects the followings and passes them along. A
 * banner above the list invites friends as long as the user has invited nobody.
 */
import { StyleSheet } from 'react-native'
import { Mascot } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { openInvitations } from '#/services/open-invitations'
import { useAppSelector } from '#/store/hooks'
import { gray70, lightRed10, oliveGreen100 } from '#/ui/colors'
import { InviteFriendsBanner } from '#/ui/invite-friends-banner'
import { MascotPage } from '#/ui/screen/mascot-page'
import { PagedList } from '#/ui/screen/paged-list'
import { Headline4, Headline5, Paragraph2, Paragraph3 } from '#/ui/typography'
import { NotificationItem } from './notification-item'
import { openNotification } from './open-notification'
import { useNotification } from './use-notification'

/**
 * Handed to the list as its empty state.
 */
const NoNotification = () => (
  <MascotPage mascot={<Mascot picture="pelkoMessage" width={84} height={74} />}>
    <Headline4 color={oliveGreen100} textAlign="center">
      {t('NOTIFICATION_NO_NOTIFICATION_TITLE')}
    </Headline4>
    <Paragraph2 color={gray70} textAlign="center">
      {t('NOTIFICATION_NO_NOTIFICATION_DESCRIPTION')}
    </Paragraph2>
  </MascotPage>
)

const Invitation = () => (
  <InviteFriendsBanner style={styles.banner} onPress={() => openInvitations('alram tab banner')}>
    <Headline5 color={oliveGreen100} textAlign="right">
      {t('NOTIFICATION_INVITE_FRIEND_HEADLINE')}
    </Headline5>
    <Paragraph3 color={gray70} textAlign="right">
      {t('NOTIFICATION_INVITE_FRIEND_DESCRIPTION')}
    </Paragraph3>
  </InviteFriendsBanner>
)

/**
 * The id of the notification serves as the key, so a row keeps its identity when further pages or
 * a refresh change the list.
 */
export default function NotificationScreen() {
  const inbox = useNotification()
  const followings = useAppSelector(({ user }) => user.followings)
  // The strict comparison keeps the banner away while there is no profile, because undefined is
  // not 0. The selector returns a boolean, so a change of the count from 1 to 2 doesn't render the
  // screen again.
  const hasInvitedNobody = useAppSelector(({ user }) => user.profile?.inviteeCount === 0)
  return (
    <PagedList
      data={inbox}
      keyOf={({ notification }) => notification.id}
      header={hasInvitedNobody ? <Invitation /> : null}
      empty={<NoNotification />}
      renderItem={entry => (
        <NotificationItem entry={entry} onPress={() => openNotification(entry, followings)} />
      )}
    />
  )
}

const styles = StyleSheet.create({
  banner: { paddingTop: 15, paddingBottom: 15, backgroundColor: lightRed10 },
})
