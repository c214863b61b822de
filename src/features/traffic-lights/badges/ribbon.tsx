/*
 * Draws a ribbon with the badge level written on it, at whatever width the caller asks for.
 * Picture, font size and line height all follow from one scale, so the text keeps its place on the
 * band.
 */
import { StyleSheet, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { t } from '#/localization/translation'
import { LIGHT_COLORS } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Title14Bold } from '#/ui/text-presets'

/**
 * Level 4 is still yellow, and level 5 is the first green one.
 */
const LAST_YELLOW_LEVEL = 4
/** The picture's original size. Its tails hang below the band with the text. */
const PICTURE = { width: 96, height: 26, band: 22 }

export function Ribbon({ level, width }: { level: number; width: number }) {
  const scale = width / PICTURE.width
  const source = level > LAST_YELLOW_LEVEL ? commonImages.greenRibbon : commonImages.yellowRibbon
  return (
    <View style={{ width, height: PICTURE.height * scale }}>
      <Image source={source} style={StyleSheet.absoluteFill} />
      <Title14Bold
        allowFontScaling={false}
        fontSize={15 * scale}
        color={LIGHT_COLORS.white}
        textAlign="center"
        style={{ lineHeight: PICTURE.band * scale }}
      >
        {t('BADGE_MODAL_BADGE_LEVEL', { level })}
      </Title14Bold>
    </View>
  )
}
