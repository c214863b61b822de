import { Image, ScrollView, StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { getStoreLink } from '#/assets/links'
import { resourceRef } from '#/assets/resources'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { device } from '#/platform/device'
import { openUrl } from '#/platform/links'
import { remoteConfigRepository } from '#/services/remote-config'
import { ContainButton } from '#/ui/buttons'
import { gray40, gray60, routineGreen40, routineGreen60, white } from '#/ui/colors'
import { Headline4, Headline5, Paragraph3 } from '#/ui/typography'

const openStore = () => inBackground(openUrl(getStoreLink()), 'openUrl')

/** Shown if the installed version is too old for the cloud. */
export function NeedUpdateScreen() {
  const { pelkoCheckIcon3x, downArrowIcon, dayvantorGrayIcon } = resourceRef.current
  return (
    <SafeAreaView style={styles.page}>
      <ScrollView contentContainerStyle={styles.content} showsVerticalScrollIndicator={false}>
        <Image source={pelkoCheckIcon3x} style={{ width: 128, height: 109 }} />
        <Headline5 textAlign="center">{t('NEED_UPDATE_SCREEN_HEADLINE')}</Headline5>
        <Paragraph3 color={gray40}>
          {t('NEED_UPDATE_SCREEN_CURRENT_VERSION')}
          {device.appVersion}
        </Paragraph3>
        <Image source={downArrowIcon} resizeMode="contain" style={styles.arrow} />
        <Paragraph3 fontWeight="bold">
          {t('NEED_UPDATE_SCREEN_LATEST_VERSION')}
          <Paragraph3 fontWeight="bold" color={routineGreen60}>
            {remoteConfigRepository.getMinimumRequiredVersion()}
          </Paragraph3>
        </Paragraph3>
        {remoteConfigRepository.getRequiredVersionReleaseNote().map(line => (
          <Paragraph3 key={line} color={gray60}>
            {line}
          </Paragraph3>
        ))}
        <ContainButton role="link" background={routineGreen40} onPress={openStore}>
          <Headline4>{t('NEED_UPDATE_SCREEN_BUTTON_LABEL')}</Headline4>
        </ContainButton>
        <Image source={dayvantorGrayIcon} style={{ width: 52.88, height: 22 }} />
      </ScrollView>
    </SafeAreaView>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: white },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 16,
    padding: 24,
  },
  // Shrinks on a small phone to leave room for the button.
  arrow: { flexGrow: 1, width: 20, height: 48, maxHeight: 200 },
})
