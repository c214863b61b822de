import type { ImageStyle, StyleProp } from 'react-native'
import { commonImages } from '#/assets/images'
import { isLightTheme } from './colors'
import { Image } from './image'

/** The background of the mascot's greetings: a meadow by day, or by night in the dark theme. */
export const Meadow = ({ style }: { style: StyleProp<ImageStyle> }) => (
  <Image
    source={
      isLightTheme
        ? commonImages.routineShoppingOnboardingBackground
        : commonImages.routineShoppingOnboardingBackgroundDark
    }
    contentFit="cover"
    style={style}
  />
)
