/*
 * Lays out a full page over a meadow picture: heading, subtitle and a rising mascot in a scroll
 * view, with one button fixed below it. The page blocks going back as long as it is mounted, so
 * `onPress` has to lead onwards.
 */
import type { ImageProps } from 'expo-image'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { gray70, gray100, white } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Meadow } from '#/ui/meadow'
import { Body16Medium, Heading26Bold } from '#/ui/text-presets'
import { useNoWayBack } from './navigation'
import { Rise } from './rise'
import { MascotButton, StepFooter } from './step-button'

interface MeadowPageProps {
  title: string
  subTitle: string
  /**
   * The size is in layout pixels and is fixed; the image is fitted inside it without distortion.
   */
  mascot: { source: ImageProps['source']; width: number; height: number }
  buttonLabel: string
  onPress(): void
}

/** The layout of the mascot's greeting and farewell. */
export function MeadowPage({ title, subTitle, mascot, buttonLabel, onPress }: MeadowPageProps) {
  // The padding includes the top inset, because the meadow fills the page up to its upper edge
  // while the text must stay clear of the status bar.
  const { top } = useSafeAreaInsets()
  // What remains after taking out `source` is just width and height, so it can serve as the
  // image's style.
  const { source, ...size } = mascot
  useNoWayBack()
  return (
    <View style={styles.page}>
      <Meadow style={StyleSheet.absoluteFill} />
      <ScrollView contentContainerStyle={[styles.content, { paddingTop: top + 64 }]}>
        <Heading26Bold role="heading" aria-level={1} textAlign="center" color={gray100}>
          {title}
        </Heading26Bold>
        <Body16Medium textAlign="center" color={gray70} style={styles.subTitle}>
          {subTitle}
        </Body16Medium>
        <Rise distance={32} slide={500} style={styles.stage}>
          <Image source={source} contentFit="contain" style={size} />
        </Rise>
      </ScrollView>
      <StepFooter>
        <MascotButton label={buttonLabel} onPress={onPress} />
      </StepFooter>
    </View>
  )
}

/**
 * Both `content` and `stage` grow, which centres the mascot in the space left under the text. If
 * the text needs more room, the page scrolls.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: white },
  content: { flexGrow: 1, paddingHorizontal: 24 },
  subTitle: { marginTop: 12 },
  stage: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: 32 },
})
