import type { ImageStyle, StyleProp } from 'react-native'
import { commonImages } from '#/assets/images'
import { isLightTheme } from './colors'
import { Image } from './image'

/** Lies behind the mascot's greetings, by day or by night. */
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
