import type { ComponentType } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import { CloseButton } from '#/features/traffic-lights/close-button'
import { type TranslationKey, t } from '#/localization/translation'
import { canShareToInstagram } from '#/platform/share'
import { BottomSheet } from '#/ui/bottom-sheet'
import { gray80 } from '#/ui/colors'
import { InstaShareIcon, PictureIcon, ShareIcon } from '#/ui/icons'
import type { IconProps } from '#/ui/icons/icon'
import { Body16Medium } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import type { RoutineStatisticsShare } from './use-routine-statistics-share'

interface TargetProps {
  Icon: ComponentType<IconProps>
  label: TranslationKey
  onPress(): void
}

const Target = ({ Icon, label, onPress }: TargetProps) => (
  <Touchable onPress={onPress} style={styles.target}>
    <Icon width={24} height={24} fillColor={gray80} />
    <Body16Medium color={gray80}>{t(label)}</Body16Medium>
  </Touchable>
)

export const ShareSheet = (share: RoutineStatisticsShare) => (
  <BottomSheet
    aria-label={t('ROUTINE_STATISTICS_SCREEN_SHARE_BUTTON_LABEL')}
    isOpen={share.isShareModalOpen}
    onRequestClose={share.handlePressShareModalCloseButton}
  >
    <View style={styles.targets}>
      <Target
        Icon={PictureIcon}
        label="SAVE_HOME_TABLE_ITEM_FEED_SCREEN_SAVE_AS_IMAGE_BUTTON_LABEL"
        onPress={share.handleSave}
      />
      {canShareToInstagram && (
        <Target
          Icon={InstaShareIcon}
          label="SAVE_HOME_TABLE_ITEM_FEED_SCREEN_SHARE_INSTAGRAM_BUTTON_LABEL"
          onPress={share.handleShareInstagram}
        />
      )}
      <Target
        Icon={ShareIcon}
        label={
          Platform.OS === 'android'
            ? 'ROUTINE_STATISTICS_SNS_SHARE_AOS'
            : 'ROUTINE_STATISTICS_SNS_SHARE_IOS'
        }
        onPress={share.handleShareOthers}
      />
    </View>
    <CloseButton onPress={share.hide} />
  </BottomSheet>
)

const styles = StyleSheet.create({
  targets: { paddingTop: 28, paddingBottom: 48 },
  target: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 16,
    paddingHorizontal: 20,
  },
})
