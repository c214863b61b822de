/*
 * Shows a card that explains a topic with a looping video or, on devices that cannot play it, a
 * still picture, above a title, a text and one button. The caller supplies the texts and the
 * button's action, while `Media` works out the picture from `topic` and the app language. The card
 * holds no state and leaves closing to `onPress`.
 */
import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { findLocalized } from '#/assets/find-localized'
import { enResources, jaResources, koResources } from '#/assets/resources'
import { Language } from '#/domain/language'
import { languageAtom } from '#/localization/atoms'
import { device } from '#/platform/device'
import { gray10, gray80, gray100, opacityGray40 } from '#/ui/colors'
import { BaseModal } from '#/ui/modals'
import { Screenshot } from '#/ui/screenshot'
import { Body15Regular, Title18Bold } from '#/ui/text-presets'
import { Video } from '#/ui/video'
import { BottomButton } from './start-up-modal'

const videos = {
  group: {
    ko: koResources.routineOnboardingVideoKO,
    ja: koResources.routineOnboardingVideoJA,
    en: koResources.routineOnboardingVideoEN,
  },
  timer: {
    ko: koResources.routineTimerOnboardingVideoKO,
    ja: jaResources.routineTimerOnboardingVideoJA,
    en: enResources.routineTimerOnboardingVideoEN,
  },
}
/**
 * These are property names, not pictures. `as const` keeps them as literal types, so that
 * `resources[spoken][stills[topic]]` can be checked against the resources.
 */
const stills = {
  group: 'routineOnboardingContent',
  timer: 'routineTimerOnboardingContent',
} as const
const resources = { ko: koResources, ja: jaResources, en: enResources }

interface IntroductionCardProps {
  topic: 'group' | 'timer'
  title: string
  body: string
  buttonLabel: string
  onPress(): void
}

function Media({ topic }: Pick<IntroductionCardProps, 'topic'>) {
  const language = useAtomValue(languageAtom)
  // Narrows the language to one that the tables above have: anything other than Korean and
  // Japanese ends up with the English media.
  const spoken = language === Language.KO || language === Language.JA ? language : Language.EN
  const size = { width: 240, height: topic === 'group' ? 200 : 240 }
  // Screen readers skip the media and get the title and text instead. The `key` mounts a new
  // `Video` when the topic changes, rather than swapping the source of the one playing.
  return (
    <View aria-hidden style={styles.media}>
      {device.canPlayOnboardingVideos ? (
        <Video
          isLooping
          key={topic}
          source={findLocalized(videos[topic][spoken], spoken)}
          style={size}
        />
      ) : (
        <Screenshot source={resources[spoken][stills[topic]]} style={size} />
      )}
    </View>
  )
}

/** Introduces routine groups or their timer. Only its button closes it. */
export function IntroductionCard({
  topic,
  title,
  body,
  buttonLabel,
  onPress,
}: IntroductionCardProps) {
  return (
    <BaseModal overlayColor={opacityGray40}>
      <Media topic={topic} />
      <View style={styles.texts}>
        <Title18Bold color={gray100} textAlign="center">
          {title}
        </Title18Bold>
        <Body15Regular color={gray80} textAlign="center">
          {body}
        </Body15Regular>
      </View>
      <BottomButton label={buttonLabel} onPress={onPress} />
    </BaseModal>
  )
}

const styles = StyleSheet.create({
  media: {
    alignSelf: 'center',
    marginTop: 24,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: gray10,
    overflow: 'hidden',
  },
  texts: { gap: 8, paddingVertical: 20, paddingHorizontal: 24 },
})
