import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { REPORT_USER_URL } from '#/assets/links'
import type { UserProfile } from '#/domain/people/user-profile'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { openUrl } from '#/platform/links'
import { BottomSheet } from '#/ui/bottom-sheet'
import { gray90 } from '#/ui/colors'
import { BlockIcon, ReportIcon, UnblockIcon } from '#/ui/icons'
import { Touchable } from '#/ui/touchable'
import { Paragraph1 } from '#/ui/typography'
import { useUserBlock } from './use-user-block'

const report = () => inBackground(openUrl(REPORT_USER_URL), 'openUrl')

interface MoreSheetProps {
  peer: UserProfile
  isOpen: boolean
  onRequestClose(): void
}

export function MoreSheet({ peer, ...sheet }: MoreSheetProps) {
  const { bottom } = useSafeAreaInsets()
  const { isCurrentPeerBlocked, blockCurrentPeer, unblockCurrentPeer } = useUserBlock(peer)
  const rows = [
    [ReportIcon, 'HOME_TABLE_PANEL_REPORT_USER_BUTTON_LABEL', report],
    isCurrentPeerBlocked
      ? ([UnblockIcon, 'HOME_TABLE_PANEL_UNBLOCK_BUTTON_LABEL', unblockCurrentPeer] as const)
      : ([BlockIcon, 'HOME_TABLE_PANEL_BLOCK_BUTTON_LABEL', blockCurrentPeer] as const),
  ] as const
  return (
    <BottomSheet {...sheet} title={t('PEER_HOME_SCREEN_MORE_LABEL')} swipeFrom="anywhere">
      <View style={{ paddingBottom: bottom + 16 }}>
        {rows.map(([Icon, label, act]) => (
          <Touchable
            key={label}
            onPress={() => {
              sheet.onRequestClose()
              act()
            }}
            style={styles.row}
          >
            <Icon width={20} height={20} fillColor={gray90} />
            <Paragraph1 color={gray90}>{t(label)}</Paragraph1>
          </Touchable>
        ))}
      </View>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 12,
    paddingHorizontal: 20,
  },
})
