import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import { enResources, jaResources, koResources } from '#/assets/resources'
import { Language } from '#/domain/language'
import type { TranslationKey } from '#/localization/translation'
import { device } from '#/platform/device'
import { isLightTheme } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Video } from '#/ui/video'
import type { VideoProps } from '#/ui/video-player'
import { windowHeightAtom } from '#/ui/window-size'
import { IntroScreenStep2, IntroScreenStep3, IntroScreenStep4 } from './built-pages'
import { IntroScreenStep1 } from './sample-day'

export interface IntroPage {
  title: TranslationKey
  subTitle?: TranslationKey
  renderContent(isShown: boolean): ReactNode
}

const NUMBERS = [1, 2, 3, 4, 5] as const
const dark = isLightTheme ? '' : 'Dark'

const builtPages = (
  [
    [1, IntroScreenStep1],
    [2, IntroScreenStep2],
    [3, IntroScreenStep3],
    [4, IntroScreenStep4],
  ] as const
).map(
  ([number, Content]): IntroPage => ({
    title: `INTRO_TITLE${number}`,
    subTitle: `INTRO_DESCRIPTION${number}`,
    renderContent: () => <Content />,
  }),
)

const getImagePages = (language: Language): IntroPage[] =>
  NUMBERS.map(number => {
    const images = language === Language.JA ? jaResources : enResources
    const name = number !== 4 ? number : device.system === 'android' ? '4Aos' : '4Ios'
    const source = images[`introImageContent${dark}${name}`]
    return {
      title: number === 1 ? 'INTRO_TITLE2' : `INTRO_SCREEN_TITLE_${number}`,
      subTitle: number === 1 ? 'INTRO_DESCRIPTION2' : `INTRO_SCREEN_SUB_TITLE_${number}`,
      renderContent: () => <Image source={source} contentFit="contain" style={styles.image} />,
    }
  })

function getVideo(language: Language, number: (typeof NUMBERS)[number]) {
  if (language === Language.KO) return koResources[`introFunnelVideoKO${number}${dark}`]
  if (language === Language.JA) return jaResources[`introFunnelVideoJA${number}${dark}`]
  return enResources[`introFunnelVideoEN${number}${dark}`]
}

function IntroVideo(props: VideoProps) {
  const isTall = useAtomValue(windowHeightAtom) >= 800
  return <Video {...props} style={[styles.video, { width: isTall ? 342 : 260 }]} />
}

const getVideoPages = (language: Language): IntroPage[] =>
  NUMBERS.map(number => ({
    title: `INTRO_SCREEN_VIDEO_TITLE_${number}`,
    renderContent: isShown => (
      <IntroVideo source={getVideo(language, number)} isPlaying={isShown} />
    ),
  }))

export function getIntroPages(language: Language, showsVideos: boolean): IntroPage[] {
  if (showsVideos) return getVideoPages(language)
  const hasImages =
    language === Language.EN || (language === Language.JA && device.system !== 'android')
  return hasImages ? getImagePages(language) : builtPages
}

const picture = { aspectRatio: 342 / 405, borderRadius: 24, overflow: 'hidden' } as const

const styles = StyleSheet.create({
  // The browser would drag the picture instead of the page.
  image: { ...picture, width: '100%', maxWidth: 312, pointerEvents: 'none' },
  video: { ...picture, maxWidth: '100%' },
})
