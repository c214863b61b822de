/*
 * Renders text in a fixed scale of headings and paragraphs. A named component picks a variant, and
 * `BaseTypography` looks up its size, weight and letter spacing and builds the style for
 * `PlatformText`. `Text` skips the scale and sets only the font. Both read the font through an
 * atom, so mounted texts follow a change of it.
 */
import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import type { TextProps as PlatformTextProps, StyleProp, TextStyle } from 'react-native'
import { getFontFamily } from '#/domain/font-family'
import { fontFamilyAtom, languageAtom } from '#/localization/atoms'
import { fontFace } from '#/ui/font-face'
import { PlatformText } from '#/ui/platform-text'
import { black } from './colors'

/**
 * Translates CSS-like weights into the suffixes that `fontFace` takes. Some keys share a suffix,
 * such as `normal` and `'400'`. `TypographyWeight` derives from these keys, so a new entry here is
 * at once accepted as a prop.
 */
export const fontFamilyByWeight = {
  normal: 'Regular',
  bold: 'Bold',
  '300': 'Light',
  '400': 'Regular',
  '500': 'Medium',
  '600': 'SemiBold',
  '700': 'Bold',
} as const

export type TypographyWeight = keyof typeof fontFamilyByWeight

/**
 * The letter spacing is an absolute value, the same for 36 as for 12, so it tightens small
 * headings relatively more.
 */
const heading = (size: number) => ({ size, weight: 'bold', letterSpacing: -0.24 }) as const
const paragraph = (size: number) => ({ size, weight: 'normal', letterSpacing: -0.16 }) as const

const variants = {
  display1: heading(36),
  display2: heading(32),
  h1: heading(28),
  h2: heading(24),
  h3: heading(18),
  h4: heading(16),
  h5: heading(14),
  h6: heading(13),
  h7: heading(12),
  para1: paragraph(16),
  para2: paragraph(14),
  para3: paragraph(13),
  para4: paragraph(12),
  para5: paragraph(11),
  para6: paragraph(10),
}

export type TypographyVariant = keyof typeof variants

/** All font sizes pass through here, so that they can be adapted to a device in one place. */
export const normalize = (size: number): number => size

export interface TypographyProps extends Omit<PlatformTextProps, 'style'> {
  fontWeight?: TypographyWeight
  color?: string
  textAlign?: TextStyle['textAlign']
  style?: StyleProp<TextStyle>
  children?: ReactNode
}

/**
 * For `h3` this gives size 18, line height 18 × 1.5 = 27 and the bold font. `style` comes last and
 * can replace single values, but nothing is computed again: a `fontSize` of 30 in `style` keeps
 * the line height of 27, so set both.
 */
export function BaseTypography({
  variant,
  fontWeight,
  color = black,
  style,
  ...rest
}: TypographyProps & { variant: TypographyVariant }) {
  const family = useAtomValue(fontFamilyAtom)
  // The variant's weight applies only if the caller gives none: `h5` is bold, but with
  // `fontWeight="500"` it uses the Medium font.
  const { size, weight, letterSpacing } = variants[variant]
  return (
    <PlatformText
      {...rest}
      style={[
        {
          ...fontFace(family, fontFamilyByWeight[fontWeight ?? weight]),
          fontSize: normalize(size),
          lineHeight: size * 1.5,
          letterSpacing,
          color,
        },
        style,
      ]}
    />
  )
}

/**
 * In these components `variant` follows the spread, so props cannot change it. In
 * `text-presets.tsx` the order is the reverse, and callers can override a preset.
 */
export const Display1 = (props: TypographyProps) => <BaseTypography {...props} variant="display1" />
export const Display2 = (props: TypographyProps) => <BaseTypography {...props} variant="display2" />
export const Headline1 = (props: TypographyProps) => <BaseTypography {...props} variant="h1" />
export const Headline2 = (props: TypographyProps) => <BaseTypography {...props} variant="h2" />
export const Headline3 = (props: TypographyProps) => <BaseTypography {...props} variant="h3" />
export const Headline4 = (props: TypographyProps) => <BaseTypography {...props} variant="h4" />
export const Headline5 = (props: TypographyProps) => <BaseTypography {...props} variant="h5" />
export const Headline6 = (props: TypographyProps) => <BaseTypography {...props} variant="h6" />
export const Headline7 = (props: TypographyProps) => <BaseTypography {...props} variant="h7" />
export const Paragraph1 = (props: TypographyProps) => <BaseTypography {...props} variant="para1" />
export const Paragraph2 = (props: TypographyProps) => <BaseTypography {...props} variant="para2" />
export const Paragraph3 = (props: TypographyProps) => <BaseTypography {...props} variant="para3" />
export const Paragraph4 = (props: TypographyProps) => <BaseTypography {...props} variant="para4" />
export const Paragraph5 = (props: TypographyProps) => <BaseTypography {...props} variant="para5" />
export const Paragraph6 = (props: TypographyProps) => <BaseTypography {...props} variant="para6" />

/** A text in the font of the app's language, without any other style. */
export function Text({
  fontWeight = 'normal',
  style,
  ...rest
}: PlatformTextProps & { fontWeight?: TypographyWeight }) {
  // Derives the font from the language itself, whereas `BaseTypography` reads `fontFamilyAtom`.
  // Size, colour and line height stay unset unless `style` gives them.
  const family = getFontFamily(useAtomValue(languageAtom))
  return (
    <PlatformText
      {...rest}
      style={[{ ...fontFace(family, fontFamilyByWeight[fontWeight]) }, style]}
    />
  )
}
