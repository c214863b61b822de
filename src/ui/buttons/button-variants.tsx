/*
 * Derives several button looks from `BaseButton` by means of styles. Each variant puts its own
 * styles before the caller's `style`, and `BaseButton` applies the whole list after its default
 * background. A variant's colour therefore wins over the base's, and the caller's wins over both.
 */
import type { ReactNode } from 'react'
import { StyleSheet, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { black, gray5, gray10, gray20, lightGreen20, oliveGreen5 } from '#/ui/colors'
import { BaseButton, type BaseButtonProps } from './base-button'

interface FillProps extends BaseButtonProps {
  fill?: boolean
}

/**
 * Without `fill` this gives undefined, which style arrays skip, so the button keeps the width its
 * parent's layout gives it.
 */
const width = (fill?: boolean): ViewStyle | undefined => (fill ? { width: '100%' } : undefined)

export const ContainButton = ({ fill, style, ...rest }: FillProps) => (
  <BaseButton {...rest} style={[width(fill), style]} />
)

/** Parses a border as in CSS: "1px solid #18CD72". */
function parseBorder(border: string): ViewStyle {
  // The parts after the second are joined again, so a colour with spaces survives: "1px solid
  // rgb(0, 0, 0)" gives width 1, style "solid" and colour "rgb(0, 0, 0)". A width that does not
  // start with a number, such as "thin", becomes 0.
  const [borderWidth = '', borderStyle, ...color] = border.trim().split(/\s+/)
  return {
    borderWidth: Number.parseFloat(borderWidth) || 0,
    borderStyle: borderStyle as ViewStyle['borderStyle'],
    borderColor: color.join(' '),
  }
}

interface IconButtonProps extends FillProps {
  icon: ReactNode
  border?: string
  children?: ReactNode
}

export const IconButton = ({ icon, fill, border, style, children, ...rest }: IconButtonProps) => (
  <BaseButton
    {...rest}
    style={[styles.iconButton, width(fill), border ? parseBorder(border) : undefined, style]}
  >
    {icon}
    {children}
  </BaseButton>
)

/**
 * The transparent style covers what `BaseButton` sets, so neither `background` nor the grey of a
 * disabled button shows.
 */
export const TextButton = ({ fill, style, ...rest }: FillProps) => (
  <BaseButton {...rest} style={[styles.transparent, width(fill), style]} />
)

/**
 * While disabled, the ground turns gray10 but the border keeps its colour.
 */
export const OutlineButton = ({
  fill,
  borderColor = black,
  style,
  ...rest
}: FillProps & { borderColor?: string }) => (
  <BaseButton {...rest} style={[{ borderWidth: 1, borderColor }, width(fill), style]} />
)

interface ActiveButtonProps extends FillProps {
  active?: boolean
  activeBackgroundColor?: string
  activeBorderColor?: string
}

/** Keeps its colours while disabled. */
export const ActiveButton = ({
  active = false,
  activeBackgroundColor = oliveGreen5,
  activeBorderColor = lightGreen20,
  background = gray5,
  fill,
  style,
  ...rest
}: ActiveButtonProps) => (
  <BaseButton
    aria-pressed={active}
    {...rest}
    style={[
      {
        borderWidth: 1,
        borderColor: active ? activeBorderColor : gray20,
        backgroundColor: active ? activeBackgroundColor : background,
      },
      width(fill),
      style,
    ]}
  />
)

/**
 * The colour is set through the style, not through the base's `background`, because a disabled
 * button is gray5 here and the base would make it gray10.
 */
export const SubmitButton = ({
  padding = '16px',
  background,
  disabled,
  style,
  ...rest
}: BaseButtonProps) => (
  <BaseButton
    {...rest}
    padding={padding}
    disabled={disabled}
    style={[{ borderRadius: 8, backgroundColor: disabled ? gray5 : background }, style]}
  />
)

/** For the end of a screen, below the scrolling content and above the system's navigation bar. */
export function FixedButton({ background, disabled, style, ...rest }: BaseButtonProps) {
  // The inset becomes a margin, not padding, so the button's colour ends above the navigation bar
  // instead of running behind it.
  const { bottom } = useSafeAreaInsets()
  return (
    <BaseButton
      {...rest}
      disabled={disabled}
      style={[
        styles.fixed,
        { marginBottom: bottom, backgroundColor: disabled ? gray10 : background },
        style,
      ]}
    />
  )
}

const styles = StyleSheet.create({
  iconButton: { flexDirection: 'row', justifyContent: 'center', gap: 8 },
  transparent: { backgroundColor: 'transparent' },
  fixed: {
    width: '100%',
    minHeight: 66,
    justifyContent: 'center',
    borderRadius: 0,
  },
})
