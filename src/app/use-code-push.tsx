import { atom, useAtomValue, useSetAtom } from 'jotai'
import { useEffect, useRef, useState } from 'react'
import { Image } from 'react-native'
import { commonImages } from '#/assets/images'
import { core } from '#/data/core'
import { t } from '#/localization/translation'
import { ready } from '#/platform/accounts'
import { onAppReturn } from '#/platform/app-state'
import { inBackground } from '#/platform/background'
import { mayRestart } from '#/platform/restart-hold'
import { restartApp, restartUnseen, syncUpdate } from '#/platform/updates'
import { currentRouteNameAtom } from '#/services/current-route'
import { dialog, dismissOwn, pushModal } from '#/services/modality'
import { isTab, navigationRef } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { LIGHT_COLORS, opacityGray20 } from '#/ui/colors'
import { ButtonModal } from '#/ui/modals'

/** The download progress of a code update, from 0 to 1. −1 means that there is no download. */
export const codePushDownloadProgressAtom = atom(-1)

const KEY = 'CodePushEnable'
const later = () => void dismissOwn(KEY)

function restart(): void {
  later()
  inBackground(restartApp(), 'restartApp')
}

const RestartPrompt = () => (
  <ButtonModal
    overlayColor={opacityGray20}
    image={
      <Image source={commonImages.pelkoPromiseModalIcon} style={{ width: 100, height: 120 }} />
    }
    title={t('ASSETS_COMMON_USE_CODEPUSH_HEADLINE')}
    subTitle={t('ASSETS_COMMON_USE_CODEPUSH_PARAGRAPH')}
    positiveButtonLabel={t('ASSETS_COMMON_USE_CODEPUSH_BUTTON_LABEL')}
    positiveButtonColor={LIGHT_COLORS.oliveGreen100}
    positiveBackgroundColor={LIGHT_COLORS.routineGreen40}
    onClickPositiveButton={restart}
    negativeButtonLabel={t('USE_NOTICE_NEGATIVE_BUTTON_LABEL')}
    onClickNegativeButton={later}
    onRequestClose={later}
  />
)

/** Whether a restart would go unnoticed. Only browsers know of presses on the first screen. */
const isUntouched = (): boolean =>
  !navigationRef.canGoBack() && !navigator.userActivation?.hasBeenActive

/**
 * Checks for a code update whenever the route changes. If somebody is signed in, the app offers a
 * restart once, on a tab, where nothing can be lost. Without it, the app restarts when the person
 * next returns to it. If nobody is signed in, it restarts immediately, but only while it is
 * untouched. After that, the update waits for the next start.
 */
export function useCodePush(): void {
  const route = useAtomValue(currentRouteNameAtom)
  const setProgress = useSetAtom(codePushDownloadProgressAtom)
  const [isInstalled, setIsInstalled] = useState(false)
  const hasAsked = useRef(false)

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs whenever the route changes
  useEffect(() => {
    async function look() {
      await ready()
      if (!(await syncUpdate(setProgress))) return
      setProgress(-1)
      if (core.auth.getCurrentUserUid() !== null) setIsInstalled(true)
      // Nobody is signed in, so the link or message that launched the app is still to be opened.
      else if (isUntouched()) await restartUnseen()
    }
    // The check fails whenever the device is offline, which is not worth a report.
    look().catch(() => {})
  }, [route, setProgress])

  useEffect(() => {
    if (!isInstalled) return
    return onAppReturn(() => {
      if (mayRestart()) inBackground(restartApp(), 'restartApp')
    })
  }, [isInstalled])

  useEffect(() => {
    const name = route as RouteName
    if (!isInstalled || hasAsked.current || !isTab(name)) return
    hasAsked.current = true
    pushModal(dialog(KEY, <RestartPrompt />, name))
  }, [isInstalled, route])
}
