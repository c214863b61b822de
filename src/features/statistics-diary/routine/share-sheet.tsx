/*
 * Lists the ways to share the statistics picture. It holds no state: whether it is open and what
 * each action does come from the share hook, whose result it takes as props.
 */
import { Platform } from 'react-native'
import { t } from '#/localization/translation'
import { canShareToInstagram } from '#/platform/share'
import { ActionSheet, SheetAction } from '#/ui/action-sheet'
import { InstaShareIcon, PictureIcon, ShareIcon } from '#/ui/icons/later'
import type { RoutineStatisticsShare } from './use-routine-statistics-share'

/**
 * Chosen once when the module loads, as the platform cannot change later. Platforms other than
 * Android get the iOS key.
 */
const otherWays =
  Platform.OS === 'android'
    ? 'ROUTINE_STATISTICS_SNS_SHARE_AOS'
    : 'ROUTINE_STATISTICS_SNS_SHARE_IOS'

/**
 * A close request hides the sheet and logs an event, while the cross calls hide alone.
 */
export function ShareSheet(share: RoutineStatisticsShare) {
  return (
    <ActionSheet
      title={t('ROUTINE_STATISTICS_SCREEN_SHARE_BUTTON_LABEL')}
      isOpen={share.isShareModalOpen}
      onRequestClose={share.handlePressShareModalCloseButton}
      onPressCross={share.hide}
    >
      <SheetAction
        Icon={PictureIcon}
        label={t('SAVE_HOME_TABLE_ITEM_FEED_SCREEN_SAVE_AS_IMAGE_BUTTON_LABEL')}
        onPress={share.handleSave}
      />
      {canShareToInstagram && (
        <SheetAction
          Icon={InstaShareIcon}
          label={t('SAVE_HOME_TABLE_ITEM_FEED_SCREEN_SHARE_INSTAGRAM_BUTTON_LABEL')}
          onPress={share.handleShareInstagram}
        />
      )}
      <SheetAction Icon={ShareIcon} label={t(otherWays)} onPress={share.handleShareOthers} />
    </ActionSheet>
  )
}
