import { REPORT_USER_URL } from '#/assets/links'
import type { UserProfile } from '#/domain/people/user-profile'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { openUrl } from '#/platform/links'
import { ActionSheet, SheetAction } from '#/ui/action-sheet'
import { BlockIcon, ReportIcon, UnblockIcon } from '#/ui/icons/later'
import { useUserBlock } from './use-user-block'

const report = () => inBackground(openUrl(REPORT_USER_URL), 'openUrl')

interface MoreSheetProps {
  peer: UserProfile
  isOpen: boolean
  onRequestClose(): void
}

export function MoreSheet({ peer, ...sheet }: MoreSheetProps) {
  const { isCurrentPeerBlocked, blockCurrentPeer, unblockCurrentPeer } = useUserBlock(peer)
  const rows = [
    [ReportIcon, 'HOME_TABLE_PANEL_REPORT_USER_BUTTON_LABEL', report],
    isCurrentPeerBlocked
      ? ([UnblockIcon, 'HOME_TABLE_PANEL_UNBLOCK_BUTTON_LABEL', unblockCurrentPeer] as const)
      : ([BlockIcon, 'HOME_TABLE_PANEL_BLOCK_BUTTON_LABEL', blockCurrentPeer] as const),
  ] as const
  return (
    <ActionSheet {...sheet} title={t('PEER_HOME_SCREEN_MORE_LABEL')}>
      {rows.map(([Icon, label, act]) => (
        <SheetAction
          key={label}
          Icon={Icon}
          label={t(label)}
          onPress={() => {
            sheet.onRequestClose()
            act()
          }}
        />
      ))}
    </ActionSheet>
  )
}
