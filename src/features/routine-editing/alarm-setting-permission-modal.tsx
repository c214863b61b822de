import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { t } from '#/localization/translation'
import { openDrawOverAppsSettings } from '#/platform/sound-alarm'
import { kvStorage } from '#/platform/storage'
import { dismissModal } from '#/services/modality'
import { useAppDispatch } from '#/store/hooks'
import { homeSoundAlarmPermission } from '#/store/slices/extra'
import { ContainButton } from '#/ui/buttons'
import { gray5, gray80, opacityGray20, routineGreen60, white } from '#/ui/colors'
import { Image } from '#/ui/image'
import { BaseModal, DialogCloseButton } from '#/ui/modals'
import { Headline3, Headline4, Paragraph2 } from '#/ui/typography'

/** Whether the app could draw over other apps when it last checked. */
export const CHECK_DRAW_OVERLAYS_PERMISSION = 'CHECK_DRAW_OVERLAYS_PERMISSION'

function openSettings(): void {
  openDrawOverAppsSettings()
  dismissModal()
}

/** Asks for permission to draw over other apps, which sound alarms need. */
export function AlarmSettingPermissionModal({
  onPressNegativeButton = dismissModal,
}: {
  onPressNegativeButton?(): void
}) {
  const dispatch = useAppDispatch()
  useEffect(() => {
    dispatch(homeSoundAlarmPermission(true))
  }, [dispatch])

  const refuse = () => {
    kvStorage.set(CHECK_DRAW_OVERLAYS_PERMISSION, false)
    onPressNegativeButton()
  }

  return (
    <BaseModal overlayColor={opacityGray20}>
      <View style={styles.content}>
        <Image source={commonImages.pelkoCheckIcon2x} style={{ width: 78, height: 68 }} />
        <Headline3 textAlign="center">{t('ALARM_SETTING_SCREEN_PERMISSION_MODAL_TITLE')}</Headline3>
        <Paragraph2 textAlign="center">
          {t('ALARM_SETTING_SCREEN_PERMISSION_MODAL_DESCRIPTION')}
        </Paragraph2>
        <ContainButton fill background={routineGreen60} onPress={openSettings}>
          <Headline4 color={white}>
            {t('ALARM_SETTING_SCREEN_PERMISSION_MODAL_POSITIVE_BUTTON_TITLE')}
          </Headline4>
        </ContainButton>
        <ContainButton fill background={gray5} onPress={refuse}>
          <Headline4 color={gray80}>
            {t('ALARM_SETTING_SCREEN_PERMISSION_MODAL_NEGATIVE_BUTTON_TITLE')}
          </Headline4>
        </ContainButton>
      </View>
      <DialogCloseButton onPress={refuse} />
    </BaseModal>
  )
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 12, padding: 24, paddingTop: 32 },
})
