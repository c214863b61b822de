/*
 * Renders text in the font of the current language, with sizes and weights bundled under fixed
 * names. A preset hands its values to `Preset`, which adds a default line height, and `CustomText`
 * turns them into one style for `PlatformText`. At both steps the caller's props are spread last,
 * so they win over the values set before them. The language comes from an atom, so mounted texts
 * render again when it changes.
 */
import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import type { TextProps, TextStyle } from 'react-native'
import { getFontFamily } from '#/domain/font-family'
import { languageAtom } from '#/localization/atoms'
import { fontFace } from '#/ui/font-face'
import { PlatformText } from '#/ui/platform-text'
import { black } from './colors'

/** The values are the suffixes of the font face names. */
export enum FontWeight {
  light = 'Light',
  regular = 'Regular',
  medium = 'Medium',
  semibold = 'SemiBold',
  bold = 'Bold',
}

export const DEFAULT_TEXT_COLOR = black
export const DEFAULT_TEXT_FONT_SIZE = 16

export interface CustomTextProps extends TextProps {
  fontWeight?: FontWeight
  color?: string
  fontSize?: number
  /** A multiple of the font size. */
  lineHeight?: number
  letterSpacing?: number
  textAlign?: TextStyle['textAlign']
  children?: ReactNode
}

/**
 * The style array runs from general to specific and later entries win, so `style` can replace
 * whatever is computed here. An omitted size, line height or letter spacing leaves `false` in the
 * array, which React Native skips. `lineHeight` is a factor and counts only together with
 * `fontSize`: 20 with 1.5 gives 30, while 1.5 alone sets nothing.
 */
export function CustomText({
  fontWeight = FontWeight.regular,
  color = DEFAULT_TEXT_COLOR,
  fontSize,
  lineHeight,
  letterSpacing,
  style,
  ...rest
}: CustomTextProps) {
  const family = getFontFamily(useAtomValue(languageAtom))
  return (
    <PlatformText
      {...rest}
      style={[
        { ...fontFace(family, fontWeight), color },
        fontSize !== undefined && { fontSize },
        fontSize !== undefined && lineHeight !== undefined && { lineHeight: fontSize * lineHeight },
        letterSpacing !== undefined && { letterSpacing },
        style,
      ]}
    />
  )
}

const { medium, semibold, bold } = FontWeight

/** Callers can override a preset's size and weight. */
const Preset = (props: CustomTextProps) => <CustomText lineHeight={1.5} {...props} />

/**
 * Replaces the default factor of 1.5 with tighter lines: 36 × 1.3 = 46.8. A caller that changes
 * only the size keeps the factor, so a size of 20 gives 26 here.
 */
export const Heading36Bold = (props: CustomTextProps) => (
  <Preset fontSize={36} fontWeight={bold} lineHeight={1.3} {...props} />
)
export const Heading26Bold = (props: CustomTextProps) => (
  <Preset fontSize={26} fontWeight={bold} lineHeight={1.4} {...props} />
)
export const Heading26Medium = (props: CustomTextProps) => (
  <Preset fontSize={26} fontWeight={medium} lineHeight={1.4} {...props} />
)
export const Heading20SemiBold = (props: CustomTextProps) => (
  <Preset fontSize={20} fontWeight={semibold} {...props} />
)
export const Title18Bold = (props: CustomTextProps) => (
  <Preset fontSize={18} fontWeight={bold} {...props} />
)
export const Title17Bold = (props: CustomTextProps) => (
  <Preset fontSize={17} fontWeight={bold} {...props} />
)
/**
 * An explicit `undefined` also replaces a preset's value: with `fontWeight={undefined}` this text
 * becomes regular, because `CustomText` then applies its own default.
 */
export const Title16Bold = (props: CustomTextProps) => (
  <Preset fontSize={16} fontWeight={bold} {...props} />
)
export const Title16SemiBold = (props: CustomTextProps) => (
  <Preset fontSize={16} fontWeight={semibold} {...props} />
)
export const Title15Bold = (props: CustomTextProps) => (
  <Preset fontSize={15} fontWeight={bold} {...props} />
)
export const Title14Bold = (props: CustomTextProps) => (
  <Preset fontSize={14} fontWeight={bold} {...props} />
)
/**
 * Names no weight, so the default in `CustomText` makes it regular.
 */
export const Body16Regular = (props: CustomTextProps) => <Preset fontSize={16} {...props} />
export const Body16Medium = (props: CustomTextProps) => (
  <Preset fontSize={16} fontWeight={medium} {...props} />
)
export const Body15Bold = (props: CustomTextProps) => (
  <Preset fontSize={15} fontWeight={bold} {...props} />
)
export const Body15Regular = (props: CustomTextProps) => <Preset fontSize={15} {...props} />
export const Body14Regular = (props: CustomTextProps) => <Preset fontSize={14} {...props} />
export const Detail13Regular = (props: CustomTextProps) => <Preset fontSize={13} {...props} />
export const Detail13Medium = (props: CustomTextProps) => (
  <Preset fontSize={13} fontWeight={medium} {...props} />
)
export const Detail13SemiBold = (props: CustomTextProps) => (
  <Preset fontSize={13} fontWeight={semibold} {...props} />
)
export const Detail13Bold = (props: CustomTextProps) => (
  <Preset fontSize={13} fontWeight={bold} {...props} />
)
export const Detail12Medium = (props: CustomTextProps) => (
  <Preset fontSize={12} fontWeight={medium} {...props} />
)
export const Detail12Bold = (props: CustomTextProps) => (
  <Preset fontSize={12} fontWeight={bold} {...props} />
)
