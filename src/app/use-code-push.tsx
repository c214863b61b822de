import { useAtomValue, useSetAtom } from 'jotai'
import { useEffect } from 'react'
import { Image, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { core } from '#/data/core'
import { t } from '#/localization/translation'
import { ready } from '#/platform/accounts'
import { inBackground } from '#/platform/background'
import { restartApp, syncUpdate } from '#/platform/updates'
import { dialog, dismissModal, pushModal } from '#/services/modality'
import { currentRouteNameAtom } from '#/services/routes'
import { gray90, opacityGray20, routineGreen40 } from '#/ui/colors'
import { VerticalSpacer } from '#/ui/layout'
import { SimpleButtonModal } from '#/ui/modals'
import { Headline3, Paragraph1 } from '#/ui/typography'
import { codePushDownloadProgressAtom } from './splash-screen'

function restart(): void {
  dismissModal()
  inBackground(restartApp(), 'restartApp')
}

const RestartPrompt = () => (
  <SimpleButtonModal
    overlayColor={opacityGray20}
    buttonLabel={t('ASSETS_COMMON_USE_CODEPUSH_BUTTON_LABEL')}
    buttonStyles={{ backgroundColor: routineGreen40 }}
    onPressButton={restart}
    onRequestClose={dismissModal}
  >
    <View style={{ alignItems: 'center' }}>
      <Image source={commonImages.pelkoPromiseModalIcon} style={{ width: 100, height: 120 }} />
      <Headline3 color={gray90}>{t('ASSETS_COMMON_USE_CODEPUSH_HEADLINE')}</Headline3>
      <Paragraph1 textAlign="center" color={gray90}>
        {t('ASSETS_COMMON_USE_CODEPUSH_PARAGRAPH')}
      </Paragraph1>
    </View>
    <VerticalSpacer size={40} />
  </SimpleButtonModal>
)

const restartPrompt = dialog('CodePushEnable', <RestartPrompt />)

/**
 * Looks for newer code at the start and whenever another route shows. Somebody who is signed in is
 * asked before the app restarts; otherwise it restarts by itself.
 */
export function useCodePush(): void {
  const route = useAtomValue(currentRouteNameAtom)
  const setProgress = useSetAtom(codePushDownloadProgressAtom)

  // biome-ignore lint/correctness/useExhaustiveDependencies: every change of the route looks anew
  useEffect(() => {
    async function look() {
      await ready()
      const immediate = core.auth.getCurrentUserUid() === null
      const onInstalled = () => {
        setProgress(-1)
        if (!immediate) pushModal(restartPrompt)
      }
      await syncUpdate({ immediate, onProgress: setProgress, onInstalled })
    }
    // Offline every look fails, which is not worth a report.
    look().catch(() => {})
  }, [route, setProgress])
}
