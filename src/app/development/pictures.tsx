/*
 * Renders two galleries, one of still images and one of looping animations, with a name under each
 * picture. Both walk the asset modules with `Object.entries`, so an asset added there shows up
 * without a change here. The names also choose the ground: white artwork would vanish on a white
 * page, so the matching cells add the `veil` background.
 */
import { Image, StyleSheet, View } from 'react-native'
import * as animations from '#/assets/animations'
import { commonImages } from '#/assets/images'
import { Animation } from '#/ui/animation'
import { gray60, LIGHT_COLORS } from '#/ui/colors'
import { Paragraph6 } from '#/ui/typography'
import { Section } from './section'

/** White pictures and those of the dark theme. */
const isForDarkGround = (name: string) =>
  /^(line|Apple|Facebook)Icon$|^(xLogo|tailArrowRightIcon)$|Dark/.test(name)

/**
 * `Dark` matches anywhere in a name and is case-sensitive, while the other alternatives need the
 * whole name: `AppleIcon` gets the veil, `AppleIconSmall` would not.
 */
export const Pictures = () => (
  <Section title="Pictures">
    <View style={styles.wrap}>
      {Object.entries(commonImages).map(([name, picture]) => (
        <View key={name} style={styles.cell}>
          <Image
            source={picture}
            style={[styles.picture, isForDarkGround(name) && styles.veil]}
            resizeMode="contain"
          />
          <Paragraph6 color={gray60} numberOfLines={1}>
            {name}
          </Paragraph6>
        </View>
      ))}
    </View>
  </Section>
)

/**
 * `Lottie` is cut from the caption only. The veil test needs the full export name, so
 * `SwipeLeftLottie` gets the veil and is captioned `SwipeLeft`.
 */
export const Animations = () => (
  <Section title="Animations">
    <View style={styles.wrap}>
      {Object.entries(animations).map(([name, source]) => (
        <View key={name} style={styles.cell}>
          <Animation
            source={source}
            autoPlay
            loop
            style={[styles.animation, name === 'SwipeLeftLottie' && styles.veil]}
          />
          <Paragraph6 color={gray60} numberOfLines={1}>
            {name.replace('Lottie', '')}
          </Paragraph6>
        </View>
      ))}
    </View>
  </Section>
)

const styles = StyleSheet.create({
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  cell: { width: 92, alignItems: 'center', gap: 4 },
  picture: { width: 84, height: 84 },
  animation: { width: 92, height: 92 },
  veil: { backgroundColor: LIGHT_COLORS.gray90 },
})
