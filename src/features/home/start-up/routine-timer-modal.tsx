/*
 * Explains the routine timer in a card with a looping video, or a still picture where the device
 * cannot play it, above a title, a text and a button. `getMedia` picks both media by the app
 * language, and the component shows one of them. It keeps no state; what a press does is up to
 * `onPress`, and the card offers no other control.
 */
import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { enResources, jaResources, koResources } from '#/assets/resources'
import { Language } from '#/domain/language'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { device } from '#/platform/device'
import { gray80, gray100, opacityGray40, white } from '#/ui/colors'
import { Image } from '#/ui/image'
import { BaseModalWithoutWrapper } from '#/ui/modals'
import { Body15Regular, Title18Bold } from '#/ui/text-presets'
import { Video } from '#/ui/video'
import { BottomButton } from './start-up-modal'

/**
 * Returns the video itself but, for the still, the whole resource object, from which the component
 * reads `routineTimerOnboardingContent` only when it shows the picture. Languages other than
 * Korean and Japanese get the English media.
 */
const getMedia = (language: Language) => {
  if (language === Language.KO)
    return { video: koResources.routineTimerOnboardingVideoKO, still: koResources }
  if (language === Language.JA)
    return { video: jaResources.routineTimerOnboardingVideoJA, still: jaResources }
  return { video: enResources.routineTimerOnboardingVideoEN, still: enResources }
}

/** Shows how a group of routines runs by the timer. */
export default function RoutineTimerOnboardingModal({ onPress }: { onPress(): void }) {
  const { video, still } = getMedia(useAtomValue(languageAtom))
  return (
    <BaseModalWithoutWrapper overlayColor={opacityGray40}>
      <View style={styles.card}>
        {device.canPlayOnboardingVideos ? (
          <Video isLooping source={video} style={styles.media} />
        ) : (
          <Image
            source={still.routineTimerOnboardingContent}
            contentFit="contain"
            style={styles.media}
          />
        )}
        <View style={styles.texts}>
          <Title18Bold color={gray100} textAlign="center">
            {t('HOME_SCREEN_ROUTINE_TIMER_ONBOARDING_MODAL_TITLE')}
          </Title18Bold>
          <Body15Regular color={gray80} textAlign="center">
            {t('HOME_SCREEN_ROUTINE_TIMER_ONBOARDING_MODAL_BODY')}
          </Body15Regular>
        </View>
        <BottomButton
          label={t('HOME_SCREEN_ROUTINE_TIMER_ONBOARDING_MODAL_CTA')}
          onPress={onPress}
        />
      </View>
    </BaseModalWithoutWrapper>
  )
}

/**
 * The card brings its own width, background and corners. `overflow: 'hidden'` clips the bottom
 * button, which has no radius of its own, to the rounded corners.
 */
const styles = StyleSheet.create({
  card: {
    width: 300,
    paddingTop: 24,
    borderRadius: 12,
    backgroundColor: white,
    overflow: 'hidden',
    pointerEvents: 'auto',
  },
  media: { alignSelf: 'center', width: 240, height: 240 },
  texts: { gap: 8, paddingVertical: 20, paddingHorizontal: 24 },
})
