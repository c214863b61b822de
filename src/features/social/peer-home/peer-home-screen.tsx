import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet } from 'react-native'
import { core } from '#/data/core'
import { isNotFound } from '#/data/profiles'
import { clipProfile } from '#/domain/people/profile-form'
import type { UserProfile } from '#/domain/people/user-profile'
import { t } from '#/localization/translation'
import { onAppForeground } from '#/platform/app-state'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { gray100 } from '#/ui/colors'
import { MoreIcon } from '#/ui/icons'
import { HeaderButton, useHeaderButtons } from '#/ui/screen/header-buttons'
import { Empty, Loaded } from '#/ui/screen/loaded'
import { Page } from '#/ui/screen/page'
import { useLoad, useRefreshOnReturn } from '#/ui/screen/use-load'
import { MoreSheet } from './more-sheet'
import { PeerHeader } from './peer-header'
import { PeerTables } from './peer-tables'

/** A deleted account is not a failure. */
function unlessMissing(error: unknown): undefined {
  if (!isNotFound(error)) throw error
}

const PrivateHome = ({ peer }: { peer: UserProfile }) => (
  <Page style={styles.page}>
    <PeerHeader peer={peer} />
    <Empty text={t('HOME_SCREEN_PRIVATE_USER_INTRO_TITLE', { nickname: peer.nickname })} />
  </Page>
)

/** Returns undefined for a deleted account, and for one that has blocked the viewer. */
async function loadPeer(userUid: string): Promise<UserProfile | undefined> {
  const [peer, welcoming] = await Promise.all([
    core.user.getById(userUid).then(clipProfile, unlessMissing),
    core.user.leaveOutBlockers([{ userUid }]),
  ])
  return welcoming.length > 0 ? peer : undefined
}

/** Loads the profile first, because a private account refuses all other requests. */
export default function PeerHomeScreen({ route }: ScreenProps<RouteName.PeerHomeScreen>) {
  const { userUid, fromWhere } = route.params
  const profile = useLoad(userUid, () => loadPeer(userUid))
  const [isMoreOpen, setIsMoreOpen] = useState(false)
  useRefreshOnReturn(profile.refresh)
  const lookAgain = useEffectEvent(profile.refresh)
  useEffect(() => onAppForeground(inFront => inFront && lookAgain()), [])

  useHeaderButtons({
    title: profile.value?.nickname ?? '',
    right: profile.value && (
      <HeaderButton
        label={t('PEER_HOME_SCREEN_MORE_LABEL')}
        icon={<MoreIcon width={24} height={24} fillColor={gray100} />}
        onPress={() => setIsMoreOpen(true)}
      />
    ),
  })

  return (
    <Loaded data={profile}>
      {peer =>
        peer ? (
          <>
            {peer.isPrivate ? (
              <PrivateHome peer={peer} />
            ) : (
              <PeerTables peer={peer} fromWhere={fromWhere} lookAgain={profile.refresh} />
            )}
            <MoreSheet
              peer={peer}
              isOpen={isMoreOpen}
              onRequestClose={() => setIsMoreOpen(false)}
            />
          </>
        ) : (
          <Empty text={t('PEER_HOME_SCREEN_GONE')} />
        )
      }
    </Loaded>
  )
}

const styles = StyleSheet.create({ page: { paddingVertical: 0, paddingHorizontal: 0 } })
